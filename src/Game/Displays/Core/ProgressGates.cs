using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Takes a unit away unless one event of the account is done and another is not; 0 asks for none.</summary>
public sealed class UnlockableUnitByEvent : Component
{
    public int unlockByEventId;
    public int lockByEventId;

    protected override void Start()
    {
        var done = PlayerSaveData.Current.statData.finishEventIdList;
        var isUnlocked = unlockByEventId == 0 || done.Contains(unlockByEventId);
        if ((!isUnlocked || (lockByEventId != 0 && done.Contains(lockByEventId))) && GetComponentInChildren<DungeonUnitDisplay>(true)?.Entity is { } unit)
        {
            DungeonUnitManager.Destroy(unit);
        }
    }
}

/// <summary>Shows only to those who have passed a level.</summary>
public sealed class UnlockableUnitByLevel : Component
{
    public int level;

    protected override void Awake() => GameObject.SetActive(PlayerSaveData.Current.maxPassedLevel >= level);
}

/// <summary>Hangs in the hall until the bartender has come.</summary>
public sealed class HallNPCCloseBanner : Component
{
    protected override void Start() => GameObject.SetActive(!PlayerSaveData.Current.unluckVendor);
}
