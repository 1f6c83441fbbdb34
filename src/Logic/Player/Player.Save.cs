/*
 * Turns a player into a record and back. Save writes the record, CreateCheckPoint gathers those of
 * all players together with the state of the game, and SaveCheckPointData hands the result to the
 * profile. RestoreAfterStart goes the other way, and its order matters: first everything he
 * carries is put on, then a ghost falls again, and only then are the recorded counts and
 * attributes written over what those steps left behind.
 */
namespace GameLogic;

/// <summary>What a player carries over to the next floor and into a checkpoint.</summary>
public partial class Player
{
    /// <summary>What he puts on now he has had all along.</summary>
    public bool IsTakingOver { get; private set; }

    public virtual PlayerLevelSaveData Save()
    {
        // Copied rates shuffle their chances anew: a battle that is saved or traced must go on like one that is not.
        var random = LSRandom.instance;
        LSRandom.Init();
        var attributes = new PlayerAttribute();
        attributes.CloneData(Attr);
        // From here on only the copy is corrected; the hero in play keeps his values.
        attributes.extraDamage = 0;

        // Links with others form anew.
        attributes.receiveDamageRatio += MaxDmgImmFromAnne;
        attributes.Reset();
        // The carriers saved below run with the battle's own generator again. Anything that draws
        // chances while attributes are copied belongs above this line.
        LSRandom.instance = random;
        // An id of 0 stands for no bomb mod or no accessory, and empty item slots are left out.
        // The brand counts are copied into new dictionaries, so later changes in play do not reach
        // the record.
        var record = new PlayerLevelSaveData
        {
            attributes = attributes,
            bombModID = CurrentBombMod?.assetData.DataId ?? 0,
            isGhost = IsGhost,
            energyLevel = CurrentEnergyLevel,
            leftChooseChipCount = LeftChooseChipCount,
            currMaxChooseChipCount = CurrMaxChooseChipCount,
            energySelectChips = EnergySelectChips,
            currentObeliskIndex = currentObeliskIndex,
            accessory = equips.GetValueOrDefault(EquipSlotType.Accessory)?.Data.DataId ?? 0,
            items = items.FindAll(static item => item != null).ConvertAll(static item => item.Data.DataId),
            buff = BuffContainer.Save(),
            selectItemIndex = currentSelectedItemIndex,
            beforeGhostBombNum = beforeGhostBombNum,
            beforeGhostVitality = beforeGhostVitality,
            beforeGhostShield = beforeGhostShield,
            brandsCount = new Dictionary<BrandType, int>(OriginBrandsCount),
            finalBrandsCount = new Dictionary<BrandType, int>(finalCalculatedBrandsCount),
            reliveUsedThisBattle = ReliveUsedThisBattle,
            PickHeartCount = PickHeartCount,
            isNextBlowCritical = forceCriticalNextTime,
            hasRefusedRelive = IsGhost && rebornSelectState == RebornSelectState.SelectEnd,
        };
        if (IsGhost)
        {
            // What a ghost carries is switched off; it was saved when the hero fell. He may have exchanged chips since.
            record.upgradeCards = savedUpgradeCards.FindAll(saved => upgradeCards.Exists(card => card.DataId == saved.id));
            // The spread makes a new list, so the record keeps its entries when savedMod is
            // changed later.
            record.mods = [.. savedMod];
            record.brands = savedBrand.FindAll(saved => Brands.Exists(brand => brand.DataId == saved.id));
            record.talents = [.. savedTalent];
            record.voidArtifact = [.. savedVoidArtifact];
            record.weapon = savedWeapon;
        }
        else
        {
            record.brands = Brands.ConvertAll(static brand => brand.Save());
            record.mods = Mods.ConvertAll(static mod => mod.Save());
            record.talents = talents.ConvertAll(static talent => talent.Save());
            record.voidArtifact = VoidArtifacts.ConvertAll(static artifact => artifact.Save());
            record.upgradeCards = upgradeCards.ConvertAll(static card => card.Save());
            // Without a weapon the record holds a default entry, not null, so readers can take its
            // id without a test.
            record.weapon = Weapon?.Save() ?? default;
        }

        return record;
    }

