using System.Collections.Generic;
using System.Numerics;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace PewterTools.Audio;

/// <summary>Groups of sounds that can be made louder or softer together.</summary>
public enum AudioMixerType
{
    Master = 0,
    Background = 1,
    BGMusic = 2,
    BGAmbience = 3,
    Sound = 4,
    SoundSceneItem = 5,
    SoundFX = 6,
    SoundAction = 7,
    SoundUI = 8,
}

/// <summary>How a clip is played.</summary>
/// <param name="is3D">Full within the smaller distance, gone at the larger one. Others are heard everywhere.</param>
/// <param name="followTarget">The sound moves with it, rests while it is inactive and ends with it.</param>
/// <param name="destroyDelay">Seconds after which it ends; 0 for the clip's own length, or never in a loop.</param>
public readonly record struct PlaySoundArgs(
    AudioMixerType type, string clip, float volume, bool loop = false, bool is3D = false, Vector2 point = default,
    float minDistance = 2, float maxDistance = 12, Transform followTarget = null, float destroyDelay = 0);

/// <summary>
/// Plays what placed things and whole areas sound like, beside <see cref="Brindlex.FmodPlayer"/>, which has what happens: loops and single sounds in
/// space, music and ambience that fade into each other.
/// </summary>
public sealed class AudioManager : Component
{
    private const int soundCacheCapacity = 15;
    private const int maxSameAudioExistCount = 3;
    private const float musicMixTime = 0.5f;
    private const float ambienceMixTime = 2;

    /// <summary>The player's volume for sounds holds for all of them.</summary>
    private static readonly string[] mixerGroup =
    [
        "bus:/Sounds/placed", "bus:/Sounds/placed/background", "bus:/Sounds/placed/background/music", "bus:/Sounds/placed/background/ambience",
        "bus:/Sounds/placed/sound", "bus:/Sounds/placed/sound/scene_item", "bus:/Sounds/placed/sound/fx", "bus:/Sounds/placed/sound/action", "bus:/Sounds/placed/sound/ui",
    ];

    private static AudioManager instance;
    private static AudioDataAsset data;

    private readonly Dictionary<Routed, SoundEvent> routed = [];
    private readonly Stack<PlayingSound> soundPool = new(soundCacheCapacity);

    /// <summary>The oldest first.</summary>
    private readonly List<PlayingSound> playing = new(soundCacheCapacity);

    private PlayingSound currentMusic;
    private PlayingSound currentAmbience;

    /// <summary>There from its first use to the end of the program.</summary>
    public static AudioManager Instance => instance.IsAlive() ? instance : instance = new GameObject("audio_manager").AddComponent<AudioManager>();

    public int Playing => playing.Count;

    private static AudioDataAsset Data => data ??= ContentSerializer.Read<AudioDataAsset>(Resources.ReadBytes(AudioDataAsset.resPath), AudioDataAsset.resPath);

    /// <summary>One of the clips of a thing, by their shares; none where there is no such thing.</summary>
    public static (string Clip, float Volume) GetData(int audioID) => Draw(Data.objects.GetValueOrDefault(audioID));

    public static (string Clip, float Volume) Draw(AudioCollectionData sounds)
    {
        var all = 0;
        foreach (var item in sounds?.clips ?? [])
        {
            all += item.probability;
        }

        var drawn = all > 0 ? GameRandom.Range(0, all) : 0;
        foreach (var item in sounds?.clips ?? [])
        {
            if (drawn < item.probability)
            {
                return (item.clip.name, item.volume);
            }

            drawn -= item.probability;
        }

        return (null, 0);
    }

    /// <summary>Of one clip no more than three sound at once: a further one ends the oldest.</summary>
    /// <returns>None for a single sound that is too far away.</returns>
    public PlayingSound PlaySoundFX(in PlaySoundArgs args)
    {
        if (!Sound.Exists(args.clip) || (args is { is3D: true, loop: false } && Vector2.Distance(args.point, Sound.Listener) >= args.maxDistance))
        {
            return null;
        }

        var sound = Begin(args, 0);
        if (!args.loop)
        {
            PlayingSound oldest = null;
            var same = 0;
            foreach (var other in playing)
            {
                if (!other.Loops && other.Clip == args.clip)
                {
                    oldest ??= other;
                    same++;
                }
            }

            if (same > maxSameAudioExistCount)
            {
                oldest.Stop();
            }
        }

        return sound;
    }

    /// <summary>What an area has in the background; one without sounds becomes quiet.</summary>
    public void PlayBGSoundByArea(string areaName)
    {
        var area = Data.areas.GetValueOrDefault(areaName);
        Change(ref currentMusic, AudioMixerType.BGMusic, area?.Music, musicMixTime);
        Change(ref currentAmbience, AudioMixerType.BGAmbience, area?.Ambience, ambienceMixTime);
    }

    public void StopAllSound()
    {
        for (var i = playing.Count - 1; i >= 0; i--)
        {
            playing[i].Stop();
        }

        Recycle();
    }

    protected override void Awake()
    {
        for (var i = 0; i < soundCacheCapacity; i++)
        {
            soundPool.Push(new PlayingSound());
        }
    }

    protected override void Update()
    {
        foreach (var sound in playing)
        {
            sound.Update(GameTime.UnscaledDelta);
        }

        Recycle();
    }

    /// <summary>What plays already goes on undisturbed.</summary>
    private void Change(ref PlayingSound current, AudioMixerType type, AudioCollectionData sounds, float mixTime)
    {
        var (clip, volume) = Draw(sounds);
        if (current?.Clip == clip)
        {
            return;
        }

        current?.FadeOut(mixTime);
        current = Sound.Exists(clip) ? Begin(new PlaySoundArgs(type, clip, volume, type == AudioMixerType.BGAmbience), mixTime) : null;
    }

    private PlayingSound Begin(in PlaySoundArgs args, float fadeIn)
    {
        var sound = soundPool.TryPop(out var idle) ? idle : new PlayingSound();
        playing.Add(sound);
        sound.Play(args, Route(args), fadeIn);
        return sound;
    }

    private void Recycle()
    {
        for (var i = playing.Count - 1; i >= 0; i--)
        {
            if (!playing[i].IsPlaying)
            {
                var ended = playing[i];
                playing.RemoveAt(i);
                soundPool.Push(ended);
                currentMusic = currentMusic == ended ? null : currentMusic;
                currentAmbience = currentAmbience == ended ? null : currentAmbience;
            }
        }
    }

    /// <summary>The clip's own samples, in the group and with the reach of whoever plays them.</summary>
    private SoundEvent Route(in PlaySoundArgs args)
    {
        var key = new Routed(args.clip, args.type, args.loop, args.is3D ? args.minDistance : 0, args.is3D ? args.maxDistance : 0);
        if (!routed.TryGetValue(key, out var made))
        {
            var clip = SoundBank.Find(args.clip);
            made = new SoundEvent
            {
                Bus = mixerGroup[(int)args.type], Volume = clip.Volume, Pitch = clip.Pitch, Samples = clip.Samples, Loop = args.loop,
                Near = key.Near, Distance = key.Far, Voices = args.loop ? clip.Voices : int.MaxValue,
            };
            routed.Add(key, made);
        }

        return made;
    }

    private readonly record struct Routed(string Clip, AudioMixerType Type, bool Loop, float Near, float Far);
}
