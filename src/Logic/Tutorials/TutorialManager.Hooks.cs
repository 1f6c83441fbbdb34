using CustomEvents;

namespace GameLogic;

public static partial class TutorialManager
{
    // Ids of content.
    private const int dummy = 11;
    public const int bombPickUp = 29;
    private const string mark = "tutorial/mark";

    // From the middle of the room.
    private static readonly LSVector2 bombPlace = new(0, -2);
    private static readonly LSVector2 dummyPlace = new(0, 3);

    /// <summary>Beside the rubble that is to be blown up; shown to who has the bomb for it.</summary>
    private static readonly LSVector2 markPlace = new(2.6f, -0.6f);

    /// <summary>From its middle.</summary>
    private static readonly FP markReach = 1.2f;

    /// <summary>Something was blown up.</summary>
    public static void OnChunkBroken()
    {
        if (CurrentRoomIndex == bombRoom && !chunkTipShowed)
        {
            chunkTipShowed = useBombInRoom4 = true;
            Log.Info("教程里玩家炸毁了水晶");
            NextStep();
        }
    }

    /// <summary>Whoever stands where the bomb belongs puts it down there; elsewhere it flies as it always does.</summary>
    public static bool PutsBombDown(Player player) =>
        GameManager.Instance.gameMode == GameManager.GameMode.Tutorial && CurrentRoomIndex == bombRoom && !chunkTipShowed
        && (player.Position - player.Scene.WorldOffset - markPlace).magnitude < markReach;

    public static void OnDropBomb()
    {
        bombDroped = true;
        if (CurrentRoomIndex == bombRoom && !chunkTipShowed)
        {
            DropBombForPlayer(LocalPlayer.Scene);
        }
    }

    public static void OnPickUpEnergy(AssetUnit unit)
    {
        if (unit.Data.DataId == bombPickUp && !pickenergyshowed)
        {
            pickenergyshowed = true;
            Log.Info("玩家教程里捡到了炸弹");
            var scene = LocalPlayer.Scene;
            ReachMark(scene);
            Progress.rubbleMark = DungeonUnitManager.CreateUnitByPath<TutorialArrowMark>(scene.WorldOffset + markPlace, scene, mark);
            eventSystem.Invoke(new TutorialBombTaken());
        }
    }

    public static void OnRoll()
    {
        if (WaitsForRoll)
        {
            NextStep();
        }
    }

    public static void OnUseWeaponSkill() => useWeaonSkillThisScene = true;

    /// <summary>The player has looked through what a chip machine offers.</summary>
    private static void OnCardSellPanelClose()
    {
        if (!cardSellTipShowed && CurrentRoomIndex == cardRoom && LocalPlayer.UpgradeCards.Count > 0)
        {
            cardSellTipShowed = true;
            NextStep();
        }
    }

    /// <summary>The player has reached a mark on the floor.</summary>
    public static void CheckArrowMark()
    {
        if (CurrentRoomIndex != bombRoom)
        {
            NextStep();
        }
    }

    private static void OnEnterNewScene(Scene scene, Player player)
    {
        if (GameManager.Instance.gameMode != GameManager.GameMode.Tutorial || passedScene.Contains(scene))
        {
            return;
        }

        passedScene.Add(scene);
        currentStepIndex = -1;
        if (CurrentRoomIndex <= lastRoom)
        {
            scene.CloseDoor();
            NextStep();
        }
    }

    private static void OnMonsterDead(Monster monster)
    {
        if (GameManager.Instance.gameMode != GameManager.GameMode.Tutorial)
        {
            return;
        }

        var scene = monster.Scene;
        var isClear = !scene.monsters.Exists(static other => other.IsAlive);
        switch (CurrentRoomIndex)
        {
            case weaponSkillRoom when !useWeaonSkillThisScene:
                AddMonster(scene, monster.Position, dummy);
                break;
            case weaponSkillRoom:
                NextStep();
                break;
            case bombRoom:
                // They only stay down once a bomb has shown what it can do, to one of them or to the rubble.
                useBombInRoom4 |= monster.LastHurtInfo.FromType == DamageFromType.Bomb;
                if (!useBombInRoom4)
                {
                    AddMonster(scene, monster.Position, monster.DataID == 0 ? dummy : monster.DataID);
                }
                else if (isClear)
                {
                    NextStep();
                }

                break;
            case <= lastRoom when isClear && !WaitsForRoll:
                // The last two may break in one frame; that is one step still.
                NextStep();
                break;
        }
    }

    /// <summary>The one beside the rubble, or the room's own as long as there is none.</summary>
    private static void ReachMark(Scene scene) =>
        (Progress.rubbleMark ?? scene.sceneIdUnitMap.Values.Find(static unit => unit is TutorialArrowMark) as TutorialArrowMark)?.Reach();

    private static void AddMonster(Scene scene, LSVector2 place, int id) =>
        scene.AddMonster(DungeonUnitManager.CreateMonsterByData(place, scene, MonsterDatabase.Instance.Get(id)));

    /// <summary>Nobody is left without a bomb where they are taught.</summary>
    private static void DropBombForPlayer(Scene scene)
    {
        if (LocalPlayer.Attr.Bomb <= 0)
        {
            var bomb = (AssetData)AssetDatabase.Instance.Get(bombPickUp).Clone();
            bomb.spawnType = EAssetSpawnType.Normal;
            bomb.CreateAssetUnit(scene.WorldOffset + bombPlace, scene, null, null, null);
        }
    }
}
