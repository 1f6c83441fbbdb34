/*
 * Lets a picked-up item act at once on the player who touched it. IsOfUse is asked beforehand and
 * weighs the record's conditions, its needs and its Used mark against that player. PickedUp then
 * sets the owner and runs DoEffect, which marks the record as used and gives attributes, buffs and
 * effects in that order. Coins and energy reach teammates too; the rest goes to the owner.
 */
using CustomEvents;

namespace GameLogic;

public class DirectUseItem : Item, IConfiguredBy<DirectUseItemData>
{
    /// <summary>
    /// Fixed pay for a heart turned into coins, whatever the heart's own value; additionCoin comes
    /// on top.
    /// </summary>
    private const int coinsForHeart = 10;

    public new DirectUseItemData ItemData => base.ItemData as DirectUseItemData;

    public bool CanBeUse(Player player) => IsOfUse(assetData, player);

    /// <summary>Asked in every frame in which he stands before it.</summary>
    public static bool IsOfUse(AssetData asset, Player player)
    {
        var data = (DirectUseItemData)asset.data;
        foreach (var condition in data.condition ?? [])
        {
            if (!Holds(condition, asset, player))
            {
                return false;
            }
        }

        // With no needs listed the item counts as wanted. Otherwise one need is enough: for
        // NotFullHP and NotFullEnergy, a player with whole hit points but missing energy still
        // gets it.
        var isWanted = data.needs is not { Length: > 0 };
        foreach (var need in data.needs ?? [])
        {
            isWanted |= Holds(need, asset, player);
        }

        return isWanted && !data.Used;
    }

    public override void PickedUp(Player player)
    {
        // The base call sets Owner, on which all of DoEffect relies, so it must come first.
        base.PickedUp(player);
        DoEffect(player.GetActivityContext(false));
    }

    public override void DoEffect(ActorActivityContext context)
    {
        // IsOfUse reads this mark from the same record and refuses from now on. The conditions are
        // not asked again here, so callers must have asked before.
        ItemData.Used = true;
        UnlockManager.Instance.GetSpecialHeart(Owner, assetData.DataId);
        foreach (var attribute in ItemData.attributes ?? [])
        {
            Give(attribute.type, attribute.value);
        }

        foreach (var buff in ItemData.attachBuffs ?? [])
        {
            Owner.AttachBuff(buff, default, Owner.GetTransmitDamage(false, true));
        }

        foreach (var effect in ItemData.effects ?? [])
        {
            // An effect that yields no entity is skipped and the others still run.
            effect.CreateEntity(Owner)?.DoDelayEffect(new AffixConditionContext { isItemAffix = true, aimDirection = context.ShouldFaceDirection });
        }
    }

    private static bool Holds(DirectUseItemCondition condition, AssetData asset, Player player)
    {
        var attr = player.Attr;
        // The guarded NotFullHP arm must stay above the plain one: it lets a player who converts
        // hearts take them even when whole. A condition without an arm counts as not met, which
        // blocks the item if it stands in the condition list.
        return condition switch
        {
            DirectUseItemCondition.Alive => player.LiveState == ActorLiveState.Alive,

            // Whoever makes coins of hearts would pay more for one than he gets.
            DirectUseItemCondition.NotFullHP when player.ConvertHPToCoin => asset.spawnType != EAssetSpawnType.Vendor,
            DirectUseItemCondition.NotFullHP => attr.Hp < attr.ClampMaxHp && !player.disableHpRecover.IsTrue,
            DirectUseItemCondition.NotFullBomb => attr.Bomb < attr.ClampMaxBomb,
            DirectUseItemCondition.NotFullEnergy => attr.Energy < attr.limitMaxEnergy,
            DirectUseItemCondition.NotFullShield => attr.Shield < attr.ClampMaxShield,
            DirectUseItemCondition.NotFullVitality => attr.Vitality < attr.ClampMaxVitality,
            DirectUseItemCondition.NotFullCoin => attr.Coins < attr.limitMaxCoin,
            _ => false,
        };
    }

