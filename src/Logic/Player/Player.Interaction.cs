using CustomEvents;

namespace GameLogic;

/// <summary>What the player can reach: the newest thing touched is used first.</summary>
public partial class Player
{
    /// <summary>Things whose trigger the player stands in, newest last.</summary>
    private readonly List<InteractableDungeonUnit> triggeredItem = [];

    private static readonly FP runPast = 2;

    public InteractableDungeonUnit InteractItem => triggeredItem.Count > 0 ? triggeredItem[^1] : null;

    /// <summary>What is spent or busy does not count.</summary>
    public bool HasSomethingToUse => InteractItem?.CanUse(this) == true;

    public bool CanTriggerUnitInCurrentState(InteractableDungeonUnit unit)
    {
        var state = (FSM?.CurrentState as PlayerState)?.ConfigData;
        return unit.CanInteractedInPlayerState(state) || state is { canInteract: true };
    }

    /// <summary>What he was shown when he pressed, also if he has run a little past it until the battle hears of that. What a friend has taken meanwhile is gone, and nothing else is meant.</summary>
    public void InteractAtCurrentPosition()
    {
        var unit = inputData.interactUnit == 0 ? NewestUsable() : DungeonUnitManager.FindUnitByID<InteractableDungeonUnit>(inputData.interactUnit);
        if (unit != null && CanTriggerUnitInCurrentState(unit) && (triggeredItem.Contains(unit) || HasJustPassed(unit)))
        {
            unit.Interacted(this);
        }
    }

    /// <summary>Whatever else there is to use says or asks something, and needs him there: nothing would take that away again.</summary>
    private bool HasJustPassed(InteractableDungeonUnit unit) =>
        unit is LootUnit or Chest && unit.Scene == Scene && unit.CanSeeByPlayer(this) && LSVector2.Distance(unit.Position, Position) < runPast;

    public void ShowTriggerItemInfoAtCurrentPosition() => NewestUsable()?.ShowTip(this, true);

    public void ShowInteractTip(bool show) => InvokeEvent(new UIShowInteractHint { show = show, player = this });

    public override void OnTriggerEnter(LSCollision2D collision)
    {
        base.OnTriggerEnter(collision);
        if (collision.gameObject is not InteractableDungeonUnit unit || !unit.CanSeeByPlayer(this))
        {
            return;
        }

        if (unit is AssetUnit { IsTakenAtTouch: true } asset)
        {
            TakeAtTouch(asset);
            return;
        }

        if (HasSomethingToUse && !unit.CanUse(this))
        {
            // It must not come between him and what he can use.
            triggeredItem.Insert(0, unit);
            return;
        }

        if (unit is LootUnit { IsForSale: true })
        {
            // He has walked there, and means it.
            BoughtAt = -FP.One;
        }

        var before = InteractItem;
        triggeredItem.Add(unit);
        before?.ShowTip(this, false);
        if (CanTriggerUnitInCurrentState(unit))
        {
            unit.ShowTip(this, true);
        }
    }

    /// <summary>What was of no use when he came is taken as soon as he needs it.</summary>
    public override void OnTriggerStay(LSCollision2D collision)
    {
        base.OnTriggerStay(collision);
        if (collision.gameObject is AssetUnit { IsTakenAtTouch: true } asset && asset.CanSeeByPlayer(this))
        {
            TakeAtTouch(asset);
        }
    }

    public override void OnTriggerExit(LSCollision2D collision)
    {
        base.OnTriggerExit(collision);
        if (collision.gameObject is not InteractableDungeonUnit unit || !triggeredItem.Contains(unit))
        {
            return;
        }

        if (unit == InteractItem)
        {
            unit.ShowTip(this, false);
            if (triggeredItem.Count > 1 && triggeredItem[^2] is var below && CanTriggerUnitInCurrentState(below))
            {
                below.ShowTip(this, true);
            }
        }

        triggeredItem.Remove(unit);
    }

    /// <summary>A machine before him has done its work: what lies there besides is no longer hidden by it.</summary>
    public void PassOver(InteractableDungeonUnit spent)
    {
        triggeredItem.Remove(spent);
        triggeredItem.Insert(0, spent);
        if (InteractItem != spent && CanTriggerUnitInCurrentState(InteractItem))
        {
            InteractItem.ShowTip(this, true);
        }
    }

    /// <summary>What a press would use now.</summary>
    public InteractableDungeonUnit NewestUsable() => triggeredItem.Count == 0 ? null : triggeredItem.FindLast(CanTriggerUnitInCurrentState);

    /// <summary>Hearts, coins and the like act at a touch; what is of no use now stays where it lies.</summary>
    internal void TakeAtTouch(AssetUnit unit)
    {
        var asset = unit.Data;
        if (!DirectUseItem.IsOfUse(asset, this))
        {
            return;
        }

        var item = (DirectUseItem)asset.CreateItem();
        onPickUp?.Invoke(asset);
        item.PickedUp(this);
        SendItemChangeEvent();
        if (GameManager.Instance.gameMode == GameManager.GameMode.Tutorial)
        {
            TutorialManager.OnPickUpEnergy(unit);
        }

        var audio = GameConfig.Instance.commonAudio;
        var data = item.ItemData;
        var sound = data.ShouldPlayCoinAudio() ? audio.pickCoin
            : data.ShouldPlayCassetteAudio() ? audio.pickCassette
            : data.ShouldPlayEnergyAudio() ? audio.pickEnergy
            : default;
        GameManager.PlayAudioOneShot(BodyPosition, sound, this);
        DungeonUnitManager.Destroy(unit);
        if (unit.SpawnFromChunk)
        {
            Services.Statistics.Count(this, "stat_PickItemCount_Chunk", 1);
        }

        UnlockManager.Instance.OnPickDirectUseItem(this);
    }
}
