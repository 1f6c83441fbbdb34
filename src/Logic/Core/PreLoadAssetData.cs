using System.Collections;

namespace GameLogic;

public enum PreLoadType
{
    Common = 0,
    Effect = 1,
}

/// <summary>
/// Gathers the display templates that a battle will need, so that the view can load them before they are due. It follows
/// the marks of the records' fields, from record to record; each is visited once, so that circles end.
/// </summary>
public class PreLoadAssetData
{
    /// <summary>Where a reference leads to something that is shown in a fight.</summary>
    private static readonly Dictionary<Type, Action<PreLoadAssetData, int>> followed = new()
    {
        [typeof(EffectDatabase)] = static (all, id) => all.PreLoadEffect(id),
        [typeof(MonsterDatabase)] = static (all, id) => all.PreLoadMonster(id),
        [typeof(BuffDatabase)] = static (all, id) => all.PreLoad(BuffDatabase.Instance?.Get(id)),
        [typeof(BombDatabase)] = static (all, id) => all.PreLoad(BombDatabase.Instance?.Get(id)),
        [typeof(ProjectileDatabase)] = static (all, id) => all.PreLoad(ProjectileDatabase.Instance?.Get(id)),
        [typeof(LaserDatabase)] = static (all, id) => all.PreLoad(LaserDatabase.Instance?.Get(id)),
        [typeof(DynamicUnitDatabase)] = static (all, id) => all.PreLoad(DynamicUnitDatabase.Instance?.Get(id)),
        [typeof(FSMDatabase)] = static (all, id) => all.PreLoad(FSMDatabase.Instance?.Get(id)),
        [typeof(AffixEffectDatabase)] = static (all, id) => all.PreLoad(AffixEffectDatabase.Instance?.Get(id)),
        [typeof(WeaponAffixDatabase)] = static (all, id) => all.PreLoad(WeaponAffixDatabase.Instance?.Get(id)),
        [typeof(AssetDatabase)] = static (all, id) => all.PreLoad(AssetDatabase.Instance?.Get(id)?.data is var data and (WeaponData or ItemData) ? data : null),
    };

    private readonly HashSet<(Type Database, int Id)> ids = [];
    private readonly HashSet<object> records = new(ReferenceEqualityComparer.Instance);
    private readonly HashSet<string> actions = [];

    /// <summary>Paths as content names them, in the order in which they were met.</summary>
    public OrderedDictionary<string, PreLoadType> OriginPath { get; } = [];

    /// <summary>Paths of resources as they stand.</summary>
    public OrderedDictionary<string, PreLoadType> FinalPath { get; } = [];

    public void PreLoadOriginPath(string path, PreLoadType type = PreLoadType.Common) => Add(OriginPath, path, type);

    public void PreLoadFinalPath(string path, PreLoadType type = PreLoadType.Common) => Add(FinalPath, path, type);

    /// <summary>All that a record and those that it refers to show; nothing for none.</summary>
    public void PreLoad(object record)
    {
        if (record == null || (record.GetType().IsClass && !records.Add(record)))
        {
            return;
        }

        foreach (var field in ShownField.Of(record.GetType()))
        {
            Follow(field, field.Info.GetValue(record));
        }

        if (record is WeaponData weapon)
        {
            // Rolled for this copy: no field of the content names them.
            PreLoad(weapon.weaponSkill);
            weapon.randomWeaponAffix.ForEach(PreLoad);
        }
    }

    public void PreLoadEffect(int id)
    {
        foreach (var path in (id > 0 ? EffectDatabase.Instance?.Get(id)?.GetCacheResourcePath() : null) ?? [])
        {
            PreLoadOriginPath(path, PreLoadType.Effect);
        }
    }

    public void PreLoadMonster(int id)
    {
        if (id <= 0 || MonsterDatabase.Instance?.Get(id) is not { } monster)
        {
            return;
        }

        if (!PreLoadTemplate(monster.path))
        {
            Log.Error($"Monster id : {id},display not found : {monster.path}");
        }
    }

    /// <summary>What a unit template shows. False when there is none of that path.</summary>
    public bool PreLoadTemplate(string path)
    {
        var templates = PrefabDataManager.Instance;
        if (templates?.GetPrefaData(templates.GetPrefaDataHashCodeByPath(path)) is not { } unit)
        {
            return false;
        }

        PreLoadFinalPath(unit.displayObjPath);
        PreLoad(unit);
        return true;
    }

    /// <summary>The first kind that was named for a path stays.</summary>
    private static void Add(OrderedDictionary<string, PreLoadType> paths, string path, PreLoadType type)
    {
        if (!string.IsNullOrEmpty(path))
        {
            paths.TryAdd(path, type);
        }
    }

    private void Follow(ShownField field, object value)
    {
        switch (value)
        {
            case null:
                break;
            case string text when field.IsAction:
                PreLoadAction(text);
                break;
            case string template when field.Database == typeof(PrefabDataManager):
                PreLoadTemplate(template);
                break;
            case string text:
                PreLoadOriginPath(text);
                break;
            case int id:
                if (id > 0 && followed.TryGetValue(field.Database, out var preLoad) && ids.Add((field.Database, id)))
                {
                    preLoad(this, id);
                }

                break;
            case IEnumerable list:
                foreach (var item in list)
                {
                    Follow(field, item);
                }

                break;
            default:
                PreLoad(value);
                break;
        }
    }

    private void PreLoadAction(string action)
    {
        if (string.IsNullOrEmpty(action) || !actions.Add(action) || ActionDatabase.Instance is not { } all || !all.HasAction(action))
        {
            return;
        }

        foreach (var effect in all.GetAction(action).effects ?? [])
        {
            PreLoadEffect(effect.fx);
        }
    }
}
