/*
 * Lets the player browse rooms page by page, search for one, create one, or join one with or
 * without a password. Opening the page first selects a zone, then loads the list; tabs, page
 * arrows, zone changes and refreshes all end in UpdateLobbys, which lets one request run at a
 * time. Answers come through callbacks, so they check that the page still lives before touching
 * it. Search and list rows are separate ways in, and a found room goes through JoinLobby.
 */
using System.Linq;
using Common;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Rooms of other players, and the ways to one's own.</summary>
public sealed class UIMultiPlayPanel : MenuPage, ISampled
{
    public Toggle allTab;
    public GameObject roomList;
    public UIElementLobby lobbyTemplate;
    public GameObject emptyView;
    public UIElementPage elementPage;
    public UICreateLobbyPanel createPanel;
    public UISearchPanel searchPanel;
    public UIPasswordInputPanel passwordPanel;
    public Dropdown dropdown;

    private CellPool<UIElementLobby> rooms;
    private bool onlyFriendLobbys;
    /// <summary>
    /// True from the sending of a list request in UpdateLobbys until its answer; calls in between
    /// are dropped.
    /// </summary>
    private bool isUpdatingLobby;

    private static MatchmakingManager Lobby => MatchmakingManager.Instance;

    public override GameObject FirstControl => allTab.GameObject;

    public override void Init()
    {
        // Without this guard a second Init would add SwitchZone again, and one choice would switch
        // twice.
        if (!Inited)
        {
            base.Init();
            elementPage.Turned = UpdateLobbys;
            dropdown.OnChanged += SwitchZone;
        }
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        if (OnlineRooms.IsOffline)
        {
            return;
        }

        allTab.IsOn = true;
        dropdown.GameObject.SetActive(Lobby.zoneInfos.Count > 1);
        Log.Info("ShowMultiPlayPanel True");
        UIManager.Instance.commonTip.ShowTip("", Texts.Get("ConnectZoneServer"));
        Lobby.StartSelectZone(() =>
        {
            Log.Info("ShowMultiPlayPanel no error True");
            // The tip belongs to UIManager and outlives this page, so it is hidden before the
            // check whether the page is alive.
            UIManager.Instance.commonTip.Hide();
            if (this.IsAlive())
            {
                dropdown.SetOptions(Lobby.zoneInfos.Select(static zone => zone.zoneUIName), Lobby.zoneInfos.ToList().IndexOf(Lobby.GetSelectZoneInfo()));
                ShowAllLobbys();
            }
        });
    }

    /// <summary>As when the line is back.</summary>
    public override void OnWindowRefresh()
    {
        if (roomList.ActiveSelf && !OnlineRooms.IsOffline)
        {
            OnRefresh();
        }
    }

    /// <summary>What lies over the page is taken back first.</summary>
    public override bool Leave()
    {
        // An open dropdown uses up the first step back: it closes, and false keeps the page.
        if (dropdown.IsOpen)
        {
            dropdown.Hide();
            return false;
        }

        return true;
    }

    public void JoinLobby(LobbySimpleData room)
    {
        if (string.IsNullOrEmpty(room.password))
        {
            OnlineRooms.Join(room.lobbyID);
        }
        else
        {
            passwordPanel.Open(room);
        }
    }

    /// <summary>Straight into the room of that name, or else of that number.</summary>
    public void SearchLobby(string name)
    {
        ShowTip();
        Lobby.GetLobbys(found =>
        {
            // The name goes first. If no room bears it and it reads as a number, that number is
            // looked up: "1234" becomes room 1234, while "Ash" goes to Enter with null and ends in
            // the error hint.
            if (found.lobbySimpleDatas.Count == 0 && long.TryParse(name, out var number))
            {
                Lobby.GetLobby(number, Enter);
            }
            else
            {
                Enter(found.lobbySimpleDatas.FirstOrDefault());
            }

            void Enter(LobbySimpleData room)
            {
                UIManager.Instance.commonTip.Hide();
                if (room != null)
                {
                    JoinLobby(room);
                }
                else
                {
                    // The reason is taken from the search by name, even when the lookup by number
                    // was the one that failed.
                    UIManager.Instance.commonHint.ShowErrorHint(UIMobileMultiplayerUI.WhyNone(found) ?? Texts.Get("FailToJoinRoom"));
                }
            }
        }, new MatchmakingFliter { name = name });
    }

