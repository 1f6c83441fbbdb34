/*
 * Plays one action and, when it strikes, gives a buff to the units that the record's target
 * selects. OnEnter hands OnShoot and Finish to PlayAction; OnShoot takes the list from Receivers
 * and passes each entry to AddBuff, which turns away whoever already carries the buff. The two
 * choices that search the room's monsters go through Leader, so they look around the summoner when
 * the owner is a minion.
 */
namespace GameLogic;

public class MonsterAttachBuffStateData : MonsterStateData
{
    public enum Target
    {
        Self = 0,
        /// <summary>
        /// Leaves out only the Leader. If boss B called minion M and the room lists B, M and C, a
        /// cast by M reaches M and C but not B.
        /// </summary>
        OtherMonster = 1,
        Summon = 2,
        MirrorImage = 3,
        AllMinion = 4,
        ScenePlayers = 5,

        /// <summary>Every monster of the room.</summary>
        All = 6,
    }

    [ActionRef] public string actionData;
    [Ref(typeof(BuffDatabase))] public int buffID;

    /// <summary>Shows who gets it.</summary>
    [Ref(typeof(DynamicUnitDatabase))] public int lightningChain;

    public Target target = Target.Summon;
}

/// <summary>Gives a buff to those who do not have it yet.</summary>
public class MonsterAttachBuffState : MonsterState<MonsterAttachBuffStateData>
{
    public override void OnEnter()
    {
        base.OnEnter();
        Owner.PlayAction(ConfigData.actionData.ToFinalAction(), false, OnShoot, Finish);
    }

    /// <summary>A minion acts for whoever called it.</summary>
    private DungeonUnit Leader => Owner.Owner ?? Owner;

    /// <summary>
    /// Receivers are looked up at the strike, not on entry, so a monster that dies during the
    /// wind-up is no longer chosen by the room-wide targets.
    /// </summary>
    private Action<FinalActionData> OnShoot => field ??= _ =>
    {
        foreach (var receiver in Receivers())
        {
            AddBuff(receiver);
        }
    };

    /// <summary>A list of its own: a buff may call or end others.</summary>
    private List<Actor> Receivers() => ConfigData.target switch
    {
        MonsterAttachBuffStateData.Target.Self => [Owner],
        MonsterAttachBuffStateData.Target.OtherMonster => [.. Leader.Scene.monsters.FindAll(monster => !monster.IsDead && monster != Leader)],
        MonsterAttachBuffStateData.Target.Summon => [.. Owner.GetSummonsByType(MinionType.Summon)],
        MonsterAttachBuffStateData.Target.MirrorImage => [.. Owner.GetSummonsByType(MinionType.MirrorImage)],
        MonsterAttachBuffStateData.Target.AllMinion => [.. Owner.Minions],
        MonsterAttachBuffStateData.Target.ScenePlayers => [.. Owner.Scene.players.FindAll(static player => player.IsAlive)],
        MonsterAttachBuffStateData.Target.All => [.. Leader.Scene.monsters.FindAll(static monster => !monster.IsDead)],
        _ => [],
    };

    private void AddBuff(Actor receiver)
    {
        // One existing buff of this ID is enough to skip the receiver, so repeated casts neither
        // add a second one nor show the lightning again.
        if (receiver.BuffContainer.GetBuffByID(ConfigData.buffID).Count == 0)
        {
            DULightningChain.Flash(ConfigData.lightningChain, Owner, Owner, receiver);
            receiver.AttachBuff(ConfigData.buffID, Owner.Attr.ToBuffEnhance(), Owner.GetTransmitDamage(false, false));
        }
    }
}
