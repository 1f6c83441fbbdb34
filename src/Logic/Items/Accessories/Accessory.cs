namespace GameLogic;

public abstract partial class AccessoryData : EquipData
{
    protected AccessoryData() => slotType = EquipSlotType.Accessory;
}

/// <summary>What a player wears besides the weapon.</summary>
public abstract partial class Accessory() : Equip(EquipSlotType.Accessory)
{
    public new AccessoryData ConfigData => base.ConfigData as AccessoryData;
}

[DataFor(typeof(AccessoryAngel))]
public partial class AccessoryAngelData : AccessoryData
{
    public FP reliveDelay = 2;
}

/// <summary>Worn for its looks.</summary>
public partial class AccessoryAngel : Accessory;
