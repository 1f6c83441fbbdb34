using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using pto;
using Raylib_cs;
using Xunit;

namespace Brindlex.Tests;

public sealed class DoorTests : WholeGame
{
    [Fact]
    public void WhoMissesADoorByAStepIsLedInAlsoWhileHeIsConfused()
    {
        BeginRun("seed=7,hero=1");

        // The hero stands a little to its right.
        var (player, door) = (Logic.allPlayers[0], OpenFirstDoor());

        // Who misses it by a step is led in, whoever stands before it just walks on.
        var ahead = door.Position.y > player.Position.y ? Lockstead.LSVector2.up : Lockstead.LSVector2.down;
        Assert.Equal((Lockstead.LSVector2.left + ahead).normalized, WayFinder.IntoDoor(door, door.Position - ahead + Lockstead.LSVector2.right, ahead));
        Assert.Null(WayFinder.IntoDoor(door, door.Position - ahead, ahead));

        // Also who is confused, and walks the other way than he is steered.
        player.Position = door.Position - ahead + Lockstead.LSVector2.right;
        player.confused.SetValue("test", true);
        var back = ahead == Lockstead.LSVector2.up ? KeyboardKey.S : KeyboardKey.W;
        Input.SetKey(back, true);
        StepUntil(() => player.inputData.moveDegree > 0, "his step");
        Assert.Equal(ahead == Lockstead.LSVector2.up ? 225 : 135, player.inputData.moveDegree.AsInt());
        player.confused.SetValue("test", false);
        Input.SetKey(back, false);
    }

    [Fact]
    public void WhoWalksUpToWhatLiesBesideAnOpenDoorOrAtAWallIsLedPastNeither()
    {
        BeginRun("seed=7,hero=1");
        var (player, door) = (Logic.allPlayers[0], OpenFirstDoor());
        var isAbove = door.Position.y > player.Position.y;
        var ahead = isAbove ? Lockstead.LSVector2.up : Lockstead.LSVector2.down;
        var loot = Lay(door.Position - ahead / 2 + Lockstead.LSVector2.right);

        // On his way to it, and where he has come to it.
        foreach (var distance in new[] { Lockstead.FP.One, Lockstead.FP.Zero })
        {
            player.Position = loot.Position - ahead * distance;
            Step(5);
            Input.SetKey(isAbove ? KeyboardKey.W : KeyboardKey.S, true);
            StepUntil(() => player.inputData.moveDegree > 0, "his step");
            Assert.Equal(isAbove ? 270 : 90, player.inputData.moveDegree.AsInt());
            Input.SetKey(isAbove ? KeyboardKey.W : KeyboardKey.S, false);
            Step(5);
        }

        // A little nearer to the wall than he can come.
        loot = Lay(player.Scene.WorldOffset + new Lockstead.LSVector2(-4.48f, -3.52f));
        player.Position = loot.Position + Lockstead.LSVector2.right;
        Step(5);
        Input.SetKey(KeyboardKey.A, true);
        Step(60);
        Assert.Same(loot, player.InteractItem);
        Input.SetKey(KeyboardKey.A, false);

        AssetUnit Lay(Lockstead.LSVector2 place) => AssetDatabase.Instance.Get(101).CreateAssetUnit(place, player.Scene, null, null, null);
    }

    [Fact]
    public void WhoStrikesBesideAnOpenDoorStrikesWhereHeIsSteered()
    {
        BeginRun("seed=7,hero=1");
        var (player, door) = (Logic.allPlayers[0], OpenFirstDoor());
        var isAbove = door.Position.y > player.Position.y;
        player.Position = door.Position + new Lockstead.LSVector2(1, isAbove ? -1 : 1);
        var ahead = isAbove ? KeyboardKey.W : KeyboardKey.S;
        Input.SetKey(ahead, true);
        StepUntil(() => player.inputData.moveDegree == (isAbove ? 225 : 135), "the step to the door");

        // A quick press, which is over long before the blow.
        Input.SetKey(KeyboardKey.J, true);
        Step(2);
        Input.SetKey(KeyboardKey.J, false);
        StepUntil(() => player.FSM.CurrentState is PlayerWeaponAttackState, "the blow");
        Step(10);
        Assert.Equal((isAbove ? 270 : 90, isAbove ? FaceDirection.Up : FaceDirection.Down), (player.inputData.moveDegree.AsInt(), player.FaceDir));
        Input.SetKey(ahead, false);
        Step(5);
    }

