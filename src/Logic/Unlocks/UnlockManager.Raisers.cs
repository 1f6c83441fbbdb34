/*
 * Turns calls from the game into a Happening and passes it to Raise under the slot of that kind.
 * Raise runs the conditions bound to the slot before it returns, or does nothing when the slot has
 * none. A Happening carries just the details of the moment, such as player, id, Count or Scene;
 * conditions that need totals read them from Record, so counters must be up to date before the
 * call. A condition whose unlockTarget is SinglePlayer passes over happenings whose player is null
 * or not the local one.
 */
namespace GameLogic;

// One operation for each kind of happening. Whoever counts it in the statistics does so before.
public partial class UnlockManager
{
    public void OnWeaponUseUpdate(Player player) => Raise(UnlockSlot.onWeaponUseUpdate, new(player));

    public void OnItemUseUpdate(Player player) => Raise(UnlockSlot.onItemUseUpdate, new(player));

    public void OnItemUse(Player player) => Raise(UnlockSlot.onItemUse, new(player));

    public void OnBombModUseUpdate(Player player) => Raise(UnlockSlot.onBombModUseUpdate, new(player));

    public void OnBombUse(Player player) => Raise(UnlockSlot.onBombUse, new(player));

    /// <summary>
    /// The rarity travels as a plain int in the place where GetSpecialHeart puts an id, so a
    /// listener of this slot has to read it as a Rarity.
    /// </summary>
    public void OnGetUpgradeCard(Rarity rarity, Player player) => Raise(UnlockSlot.onGetUpgradeCard, new(player, (int)rarity));

    /// <summary>
    /// Count is the number handed in by the caller for this moment, not a total from the record.
    /// </summary>
    public void OnHoldUpgradeCard(int holdCount, Player player) => Raise(UnlockSlot.onHoldUpgradeCard, new(player, Count: holdCount));

    public void OnBuyUpgradeCard(Player player) => Raise(UnlockSlot.onBuyUpgradeCard, new(player));

    public void OnUpgradeCardUseUpdate(Player player) => Raise(UnlockSlot.onUpgradeCardUseUpdate, new(player));

    public void OnPickDirectUseItem(Player player) => Raise(UnlockSlot.onPickDirectUseItem, new(player));

    public void GetHeart(Player player) => Raise(UnlockSlot.getHeart, new(player));

    public void GetSpecialHeart(Player player, int dataId) => Raise(UnlockSlot.getSpecialHeart, new(player, dataId));

    /// <summary>
    /// Only the new value goes on, as Count; pre is dropped. A change from 3 to 5 arrives as 5, so
    /// a listener cannot tell from the happening whether energy rose or fell.
    /// </summary>
    public void OnEnergyChange(int pre, int now, Player player) => Raise(UnlockSlot.onEnergyChange, new(player, Count: now));

    public void OnSpendVitality(Player player) => Raise(UnlockSlot.onSpendVitality, new(player));

    public void OnShieldClear(Player player) => Raise(UnlockSlot.onShieldClear, new(player));

    public void GetCoins(Player player) => Raise(UnlockSlot.getChoins, new(player));

    public void SpendCoins(Player player) => Raise(UnlockSlot.spendChoins, new(player));

    public void OnTigerMachineInteract(Player player) => Raise(UnlockSlot.onTigerMachineInteract, new(player));

    public void OnHpReduce(Player player) => Raise(UnlockSlot.onHpReduce, new(player));

    /// <summary>
    /// The kind of damage goes as an int where other happenings carry an id.
    /// </summary>
    public void OnReceiveSpecialDamage(Player player, DamageType type) => Raise(UnlockSlot.onReceiveSpecialDamage, new(player, (int)type));

    // A player died.

    public void OnPlayerDead(Player player) => Raise(UnlockSlot.onPlayerDead, new(player));

    /// <summary>
    /// The flag becomes 1 for a teammate and 0 otherwise, because that place in the happening holds
    /// an int.
    /// </summary>
    public void OnBeBomb(bool isTeammate, Player player) => Raise(UnlockSlot.onBeBomb, new(player, isTeammate ? 1 : 0));

    public void OnDeadByTigerMachine(Player player) => Raise(UnlockSlot.onDeadByTigerMachine, new(player));

    public void DeadWithFreezon(Player player) => Raise(UnlockSlot.deadWithFreezon, new(player));

    public void DeadByPoison(Player player) => Raise(UnlockSlot.deadByPoison, new(player));

    public void DeadByEvilHeartHorn(Player player) => Raise(UnlockSlot.deadByEvilHeartHorn, new(player));

    public void OnRelive(Player player) => Raise(UnlockSlot.onRelive, new(player));

