using System.Collections.Generic;
using Common;
using GameLogic;

namespace Brindlex;

/// <summary>Lets a run read and change the player's save.</summary>
public sealed class RunProfile(RunStatistics statistics) : IRunProfile
{
    private static PlayerSaveData Save => PlayerSaveData.Current;

    public bool HasMetBartender
    {
        get => Save.unluckVendor;
        set
        {
            if (value && !Save.unluckVendor)
            {
                PlatformSaveDataManager.Instance.UnlockUnluckyVendor();
            }
        }
    }

    public int GetCurrency(int itemId) => Save.GetItemNum(itemId);

    /// <summary>What is only watched has been earned already.</summary>
    public void AddCurrency(int itemId, int amount)
    {
        if (GameLogic.BattleData.Instance.isReplay)
        {
            return;
        }

        if (itemId == GameConfig.Item_Material_Cassette_ID && amount > 0 && ServiceNetworkManager.Instance.HasAccount)
        {
            Save.FoundCassettes += amount;
        }
        else
        {
            Save.SetItemNum(itemId, Save.GetItemNum(itemId) + amount);
        }
    }

    /// <summary>The run goes on changing what the checkpoint was made from, so that a copy is kept.</summary>
    public void SaveCheckPoint(LogicChaseCheckPoint checkPoint)
    {
        TrackBinFile.BeginSample();
        checkPoint.battleID = Services.BattleLink.BattleID;
        var run = Save.continueGameData ??= new ContinueGameData();
        run.hasPaidRelive &= run.levelData.battleID == checkPoint.battleID;
        run.levelData = SaveText.Copy(checkPoint);
        statistics.Keep(run);
        run.supplyCacheData = LogicSceneChangeManager.Instance.SupplyCache.Clone();
        run.needSetVersion = true;
        run.battleFixedReward = SaveText.Copy(Save.battleFixedReward);
        run.chapter1FreeAddChipCount = GameManager.Instance.Chapter1FreeAddChipCount;
        run.initialObelisk = Save.initialObelisk;
        TrackBinFile.EndSample(TrackSample.Saving);
    }

    public void DropCheckPoint() => Save.continueGameData = null;

    public bool IsHeroUnlocked(int heroIndex) => Save.unlockHeroIndex.Contains(heroIndex);

    public int GetCommonUpgradeLevel(int id) => Save.GetCommonUpgradeLevelByID(id);

    public void ChangeHero(Player player, PrefabDataPlayer hero, int heroIndex) => PlatformSaveDataManager.Instance.ChangeHero(player, hero, heroIndex);

    public int GetInitialSupply(SupplyType type) => Save.initialSupplyMap.GetValueOrDefault((int)type);

    public void BuyInitialSupply(SupplyType type, SupplyData level)
    {
        Save.initialSupplyMap[(int)type] = level.value;
        PlatformSaveDataManager.Instance.PaySupply(level.upgradeCost);
    }

    /// <summary>A run that goes on has had its own, and so has a battle to which the player comes back.</summary>
    public void SpendInitialSupplies()
    {
        if (Save.initialSupplyMap.Count > 0 && !statistics.GoesOn && !RunStatistics.IsKnownBattle)
        {
            Save.ClearInitialSupplyData();
            GameLogic.GameManager.Instance.SaveGame(true);
        }
    }

    /// <summary>A copy: what is kept changes after the run.</summary>
    public void SaveInitialObelisk(InitialObelisCardkData data) =>
        Save.initialObelisk = new InitialObelisCardkData { generated = data.generated, lastGameKilledBoss = data.lastGameKilledBoss };

    /// <summary>The next run offers other first chips, also when this one is left before its end.</summary>
    public void OnBossKilled()
    {
        Save.initialObelisk.lastGameKilledBoss = true;
        if (GameLogic.BattleData.Instance is { isReplay: false, CurrentPlayerIndex: 0 }
            && GameLogic.GameManager.Instance.gameMode is GameLogic.GameManager.GameMode.SinglePlayer or GameLogic.GameManager.GameMode.MultiPlayer)
        {
            Save.initialObelisk.generated = "";
            GameLogic.GameManager.Instance.SaveGame(true);
        }
    }
}
