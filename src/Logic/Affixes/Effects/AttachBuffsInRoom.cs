/*
 * Two triggered effects that give the owner's buffs to many at once: one to living monsters of the
 * scene, the other to players within a radius. DoOnceEffect picks the receivers, Send decides when
 * the buffs travel, and a last step attaches them with the owner's strength as it stands at that
 * moment. Both may wait on LogicTimer, so things can have changed since the trigger. ReadConfig
 * must run before the player effect fires, as it builds the weights for the draw.
 */
using CustomEvents;

namespace GameLogic;

// Buffs for many: the monsters of the room, the players near the owner.

public class EffectAttachBuffToMonstersData : AffixEffectWithCDData
{
    public enum TargetType
    {
        All = 0,
        Random = 1,
        Search = 2,
    }

    public TargetType target;

    /// <summary>For a target that is searched.</summary>
    public SearchType search = SearchType.None;

    [Ref(typeof(BuffDatabase))] public int[] buffs = [];

    /// <summary>For bosses; none for the same.</summary>
    [Ref(typeof(BuffDatabase))] public int[] buffsToBoss = [];

    // On the owner
    [Ref(typeof(EffectDatabase))] public int bodyFX;
    [Ref(typeof(EffectDatabase))] public int footFX;

    public bool showFlySoul;
    public FlyingSoulType flySoulType = FlyingSoulType.Poison;

    /// <summary>Seconds until a soul arrives, and the buffs with it.</summary>
    public FP flySoulTime = 0.2f;
}

/// <summary>Buffs for all monsters of the room, or for one of them.</summary>
public class EffectAttachBuffToMonsters : AffixEffectWithCD<EffectAttachBuffToMonstersData>
{
    private const int wholeRoom = 999;

    protected override void DoOnceEffect(AffixConditionContext context)
    {
        Owner.ShowFXOnBody(Data.bodyFX, true, Owner.Data.bodyPositionOffset, null, true);
        Owner.ShowFXOnBody(Data.footFX, true, LSVector2.zero, null, true);
        var living = Owner.Scene.monsters.FindAll(static monster => monster.IsAlive);
        switch (Data.target)
        {
            case EffectAttachBuffToMonstersData.TargetType.All:
                living.ForEach(monster => Send(monster, context.isItemAffix));
                break;
            case EffectAttachBuffToMonstersData.TargetType.Random:
                Send(living.GetRandom(), context.isItemAffix);
                break;
            case EffectAttachBuffToMonstersData.TargetType.Search:
                // The search asks the scene, not the living list; Send drops a missing result, and
                // the check on arrival drops a dead one.
                Send(Owner.Scene.GetMonsterBySearchType(Data.search, Owner, wholeRoom), context.isItemAffix);
                break;
        }
    }

    private void Send(Monster monster, bool fromItem)
    {
        if (monster == null)
        {
            return;
        }

        if (!Data.showFlySoul)
        {
            AttachBuffToTarrget(monster, fromItem);
            return;
        }

        GameManager.ShowFlyingSoul(monster.UnitId, Owner.BodyPosition, Data.flySoulType, Data.flySoulTime.AsFloat());
        LogicTimer.Get().Start(Data.flySoulTime.AsFloat(), _ => AttachBuffToTarrget(monster, fromItem));
    }

    private void AttachBuffToTarrget(Monster monster, bool fromItem)
    {
        // Asked here and not in Send, because a monster can die while its soul is in flight.
        if (monster.IsAlive)
        {
            // A filled buffsToBoss replaces the others: with buffs 1 and 2 and buffsToBoss 3, a
            // boss gets 3 alone. Null or empty falls back to buffs.
            var forBoss = monster.Data.actorType == ActorType.Boss && Data.buffsToBoss is { Length: > 0 };
            Owner.AttachBuffs(monster, forBoss ? Data.buffsToBoss : Data.buffs, fromItem);
        }
    }
}

public class EffectAttachBuffToPlayersData : AffixEffectWithCDData
{
    public struct RandomData
    {
        public int weight;
        [Ref(typeof(BuffDatabase))] public int[] buffs;