    /// <summary>Keeps the run as it stands, with all its players, so that it can be continued.</summary>
    public static void SaveCheckPointData()
    {
        var game = GameManager.Instance;
        // Nothing is paused yet at this point, so leaving here needs no counterpart. The test for
        // players also makes sure that CreateCheckPoint yields a first entry, whose weapon is read
        // below.
        if (BattleData.Instance.isReplay || game.IsLocalMultiPlay || game.allPlayers.Count == 0)
        {
            return;
        }

        // Only the player's own device does this; the trace is what all have in common.
        SyncBinFile.Pause(true);
        var changes = LogicSceneChangeManager.Instance;
        // A checkpoint that the scene change manager can supply goes first; the present state is
        // recorded only when it returns null.
        var checkPoint = changes.SaveFloorSoFar() ?? CreateCheckPoint();
        changes.weaponIdCache = checkPoint.allPlayerData[0].weapon.id;
        changes.protectFromDeInit = true;
        Services.Profile.SaveCheckPoint(checkPoint);
        // Ends the pause begun above; a new way out of the method in between would have to do the
        // same.
        SyncBinFile.Pause(false);
    }

    internal static LogicChaseCheckPoint CreateCheckPoint()
    {
        var game = GameManager.Instance;
        // The spreads copy the lists, so the checkpoint does not change as the game goes on.
        // Without a RoomFlow its save data is null and the list of secret room types is empty.
        return new LogicChaseCheckPoint
        {
            randSeed = game.gameSeed,
            offerSeed = LogicSceneChangeManager.Instance.OfferSeed,
            floor = LogicSceneChangeManager.Instance.ChangeTimes,
            allPlayerData = game.allPlayers.ConvertAll(static player => player.Save()),
            allPrePlayerData = [.. game.allPrePlayerData],
            aimAssistTypes = [.. game.aimAssistTypes],
            autoAttackTypes = [.. game.autoAttackType],
            roomFlowSaveData = game.RoomFlow?.GetRoomFlowSaveData(),
            counts = game.Counts,
            secretRoomTypes = [.. game.RoomFlow?.LastSecretRoomTypes ?? []],
        };
    }

