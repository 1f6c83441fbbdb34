namespace GameLogic;

// Levels of the endless mode: they arm the player, and their time is short.
public partial class GameManager
{
    private bool isArmed;

    /// <summary>Seconds since the first room with a fight; until then the player may look around.</summary>
    public int EndlessTime => RoomFlow?.GetRoomFlowSaveData() is { roomIndex: >= 1 } ? Clock - StartBattleTime : 0;

    /// <summary>Once the player has come into the first room with what he brought: coming in takes vitality away.</summary>
    private void ArmForEndlessLevel()
    {
        // A damaged record may bring nobody.
        if (isArmed || allPlayers.Count == 0 || allPlayers[0] is not { ExploredScenes.Count: > 0 } player)
        {
            return;
        }

        isArmed = true;
        if (LogicSceneChangeManager.Instance.EndLessBattleData is not { } level)
        {
            return;
        }

        player.PutOn(Player.FreshWeapon(AssetDatabase.Instance.Get(level.Weapon)), false);
        foreach (var id in (ReadOnlySpan<int>)[level.BombMod, level.Item])
        {
            if (AssetDatabase.Instance.Get(id)?.Clone() is AssetData asset)
            {
                if (asset.data is ItemData && !Array.Exists(player.Items, static item => item == null))
                {
                    // His own would be pushed out onto the floor.
                    player.DropItem(player.ItemCount - 1, false);
                }

                player.PickUp(asset, false);
            }
        }

        foreach (var chip in level.ChipSet)
        {
            player.AddUpgradeCard(chip, true, default);
        }

        if (allPrePlayerData[0].selectedHeroIndex == level.SpecifiedCharacter)
        {
            player.Attr.MaxHp += level.SpecifiedCharacterAddHP;
            player.Attr.damage += level.SpecifiedCharacterAddAttack;
        }

        player.Attr.Bomb = player.Attr.ClampMaxBomb;
        player.Attr.SetVitality(player.Attr.ClampMaxVitality, false);
    }

    /// <summary>The battle ends when the level's time is up.</summary>
    private void CheckEndLessGameOver()
    {
        var limit = LogicSceneChangeManager.Instance.EndlessSeconds;
        if (limit > 0 && !IsInGameOver && EndlessTime > limit)
        {
            GameOver(GameOverType.GameOver, countdownEndDelay);
        }
    }
}