    /// <summary>Led aside like a step, he would roll past the door.</summary>
    [Fact]
    public void WhoeverMissesADoorByAStepRollsAsHeIsSteered()
    {
        BeginRun("seed=7,weapon=111");
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        var player = Logic.allPlayers[0];
        StepUntil(() => player.Scene.doors.Exists(static door => door.CurrentState == Door.DoorState.Open), "the first door");
        player.Position = player.Scene.doors.Find(static door => door.CurrentState == Door.DoorState.Open).Position + new LSVector2(1, -1);
        Input.SetKey(KeyboardKey.W, true);
        Input.SetKey(KeyboardKey.Space, true);
        StepUntil(() => player.inputData.moveDegree > 0, "his step");
        Assert.Equal((225, 270), (player.inputData.moveDegree.AsInt(), player.inputData.skillDirDegree.AsInt()));
        Input.SetKey(KeyboardKey.W, false);
        Input.SetKey(KeyboardKey.Space, false);
    }

    [Fact]
    public void AWayBackThatIsShutKeepsItsSignWhenSomebodyComesOutOfASecretRoom()
    {
        BeginRun("seed=7,weapon=111");
        LogicSceneChangeManager.Instance.GoNextFloor(false);
        StepUntil(static () => LogicSceneChangeManager.Instance.Episode == 2 && Logic.IsStartBattle && !UIManager.Instance.IsShowingLoading, "the second floor");
        Step(10);
        var player = Logic.allPlayers[0];
        var door = player.Scene.doors.Find(static door => door.CurrentState == Door.DoorState.Open);
        var display = DungeonUnitDisplayManager.Instance.GetDisplayById<DoorDisplay>(door.UnitId);
        door.Close();
        door.BrokenDoor = true;
        Step(5);
        Assert.Null(display.RewardPlace);
        door.Open();
        Step(5);
        player.AddToExploredScenes(player.Scene);
        Step(5);
        Assert.NotNull(display.RewardPlace);
    }

    [Fact]
    public void WhoWaitsAtADoorIsToldSoAlsoOnceAFriendHasPassedTheExit()
    {
        BeginRun("seed=7,players=2,weapon=111");
        Logic.allPlayers[1].Position = OpenFirstDoor().Position;
        var tip = InGameUIManager.instance.GetWindow<UIMobileBattleHUD>().nextLevelTipNotFullPlayer;
        StepUntil(() => tip.ActiveSelf, "the word");
        OVEvent.ViewLayerEvent.Invoke(default(CustomEvents.ShowNextLevelPrepare));
        Step(2);
        Assert.True(tip.ActiveSelf);
    }

    /// <summary>His figure is drawn in the gate, however deep he has gone.</summary>
    [Fact]
    public void WhoChoosesTheWayHasHisNameOverHisHead()
    {
        BeginRun("seed=7,players=2,weapon=111");
        var host = GameManager.Instance.playerDisplays[0];
        var before = Height();
        var door = OpenFirstDoor();
        Logic.allPlayers[0].Position = door.Position + LSVector2.up * 1.5f;
        Step(60);
        Assert.NotEqual(0, host.skeletonAnimation.Transform.LocalPosition.Y);
        Assert.Equal(before, Height(), 0.01f);

        float Height() => host.playerName.Transform.Position.Y - host.skeletonAnimation.Transform.Position.Y;
    }
}
