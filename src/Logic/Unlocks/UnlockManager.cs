namespace GameLogic;

/// <summary>Told of what happens in runs; the conditions of the account's unlocks listen.</summary>
public partial class UnlockManager
{
    private const int Heroes = 5;

    private readonly Action<Happening>[] slots = new Action<Happening>[Enum.GetValues<UnlockSlot>().Length];

    public static UnlockManager Instance => Battle.Current.unlocks;

    /// <summary>One for each unlock that has a condition, in the order of the database.</summary>
    public List<UnlockEvent> unlockEventList { get; private set; } = [];

    /// <summary>The account whose unlocks listen; nothing listens without one.</summary>
    public IUnlockRecord Record { get; private set; }

    /// <summary>Another account: its open unlocks listen from here on.</summary>
    public void Initialize(IUnlockRecord record)
    {
        unlockEventList.ForEach(static unlock => unlock.RemoveCondition());
        Record = record;
        unlockEventList = [];
        foreach (var (_, data) in UnlockEventDatabase.Instance.objects)
        {
            if (data.CreatEntity(this) is { } unlock)
            {
                unlockEventList.Add(unlock);
            }
        }

        Log.Info($"UnlockManager初始化完毕:{unlockEventList.Count}");
        var open = unlockEventList.FindAll(unlock => !unlock.Data.isLocked && !record.IsFinished(unlock.Data.DataId));
        open.ForEach(static unlock => unlock.AddCondition());
        Log.Info($"UnlockManager事件绑定完毕:{open.Count}");
    }

    /// <summary>Has the unlocks looked at that ask for upgrades and talents, whatever has changed.</summary>
    public void CheckCondition()
    {
        var player = GameManager.Instance.GetLocalPlayer();
        OnCommonUpgradeUpdate(player);
        for (var hero = 0; hero < Heroes; hero++)
        {
            try
            {
                OnTalentUpdate(hero, player);
            }
            catch (Exception e)
            {
                Log.Error("HeroCountError");
                Log.Exception(e);
            }
        }
    }

    public void Add(UnlockSlot slot, Action<Happening> listener) => slots[(int)slot] += listener;

    public void Remove(UnlockSlot slot, Action<Happening> listener) => slots[(int)slot] -= listener;

    private void Raise(UnlockSlot slot, Happening happening)
    {
        if (slots[(int)slot] is not { } listeners)
        {
            return;
        }

        // Accounts differ from device to device, so what their unlocks look up stays out of the call trace.
        var traced = SyncBinFile.isOpen;
        SyncBinFile.isOpen = false;
        try
        {
            listeners(happening);
        }
        finally
        {
            SyncBinFile.isOpen = traced;
        }
    }
}

/// <summary>What an account has counted and unlocked. Names are those of its statistics.</summary>
public interface IUnlockRecord
{
    /// <param name="teammates">What the others did in runs with this player, not what he did himself.</param>
    int Get(string counter, bool teammates);

    ICollection<int> GetIds(string list, bool teammates);

    int GetCountOf(string counters, int id, bool teammates);

    bool HasUsedRelic(string name, bool teammates);

    /// <summary>Kinds of damage that the player has felt, for the condition that asks for them and writes them down.</summary>
    ICollection<DamageType> DamageFelt { get; }

    bool IsCardUnlocked(int card, bool teammates);

    bool IsAssetUnlocked(int asset, bool teammates);

    bool IsFinished(int unlock);

    /// <summary>Its condition is met: rewards, a note that it is done, a save.</summary>
    void Unlock(UnlockEventData unlock);

    /// <summary>The vendor was met and will wait in the hall.</summary>
    void OnMeetBadLuckVendor();
}
