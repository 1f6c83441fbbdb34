using CustomEvents;

namespace GameLogic;

// What the player's poison does to others, and what poison does to the player.

public class EffectPoisonDebuffEnhanceData : AffixEffectData
{
    /// <summary>Share of hit points up to which the poisoned one suffers more.</summary>
    public FP effectHPBelow = 0.3f;

    /// <summary>So much more, as a share of the usual damage.</summary>
    public FP dmgEnhanceRaio = 2;

    public FriendDamageType friendDmgType;
}

/// <summary>Poison is worse for those who are nearly down.</summary>
public class EffectPoisonDebuffEnhance : ListeningEffect<EffectPoisonDebuffEnhanceData>
{
    protected override bool AddsUp => true;

    protected override void Listen() => Owner.onDeBuffPoisonOtherEnhance += OnPoisonEnhance;

    protected override void Forget() => Owner.onDeBuffPoisonOtherEnhance -= OnPoisonEnhance;

    private FP OnPoisonEnhance(Actor target) =>
        Attacker.IsEnemy(target, Data.friendDmgType, Owner, Owner.AttackGroupMask) && target.Attr.HpShare <= Data.effectHPBelow
            ? Data.dmgEnhanceRaio
            : FP.Zero;
}

public class EffectPoisonDebuffEnhance2Data : AffixEffectData
{
    /// <summary>Share of lost hit points that counts as a step.</summary>
    public FP effectPerLossHPRatio = 0.01f;

    public FP extraDamageRatioInitial = 0.01f;
    public FP extraDamageRatioPerAddition = 0.003f;
    public FriendDamageType friendDmgType;
}

/// <summary>Poison is the worse, the more the poisoned one has lost.</summary>
public class EffectPoisonDebuffEnhance2 : ListeningEffect<EffectPoisonDebuffEnhance2Data>
{
    protected override bool AddsUp => true;

    protected override void Listen() => Owner.onDeBuffPoisonOtherEnhance2 += OnPoisonEnhance;

    protected override void Forget() => Owner.onDeBuffPoisonOtherEnhance2 -= OnPoisonEnhance;

    private FP OnPoisonEnhance(Actor target)
    {
        if (!Attacker.IsEnemy(target, Data.friendDmgType, Owner, Owner.AttackGroupMask))
        {
            return FP.Zero;
        }

        var loss = FP.One - target.Attr.HpShare;
        var steps = Data.effectPerLossHPRatio > FP.Zero ? LSMath.Whole(loss / Data.effectPerLossHPRatio) : 0;
        return Data.extraDamageRatioInitial + Data.extraDamageRatioPerAddition * steps;
    }
}

public class EffectDamageToTargetInPoisonData : AffixEffectWithCDData
{
    /// <summary>Damage, as a share of the player's own.</summary>
    public FP dmg2PoisonRatio = 5;

    /// <summary>The blow takes the poison with it.</summary>
    public bool removePoison;

    [Ref(typeof(EffectDatabase))] public int bodyFX;
    [Ref(typeof(EffectDatabase))] public int footFX;

    /// <summary>Seconds until the blow.</summary>
    public FP effectDelay = 0.2f;
}

/// <summary>A blow for every poisoned monster of the room.</summary>
public class EffectDamageToTargetInPoison : AffixEffectWithCD<EffectDamageToTargetInPoisonData>
{
    protected override void DoOnceEffect(AffixConditionContext context)
    {
        foreach (var monster in Owner.Scene.monsters)
        {
            if (monster is { IsDead: false, InPoison: true })
            {
                var delay = Data.effectDelay.AsFloat();
                GameManager.ShowFlyingSoul(monster.UnitId, Owner.BodyPosition, FlyingSoulType.Poison, delay);
                LogicTimer.Get().Start(delay, _ => Strike(monster, context.isItemAffix));
            }
        }
    }

    private void Strike(Monster monster, bool fromItem)
    {
        if (monster.IsDead)
        {
            return;
        }

        monster.ShowFXOnBody(Data.bodyFX, true, monster.Data.bodyPositionOffset, null, true);
        monster.ShowFXOnBody(Data.footFX, true, LSVector2.zero, null, true);
        if (Data.removePoison)
        {
            monster.BuffContainer.RemoveBuffByType(typeof(DeBuffPoison), true);
        }

        Owner.Strike(monster, LSMath.Whole(Owner.PanelDamageInGame * Data.dmg2PoisonRatio), fromItem);
    }
}

public class EffectReceivePoisonDmgByShieldData : AffixEffectData;

/// <summary>Poison must get through the shield first.</summary>
public class EffectReceivePoisonDmgByShield : SwitchedEffect<EffectReceivePoisonDmgByShieldData>
{
    protected override void Apply(AffixConditionContext context, bool on) => Owner.receivePoisonDmgByShield = on;
}
