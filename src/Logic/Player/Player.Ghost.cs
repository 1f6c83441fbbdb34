using CustomEvents;

namespace GameLogic;

/// <summary>A fallen hero's upgrades sleep until it comes back to life.</summary>
public partial class Player
{
    private readonly List<UpgradeCardSaveData> savedUpgradeCards = [];
    private readonly List<ModSaveData> savedMod = [];
    private readonly List<BrandSaveData> savedBrand = [];
    private readonly List<TalentSaveData> savedTalent = [];
    private readonly List<VoidArtifactSaveData> savedVoidArtifact = [];
    private WeaponSaveData savedWeapon;
    private int beforeGhostBombNum;
    private int beforeGhostVitality;
    private int beforeGhostShield;

    public bool IsDeadInBossRoom { get; set; }

    /// <summary>What felled him the last time.</summary>
    public Downfall BrokenBy { get; set; }

    /// <summary>The most life, shield and vitality that he had with all his upgrades, when he fell last.</summary>
    public (int Hp, int Shield, int Vitality) MostBeforeFall { get; private set; }

    /// <summary>Switches off and saves everything the hero carries; curses are lost for good.</summary>
    public void SaveGhostData()
    {
        MostBeforeFall = (Attr.ClampMaxHp, Attr.ClampMaxShield, Attr.ClampMaxVitality);
        beforeGhostBombNum = Attr.Bomb;
        beforeGhostVitality = Attr.Vitality;
        beforeGhostShield = Attr.Shield;
        BuffContainer.ClearAllBuff(BuffClearLevel.Hard, -1, true);
        ResetCrowdControl(false, true);
        PutAway(Brands, savedBrand, static brand => brand.Save());
        PutAway(Mods, savedMod, static mod => mod.Save());
        PutAway(talents, savedTalent, static talent => talent.Save());
        PutAway(VoidArtifacts, savedVoidArtifact, static artifact => artifact.Save());
        for (var i = upgradeCards.Count - 1; i >= 0; i--)
        {
            if (upgradeCards[i].IsCurseCard)
            {
                RemoveUpgradeCard(i, true, FP.Zero, false);
            }
        }

        PutAway(upgradeCards, savedUpgradeCards, static card => card.Save());
        Weapon?.DisableAllAffix();
        savedWeapon = Weapon?.Save() ?? default;

        static void PutAway<T, TSave>(List<T> carriers, List<TSave> saved, Func<T, TSave> save) where T : UpgradeCarrier
        {
            saved.Clear();
            foreach (var carrier in carriers)
            {
                carrier.DisableEffect();
                saved.Add(save(carrier));
            }
        }
    }

    /// <summary>A choice may still be open when the hero falls; what he takes then wakes with the rest.</summary>
    private void SendToSleep(UpgradeCard card)
    {
        card.DisableEffect();
        savedUpgradeCards.Add(card.Save());
    }

    /// <summary>The marks of such a chip may add up to more.</summary>
    private void SendToSleep(Brand brand)
    {
        brand.DisableEffect();
        savedBrand.Add(brand.Save());
    }

    public void RestoreGhostData()
    {
        if (Weapon != null)
        {
            Weapon.EnableAllAffix();
            savedWeapon.weaponSkillId = 0;
            savedWeapon.randomWepaonAffix = null;
            savedWeapon.fixedWeaponSkillAffix = null;
            Weapon.RestoreAfterStart(savedWeapon);
        }

        savedWeapon = default;
        WakeUp(upgradeCards, savedUpgradeCards, static saved => saved.id, static (card, saved) => card.RestoreAfterStart(saved));
        WakeUp(VoidArtifacts, savedVoidArtifact, static saved => saved.id, static (artifact, saved) => artifact.RestoreAfterStart(saved));
        WakeUp(talents, savedTalent, static saved => saved.id, static (talent, saved) => talent.RestoreAfterStart(saved));
        WakeUp(Mods, savedMod, static saved => saved.id, static (mod, saved) => mod.RestoreAfterStart(saved));
        WakeUp(Brands, savedBrand, static saved => saved.id, static (brand, saved) => brand.RestoreAfterStart(saved));

        // What makes marks count for more slept while he may have exchanged some.
        DoBrandsChange();
        Attr.Bomb = beforeGhostBombNum;
        Attr.SetVitality(beforeGhostVitality, false);
        Attr.SetShield(beforeGhostShield, false);

        // Found by id: something may have been gained or lost in the meantime.
        static void WakeUp<T, TSave>(List<T> carriers, List<TSave> records, Func<TSave, int> idOf, Action<T, TSave> restore) where T : UpgradeCarrier
        {
            foreach (var carrier in carriers)
            {
                carrier.EnableEffect();
                var place = records.FindIndex(saved => idOf(saved) == carrier.DataId);
                if (place >= 0)
                {
                    restore(carrier, records[place]);
                }
            }

            records.Clear();
        }
    }

    /// <summary>A ghost comes back to life once it has collected enough hit points. What still heals when the run is over comes too late.</summary>
    public bool GotoAlive()
    {
        if (Attr.currentResuceHP < Attr.RescueHP || LiveState != ActorLiveState.Deading)
        {
            return false;
        }

        if (GameManager.Instance.IsInGameOver)
        {
            Log.Error("游戏状态结束了还尝试复活");
            return false;
        }

        LiveState = ActorLiveState.DeadingToAlive;
        BuffContainer.ClearAllBuff(BuffClearLevel.Hard, -1, true);
        RestoreGhostData();
        Attr.SetHp(LSMath.Min(Attr.currentResuceHP, Attr.ClampMaxHp), false);
        Attr.currentResuceHP = 0;
        FSM.ChangeStateTo(FSM.Data.reliving);
        Scene?.OnPlayerRise(this);
        InvokeEvent(new ActorSkinChanged { liveState = ActorLiveState.Alive, heroIndex = Data.heroIndex });
        IsDeadInBossRoom = false;
        rebornSelectState = RebornSelectState.CanShowRebornPanel;
        UnlockManager.Instance.OnRelive(this);
        return true;
    }
}
