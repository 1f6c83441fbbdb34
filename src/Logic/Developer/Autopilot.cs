using pto;

namespace GameLogic;

/// <summary>
/// Plays a run from the first room to the last exit, by commands alone as a player does: takes the first of every offer,
/// shoots from a distance, then walks on. Others at the same device come along. For checks of the whole game.
/// </summary>
/// <param name="leadsOthers">He also walks and chooses for all others at the same device; not when they have pilots of their own.</param>
public sealed partial class Autopilot(bool leadsOthers = true)
{
    private const int FramesPerThought = 5;
    private const int FramesPerChoice = 45;

    /// <summary>Until a command comes back as a step.</summary>
    private const int MillisecondsAtFullPace = 90;

    private readonly Guide guide = new();

    /// <summary>Where each player at this device is going.</summary>
    private readonly int[] headings = [-1, -1, -1, -1];

    private static Player Hero => GameManager.Instance.GetLocalPlayer();

    private static Scene Room => Hero.Scene;

    /// <summary>In percent. Over a slow line he would be past a narrow door before he turns into it, and circle there for ever.</summary>
    private static int Pace => Math.Clamp(MillisecondsAtFullPace * 100 / Math.Max(1, Services.BattleLink.PingMilliseconds), 45, 100);

    private static int Ground => GroundMaterialDatabase.Instance.GroundMask;

    /// <summary>Before every frame.</summary>
    public void Update()
    {
        var game = GameManager.Instance;
        if (!game.IsGameLoaded || game.IsInGameOver || Hero is not { Scene.isInit: true })
        {
            return;
        }

        // One life is all they have.
        if (game.GetLocalPlayers().Find(static player => player.rebornSelectState == Player.RebornSelectState.SelectingReborn) is { } fallen)
        {
            if (game.GetFrameNum() % FramesPerChoice == 0)
            {
                Services.BattleLink.Send(new CRelivePanel { operate = CRelivePanelOperate.GiveUp }, fallen.PlayerIndex);
            }

            return;
        }

        // On his way he thinks all the time: a fast hero would run to and fro before a narrow door.
        if (game.GetFrameNum() % FramesPerThought != 0 && FindEnemy() is { } near && IsInReach(near))
        {
            return;
        }

        if (ChoiceProcessManager.Instance.NeedWaitChoiceProcess())
        {
            Walk(LSVector2.zero);
            if (game.GetFrameNum() % FramesPerChoice == 0)
            {
                Choose();
            }
        }
        else
        {
            Walk(Learn() ?? (FindEnemy() is { } enemy ? Fight(enemy) : TakeChip() ?? TowardsExit()));
            foreach (var player in game.GetLocalPlayers())
            {
                if (leadsOthers && player != Hero && player.Scene == Room && Room.sceneData.hasRoom)
                {
                    Walk(LSVector2.Distance(player.Position, Hero.Position) > FP.One ? guide.Towards(player, Hero.Position) : LSVector2.zero, player);
                }
            }
        }
    }

    private void Choose()
    {
        foreach (var player in GameManager.Instance.GetLocalPlayers())
        {
            if (!leadsOthers && player != Hero)
            {
                continue;
            }

            Services.BattleLink.Send(new CAwardTrigger { unitID = FindGifts()?.UnitId ?? int.MaxValue, selectIndex = 0 }, player.PlayerIndex);
            Services.BattleLink.Send(new CEnergySelectPanel { operate = CEnergySelectPanelOperate.Select, leftChooseChipCount = player.LeftChooseChipCount }, player.PlayerIndex);
        }
    }

    /// <summary>Where the room lets the heroes choose something.</summary>
    private static AwardTrigger FindGifts() => Room.sceneIdUnitMap.Values.Find(static unit => unit is AwardTrigger) as AwardTrigger;

    private LSVector2 TowardsExit()
    {
        if (BossTrigger.Current is { } altar && altar.Scene == Room && altar.CurrentState is BossTriggerState.Active or BossTriggerState.ReadyToNextLevel)
        {
            return TowardsUse(altar);
        }

        // The doors wait for its raid.
        if (Room.allResetableUnits.Find(static unit => unit is Rift) is Rift rift && rift.CanUse(Hero))
        {
            return TowardsUse(rift);
        }

        // The doors wait for the choice.
        if (FindGifts() is { } gifts && gifts.CanUse(Hero))
        {
            return guide.Towards(Hero, gifts.Position + LSVector2.down * (FP)0.7f);
        }

        if (FindWayOn() is not { } door)
        {
            return LSVector2.zero;
        }

        // Where the way forks, the host takes now this way, now that.
        if (LogicVoteManager.Instance.Polling && GameManager.Instance.GetFrameNum() % FramesPerChoice == 0 && GameManager.Instance.RoomFlow.GetCurrConnectedRoomDatas().Count is > 1 and var ways)
        {
            var way = (int)(GameManager.Instance.GetFrameNum() / FramesPerChoice % ways);
            Services.BattleLink.Send(GameManager.Instance.IsHostPlayer(Hero) ? new CConfirmVote { index = way } : new CSelectVote { index = way });
        }

        return guide.Through(Hero, door);
    }

    private LSVector2 TowardsUse(DungeonUnit unit)
    {
        if (LSVector2.Distance(unit.Position, Hero.Position) < FP.One)
        {
            Services.BattleLink.Send(new CButton { type = ButtonCommandType.Interact, down = true });
        }

        return guide.Towards(Hero, unit.Position);
    }

    /// <param name="other">Nobody for the hero.</param>
    private void Walk(LSVector2 direction, Player other = null)
    {
        var (wanted, slot) = (direction == LSVector2.zero ? -1 : Heading(direction), other?.PlayerIndex ?? 0);

        // The hands at the device may have stopped him meanwhile.
        var isStopped = GameManager.Instance.GetFrameNum() % FramesPerChoice == 0 && (other ?? Hero).inputData.moveDegree.AsInt() != wanted;
        if (wanted != headings[slot] || isStopped)
        {
            headings[slot] = wanted;
            Services.BattleLink.Send(new CMove { moveDegree = wanted, moveScale = Pace }, slot);
        }
    }

    /// <summary>In whole degrees; none of them is 0.</summary>
    private static int Heading(LSVector2 direction) => FP.Round(LSVector2.MoveDegree(direction, true)).AsInt() is var degree && degree == 0 ? 360 : degree;
}
