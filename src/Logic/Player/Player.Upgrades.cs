using CustomEvents;
using pto;

namespace GameLogic;

/// <summary>The chips, talents, mods, brands and void artifacts that a player carries.</summary>
public partial class Player
{
    private readonly List<UpgradeCard> upgradeCards = [];
    private readonly List<Talent> talents = [];

    public List<VoidArtifact> VoidArtifacts { get; } = [];

    public List<Mod> Mods { get; } = [];

    public List<Brand> Brands { get; } = [];

    /// <summary>Brand marks as they were collected.</summary>
    public Dictionary<BrandType, int> OriginBrandsCount { get; set; } = [];

    private Dictionary<BrandType, int> finalCalculatedBrandsCount = [];

    public List<UpgradeCard> UpgradeCards => upgradeCards;

    public List<Talent> Talents => talents;

    public List<UpgradeCard> NoCurseUpgradeCard => upgradeCards.FindAll(static card => !card.IsCurseCard);

    public bool ContainCurseCard => upgradeCards.Exists(static card => card.IsCurseCard);

    /// <summary>The new chip, or nothing when it is held already or unknown.</summary>
    public UpgradeCard AddUpgradeCard(int id, bool triggerEffect, UpgradeCardSaveData record)
    {
        if (upgradeCards.Exists(card => card.DataId == id) || UpgradeCardDatabase.Instance?.Get(id) is not { } data)
        {
            return null;
        }

        var card = new UpgradeCard(data);
        upgradeCards.Add(card);
        if (triggerEffect)
        {
            onUpgradeChanged?.Invoke(true);
        }

        UpgradeCardManager.Instance.RemoveUpgradeCard(this, id);
        OVEvent.ViewLayerEvent.Invoke(default(UpdateUpgradeCard));
        return card;
    }

    public void RemoveUpgradeCard(int index, bool triggerEffect, FP energyRecoverRate, bool returnCard)
    {
        if (index < 0 || index >= upgradeCards.Count)
        {
            return;
        }

        var id = upgradeCards[index].DataId;
        upgradeCards.RemoveAt(index);
        if (returnCard)
        {
            UpgradeCardManager.Instance.ReturnUpgradeCard(this, id);
        }

        if (triggerEffect)
        {
            onUpgradeChanged?.Invoke(false);
        }
    }

    public Talent AddTalent(int id, TalentSaveData record) =>
        Carry(talents, id, TalentDatabase.Instance?.Get(id), data => new Talent(data, record.voidArtifact));

    public Mod AddMod(int id, ModSaveData record) => Carry(Mods, id, ModDatabase.Instance?.Get(id), static data => new Mod(data));

    public Brand AddBrand(int id, BrandSaveData record) => Carry(Brands, id, BrandDatabase.Instance?.Get(id), static data => new Brand(data));

    public VoidArtifact AddVoidArtifact(int id, int attrEnhanceLevel, VoidArtifactSaveData record) =>
        Carry(VoidArtifacts, id, VoidArtifactDatabase.Instance?.Get(id), data => data.specifyTalent ? null : new VoidArtifact(data, attrEnhanceLevel));

    public void AddBrands(IReadOnlyList<BrandType> brands) { }

    /// <summary>What an artifact's level adds to the hero's hit points and damage.</summary>
    public static void GetVoidArtifactAttrEnhance(VoidArtifactValue value, int superLevel, Dictionary<HeroInfoModSlotKey, ModValue> mods, out int addHP, out int addDamage)
    {
        addHP = 0;
        addDamage = 0;
    }

    private static T Carry<T, TData>(List<T> held, int id, TData data, Func<TData, T> create)
        where T : UpgradeCarrier
        where TData : class
    {
        if (data == null || held.Exists(item => item.DataId == id) || create(data) is not { } added)
        {
            return null;
        }

        held.Add(added);
        return added;
    }
}
