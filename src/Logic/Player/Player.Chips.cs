namespace GameLogic;

/// <summary>Energy fills levels, and every filled level owes the player a choice among chips.</summary>
public partial class Player
{
    private const string chipChoice = "EnergySelect";
    private const int chipsInOffer = 3;

    public int currentObeliskIndex;

    public int CurrentEnergyLevel { get; set; }

    /// <summary>Choices still owed.</summary>
    public int LeftChooseChipCount { get; set; }

    /// <summary>Picks left in the open choice.</summary>
    public int LeftSelectChipCount { get; set; }

    /// <summary>Energy that a chip brings as it is taken opens no choice: the one that it came from is not closed yet.</summary>
    internal bool IsTakingChip { get; private set; }

    public int CurrMaxChooseChipCount { get; set; }

    public bool AdRefreshChipSelectUsed { get; set; }

    public bool GearRefreshChipSelectUsed { get; set; }

    public bool IncreaseChipUsed { get; set; }

    public bool IsFirstRoomEnergySelect { get; set; }

    /// <summary>What is offered now; none before the first choice of a floor.</summary>
    public RelicObeliskPlayerCard EnergySelectChips { get; set; }

    /// <summary>An offer is drawn long before it is shown. What the player took from it does not count.</summary>
    internal bool IsOfferOutdated => EnergySelectChips.cards.Exists(entry => entry.SellState == ObelisCardkSellDataState.OnSale && !HasUseFor(UpgradeCardDatabase.Instance.Get(entry.cardID)));

    public StartWeaponChoiceData startWeaponChoiceData = new();

    /// <summary>Since it was drawn he may have got the chip elsewhere, or the last friend whom it needs may have gone home.</summary>
    internal bool HasUseFor(UpgradeCardData card) => CanPickUpCard(card) && card.FitsCompany;

    public void ClearEnergySelectChips() => EnergySelectChips = null;

    /// <summary>Energy that the choice of a level takes in this run.</summary>
    public int GetMaxEnergyStackNum(int level) => ChipSelectManager.Instance.GetPlayerChipSelect(this).GetMaxEnergyStackNum(level);

    public void DoGenerateEnergySelectChipsNew() => DoGenerateEnergySelectChipsNew(IsFirstRoomEnergySelect);

    public void DoGenerateEnergySelectChipsNew(bool firstRoom)
    {
        IsFirstRoomEnergySelect = firstRoom;
        ReturnEnergySelectCard();
        EnergySelectChips = new RelicObeliskPlayerCard();
        var extra = firstRoom ? GameManager.Instance.commonUnlockData.FirstRoomObeliskExtraSlotNum : 0;
        Offer(ChipSelectManager.Instance.GenerateSelectChip(this, firstRoom, chipsInOffer + extra, false), firstRoom ? "FirstRoom" : "Normal");
    }

    /// <summary>What was not taken may be offered again.</summary>
    public void ReturnEnergySelectCard()
    {
        foreach (var entry in EnergySelectChips?.cards ?? [])
        {
            if (entry.SellState != ObelisCardkSellDataState.Empty)
            {
                UpgradeCardManager.Instance.ReturnUpgradeCard(this, entry.cardID);
            }
        }

        EnergySelectChips?.cards.Clear();
    }

    /// <summary>More chips to choose from, and one pick more.</summary>
    public void DoEnergySelectAddChip()
    {
        LeftSelectChipCount++;
        Offer(ChipSelectManager.Instance.GenerateSelectChip(this, false, chipsInOffer, true), "Add");
    }

    /// <summary>An entry that is there to be taken; anything else but -1 is no pick.</summary>
    public bool IsValidChipIndex(int index) =>
        index == -1 || (EnergySelectChips is { } offer && index >= 0 && index < offer.cards.Count && offer.cards[index].SellState == ObelisCardkSellDataState.OnSale);

    /// <summary>One pick of the open choice; -1 takes nothing and still uses the pick up.</summary>
    public void SelectEnergySelectPanelAtIndex(int index)
    {
        if (EnergySelectChips == null || !IsValidChipIndex(index))
        {
            return;
        }

        var owed = LeftChooseChipCount;
        if (index >= 0)
        {
            var entry = EnergySelectChips.cards[index];
            Log.Info($"SelectEnergySelectPanelAtIndex index {index} cardID {entry.cardID}");
            IsTakingChip = true;
            var taken = AddUpgradeCard(entry.cardID, true, default);
            IsTakingChip = false;
            Services.Statistics.Report(this, RunEvent.ChipTaken, chipChoice, null, entry.cardID);
            entry.SellState = ObelisCardkSellDataState.Empty;
            EnergySelectChips.cards[index] = entry;
            if (taken != null)
            {
                CountNewCard(taken.ConfigData.rarity);
            }
        }

        if (--LeftSelectChipCount > 0)
        {
            if (LeftChooseChipCount != owed)
            {
                // The next pick has to name the new number.
                PlayerChoiceProcess.ShowPanel(this);
            }

            return;
        }

        CloseChipChoice();
    }

    internal void CloseChipChoice()
    {
        LeftSelectChipCount = 0;
        ResetChipChoiceFlags();
        LeftChooseChipCount = LSMath.Max(LeftChooseChipCount - 1, 0);
        DoGenerateEnergySelectChipsNew(false);
        if (LeftChooseChipCount > 0)
        {
            ChoiceProcessManager.Instance.AddChipSelectCountDown(this);
        }
    }

    public void ResetChipChoiceFlags()
    {
        AdRefreshChipSelectUsed = false;
        GearRefreshChipSelectUsed = false;
        IncreaseChipUsed = false;
    }

    private void Offer(List<int> chips, string kind)
    {
        Services.Statistics.Report(this, RunEvent.ChipAppear, chipChoice, kind, [.. chips]);
        foreach (var chip in chips)
        {
            EnergySelectChips.cards.Add(ObelisCardkSellData.DefaultCard(chip, FP.One));
            UpgradeCardManager.Instance.RemoveUpgradeCard(this, chip);
        }
    }
}
