namespace GameLogic;

public abstract partial class AccessoryData : EquipData
{
    protected AccessoryData() => slotType = EquipSlotType.Accessory;
}

/// <summary>What a player wears besides the weapon.</summary>
public abstract partial class Accessory() : Equip<AccessoryData>(EquipSlotType.Accessory);

/// <summary>The same with a record of its own.</summary>
public abstract class Accessory<TData> : Accessory, IConfiguredBy<TData> where TData : AccessoryData
{
    public new TData ConfigData => (TData)base.ConfigData;
}

public partial class AccessoryAngelData : AccessoryData;

/// <summary>Worn for its looks.</summary>
public partial class AccessoryAngel : Accessory<AccessoryAngelData>;
