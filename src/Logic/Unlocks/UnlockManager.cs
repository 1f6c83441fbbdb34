namespace GameLogic;

/// <summary>Told of what happens in runs, for whatever unlocks by it.</summary>
public partial class UnlockManager
{
    public static UnlockManager Instance { get; } = new();

    public void OnWeaponUseUpdate(Player player) { }

    public void OnItemUseUpdate(Player player) { }

    public void OnItemUse(Player player) { }

    public void OnBombModUseUpdate(Player player) { }

    public void OnBombUse(Player player) { }

    public void OnGetUpgradeCard(Rarity rarity, Player player) { }

    public void OnBuyUpgradeCard(Player player) { }

    public void OnTigerMachineInteract(Player player) { }

    public void OnUpgradeCardUseUpdate(Player player) { }

    public void OnPickDirectUseItem(Player player) { }

    public void GetHeart(Player player) { }

    public void GetSpecialHeart(Player player, int dataId) { }

    public void OnEnergyChange(int pre, int now, Player player) { }

    public void OnSpendVitality(Player player) { }

    public void GetCoins(Player player) { }

    public void SpendCoins(Player player) { }

    public void OnPlayerDead(Player player) { }

    public void OnBeBomb(bool isTeammate, Player player) { }

    public void OnDeadByTigerMachine(Player player) { }

    public void DeadWithFreezon(Player player) { }

    public void DeadByPoison(Player player) { }

    public void DeadByEvilHeartHorn(Player player) { }

    /// <summary>Poison killed a monster; nobody may have caused it.</summary>
    public void OnMonsterPoisonDead(Player player) { }

    public void OnMeetNewMonster(Player player) { }

    // A monster died; without a player, something else killed it.

    public void OnKillMonster(Player killer) { }

    public void OnKillBoss(Player killer) { }

    public void OnKillMonsterByItem(Player killer) { }

    /// <param name="killCount">Monsters that the same bomb has killed.</param>
    public void OnBombMonster(Player killer, int killCount) { }

    public void OnBombBossDead(Player killer) { }

    public void OnMonsterDead(int monsterId, Player killer, int heroIndex) { }

    public void OnRelive(Player player) { }

    public void OnRescue(Player player) { }

    public void OnOpenChest(Player player) { }

    public void OnBombChunk(Player player) { }

    public void GetItemFromChunk(Player player) { }

    public void OnFindSecretRoom(Player player) { }

    // The account changed; outside a run there is no player.

    public void OnCommonUpgradeUpdate(Player player) { }

    public void OnUpgradeCardUnlock(Player player) { }

    public void OnHpReduce(Player player) { }

    public void GetSceneExtension(Player player, int dataId) { }

    public void OnExploreRoom(Scene room, Player player) { }

    public void OnRoomClean(Player player, Scene room) { }

    public void OnBuyItem(Player player, Scene room) { }

    // The run is over.

    public void OnGameComplete(Player player) { }

    public void OnGameFail(Player player) { }
}
