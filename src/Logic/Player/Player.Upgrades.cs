/*
 * Keeps the lists of what alters a player during a run and starts or ends each entry's effects.
 * Chips go through AddUpgradeCard and Take, which also keep the card pool, statistics and screen
 * in step; talents, mods, brands and void artifacts share Carry. In each list a DataId is admitted
 * once, and an entry is in the list before its OnStart runs. Chips and brands gained as a ghost
 * are put to sleep right after they start.
 */
using CustomEvents;

namespace GameLogic;

/// <summary>The chips, talents, mods, brands and void artifacts that a player carries.</summary>
public partial class Player
{
    private readonly List<UpgradeCard> upgradeCards = [];
    private readonly List<Talent> talents = [];

    public List<VoidArtifact> VoidArtifacts { get; } = [];

    public List<Mod> Mods { get; } = [];

    public List<Brand> Brands { get; } = [];

    /// <summary>
    /// This is the live list, not a copy. Adding or removing through it would bypass the start and
    /// removal hooks, the pool and the screen update.
    /// </summary>
    public List<UpgradeCard> UpgradeCards => upgradeCards;

    /// <summary>Chips whose rarity compares so with the given one.</summary>
    public int CountUpgradeCards(CompareType compareType, Rarity rarity)
    {
        var count = 0;
        foreach (var card in upgradeCards)
        {
            // Rarities are compared by their enum numbers, with the chip's on the left and the
            // given one on the right.
            count += MethodExtension.Compare(compareType, (int)card.ConfigData.rarity, (int)rarity) ? 1 : 0;
        }

        return count;
    }

    public List<Talent> Talents => talents;

    /// <summary>
    /// Builds a new list on each call, so changing the result leaves the player's chips alone.
    /// </summary>
    public List<UpgradeCard> NoCurseUpgradeCard => upgradeCards.FindAll(static card => !card.IsCurseCard);

    public bool ContainCurseCard => upgradeCards.Exists(static card => card.IsCurseCard);

    /// <summary>The map shows every room.</summary>
    public bool ShowWholeMiniMap
    {
        get;
        set
        {
            field = value;
            // Raised on each assignment, even of the same value. The event carries no value, so
            // listeners have to read the property.
            OVEvent.ViewLayerEvent.Invoke(default(ShowWholeMiniMapChanged));
        }
    }

    /// <summary>The new chip, or nothing when it is held already or unknown.</summary>
    public UpgradeCard AddUpgradeCard(int id, bool triggerEffect, UpgradeCardSaveData record)
    {
        // A chip already held ends the call before the unlock manager hears of it. An unknown id
        // also returns null, but the two unlock calls below still run, with the count unchanged.
        if (upgradeCards.Exists(held => held.DataId == id))
        {
            return null;
        }

        var card = UpgradeCardDatabase.Instance?.Get(id)?.CreateEntity();
        if (card != null)
        {
            Take(card, triggerEffect, record);
        }

        UnlockManager.Instance.OnUpgradeCardUseUpdate(this);
        UnlockManager.Instance.OnHoldUpgradeCard(upgradeCards.Count, this);
        return card;
    }

    private void Take(UpgradeCard card, bool triggerEffect, UpgradeCardSaveData record)
    {
        upgradeCards.Add(card);
        card.OnStart(this, record);
        card.OnStartAfter(this);
        // A ghost's chip is started like any other and only then put to sleep, so its setup is
        // complete.
        if (IsGhost)
        {
            SendToSleep(card);
        }

        if (triggerEffect)
        {
            onUpgradeChanged?.Invoke(true);
        }

        // Takes the chip out of this player's pool; RemoveUpgradeCard can put it back with
        // returnCard.
        UpgradeCardManager.Instance.RemoveUpgradeCard(this, card.DataId);
        TellChips();
        Services.Statistics.AddToList(this, "upgradeCardsUseStat", card.ConfigData.RootCardID);
    }

