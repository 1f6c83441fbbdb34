namespace GameLogic;

public abstract class AccessoryData : EquipData
{
    protected AccessoryData() => slotType = EquipSlotType.Accessory;
}

/// <summary>What a player wears besides the weapon.</summary>
public abstract class Accessory() : Equip<AccessoryData>(EquipSlotType.Accessory);

/// <summary>The same with a record of its own.</summary>
public abstract class Accessory<TData> : Accessory, IConfiguredBy<TData> where TData : AccessoryData
{
    public new TData ConfigData => (TData)base.ConfigData;
}

public class AccessoryAngelData : AccessoryData;

/// <summary>Worn for its looks.</summary>
public class AccessoryAngel : Accessory<AccessoryAngelData>;