        /// <summary>On the owner.</summary>
        [Ref(typeof(EffectDatabase))] public int fx;
    }

    /// <summary>Only the first players of the room.</summary>
    public bool setMaxPlayerNumber;

    public int maxPlayerNumber = 1;
    public FP radius;

    /// <summary>One set by weight; beside it goes the buff that the trigger names.</summary>
    public RandomData[] datas;

    /// <summary>Seconds until the buffs.</summary>
    public FP flyingSoulTime;

    /// <summary>
    /// Only the sight of it: flyingSoulTime delays the buffs with or without souls.
    /// </summary>
    public bool isShowFlyingSoul;
    public bool includeSelf = true;
    public FlyingSoulType flyingSoulType;

    /// <summary>On whoever gets the buff of the trigger.</summary>
    [Ref(typeof(EffectDatabase))] public int attachBuffFX;
}

/// <summary>Buffs for the players near the owner, or near where the trigger happened.</summary>
public class EffectAttachBuffToPlayers : AffixEffectWithCD<EffectAttachBuffToPlayersData>
{
    /// <summary>
    /// Refilled at each trigger. Waiting timers hold the player, not this list, so clearing it does
    /// not touch them.
    /// </summary>
    private readonly List<Player> receivers = [];
    private int[] weights;

    public override void ReadConfig(AffixEffectData data, Player owner)
    {
        base.ReadConfig(data, owner);
        // Same order and length as datas, so a drawn index fits both. Null datas give an empty
        // array, and then nothing is drawn.
        weights = Array.ConvertAll(Data.datas ?? [], static item => item.weight);
    }

    protected override void DoOnceEffect(AffixConditionContext context)
    {
        // A start point of zero counts as none, and the owner's position takes its place.
        FindReceivers(context.startPoint == LSVector2.zero ? Owner.Position : context.startPoint);
        var drawn = weights.Length > 0 ? LSRandom.RandomByWeight(weights) : -1;
        if (drawn >= 0)
        {
            foreach (var player in receivers)
            {
                foreach (var id in Data.datas[drawn].buffs ?? [])
                {
                    // One trip per buff: two buffs in the drawn set and one from the trigger make
                    // three timers for each player, and three souls if they are shown.
                    Send(player, () => Owner.AttachBuff(player, id, context.isItemAffix));
                }
            }

            GameManager.ShowFX(Owner.BodyPosition, Owner.Scene, Data.datas[drawn].fx, LSVector2.zero, 0);
        }

        // A buffId of 0 means no buff to pass on. This pass does not depend on the draw.
        foreach (var player in context.buffId == 0 ? [] : receivers)
        {
            Send(player, () => PassOn(player, context));
        }
    }

    private void FindReceivers(LSVector2 middle)
    {
        receivers.Clear();
        var players = Owner.Scene.players;
        // The cap counts places in the scene's list, not receivers: with a cap of 1 and
        // includeSelf off, an owner in first place leaves nobody.
        for (var i = 0; i < players.Count && (!Data.setMaxPlayerNumber || i < Data.maxPlayerNumber); i++)
        {
            if ((players[i] != Owner || Data.includeSelf) && LSVector2.Distance(players[i].Position, middle) <= Data.radius)
            {
                receivers.Add(players[i]);
            }
        }
    }

    private void Send(Player player, Action attach)
    {
        if (Data.isShowFlyingSoul)
        {
            GameManager.ShowFlyingSoul(player.UnitId, Owner.Position, Data.flyingSoulType, -1);
        }

        // Distance was measured at the trigger, so a player who walks away meanwhile still gets
        // the buff.
        LogicTimer.Get().Start(Data.flyingSoulTime.AsFloat(), _ => attach());
    }

    /// <summary>Nobody hears of it: it would set off the same again.</summary>
    private void PassOn(Player player, AffixConditionContext context)
    {
        var enhance = Owner.Attr.ToBuffEnhance();
        enhance.notExecuteCallback = true;
        player.AttachBuff(context.buffId, enhance, Owner.GetTransmitDamage(false, context.isItemAffix));
        GameManager.ShowFX(player.BodyPosition, player.Scene, Data.attachBuffFX, LSVector2.zero, 0);
    }
}
