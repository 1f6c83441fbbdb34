using System.Collections.Generic;
using System.Linq;
using GameLogic;

namespace Gravenmoor.Content.Steps;

/// <summary>content/audio.yaml as it is written: the game's own maps, and what is heard where they have no line.</summary>
public sealed class AudioText : AllAudioDataCollection
{
    public AudioKinds kinds = new();
}

/// <summary>Sounds by kind; "*" is for the rest.</summary>
public sealed class AudioKinds
{
    /// <summary>By the action's name, by the end of its name after a "_", or by its class.</summary>
    public Dictionary<string, ActionAudioData> action = [];

    /// <summary>By the file of the shot's display: what looks alike sounds alike.</summary>
    public Dictionary<string, PlayFmodSoundParam> projectile = [];

    /// <summary>By class.</summary>
    public Dictionary<string, PlayFmodSoundParam> dynamicUnit = [];
    public Dictionary<string, LaserAudioData> laser = [];

    /// <summary>By class and field of the template, "Saw.audio", or by the field alone.</summary>
    public Dictionary<string, PlayFmodSoundParam> template = [];

    /// <summary>By <see cref="ActorType"/>, or by the folder of its template.</summary>
    public Dictionary<string, PlayFmodSoundParam> monster = [];
}

/// <summary>Gives every record that acts the sound of its kind unless audio.yaml has a line for it, be it an empty one.</summary>
public sealed class SoundsByKind
{
    private readonly List<SkeletonActions> skeletons = [];
    private readonly List<(int Id, IDatabaseItem Record)> records = [];

    /// <summary>Kinds that something sounds by.</summary>
    private readonly HashSet<string> met = [];

    public void Note(SkeletonActions actions) => skeletons.Add(actions);

    public void Note(int id, IDatabaseItem record) => records.Add((id, record));

    /// <summary>A trap or device without a sound of its own.</summary>
    public void Fill(PrefabData template, AudioKinds kinds)
    {
        var type = template.GetType();
        foreach (var field in type.GetFields())
        {
            if (field.FieldType == typeof(PlayFmodSoundParam) && ((PlayFmodSoundParam)field.GetValue(template)).IsEmpty
                && Find(kinds.template, $"{type.Name["PrefabData".Length..]}.{field.Name}", field.Name) is { } sound)
            {
                field.SetValue(template, sound);
            }
        }
    }

    public void Fill(AudioText audio)
    {
        var kinds = audio.kinds;
        foreach (var skeleton in skeletons)
        {
            foreach (var name in skeleton.actions.Keys)
            {
                if (Find(kinds.action, name, name[(name.LastIndexOf('_') + 1)..], skeleton.actions[name].GetType().Name) is { } sounds)
                {
                    audio.action.TryAdd($"{skeleton.id}/{name}", new SkinActionAudioData { normal = sounds });
                }
            }
        }

        foreach (var (id, record) in records)
        {
            switch (record)
            {
                case ProjectileData shot:
                    audio.projectile.TryAdd(id, new() { start = Find(kinds.projectile, shot.displayPath?[(shot.displayPath.LastIndexOf('/') + 1)..], "*") ?? default });
                    break;
                case DynamicUnitData unit:
                    audio.dynamicUnit.TryAdd(id, new() { start = Find(kinds.dynamicUnit, unit.GetType().Name, "*") ?? default });
                    break;
                case LaserData:
                    audio.laser.TryAdd(id, Find(kinds.laser, "*") ?? default);
                    break;
                case MonsterData monster:
                    audio.monster.TryAdd(id, new() { hurt = Find(kinds.monster, monster.monsterType.ToString(), monster.path?.Split('/')[0], "*") ?? default });
                    break;
            }
        }
    }

    /// <summary>Kinds that nothing is of.</summary>
    public IEnumerable<string> Unmet(AudioKinds kinds) =>
        new[] { kinds.action.Keys, (IEnumerable<string>)kinds.projectile.Keys, kinds.dynamicUnit.Keys, kinds.laser.Keys, kinds.template.Keys, kinds.monster.Keys }.SelectMany(static keys => keys).Except(met);

    private T? Find<T>(Dictionary<string, T> sounds, params string[] keys) where T : struct
    {
        foreach (var key in keys)
        {
            if (key != null && sounds.TryGetValue(key, out var found))
            {
                met.Add(key);
                return found;
            }
        }

        return null;
    }
}
