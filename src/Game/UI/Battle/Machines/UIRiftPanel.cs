using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The player stands at a rift that he could open.</summary>
public sealed class UIRiftPanel : UIWindowBase, ISampled
{
    public GameObject uiObject;
    public UIRiftLevel level;
    [Optional] public ActionKey useKey;

    private Rift rift;

    public void SetData(Player player, Rift r)
    {
        rift = r;
        useKey?.TellTo(player);
    }

    public void RefreshUI() => uiObject.SetActive(rift is { CurrentState: Rift.RiftState.Inactive });

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        RefreshUI();

        // Raids grow from floor to floor.
        level.UpdateRiftLevel(LogicSceneChangeManager.Instance.Episode);
    }

    public void ShowSample() => uiObject.SetActive(true);
}
