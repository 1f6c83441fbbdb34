namespace GameLogic;

// Unlocks that need nothing but a number.

[DataFor(typeof(KillMonsterCount))]
public sealed class KillMonsterCountData : UnlockCounterData;

/// <summary>Monsters killed.</summary>
public sealed class KillMonsterCount() : UnlockCounter(UnlockSlot.onKillMonster, "stat_KillMonsters");

[DataFor(typeof(KillMonsterCountWithConfuse))]
public sealed class KillMonsterCountWithConfuseData : UnlockCounterData;

/// <summary>Monsters killed while confused.</summary>
public sealed class KillMonsterCountWithConfuse() : UnlockCounter(UnlockSlot.onKillMonster, "stat_KillMonstersWithConfuse");

[DataFor(typeof(KillMonsterByItem))]
public sealed class KillMonsterByItemData : UnlockCounterData;

/// <summary>Monsters killed with items.</summary>
public sealed class KillMonsterByItem() : UnlockCounter(UnlockSlot.onKillMonsterByItem, "stat_KillMonstersByItem");

[DataFor(typeof(BombMonsterCount))]
public sealed class BombMonsterCountData : UnlockCounterData;

/// <summary>Monsters killed with bombs.</summary>
public sealed class BombMonsterCount() : UnlockCounter(UnlockSlot.onBombMonster, "stat_KillMonstersByBomb");

[DataFor(typeof(PoisonMonsterDeadCount))]
public sealed class PoisonMonsterDeadCountData : UnlockCounterData;

/// <summary>Monsters that poison killed.</summary>
public sealed class PoisonMonsterDeadCount() : UnlockCounter(UnlockSlot.onMonsterPoisonDead, "stat_killMonsterByPoison");

[DataFor(typeof(PlayerDeadCount))]
public sealed class PlayerDeadCountData : UnlockCounterData;

/// <summary>Deaths.</summary>
public sealed class PlayerDeadCount() : UnlockCounter(UnlockSlot.onPlayerDead, "stat_Dead");

[DataFor(typeof(RescueCount))]
public sealed class RescueCountData : UnlockCounterData;

/// <summary>Teammates brought back.</summary>
public sealed class RescueCount() : UnlockCounter(UnlockSlot.onRescue, "stat_Rescue");

[DataFor(typeof(OneGameRescueCount))]
public sealed class OneGameRescueCountData : UnlockCounterData;

/// <summary>Teammates brought back in one run.</summary>
public sealed class OneGameRescueCount() : UnlockCounter(UnlockSlot.onRescue, "stat_OneGameRescue");

[DataFor(typeof(OneGameHpReduceCount))]
public sealed class OneGameHpReduceCountData : UnlockCounterData;

/// <summary>Hit points lost in one run.</summary>
public sealed class OneGameHpReduceCount() : UnlockCounter(UnlockSlot.onHpReduce, "stat_OneGameHpReduce");

[DataFor(typeof(OneGameShieldClearCount))]
public sealed class OneGameShieldClearCountData : UnlockCounterData;

/// <summary>Shields broken in one run.</summary>
public sealed class OneGameShieldClearCount() : UnlockCounter(UnlockSlot.onShieldClear, "stat_OneGameShieldClear");

[DataFor(typeof(OneGameGetCoins))]
public sealed class OneGameGetCoinsData : UnlockCounterData;

/// <summary>Coins gained in one run.</summary>
public sealed class OneGameGetCoins() : UnlockCounter(UnlockSlot.getChoins, "stat_OneGameGetCoin");

[DataFor(typeof(PickCoinsCount))]
public sealed class PickCoinsCountData : UnlockCounterData;

/// <summary>Times that coins were picked up.</summary>
public sealed class PickCoinsCount() : UnlockCounter(UnlockSlot.getChoins, "stat_PickCoinTimes");

[DataFor(typeof(OneGameSpendCoins))]
public sealed class OneGameSpendCoinsData : UnlockCounterData;

/// <summary>Coins spent in one run.</summary>
public sealed class OneGameSpendCoins() : UnlockCounter(UnlockSlot.spendChoins, "stat_OneGameSpendCoin");

[DataFor(typeof(OneGameCoinsSpendOnTigerMachine))]
public sealed class OneGameCoinsSpendOnTigerMachineData : UnlockCounterData;

/// <summary>Coins lost to the game of chance in one run.</summary>
public sealed class OneGameCoinsSpendOnTigerMachine() : UnlockCounter(UnlockSlot.onTigerMachineInteract, "stat_OneGameCoinsSpendOnTigerMachine");

[DataFor(typeof(OneGameSpendVitality))]
public sealed class OneGameSpendVitalityData : UnlockCounterData;

/// <summary>Vitality spent in one run.</summary>
public sealed class OneGameSpendVitality() : UnlockCounter(UnlockSlot.onSpendVitality, "stat_OneGameVitalitySpend");

[DataFor(typeof(OneGameGetHeartCount))]
public sealed class OneGameGetHeartCountData : UnlockCounterData;

/// <summary>Hearts picked up in one run.</summary>
public sealed class OneGameGetHeartCount() : UnlockCounter(UnlockSlot.getHeart, "stat_OneGameHeart");

[DataFor(typeof(OneGameGetItemFromChunk))]
public sealed class OneGameGetItemFromChunkData : UnlockCounterData;

/// <summary>Finds from crystals in one run.</summary>
public sealed class OneGameGetItemFromChunk() : UnlockCounter(UnlockSlot.getItemFromChunk, "stat_OneGameFindItemsFromChunk");

[DataFor(typeof(PickItemCount_Chunk))]
public sealed class PickItemCount_ChunkData : UnlockCounterData;

/// <summary>Finds from crystals.</summary>
public sealed class PickItemCount_Chunk() : UnlockCounter(UnlockSlot.onPickDirectUseItem, "stat_PickItemCount_Chunk");

[DataFor(typeof(OneRoomUseItem))]
public sealed class OneRoomUseItemData : UnlockCounterData;

/// <summary>Items used in one room.</summary>
public sealed class OneRoomUseItem() : UnlockCounter(UnlockSlot.onItemUse, "stat_OneRoomItemUse");

[DataFor(typeof(OneGameBombUseCount))]
public sealed class OneGameBombUseCountData : UnlockCounterData;

/// <summary>Bombs dropped in one run.</summary>
public sealed class OneGameBombUseCount() : UnlockCounter(UnlockSlot.onBombUse, "stat_OneGameBombUse");

[DataFor(typeof(BombChunkCount))]
public sealed class BombChunkCountData : UnlockCounterData;

/// <summary>Crystals broken.</summary>
public sealed class BombChunkCount() : UnlockCounter(UnlockSlot.onBombChunk, "stat_BombChunk");

[DataFor(typeof(OpenChestCount))]
public sealed class OpenChestCountData : UnlockCounterData;

/// <summary>Chests opened.</summary>
public sealed class OpenChestCount() : UnlockCounter(UnlockSlot.onOpenChest, "stat_OpenChest");

[DataFor(typeof(BuyUpgradeCard))]
public sealed class BuyUpgradeCardData : UnlockCounterData;

/// <summary>Chips bought at obelisks.</summary>
public sealed class BuyUpgradeCard() : UnlockCounter(UnlockSlot.onBuyUpgradeCard, "stat_buyUpgradeCard");

[DataFor(typeof(FindSecretRoomCount))]
public sealed class FindSecretRoomCountData : UnlockCounterData;

/// <summary>Secret rooms found.</summary>
public sealed class FindSecretRoomCount() : UnlockCounter(UnlockSlot.onFindSecretRoom, "stat_SecretFind");