    public void ShowSample() => ShowRooms(new LastUpdateLobbySimpleData
    {
        maxPage = 2,
        lobbySimpleDatas =
        [
            new() { lobbyName = "Ash’s room", numLobbyMembers = 2, lobbyMemberLimit = 4, gameDifficulty = "1", password = "", bluePrintLevel = 2 },
            new() { lobbyName = "Only the brave", numLobbyMembers = 1, lobbyMemberLimit = 4, gameDifficulty = "3", password = "sealed", bluePrintLevel = 4 },
        ],
    });

    private void ShowAllLobbys() => ShowLobbys(false);

    private void ShowFriendLobbys() => ShowLobbys(true);

    private void ShowCreate() => SwitchTo(createPanel.GameObject);

    private void ShowSearch() => SwitchTo(searchPanel.GameObject);

    private void ShowLobbys(bool ofFriends)
    {
        onlyFriendLobbys = ofFriends;
        Switch(roomList);

        // The last ones, until the new list is here.
        Lobby.GetLobbys(ShowRooms, new MatchmakingFliter { isFriendLobby = ofFriends, byLastData = true });
        // If another request is still running this call is dropped, but that request's answer sees
        // the changed tab and asks again.
        OnRefresh();
    }

    /// <summary>Whoever has chosen it wants to write.</summary>
    private void SwitchTo(GameObject form)
    {
        Switch(form);
        UIEvents.SelectFirst(form);
    }

    private void Switch(GameObject shown)
    {
        // Just one of the three areas is active afterwards.
        foreach (var page in (GameObject[])[roomList, createPanel.GameObject, searchPanel.GameObject])
        {
            page.SetActive(page == shown);
        }
    }

    private void OnRefresh() => UpdateLobbys(0);

    private void UpdateLobbys(int page)
    {
        if (isUpdatingLobby)
        {
            return;
        }

        isUpdatingLobby = true;
        // Remembers which tab was asked for. If the player goes from all rooms to friends' rooms
        // meanwhile, the answer no longer fits onlyFriendLobbys and is thrown away for a new
        // request.
        var ofFriends = onlyFriendLobbys;
        ShowTip();
        Lobby.GetLobbys(found =>
        {
            // Must be cleared before OnRefresh below, which would otherwise return at once.
            isUpdatingLobby = false;
            UIManager.Instance.commonTip.Hide();
            if (!this.IsAlive())
            {
                return;
            }

            if (ofFriends == onlyFriendLobbys)
            {
                ShowRooms(found);
            }
            else
            {
                // Starts at page 0, since the page asked for belonged to the other tab.
                OnRefresh();
            }
        }, new MatchmakingFliter { isFriendLobby = ofFriends, currPage = page });
    }

    private void ShowRooms(LastUpdateLobbySimpleData found)
    {
        rooms ??= new CellPool<UIElementLobby>(lobbyTemplate);
        var rows = rooms.Show(found.lobbySimpleDatas.Count);
        for (var i = 0; i < rows.Length; i++)
        {
            rows[i].UpdateLobbyData(found.lobbySimpleDatas[i]);
        }

        EmptyView.Show(emptyView, rows.Length == 0, UIMobileMultiplayerUI.WhyNone(found));
        elementPage.UpdatePageList(found.currPage, found.maxPage);
    }

    private void SwitchZone(int index)
    {
        Log.Info($"DropDownValueChange {index}");
        Lobby.SwitchZone(index, () =>
        {
            Log.Info("SwitchZone Done True");
            if (this.IsAlive())
            {
                // Waits for the switch to be done, and begins at the first page.
                OnRefresh();
            }
        });
    }

    private static void ShowTip() => UIManager.Instance.commonTip.ShowTip("", Texts.Get("Loading the room list..."));
}

/// <summary>From page to page of a list.</summary>
public sealed class UIElementPage : Component
{
    public Label pageText;
    public GameObject previous;
    public GameObject next;

    private int page;

    /// <summary>Gets the wanted page.</summary>
    public System.Action<int> Turned { get; set; }

    public void UpdatePageList(int currPage, int maxPage)
    {
        page = currPage;
        pageText.GameObject.SetActive(maxPage > 0);
        // Pages count from zero and maxPage is the last index, so 0 and 2 read "1/3". With maxPage
        // 0 the label is hidden.
        pageText.Text = $"{currPage + 1}/{maxPage + 1}";
        // Each arrow is there only when a page lies that way, which keeps Previous and Next within
        // 0 and maxPage.
        previous.SetActive(currPage > 0);
        next.SetActive(currPage < maxPage);
    }

    private void Previous() => Turned?.Invoke(page - 1);

    private void Next() => Turned?.Invoke(page + 1);
}
