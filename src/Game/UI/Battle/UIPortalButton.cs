using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A portal of the floor on the map; pressed it takes the player there.</summary>
public sealed class UIPortalButton : Button, ISelect, IDeselect
{
    public GameObject OnSelectedAnimation;

    /// <summary>The player stands in its room.</summary>
    [Optional] public GameObject selectHereTip;

    [Unbound] public IPortal relicPortal;

    public void Refresh(IPortal portal)
    {
        GameObject.SetActive(portal.CanBeTeleport());
        selectHereTip?.SetActive(portal.MarkSelectTip);
    }

    /// <summary>Mouse and finger show by themselves where they are, and the map does not go away under them.</summary>
    public void OnSelect()
    {
        OnSelectedAnimation.SetActive(UIEvents.UsesKeys);
        if (UIEvents.UsesKeys && UIEvents.Selected == GameObject)
        {
            GetComponentInParent<UIMobileMiniMap>().Reveal(relicPortal);
        }
    }

    public void OnDeselect() => OnSelectedAnimation.SetActive(false);

    protected override void OnEnable()
    {
        base.OnEnable();
        OnSelectedAnimation.SetActive(false);
    }
}