    /// <param name="energyRecoverRate">Share of the chip's energy value that comes back.</param>
    public void RemoveUpgradeCard(int index, bool triggerEffect, FP energyRecoverRate, bool returnCard)
    {
        // This also catches the -1 that RemoveUpgradeCardById passes when FindIndex finds no such
        // chip.
        if (index < 0 || index >= upgradeCards.Count)
        {
            return;
        }

        var card = upgradeCards[index];
        // Both hooks run while the chip is still in the list; onUpgradeChanged below is raised
        // only after it has left.
        card.OnRemoveBefore(this);
        card.OnRemove(this);
        upgradeCards.RemoveAt(index);
        if (returnCard)
        {
            UpgradeCardManager.Instance.ReturnUpgradeCard(this, card.DataId);
        }

        // A chip of cost 4 with a rate of 0.5 gives back 2 energy; a rate of 0 gives back none.
        Attr.Energy += LSMath.Whole(card.ConfigData.cost * energyRecoverRate);
        if (triggerEffect)
        {
            onUpgradeChanged?.Invoke(false);
        }

        TellChips();
    }

    public void RemoveUpgradeCardById(int id, bool triggerEffect, FP energyRecoverRate, bool returnCard) =>
        RemoveUpgradeCard(upgradeCards.FindIndex(card => card.DataId == id), triggerEffect, energyRecoverRate, returnCard);

    public void ModifyUpgradeCardBrands(int index, BrandType[] brands)
    {
        if (index >= 0 && index < upgradeCards.Count)
        {
            upgradeCards[index].ModifyBrands(brands);
        }
    }

    public Talent AddTalent(int id, TalentSaveData record) => Carry(talents, id, TalentDatabase.Instance?.Get(id)?.CreateEntity(), record);

    /// <summary>
    /// Only empties the list: no removal hook is called on the talents, unlike in RemoveBrand.
    /// </summary>
    public void ClearTalents() => talents.Clear();

    public Mod AddMod(int id, ModSaveData record) => Carry(Mods, id, ModDatabase.Instance?.Get(id)?.CreateEntity(), record);

    public Brand AddBrand(int id, BrandSaveData record)
    {
        var brand = Carry(Brands, id, BrandDatabase.Instance?.Get(id)?.CreateEntity(), record);
        // Carry knows nothing of ghosts, so the brand is put to sleep here; a null from Carry
        // means that there is nothing new to silence.
        if (brand != null && IsGhost)
        {
            SendToSleep(brand);
        }

        return brand;
    }

    public void RemoveBrand(int id)
    {
        if (Brands.Find(brand => brand.DataId == id) is { } brand)
        {
            // The brand undoes its effects before it leaves the list. An id that is not held does
            // nothing.
            brand.OnRemove(this);
            Brands.Remove(brand);
        }
    }

    /// <summary>Artifacts that belong to a talent act through it.</summary>
    public VoidArtifact AddVoidArtifact(int id, int attrEnhanceLevel, VoidArtifactSaveData record) =>
        Carry(VoidArtifacts, id, VoidArtifactDatabase.Instance?.Get(id) is { specifyTalent: false } data ? data.CreateEntity(attrEnhanceLevel) : null, record);

    /// <summary>The screen shows those that he has.</summary>
    private void TellChips()
    {
        if (GameManager.Instance.IsCanInteract(this))
        {
            OVEvent.ViewLayerEvent.Invoke(default(UpdateUpgradeCard));
        }
    }

    /// <summary>
    /// The caller has created the entity already, so a duplicate is simply dropped without being
    /// started. Null therefore means either an unknown id or one already held. The record goes to
    /// OnStart as it is; callers without saved state pass default.
    /// </summary>
    private T Carry<T, TSave>(List<T> held, int id, T added, TSave record) where T : AffixCarrier<TSave>
    {
        if (added == null || held.Exists(item => item.DataId == id))
        {
            return null;
        }

        held.Add(added);
        added.OnStart(this, record);
        return added;
    }
}
