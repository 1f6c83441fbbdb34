namespace GameLogic;

/// <summary>What a run reads and writes of the player's save.</summary>
public interface IRunProfile
{
    int GetCurrency(int itemId);

    void AddCurrency(int itemId, int amount);

    /// <summary>Keeps the run's checkpoint, so that it can be continued.</summary>
    void SaveCheckPoint(LogicChaseCheckPoint checkPoint);

    void DropCheckPoint();

    bool IsHeroUnlocked(int heroIndex);

    /// <summary>From 0; -1 for an upgrade that was never bought.</summary>
    int GetCommonUpgradeLevel(int id) => -1;

    /// <summary>The player in the hall becomes another hero, if the account has it.</summary>
    void ChangeHero(Player player, PrefabDataPlayer hero, int heroIndex);

    /// <summary>How much of it waits for the next run.</summary>
    int GetInitialSupply(SupplyType type) => 0;

    void BuyInitialSupply(SupplyType type, SupplyData level) { }

    /// <summary>The run that they were meant for has begun.</summary>
    void SpendInitialSupplies() { }

    /// <summary>He was met in a run and waits in the hall from then on.</summary>
    bool HasMetBartender { get => false; set { } }

    /// <summary>Later runs find the same first chips.</summary>
    void SaveInitialObelisk(InitialObelisCardkData data) { }

    /// <summary>The next run finds a fresh choice of first chips.</summary>
    void OnBossKilled() { }
}