    /// <summary>
    /// Kinds without a case give nothing. Most bonuses are the owner's own and are added here, on
    /// top of the written value.
    /// </summary>
    private void Give(AttributeType type, FP value)
    {
        var attr = Owner.Attr;
        switch (type)
        {
            case AttributeType.HP:
                GiveHeart(value);
                break;
            // The value is a percentage of MaxHp: 50 with no extra ratio and a MaxHp of 6 gives 3.
            // A share that is not above 0 changes nothing.
            case AttributeType.HPByRatio:
                // A ghost gathers it for its return. Hearts have a share of 0, which upgrades of the account raise.
                if ((Owner.IsGhost || !Owner.ForgoesHeartShares) && LSMath.Whole((value / 100 + attr.extraHpByRatio) * attr.MaxHp) is > 0 and var share)
                {
                    Owner.ChangeHPAndGoToAlive(share, false, true, true);
                }

                break;
            case AttributeType.Coin:
                // The rate applies before the flat bonus: 10 coins at a rate of 1.5 with a bonus
                // of 2 make 17 for the owner, while each teammate gets the bare 10.
                GiveCoins(value * attr.coinIncreateRate + attr.additionCoin);
                ForTeammates(other =>
                {
                    other.Attr.AddCoin(value, false, true);
                    Services.Statistics.Report(other, RunEvent.CoinPicked, assetData?.FromLocation1, assetData?.FromLocation2, value.AsInt());
                });
                break;
            case AttributeType.SelfCoin:
                // Neither rate nor bonus applies, and teammates get nothing.
                GiveCoins(value);
                break;
            case AttributeType.Energy:
                attr.Energy += value.AsInt();
                ForTeammates(other => other.Attr.Energy += value.AsInt());
                break;
            case AttributeType.Shield:
                Owner.ChangeShieldDirect(LSMath.Whole(value * attr.shieldIncreateRate), true);
                break;
            case AttributeType.Bomb:
                attr.Bomb += LSMath.Whole(value * attr.bombIncreateRate + attr.bombIncreateNum);
                break;
            case AttributeType.Vitality:
                OVEvent.ViewLayerEvent.Invoke(new FlyVitalityFromGroundEvent { position = Owner.Position, player = Owner });
                attr.AddVitality(value.AsInt() + attr.additionVitalityFromBlock, true, true);
                break;
            case AttributeType.Soul:
                Owner.Cassette += value.AsInt();
                break;
        }
    }

    private void GiveHeart(FP value)
    {
        var attr = Owner.Attr;
        // A ghost is left out of the conversion, so its heart still goes to hit points through
        // ChangeHPAndGoToAlive.
        if (Owner.ConvertHPToCoin && !Owner.IsGhost)
        {
            attr.AddCoin(attr.additionCoin + coinsForHeart, true, true);
        }
        else
        {
            // Only the scaled part is made whole; additionHP is added afterwards. A value of 2 at
            // a rate of 1.5 with 1 extra gives 4.
            Owner.ChangeHPAndGoToAlive(LSMath.Whole(value * attr.hpIncreaseRate) + attr.additionHP, false, true, true);
        }

        // Counted in both branches, so a heart turned into coins is a heart taken as well.
        Services.Statistics.Count(Owner, "stat_OneGameHeart", 1);
        Services.Statistics.Report(Owner, RunEvent.HeartTaken, null, null, assetData.DataId);
        Owner.PickHeartCount++;
        UnlockManager.Instance.GetHeart(Owner);
    }

    private void GiveCoins(FP amount)
    {
        Services.Statistics.Count(Owner, "stat_PickCoinTimes", 1);
        Services.Statistics.Count(Owner, "stat_OneFloorPickCoin", amount.AsInt());
        Services.Statistics.Report(Owner, RunEvent.CoinPicked, assetData?.FromLocation1, assetData?.FromLocation2, amount.AsInt());
        // The balance gets the amount as it is; only the statistics above use its integer form.
        Owner.Attr.AddCoin(amount, true, true);
    }

    private void ForTeammates(Action<Player> work)
    {
        foreach (var player in GameManager.Instance.allPlayers)
        {
            if (player != Owner)
            {
                work(player);
            }
        }
    }
}
