/*
 * Holds the base of what a player can carry, split into the item itself and the record that
 * describes it. An item gains its owner in PickedUp and loses it in Dropped, which can also lay
 * the asset back on the floor through GenerateItem. Equip adds the wearing steps around both, and
 * they run while the owner is set. Its record has to be handed over by ReadConfig before
 * ConfigData is read. The record classes supply price, rarity, pictures and localized texts.
 */
namespace GameLogic;

public enum EquipSlotType
{
    Weapon = 0,
    Accessory = 1,
}

/// <summary>Something a player carries.</summary>
public abstract class DungeonItem
{
    /// <summary>
    /// Inner and outer radius of the ring in which a dropped item looks for a free place.
    /// </summary>
    private static readonly FP scatterFrom = 1;
    private static readonly FP scatterTo = 1.6f;

    public AssetData assetData;

    public AssetData Data => assetData;

    /// <summary>
    /// Set from PickedUp until the end of Dropped, and null after that.
    /// </summary>
    public Player Owner { get; set; }

    public FP PickUpTime { get; set; }

    public virtual void PickedUp(Player player)
    {
        Owner = player;
        PickUpTime = LogicTimer.Now;
    }

    public virtual void Dropped(bool generatePickup) => Dropped(Owner.Position, generatePickup);

    public virtual void Dropped(LSVector2 position, bool generatePickup)
    {
        if (generatePickup)
        {
            GenerateItem(assetData, position, Owner.Scene);
        }

        // Runs before Owner is cleared, so an override can still read the owner and PickUpTime.
        StatUseDuration();
        Owner = null;
    }

    /// <summary>Lays something on the floor; it glides to a free place around the point.</summary>
    public static AssetUnit GenerateItem(AssetData data, LSVector2 position, Scene scene)
    {
        if (data == null)
        {
            return null;
        }

        var free = scene.GetGridsInCircle(position, scatterFrom, scatterTo, GroundMaterialDatabase.Instance.AllPassMask);
        // With no free cell in the ring the item stays at the point itself. The unit is created at
        // the point in either case and then moves to the target.
        var target = free.Count > 0 ? free.GetRandom() : position;
        var unit = data.CreateAssetUnit(position, scene, null, null, null);
        unit.SetMovement(FP.Half, target);
        return unit;
    }

    /// <summary>Reports how long it was held.</summary>
    public virtual void StatUseDuration() { }

    public string LocalizedName() => assetData.data.LocalizedName();

    public string LocalizedDescription() => assetData.data.LocalizedDescription();
}

public abstract class DungeonItemData : IHasTexts
{
    public string identifyName;

    /// <summary>Shown by tools while there is no text.</summary>
    public string editorName;

    [Picture] public string displayInDungeonSprite;
    [Picture] public string displayInUISprite;
    [Picture] public string displayInMiniMapSprite;
    public bool useAnimation;
    public string animation;
    public bool randomAnimation;
    public Rarity rarity;

    /// <summary>Bit set of the difficulties in which it may be offered.</summary>
    public int difficultyMask = -1;

    /// <summary>First floor on which it may be offered.</summary>
    public int minimalLevel = 1;

    public int price;
    public int[] sceneLevelPrice = [];

    public int AssetDataID { get; set; }

    public abstract bool CanBeDecompose { get; }

    /// <summary>The price on the current floor.</summary>
    public virtual int GetPrice()
    {
        var floor = LogicSceneChangeManager.Instance.Episode;
        // Floors count from 1, so floor 2 reads the second entry. With prices 10 and 15, floor 3
        // has no entry and falls back to price.
        return sceneLevelPrice != null && sceneLevelPrice.Length >= floor ? sceneLevelPrice[floor - 1] : price;
    }

    public virtual string LocalizationCategory => "Assets";

    /// <summary>
    /// Text reads these by position: 0 is the name, 1 the description. An override should keep
    /// these two in front and append its own, as ConsumableItemData does for the third.
    /// </summary>
    public virtual string[] LocalizationKeys => [identifyName + ".Name", identifyName + ".Description"];

    /// <summary>
    /// A text that ends with its own key, such as "Sword.Name", counts as missing, as does an empty
    /// one; then editorName is shown.
    /// </summary>
    public string EditorName => LocalizedName("schinese") is { Length: > 0 } name && !name.EndsWith(LocalizationKeys[0], StringComparison.Ordinal) ? name : editorName;

    public virtual string LocalizedName() => Text(0);

    public string LocalizedName(string languageName) => Localization.GetByLanguage($"{LocalizationCategory}/{LocalizationKeys[0]}", languageName);

    public virtual string LocalizedDescription() => Text(1);

    protected string Text(int key) => Localization.Get($"{LocalizationCategory}/{LocalizationKeys[key]}");

    /// <summary>
    /// A shallow copy: numbers are separate, but arrays such as sceneLevelPrice are shared with the
    /// source until replaced.
    /// </summary>
    public virtual DungeonItemData Clone() => (DungeonItemData)MemberwiseClone();
}

/// <summary>Something a player wears in a slot.</summary>
public abstract class Equip(EquipSlotType slotType) : DungeonItem
{
    public EquipSlotType SlotType { get; } = slotType;

    public EquipData ConfigData { get; private set; }

    public void ReadConfig(EquipData conf) => ConfigData = conf;

    /// <summary>
    /// Owner and PickUpTime are set before PutOn, and PutOnAfter runs once PutOn is complete.
    /// </summary>
    public override void PickedUp(Player player)
    {
        base.PickedUp(player);
        PutOn(player);
        PutOnAfter();
    }

    public override void Dropped(bool generatePickup)
    {
        // Both steps must precede the base call, which sets Owner to null; an override of TakeOff
        // could not reach the wearer afterwards.
        TakeOffBefore();
        TakeOff();
        base.Dropped(generatePickup);
    }

    public virtual void PutOn(Player owner) => Owner = owner;

    public virtual void TakeOff() { }

    public virtual void PutOnAfter() { }

    public virtual void TakeOffBefore() { }

    public virtual void Update(FP deltaTime) { }
}

/// <summary>The same with a record of its own.</summary>
public abstract class Equip<TData>(EquipSlotType slotType) : Equip(slotType), IConfiguredBy<TData> where TData : EquipData
{
    /// <summary>
    /// Hides the untyped property and casts the same record, so a record of another type fails here
    /// on reading, not in ReadConfig.
    /// </summary>
    public new TData ConfigData => (TData)base.ConfigData;
}

public abstract class EquipData : DungeonItemData
{
    public EquipSlotType slotType;

    /// <summary>Look that its wearer's figure takes on.</summary>
    public int displayID;

    /// <summary>The parts of that look that belong to it.</summary>
    public string displayPrefix;

    public string[] fxDisplayPrefix = [];

    public override bool CanBeDecompose => true;
}
