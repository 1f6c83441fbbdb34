using System;
using System.Linq;
using Common;
using GameLogic;
using Lockstead;
using pto;
using Xunit;

namespace Logic.Tests.Support;

/// <summary>Base of tests that run through the game's own first chapter.</summary>
[Collection(BattleCollection.Name)]
public abstract class ChapterTest : IDisposable
{
    private static readonly LSVector2 behindDoor = new(0, 1.92f);

    protected static GameManager Game => GameManager.Instance;

    protected static Player Hero => Game.allPlayers[0];

    protected static Scene Room => Hero.Scene;

    public void Dispose()
    {
        Battle.Current = null;
        GC.SuppressFinalize(this);
    }

    protected static void TakeWeapon() => ChoiceProcessManager.Instance.DoAwardTrigger(Hero, new CAwardTrigger { unitID = int.MaxValue });

    /// <summary>Asks a player which chip he wants.</summary>
    protected static void OfferChip(Player player)
    {
        player.EnergySelectChips = new RelicObeliskPlayerCard();
        player.EnergySelectChips.cards.Add(ObelisCardkSellData.DefaultCard(1011, FP.One));
        player.LeftChooseChipCount = 1;
        ChoiceProcessManager.Instance.OpenOwedChips();
    }

    protected static void TakeChip(Player player) =>
        ChoiceProcessManager.Instance.DoChipSelect(player, new CEnergySelectPanel { operate = CEnergySelectPanelOperate.Select, leftChooseChipCount = player.LeftChooseChipCount });

    /// <summary>Into one of the next rooms, as soon as the way is open.</summary>
    protected static void GoOn(int way = 0)
    {
        var before = Room;
        Until(() => before.doors.Exists(door => door is { Data.direction: Direction.Down, CurrentState: Door.DoorState.Open }));
        Hero.Position = before.doors.Find(door => door.Data.direction == Direction.Down).Position + behindDoor;
        LogicVoteManager.Instance.ConfirmVote(way);
        Until(() => Room != before);
    }

    /// <summary>At every fork the way that leads to the room with the hidden door, which stands open to whoever comes that far.</summary>
    protected static void GoToHost()
    {
        while (Room.ConnectedSecretName == null)
        {
            GoOn(Math.Max(0, Game.RoomFlow.GetCurrConnectedRoomDatas().FindIndex(static way => SceneManager.Instance.GetScene(way.sceneKeyName).ConnectedSecretName != null)));
        }
    }

    /// <param name="room">In which the run begins, in place of its first one.</param>
    /// <param name="supplies">What was bought in the hall, by <see cref="SupplyType"/>.</param>
    protected static void Start(uint seed, bool withChips = false, string room = null, params SupplyType[] supplies) =>
        Start(seed, GameManager.GameMode.SinglePlayer, 1, withChips, room, supplies);

    /// <summary>The run that teaches to play.</summary>
    protected static void StartLessons() => Start(7, GameManager.GameMode.Tutorial, 10001, false, null);

    /// <summary>The floor that is written by hand.</summary>
    protected static void StartWritten(uint seed) => Start(seed, GameManager.GameMode.SinglePlayer, 10003, false, null);

    protected static void StartTower(int level) => Start(7, GameManager.GameMode.SinglePlayer, 20000 + level, false, null);

    private static void Start(uint seed, GameManager.GameMode mode, int chapter, bool withChips, string room, params SupplyType[] supplies)
    {
        Battle.Current = new Battle();
        ContentDatabases.LoadContent();
        Services.Developer = new DeveloperSwitches(Room: room);
        Game.gameMode = mode;
        var start = new StartBattleText { Chapter = chapter };
        Array.ForEach(supplies, supply => start.InitialSupplies[(int)supply] = 1);
        if (withChips)
        {
            UpgradeCardDatabase.Instance.UnlockRootUpgradeCards(start.CardLevels);
        }

        LogicMain.Instance.StartSingle(seed, new CStartBattleData { commonUpgradeData = start.ToString() });
        Until(() => Game.allPlayers.Count > 0);
    }

    /// <summary>Runs the battle, in which every monster falls at once, until something is the case.</summary>
    protected static void Until(Func<bool> condition)
    {
        for (var frame = 0; frame < 2000; frame++)
        {
            if (condition())
            {
                return;
            }

            for (var slot = 0; slot < Game.allPrePlayerData.Length; slot++)
            {
                Game.allPrePlayerData[slot].SendLoadDone(slot);
            }

            LogicMain.Instance.Update(Config.FrameIntervalSingle);
            OVEvent.ViewLayerEvent.Update();
            if (Game.allPlayers.Count > 0)
            {
                Room?.monsters.ToList().ForEach(DungeonUnitManager.Destroy);
            }
        }

        Assert.Fail($"it never came to that in {Room?.nameKey}, {Room?.CurrentState}, doors {string.Join(' ', Room?.doors.Select(static door => door.CurrentState) ?? [])}");
    }
}
