namespace GameLogic;

/// <summary>A chip that a player holds.</summary>
/// <remarks>
/// A new kind is a config record and a class like this one. OnStart calls the base first and OnRemove last, so the owner is
/// known in between. EnableEffect and DisableEffect switch the effect for a hero that has fallen and comes back.
/// </remarks>
public abstract class UpgradeCard : UpgradeCarrier
{
    /// <summary>The marks that took the place of the row's own.</summary>
    private BrandType[] modifyBrands;

    /// <summary>Its marks as they are now; they count for the owner's brands as those of mods do.</summary>
    public BrandType[] CurrentUsingBrands { get; private set; }

    public Player Owner { get; private set; }

    public UpgradeCardData ConfigData { get; private set; }

    /// <summary>False for a curse that has run its course.</summary>
    public bool IsEnable { get; set; } = true;

    public override int DataId => ConfigData.DataId;

    public bool IsCurseCard => ConfigData.IsCurseCard;

    public void ReadConfig(UpgradeCardData config) => ConfigData = config;

    /// <param name="prepare">What the chip was before a checkpoint; without an id it is taken fresh.</param>
    public virtual void OnStart(Player player, UpgradeCardSaveData prepare) => Owner = player;

    public virtual void OnStartAfter(Player player) => UseBrands(ConfigData.brands);

    public virtual void OnRemoveBefore(Player player) => UseBrands(null);

    public virtual void OnRemove(Player player) => Owner = null;

    public virtual UpgradeCardSaveData Save() => new() { id = DataId, saveData = [], modifybrands = modifyBrands };

    public virtual void RestoreAfterStart(UpgradeCardSaveData save)
    {
        modifyBrands = save.modifybrands;
        if (modifyBrands is { Length: > 0 })
        {
            ModifyBrands(modifyBrands);
        }
    }

    public void ModifyBrands(BrandType[] newBrands)
    {
        modifyBrands = newBrands is { Length: > 0 } ? newBrands : modifyBrands;
        UseBrands(newBrands is { Length: > 0 } ? newBrands : null);
    }

    public string LocalizedName() => ConfigData.LocalizedName();

    /// <summary>The row with the marks of this chip, for windows that show rows.</summary>
    public UpgradeCardData DataWithBrands()
    {
        var data = (UpgradeCardData)ConfigData.Clone();
        data.brands = CurrentUsingBrands;
        return data;
    }

    /// <summary>What it does, and a line for each kind of its marks.</summary>
    public string LocalizedDescription() =>
        IsEnable
            ? string.Join('\n', [ConfigData.LocalizedDescription(), .. BrandLines.Of(CurrentUsingBrands, static brand => Localization.Get("Brand_" + brand)), ""])
            : ConfigData.LocalizedDisableDescription();

    private void UseBrands(BrandType[] brands)
    {
        var before = CurrentUsingBrands;
        CurrentUsingBrands = brands;
        Owner?.ExchangeBrands(before, brands);
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class UpgradeCard<TData> : UpgradeCard, IConfiguredBy<TData> where TData : UpgradeCardData
{
    public new TData ConfigData => (TData)base.ConfigData;
}
