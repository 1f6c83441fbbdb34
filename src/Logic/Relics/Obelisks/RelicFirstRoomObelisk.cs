namespace GameLogic;

public class PrefabDataFirstRoomObelisk : PrefabDataRelicObelisk;

/// <summary>Gives its chips away; the hall's upgrades add some.</summary>
public class RelicFirstRoomObelisk : RelicObelisk, IConfiguredBy<PrefabDataFirstRoomObelisk>
{
    public override void ResetUpgradeCard(Player player) =>
        DrawByRarity(player, Data.cardNumber + GameManager.Instance.commonUnlockData.FirstRoomObeliskExtraSlotNum, FP.Zero);
}
