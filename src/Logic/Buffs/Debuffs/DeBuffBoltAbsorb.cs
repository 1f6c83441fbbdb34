/*
 * Turns a bodily hit on the owner into lightning that strikes actors on its side nearby. OnStart
 * hooks OnReceiveDamage to the owner's damage event and OnRemove unhooks it, so the two must stay
 * paired. An accepted hit stores its time, then walks the targets from the nearest outwards. The
 * private Strike splits them: players lose shield, others take damage that may carry buffs along.
 */
namespace GameLogic;

public class DeBuffBoltAbsorbData : BoltDebuffData
{
    /// <summary>Players are not hurt by it: they lose so much shield.</summary>
    public int shieldDropPerTime = 10;
}

/// <summary>A conductor: a bodily hit on the owner jumps to its friends nearby.</summary>
public class DeBuffBoltAbsorb : BoltDebuff<DeBuffBoltAbsorbData>
{
    [Kept] private FP lastTriggerTime;

    /// <summary>
    /// Null when the source is no player; range, target count and damage then stay at their
    /// configured values.
    /// </summary>
    protected override Player Causer => SetDamageData.sourceOwner as Player;

    public override void OnStart()
    {
        base.OnStart();
        Owner.electrified.SetValue(hashCodeID, true);
        Owner.onReceiveDamageBeforeCalculate += OnReceiveDamage;
    }

    public override void OnRemove()
    {
        Owner.onReceiveDamageBeforeCalculate -= OnReceiveDamage;
        Owner.electrified.SetValue(hashCodeID, false);
        base.OnRemove();
    }

    public override void RestoreAfterStart(BuffSaveData record)
    {
        base.RestoreAfterStart(record);

        // The clock may have begun anew.
        lastTriggerTime = LSMath.Min(lastTriggerTime, LogicTimer.Now);
    }

    private void OnReceiveDamage(AttackInfo info)
    {
        // Hits up to and including one interval after the last discharge are dropped: with
        // interval 1 and a discharge at 5, a hit at 6 does nothing. The id check keeps strikes of
        // this debuff from setting off another discharge.
        if (!info.entityAttack || (info.isDebuff && info.debuffID == ConfigData.DataId) || LogicTimer.Now - lastTriggerTime <= ConfigData.interval)
        {
            return;
        }

        // Before the strikes: other conductors may strike back at once.
        lastTriggerTime = LogicTimer.Now;
        // Kept in a local because the extra jump strikes later, from a timer, on behalf of the
        // same attacker.
        var attackSource = info.damage.Source;
        var count = 0;
        foreach (var target in SearchTargets(Owner))
        {
            if (IsFriend(target))
            {
                Strike(attackSource, target);
                ShowLightningChain(Owner, target);
                DoExtraAttack(target, IsFriend, next => Strike(attackSource, next));
                // Only friends struck directly use up the limit; the delayed extra jump does not.
                count++;
            }

            if (count >= FinalMaxAttackNum)
            {
                break;
            }
        }

        ShowDamageFX();
    }

    private bool IsFriend(Actor actor) => !Attacker.IsEnemy(Owner.AttackGroupMask, actor.HurtGroup);

    private void Strike(DungeonUnit attackSource, Actor target)
    {
        if (target is Player player)
        {
            player.ChangeShieldDirect(-ConfigData.shieldDropPerTime, true);
            return;
        }

        var damage = CreateDamage(SetDamageData.sourceOwner);
        damage.friendDmgType = FriendDamageType.AttackFriendButSelf;
        if (attackSource is Player { BoltBuffSpreadBuff: true } attacker)
        {
            if (LSRandom.Range(0, 100) > attacker.BoltBuffSpreadBuffProbability * 100)
            {
                return;
            }

            damage.attachBuffs = [.. Container.GetAllBuff()
                .ConvertAll(static buff => buff.ConfigData.DataId)
                .FindAll(id => Array.IndexOf(attacker.BoltBuffSpreadBuffIgnores, id) < 0)];
        }

        Strike(target, damage);
    }
}
