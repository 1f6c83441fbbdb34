/*
 * Hands out hit points, shield, vitality, bombs, energy and coins to the owner, the players in his
 * scene or all players. DoOnceEffect normally goes straight to Give, which picks the receivers and
 * calls Recover for each. A gift to a dead owner goes through Owe instead, which hangs Give on his
 * onceAlive event and sets a flag that is kept in the save.
 */
namespace GameLogic;

public class EffectOwnerAttrRecoverData : AffixEffectWithCDData
{
    public enum TargetType
    {
        Self = 0,

        /// <summary>Every player in the owner's room.</summary>
        SceneTeammate = 1,

        AllTeammate = 2,
    }

    public FP hp;

    /// <summary>Share of the most hit points.</summary>
    public FP hpRatio;

    public FP shield;
    public FP shieldRatio;
    public FP vitality;
    public FP vitalityRatio;
    public int bomb;
    public int energy;
    public int coin;

    /// <summary>Whoever watches these numbers is told.</summary>
    public bool triggerEffect;

    public TargetType targetType;

    /// <summary>It also reaches who is on his way through a portal.</summary>
    public bool hiddenToo;
}

/// <summary>Gives hit points, bombs, coins and the like.</summary>
public class EffectOwnerAttrRecover : AffixEffectWithCD<EffectOwnerAttrRecoverData>
{
    /// <summary>It was given to somebody who had fallen, and waits for him to rise.</summary>
    [Kept] private bool isOwed;

    public override void RestoreAfterStart(AffixEffectSaveData record)
    {
        base.RestoreAfterStart(record);
        // The flag comes back with the record but the event subscription does not, so a debt still
        // open is hooked up again here.
        if (isOwed)
        {
            Owe();
        }
    }

    protected override void DoOnceEffect(AffixConditionContext context)
    {
        if (context.isGift && Owner.IsDead)
        {
            Owe();
        }
        else
        {
            Give();
        }
    }

    private void Owe()
    {
        isOwed = true;
        // Taken off before it is added, so several gifts during one death leave a single
        // subscription and are paid out once.
        Owner.onceAlive -= Give;
        Owner.onceAlive += Give;
    }

    private void Give()
    {
        isOwed = false;
        if (Data.targetType == EffectOwnerAttrRecoverData.TargetType.Self)
        {
            Recover(Owner);
            return;
        }

        foreach (var player in GameManager.Instance.allPlayers)
        {
            if (Data.targetType == EffectOwnerAttrRecoverData.TargetType.AllTeammate || player.Scene == Owner.Scene)
            {
                Recover(player);
            }
        }
    }

    private void Recover(Player target)
    {
        // This applies to the owner too: being the target does not help someone who is dead or
        // hidden.
        if (target.IsDead || (target.Hidden && !Data.hiddenToo))
        {
            return;
        }

        var attr = target.Attr;
        attr.Bomb += Data.bomb;
        attr.Energy += Data.energy;
        // Share and flat amount go in as separate calls: hpRatio 0.25 of 80 gives 20 first, then
        // hp 5 gives 5 more.
        target.ChangeHPAndGoToAlive(LSMath.Whole(Data.hpRatio * attr.ClampMaxHp), false, Data.triggerEffect, true);
        target.ChangeShieldDirect(LSMath.Whole(Data.shieldRatio * attr.ClampMaxShield), Data.triggerEffect);
        target.ChangeHPAndGoToAlive(Data.hp.AsInt(), false, Data.triggerEffect, true);
        target.ChangeShieldDirect(Data.shield.AsInt(), Data.triggerEffect);
        // Unlike hit points, both parts are summed before rounding, so fractions can add up: 0.5 +
        // 0.25 * 10 gives 3.
        attr.AddVitality(LSMath.Whole(Data.vitality + Data.vitalityRatio * attr.MaxVitality), Data.triggerEffect, true);
        attr.AddCoin(Data.coin, Data.triggerEffect, true);
    }
}
