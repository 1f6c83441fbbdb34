/*
 * Starts runs in the tower and checks what a level lends at its start and how a timed level ends.
 * StartTower sets up the battle, and Until steps it while destroying the monsters, for at most
 * 2000 frames a call. The second test drives the last room by a loop of its own, in which the foes
 * lose their health instead.
 */
using System.Linq;
using Brindlex.Table;
using Common;
using CustomEvents;
using GameLogic;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Session;

public sealed class TowerTests : ChapterTest
{
    /// <summary>Every door takes vitality away, also the one by which he comes in.</summary>
    [Fact]
    public void WhoBeginsALevelHasAllThatItLends()
    {
        StartTower(1);
        var level = EndLessBattleDataManager.Instance.GetItem(1);
        Until(static () => Hero.UpgradeCards.Count > 0);
        Assert.Equal(level.Weapon, Hero.Weapon.assetData.DataId);
        Assert.Equal(level.ChipSet, Hero.UpgradeCards.Select(static card => card.DataId));
        Assert.Equal(level.Item, Hero.FirstItem.assetData.DataId);
        Assert.Empty(Room.allAssetUnit);
        Assert.Equal((Hero.Attr.ClampMaxBomb, Hero.Attr.ClampMaxVitality), (Hero.Attr.Bomb, Hero.Attr.Vitality));
    }

    /// <summary>He is still falling when it has run out.</summary>
    [Fact]
    public void WhoStrikesTheLastFoeDownInTimeHasWon()
    {
        StartTower(10);
        for (var pilot = new Autopilot(); !Room.EndsRun;)
        {
            // Each Until ends with a change of room, so its limit of 2000 frames holds for one
            // room and not for the whole climb.
            var before = Room;
            Until(() =>
            {
                pilot.Update();
                return Room != before;
            });
        }

        GameOverType? end = null;
        OVEvent.ViewLayerEvent.Connect<GameOver>(over => end = over.type);
        var limit = LogicSceneChangeManager.Instance.EndlessSeconds;
        for (var (frame, isWon) = (0, false); frame < 3000 && end == null; frame++)
        {
            Hero.invincible.SetValue("test", true);
            Room.monsters.ForEach(static monster => monster.Attr.SetHp(0, false));
            LogicMain.Instance.Update(GameLogic.Config.FrameIntervalSingle);
            OVEvent.ViewLayerEvent.Update();
            if (!isWon && Room.IsFightWon)
            {
                isWon = true;
                // Moved once, on the first frame of the win, so that the limit has just passed: at
                // 500 with a limit of 300 the start becomes 200.
                Game.StartBattleTime = (int)LogicTimer.Get().CurTime - limit;
            }
        }

        Assert.Equal((GameOverType.MissionComplete, limit), (end, Game.EndlessTime));
    }
}