    public void OnRescue(Player player) => Raise(UnlockSlot.onRescue, new(player));

    // A monster died; without a player, something else killed it.

    public void OnMeetNewMonster(Player player) => Raise(UnlockSlot.onMeetNewMonster, new(player));

    /// <summary>
    /// With a null killer the conditions for SinglePlayer stay silent, while those for MultiPlayer
    /// are still tested.
    /// </summary>
    public void OnKillMonster(Player killer) => Raise(UnlockSlot.onKillMonster, new(killer));

    public void OnKillBoss(Player killer) => Raise(UnlockSlot.onKillBoss, new(killer));

    public void OnKillMonsterByItem(Player killer) => Raise(UnlockSlot.onKillMonsterByItem, new(killer));

    /// <param name="killCount">Monsters that the same bomb has killed.</param>
    public void OnBombMonster(Player killer, int killCount) => Raise(UnlockSlot.onBombMonster, new(killer, Count: killCount));

    public void OnBombBossDead(Player killer) => Raise(UnlockSlot.onBombBossDead, new(killer));

    /// <summary>
    /// The happening takes the killer first, then monster and hero. Both numbers are ints, so
    /// swapping them would compile and go unnoticed.
    /// </summary>
    public void OnMonsterDead(int monsterId, Player killer, int heroIndex) => Raise(UnlockSlot.onMonsterDead, new(killer, monsterId, heroIndex));

    public void OnMonsterPoisonDead(Player player) => Raise(UnlockSlot.onMonsterPoisonDead, new(player));

    // Rooms and what they hold.

    public void OnOpenChest(Player player) => Raise(UnlockSlot.onOpenChest, new(player));

    public void OnBombChunk(Player player) => Raise(UnlockSlot.onBombChunk, new(player));

    public void GetItemFromChunk(Player player) => Raise(UnlockSlot.getItemFromChunk, new(player));

    public void OnFindSecretRoom(Player player) => Raise(UnlockSlot.onFindSecretRoom, new(player));

    /// <summary>
    /// MeetSceneExtensionTypeCount ignores this id and looks through the list in the record, so the
    /// new id must be in there already.
    /// </summary>
    public void GetSceneExtension(Player player, int dataId) => Raise(UnlockSlot.getSceneExtension, new(player, dataId));

    /// <summary>
    /// ExploreRoomCount reads the floor's counter during this call; a room counted afterwards would
    /// be noticed only at the next one.
    /// </summary>
    public void OnExploreRoom(Scene room, Player player) => Raise(UnlockSlot.onExploreRoom, new(player, Scene: room));

    /// <summary>
    /// The room must not be null: WithoutPickHeartBeatBoss reads its sceneData to see whether it
    /// was a boss room.
    /// </summary>
    public void OnRoomClean(Player player, Scene room) => Raise(UnlockSlot.onRoomClean, new(player, Scene: room));

    public void OnBuyItem(Player player, Scene room) => Raise(UnlockSlot.onBuyItem, new(player, Scene: room));

    /// <summary>
    /// The level goes as Count, which OneFloorNoHpReduce compares with its targetLevel. It reads
    /// stat_OneFloorHpReduce in the same call, so that counter must still hold the losses of this
    /// floor. BeGhostToNextFloor likewise needs the player to be a ghost still.
    /// </summary>
    public void OnToNextLevel(Player player, int currentLevel) => Raise(UnlockSlot.onToNextLevel, new(player, Count: currentLevel));

    // The run is over.

    public void OnGameComplete(Player player) => Raise(UnlockSlot.onGameComplete, new(player));

    public void OnGameFail(Player player) => Raise(UnlockSlot.onGameFail, new(player));

    // The account changed; outside a run there is no player.

    public void OnTalentUpdate(int hero, Player player) => Raise(UnlockSlot.onTalentUpdate, new(player, hero));

    /// <summary>
    /// CheckCondition raises this too, without any upgrade having changed, so a listener must judge
    /// by the record and not by the call.
    /// </summary>
    public void OnCommonUpgradeUpdate(Player player) => Raise(UnlockSlot.onCommonUpgradeUpdate, new(player));

    public void OnUpgradeCardUnlock(Player player) => Raise(UnlockSlot.onUpgradeCardUnlock, new(player));

    public void OnAssetUnlock(Player player) => Raise(UnlockSlot.onAssetUnlock, new(player));

    public void OnMeetBadLuckVendor(Player player) => Raise(UnlockSlot.onMeetBadLuckVendor, new(player));

    /// <summary>The host of the battle is one of the game's makers.</summary>
    public void OnPlayerWithDeveloper(Player player) => Raise(UnlockSlot.onPlayerWithDeveloper, new(player));
}
