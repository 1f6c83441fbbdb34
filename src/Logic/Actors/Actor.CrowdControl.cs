namespace GameLogic;

/// <summary>What a controlled actor may still do.</summary>
public struct CrowdControlData
{
    public bool canMove;
    public bool canUseWeapon;
    public bool canInteract;
    public bool canUseItem;
    public bool canDropBomb;
    public bool pauseAction;
    public bool pauseFSM;
    public bool canDoHurt;
    public bool changeToIdleOnEnd;

    public static CrowdControlData Free => new()
    {
        canMove = true,
        canUseWeapon = true,
        canInteract = true,
        canUseItem = true,
        canDropBomb = true,
        canDoHurt = true,
    };
}

public abstract partial class Actor
{
    public CrowdControlData CurrentCrowdControl = CrowdControlData.Free;

    public virtual void SetCrowdControl(CrowdControlData data) => CurrentCrowdControl = data;

    public void ResetCrowdControl(bool canChangeState, bool ignoreUniqueBool) => CurrentCrowdControl = CrowdControlData.Free;

    public void EnterFirePool(FirePool pool, FP extraSpeedCut) { }

    public void ExitFirePool(FirePool pool, FP extraSpeedCut) { }

    public void FindAndApplyFirePoolSpeedCut(FP extraSpeedCut) { }

    public void EnterPool(Pool pool) { }

    public void ExitPool(Pool pool) { }

    private void UpdateFirePools(FP deltaTime) { }

    private void UpdatePools(FP deltaTime) { }
}
