namespace GameLogic;

public enum PreLoadType
{
    Common = 0,
    Effect = 1,
}

/// <summary>
/// Gathers the display templates that a battle will need, so that the view can load them before they are due. Records add
/// their own and hand on what they refer to; each is visited once, so that circles end.
/// </summary>
public class PreLoadAssetData
{
    public readonly HashSet<int> effects = [];
    public readonly HashSet<int> buffs = [];
    public readonly HashSet<int> projectiles = [];
    public readonly HashSet<int> lasers = [];
    public readonly HashSet<int> monsters = [];
    public readonly HashSet<int> dynamicUnits = [];
    public readonly HashSet<int> affixEffects = [];
    public readonly HashSet<int> machines = [];
    public readonly HashSet<string> actions = [];

    /// <summary>Paths as content names them, in the order in which they were met.</summary>
    public OrderedDictionary<string, PreLoadType> OriginPath { get; } = [];

    /// <summary>Paths of resources as they stand.</summary>
    public OrderedDictionary<string, PreLoadType> FinalPath { get; } = [];

    public void PreLoadOriginPath(string path, PreLoadType type = PreLoadType.Common) => Add(OriginPath, path, type);

    public void PreLoadFinalPath(string path, PreLoadType type = PreLoadType.Common) => Add(FinalPath, path, type);

    public void PreLoadEffect(int id)
    {
        if (id > 0 && effects.Add(id))
        {
            foreach (var path in EffectDatabase.Instance?.Get(id)?.GetCacheResourcePath() ?? [])
            {
                PreLoadOriginPath(path, PreLoadType.Effect);
            }
        }
    }

    public void PreLoadDamage(DamageData damage)
    {
        foreach (var id in damage?.attachBuffs ?? [])
        {
            PreLoadBuff(id);
        }
    }

    public void PreLoadExplosion(in ExplodeEffectData explosion)
    {
        PreLoadDamage(explosion.dmg);
        PreLoadEffect(explosion.fx.effect);
    }

    public void PreLoadAttackAction(in AttackActionData attack)
    {
        PreLoadEffect(attack.fireFX);
        foreach (var modifier in attack.attackModifier ?? [])
        {
            modifier.GetPreLoadAssetsOriginPath(this);
        }

        PreLoadEffect(attack.hitFXData.effect);
        PreLoadEffect(attack.shootEffectData.effect);
        PreLoadAction(attack.action);
    }

    public void PreLoadRangeAttackAction(in RangeAttackActionData attack)
    {
        PreLoadEffect(attack.fireFX);
        foreach (var modifier in attack.attackModifier ?? [])
        {
            modifier.GetPreLoadAssetsOriginPath(this);
        }

        PreLoadAction(attack.action);
    }

    public void PreLoadSaw(SawStepData[] steps, string preAction, string attackAction, string recoverAction)
    {
        foreach (var step in steps ?? [])
        {
            foreach (var modifier in step.attackModifier ?? [])
            {
                modifier.GetPreLoadAssetsOriginPath(this);
            }

            PreLoadEffect(step.hitFXData.effect);
        }

        PreLoadAction(preAction);
        PreLoadAction(attackAction);
        PreLoadAction(recoverAction);
    }

    public void PreLoadBuff(int id)
    {
        if (id > 0 && buffs.Add(id))
        {
            BuffDatabase.Instance?.Get(id)?.GetPreLoadAssetsOriginPath(this);
        }
    }

    public void PreLoadProjectile(int id)
    {
        if (id > 0 && projectiles.Add(id))
        {
            ProjectileDatabase.Instance?.Get(id)?.GetPreLoadAssetsOriginPath(this);
        }
    }

    public void PreLoadLaser(int id)
    {
        if (id > 0 && lasers.Add(id))
        {
            LaserDatabase.Instance?.Get(id)?.GetPreLoadAssetsOriginPath(this);
        }
    }

    public void PreLoadDynamicUnit(int id)
    {
        if (id > 0 && dynamicUnits.Add(id))
        {
            DynamicUnitDatabase.Instance?.Get(id)?.GetPreLoadAssetsOriginPath(this);
        }
    }

    public void PreLoadMonster(int id)
    {
        if (id <= 0 || !monsters.Add(id) || MonsterDatabase.Instance?.Get(id) is not { } monster)
        {
            return;
        }

        var templates = PrefabDataManager.Instance;
        if (templates.GetPrefaData(templates.GetPrefaDataHashCodeByPath(monster.path)) is PrefabDataMonster unit)
        {
            PreLoadFinalPath(unit.displayObjPath);
            PreLoadFSM(unit.fsm);
            PreLoadEffect(unit.defaultAttackerFX);
            PreLoadEffect(unit.spawnFX);
        }
        else
        {
            Log.Error($"Monster id : {id},display not found : {monster.path}");
        }
    }

    public void PreLoadFSM(int id)
    {
        if (id > 0 && machines.Add(id))
        {
            FSMDatabase.Instance?.Get(id)?.GetPreLoadAssetsOriginPath(this);
        }
    }

    /// <summary>A thing to carry; others show nothing of their own.</summary>
    public void PreLoadAsset(int id)
    {
        if (AssetDatabase.Instance?.Get(id)?.data is EquipData equip)
        {
            equip.GetPreLoadAssetsOriginPath(this);
        }
    }

    public void PreLoadAffixes(AffixData[] affixes)
    {
        foreach (var affix in affixes ?? [])
        {
            affix.GetPreLoadAssetsOriginPath(this);
        }
    }

    public void PreLoadAffixEffect(int id)
    {
        if (id > 0 && affixEffects.Add(id))
        {
            AffixEffectDatabase.Instance?.Get(id)?.GetPreLoadAssetsOriginPath(this);
        }
    }

    /// <summary>All that a machine's states need; those that it does without may be none.</summary>
    public void PreLoadStates(params ReadOnlySpan<MonsterStateData> states)
    {
        foreach (var state in states)
        {
            state?.GetPreLoadAssetsOriginPath(this);
        }
    }

    public void PreLoadAction(string action)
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

    /// <summary>The first kind that was named for a path stays.</summary>
    private static void Add(OrderedDictionary<string, PreLoadType> paths, string path, PreLoadType type)
    {
        if (!string.IsNullOrEmpty(path))
        {
            paths.TryAdd(path, type);
        }
    }
}