    /// <summary>Takes a record over. What content no longer knows is left out.</summary>
    public virtual void RestoreAfterStart(PlayerLevelSaveData record)
    {
        IsTakingOver = true;
        RestoreWeapon(record.weapon);
        PutOn(AssetDatabase.Instance.Get(record.accessory)?.Clone() as AssetData, false);
        foreach (var card in record.upgradeCards)
        {
            // The saved entry is given twice: once while the card is being added, and again to the
            // card that comes out. When adding yields null, the entry is passed over, and the same
            // holds for the four kinds below.
            AddUpgradeCard(card.id, true, card)?.RestoreAfterStart(card);
        }

        foreach (var artifact in record.voidArtifact)
        {
            AddVoidArtifact(artifact.id, artifact.attrEnhanceLevel, artifact)?.RestoreAfterStart(artifact);
        }

        foreach (var talent in record.talents)
        {
            AddTalent(talent.id, talent)?.RestoreAfterStart(talent);
        }

        foreach (var mod in record.mods)
        {
            AddMod(mod.id, mod)?.RestoreAfterStart(mod);
        }

        foreach (var brand in record.brands)
        {
            AddBrand(brand.id, brand)?.RestoreAfterStart(brand);
        }

        RestoreItems(record);
        BuffContainer.RestoreAfterStart(record.buff);
        SetBombMod(AssetDatabase.Instance.Get(record.bombModID)?.Clone() as AssetData, true);
        RestoreChips(record);
        // The fall and the recorded values that follow are no longer part of putting things on.
        IsTakingOver = false;
        if (record.isGhost)
        {
            LiveState = ActorLiveState.Deading;
            // He falls after everything is put on, so that his things are there when he does, and
            // before the beforeGhost values are written, so that the recorded ones have the last
            // word.
            FSM.ChangeToDead();
            // Without a recorded refusal the state stays as the fall left it.
            rebornSelectState = record.hasRefusedRelive ? RebornSelectState.SelectEnd : rebornSelectState;
        }

        finalCalculatedBrandsCount = new Dictionary<BrandType, int>(record.finalBrandsCount);
        OriginBrandsCount = new Dictionary<BrandType, int>(record.brandsCount);
        beforeGhostBombNum = record.beforeGhostBombNum;
        beforeGhostVitality = record.beforeGhostVitality;
        beforeGhostShield = record.beforeGhostShield;
        // Comes after all that may change attributes. Say a card adds 20 to a value of 100: the
        // record already holds 120. Put on first and then overwritten, it stays 120; the other way
        // round it would become 140.
        Attr.CloneData(record.attributes);
        Weapon?.TakeOverDamageScale(record.weapon.weaponDamageScale);
        BuffContainer.TakeOverBoons();
        ReliveUsedThisBattle = record.reliveUsedThisBattle;
        PickHeartCount = record.PickHeartCount;
        forceCriticalNextTime = record.isNextBlowCritical;
        if (!record.isGhost)
        {
            // He may have been falling when the others went on.
            FallToBeSaved();
        }
    }

    private void RestoreWeapon(WeaponSaveData record)
    {
        // The clone takes the save data, not the asset in the database. An id that finds nothing
        // leaves the present weapon in place.
        if (AssetDatabase.Instance.Get(record.id)?.Clone() is AssetData asset)
        {
            asset.WeaponPrepareSaveData = record;
            PutOn(asset, false);
            // The entry is there for PutOn alone; cleared, it cannot be applied again if this
            // asset is put on later.
            asset.WeaponPrepareSaveData = default;
            Weapon?.RestoreAfterStart(record);
        }
    }

    /// <summary>As many slots as before, then what lay in them.</summary>
    private void RestoreItems(PlayerLevelSaveData record)
    {
        var slots = LSMath.Clamp(record.attributes.ItemSlot, 0, maxItemSlots);
        // At most one of the two loops runs: from 2 slots to a recorded 4 this one runs twice and
        // the next not at all. Each call has to change items.Count, or the loop would not end.
        while (items.Count < slots)
        {
            AddItemSlot();
        }

        while (items.Count > slots)
        {
            RemoveItemSlot();
        }

        // What a fresh hero is given does not come on top.
        for (var i = 0; i < items.Count; i++)
        {
            DropItem(i, false);
        }

        // A new item takes the first free slot, so they come back in their order.
        foreach (var id in record.items)
        {
            PickUp(AssetDatabase.Instance.Get(id)?.Clone(), true);
        }

        // Set after the items are picked up, so the recorded choice stands whatever picking up did
        // to it.
        currentSelectedItemIndex = record.selectItemIndex;
    }

    private void RestoreChips(PlayerLevelSaveData record)
    {
        // Runs after the cards were added, so these counts replace whatever adding them changed.
        CurrentEnergyLevel = record.energyLevel;
        LeftChooseChipCount = record.leftChooseChipCount;
        CurrMaxChooseChipCount = record.currMaxChooseChipCount;
        EnergySelectChips = record.energySelectChips;
        foreach (var entry in EnergySelectChips?.cards ?? [])
        {
            // Cards still on offer are taken out for this player again, as the offer itself comes
            // from the record and is not drawn anew. With no offer open the loop has nothing to
            // do.
            UpgradeCardManager.Instance.RemoveUpgradeCard(this, entry.cardID);
        }

        currentObeliskIndex = record.currentObeliskIndex;
    }
}
