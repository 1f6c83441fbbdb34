/*
 * Connects each tab of the lower bar to the hall page it opens. Init binds the clicks once, and
 * each show or refresh brings the doors of the lab and gacha tabs up to date. A click does nothing
 * while there is no hall.
 */
using System;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The five tabs along the hall's lower edge.</summary>
public sealed class PortraitUIMobileMainBottomBar : UIWindowBase
{
    public MainButton levelMapBtn;
    public MainButton labPageBtn;
    public MainButton agentDetailBtn;
    public MainButton friendBtn;
    public MainButton gachaArtifactBtn;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        OnWindowRefresh();
    }

    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        labPageBtn.door.RefreshUI();
        gachaArtifactBtn.door.RefreshUI();
    }

    /// <summary>
    /// The guard keeps a second call from adding every click handler again, which would open a page
    /// twice per press.
    /// </summary>
    public override void Init()
    {
        if (Inited)
        {
            return;
        }

        base.Init();
        Bind(levelMapBtn, static hall => hall.ShowLevelMap());
        Bind(labPageBtn, static hall => hall.ShowLab());
        Bind(agentDetailBtn, static hall => hall.ShowAgentDetail(0));
        Bind(friendBtn, static hall => hall.ShowFriendsPanel());
        Bind(gachaArtifactBtn, static hall => hall.ShowGachaPanel());
    }

    private static void Bind(MainButton tab, Action<PortailtHallUIManager> open) => tab.button.OnClick += () =>
    {
        if (PortailtHallUIManager.instance is { } hall)
        {
            // Read before the page opens, because opening may raise the tab. Otherwise the first
            // press could already count as a second one and move the selection into the page.
            var isOpen = tab.raised.ActiveSelf;
            open(hall);
            if (isOpen)
            {
                // Whoever presses on comes from the tab into its page.
                UIEvents.SelectFirst(hall.MainPage.GameObject);
            }
        }
    };
}
