namespace GameLogic;

public enum PreLoadType
{
    Common = 0,
    Effect = 1,
}

/// <summary>Gathers what a battle will show, so that the view can load it before the first frame.</summary>
public class PreLoadAssetData
{
    public readonly HashSet<string> paths = [];
    public readonly HashSet<int> effects = [];
    public readonly HashSet<int> buffs = [];
    public readonly HashSet<int> projectiles = [];
    public readonly HashSet<int> lasers = [];
    public readonly HashSet<int> monsters = [];
    public readonly HashSet<int> dynamicUnits = [];
    public readonly HashSet<int> affixEffects = [];
    public readonly HashSet<string> actions = [];

    public void PreLoadAsset(string path, PreLoadType type = PreLoadType.Common)
    {
        if (!string.IsNullOrEmpty(path))
        {
            paths.Add(path);
        }
    }

    public void PreLoadEffect(int id)
    {
        if (id > 0)
        {
            effects.Add(id);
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
        if (id > 0)
        {
            monsters.Add(id);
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

    public void PreLoadAction(string action)
    {
        if (!string.IsNullOrEmpty(action))
        {
            actions.Add(action);
        }
    }
}
