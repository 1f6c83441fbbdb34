/*
 * Leads the hero through the tutorial: talk, roll, arrow marks, then bombs, and later the chip of
 * the obelisk. Learn is asked before any fighting, TakeChip only when no enemy is found. Both send
 * their commands themselves and return a direction; null leaves the choice to the next step in
 * Update, while a zero direction makes him stand still.
 */
using pto;

namespace GameLogic;

// Does what the first run teaches, so that its doors open.
public sealed partial class Autopilot
{
    /// <returns>Where to go for it; nothing when there is no lesson but to fight and walk on.</returns>
    private LSVector2? Learn()
    {
        if (GameManager.Instance.gameMode != GameManager.GameMode.Tutorial)
        {
            return null;
        }

        if (TutorialManager.IsTalking)
        {
            TutorialManager.AskToContinue();
            return LSVector2.zero;
        }

        if (TutorialManager.WaitsForRoll)
        {
            // Directions run from 1 to 360, as in Heading, so 0 degrees is written as 360.
            Services.BattleLink.Send(new CRoll { dir = 360 });
            return LSVector2.zero;
        }

        if (!TutorialManager.WaitsForBomb && Room.sceneIdUnitMap.Values.Find(static unit => unit is TutorialArrowMark { state: TutorialArrowMark.StateType.Disable }) is { } mark)
        {
            return guide.Towards(Hero, mark.Position);
        }

        // With no bomb in hand and none lying about, null lets him fight or walk on instead.
        if (Hero.Attr.Bomb <= 0)
        {
            // Not one that a peddler sells.
            return Room.allAssetUnit.Find(static unit => unit.Data is { DataId: TutorialManager.bombPickUp, spawnType: EAssetSpawnType.Normal }) is { } bomb ? guide.Towards(Hero, bomb.Position) : null;
        }

        if (Room.sceneIdUnitMap.Values.Find(static unit => unit is Chunk { CurrentState: ChunkState.Full }) is { } rubble)
        {
            return Bomb(rubble);
        }

        return FindEnemy() is { } enemy ? Bomb(enemy) : null;
    }

    private LSVector2 Bomb(DungeonUnit target)
    {
        // He presses the button only within one unit of the target and with the cooldown over;
        // until then he just keeps heading there.
        if (LSVector2.Distance(target.Position, Hero.Position) < FP.One && Hero.IsBombCDFinish)
        {
            Services.BattleLink.Send(new CButton { type = ButtonCommandType.UseBomb, down = true });
        }

        return guide.Towards(Hero, target.Position);
    }

    /// <summary>Takes the first chip of the obelisk and leaves it.</summary>
    private LSVector2? TakeChip()
    {
        if (GameManager.Instance.gameMode != GameManager.GameMode.Tutorial || Room.sceneIdUnitMap.Values.Find(static unit => unit is RelicObelisk) is not RelicObelisk obelisk)
        {
            return null;
        }

        // A card in hand shows that the chip is taken, so null sends him on to the exit.
        if (Hero.UpgradeCards.Count > 0)
        {
            TutorialManager.AskToContinue();
            return null;
        }

        if (LSVector2.Distance(obelisk.Position, Hero.Position) < FP.One)
        {
            // The command counts relics from 1: the first in the list, at index 0, is sent as 1.
            Services.BattleLink.Send(new CRelic { relicID = GameManager.Instance.allRelics.IndexOf(obelisk) + 1, type = RelicCommandType.Upgrade, relicUpgradeIndex = 0 });
        }

        return guide.Towards(Hero, obelisk.Position);
    }
}
