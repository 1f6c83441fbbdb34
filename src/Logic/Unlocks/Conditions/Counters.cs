namespace GameLogic;

// Unlocks that need nothing but a number.

public sealed class KillMonsterCountData : UnlockCounterData;

/// <summary>Monsters killed.</summary>
public sealed class KillMonsterCount() : UnlockCounter<KillMonsterCountData>(UnlockSlot.onKillMonster, "stat_KillMonsters");

public sealed class KillMonsterCountWithConfuseData : UnlockCounterData;

/// <summary>Monsters killed while confused.</summary>
public sealed class KillMonsterCountWithConfuse() : UnlockCounter<KillMonsterCountWithConfuseData>(UnlockSlot.onKillMonster, "stat_KillMonstersWithConfuse");

public sealed class KillMonsterByItemData : UnlockCounterData;

/// <summary>Monsters killed with items.</summary>
public sealed class KillMonsterByItem() : UnlockCounter<KillMonsterByItemData>(UnlockSlot.onKillMonsterByItem, "stat_KillMonstersByItem");

public sealed class BombMonsterCountData : UnlockCounterData;

/// <summary>Monsters killed with bombs.</summary>
public sealed class BombMonsterCount() : UnlockCounter<BombMonsterCountData>(UnlockSlot.onBombMonster, "stat_KillMonstersByBomb");

public sealed class PoisonMonsterDeadCountData : UnlockCounterData;

/// <summary>Monsters that poison killed.</summary>
public sealed class PoisonMonsterDeadCount() : UnlockCounter<PoisonMonsterDeadCountData>(UnlockSlot.onMonsterPoisonDead, "stat_killMonsterByPoison");

public sealed class PlayerDeadCountData : UnlockCounterData;

/// <summary>Deaths.</summary>
public sealed class PlayerDeadCount() : UnlockCounter<PlayerDeadCountData>(UnlockSlot.onPlayerDead, "stat_Dead");

public sealed class RescueCountData : UnlockCounterData;

/// <summary>Teammates brought back.</summary>
public sealed class RescueCount() : UnlockCounter<RescueCountData>(UnlockSlot.onRescue, "stat_Rescue");

public sealed class OneGameRescueCountData : UnlockCounterData;

/// <summary>Teammates brought back in one run.</summary>
public sealed class OneGameRescueCount() : UnlockCounter<OneGameRescueCountData>(UnlockSlot.onRescue, "stat_OneGameRescue");

public sealed class OneGameHpReduceCountData : UnlockCounterData;

/// <summary>Hit points lost in one run.</summary>
public sealed class OneGameHpReduceCount() : UnlockCounter<OneGameHpReduceCountData>(UnlockSlot.onHpReduce, "stat_OneGameHpReduce");

public sealed class OneGameShieldClearCountData : UnlockCounterData;

/// <summary>Shields broken in one run.</summary>
public sealed class OneGameShieldClearCount() : UnlockCounter<OneGameShieldClearCountData>(UnlockSlot.onShieldClear, "stat_OneGameShieldClear");

public sealed class OneGameGetCoinsData : UnlockCounterData;

/// <summary>Coins gained in one run.</summary>
public sealed class OneGameGetCoins() : UnlockCounter<OneGameGetCoinsData>(UnlockSlot.getChoins, "stat_OneGameGetCoin");

public sealed class PickCoinsCountData : UnlockCounterData;

/// <summary>Times that coins were picked up.</summary>
public sealed class PickCoinsCount() : UnlockCounter<PickCoinsCountData>(UnlockSlot.getChoins, "stat_PickCoinTimes");

public sealed class OneGameSpendCoinsData : UnlockCounterData;

/// <summary>Coins spent in one run.</summary>
public sealed class OneGameSpendCoins() : UnlockCounter<OneGameSpendCoinsData>(UnlockSlot.spendChoins, "stat_OneGameSpendCoin");

public sealed class OneGameCoinsSpendOnTigerMachineData : UnlockCounterData;

/// <summary>Coins lost to the game of chance in one run.</summary>
public sealed class OneGameCoinsSpendOnTigerMachine() : UnlockCounter<OneGameCoinsSpendOnTigerMachineData>(UnlockSlot.onTigerMachineInteract, "stat_OneGameCoinsSpendOnTigerMachine");

public sealed class OneGameSpendVitalityData : UnlockCounterData;

/// <summary>Vitality spent in one run.</summary>
public sealed class OneGameSpendVitality() : UnlockCounter<OneGameSpendVitalityData>(UnlockSlot.onSpendVitality, "stat_OneGameVitalitySpend");

public sealed class OneGameGetHeartCountData : UnlockCounterData;

/// <summary>Hearts picked up in one run.</summary>
public sealed class OneGameGetHeartCount() : UnlockCounter<OneGameGetHeartCountData>(UnlockSlot.getHeart, "stat_OneGameHeart");

public sealed class OneGameGetItemFromChunkData : UnlockCounterData;

/// <summary>Finds from crystals in one run.</summary>
public sealed class OneGameGetItemFromChunk() : UnlockCounter<OneGameGetItemFromChunkData>(UnlockSlot.getItemFromChunk, "stat_OneGameFindItemsFromChunk");

public sealed class PickItemCount_ChunkData : UnlockCounterData;

/// <summary>Finds from crystals.</summary>
public sealed class PickItemCount_Chunk() : UnlockCounter<PickItemCount_ChunkData>(UnlockSlot.onPickDirectUseItem, "stat_PickItemCount_Chunk");

public sealed class OneRoomUseItemData : UnlockCounterData;

/// <summary>Items used in one room.</summary>
public sealed class OneRoomUseItem() : UnlockCounter<OneRoomUseItemData>(UnlockSlot.onItemUse, "stat_OneRoomItemUse");

public sealed class OneGameBombUseCountData : UnlockCounterData;

/// <summary>Bombs dropped in one run.</summary>
public sealed class OneGameBombUseCount() : UnlockCounter<OneGameBombUseCountData>(UnlockSlot.onBombUse, "stat_OneGameBombUse");

public sealed class BombChunkCountData : UnlockCounterData;

/// <summary>Crystals broken.</summary>
public sealed class BombChunkCount() : UnlockCounter<BombChunkCountData>(UnlockSlot.onBombChunk, "stat_BombChunk");

public sealed class OpenChestCountData : UnlockCounterData;

/// <summary>Chests opened.</summary>
public sealed class OpenChestCount() : UnlockCounter<OpenChestCountData>(UnlockSlot.onOpenChest, "stat_OpenChest");

public sealed class BuyUpgradeCardData : UnlockCounterData;

/// <summary>Chips bought at obelisks.</summary>
public sealed class BuyUpgradeCard() : UnlockCounter<BuyUpgradeCardData>(UnlockSlot.onBuyUpgradeCard, "stat_buyUpgradeCard");

public sealed class FindSecretRoomCountData : UnlockCounterData;

/// <summary>Secret rooms found.</summary>
public sealed class FindSecretRoomCount() : UnlockCounter<FindSecretRoomCountData>(UnlockSlot.onFindSecretRoom, "stat_SecretFind");
