using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Where a choice of rewards opens for whoever comes near.</summary>
public sealed class AwardTriggerDisplay : InteractableDungeonUnitDisplay
{
    /// <summary>Shows the place until the first visit.</summary>
    [Optional] public GameObject displayObj;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<UIShowControlHint>(OnRefreshUITip);
    }

    /// <summary>Nobody goes back for a gift that is gone.</summary>
    public override void SetMiniMapIconByCurrentState()
    {
        base.SetMiniMapIconByCurrentState();
        if (displayObj is { ActiveSelf: false })
        {
            miniMapIcon?.SetActive(false);
        }
    }

    private void OnRefreshUITip(UIShowControlHint e)
    {
        if (!e.show)
        {
            return;
        }

        if (GameLogic.GameManager.Instance.IsCanInteract(e.player))
        {
            InGameUIManager.instance?.ShowAwardTriggerPanel(e.player, e.unit as AwardTrigger);
        }

        // It is gone for everybody, also for who lay fallen and was offered nothing.
        displayObj?.SetActive(false);
        SetMiniMapIconByCurrentState();
    }
}
