/*
 * Asks the matchmaking manager for rooms and shows a row for each. Choosing the chapter or all
 * sets isAll and goes through Refresh, as does the return to the window. One request runs at a
 * time; its answer comes by callback, replaces found and redraws the rows.
 */
using System.Collections.Generic;
using Common;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Rooms that wait for companions: of the chosen chapter, or all.</summary>
public sealed class UIMobileRoomList : UIWindowBase, ISampled
{
    public ScrollList rooms;
    public GameObject emptyText;
    public Toggle chapterToggle;

    private List<LobbySimpleData> found = [];
    private bool isUpdatingLobby;
    private bool isAll;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        // Set silently, because UpdateSpecificLobby below asks for the rooms itself.
        chapterToggle.SetSilently(true);
        Show([]);
        // Show has just turned the empty text on for the empty list; it stays hidden until an
        // answer tells whether there are rooms.
        emptyText.SetActive(false);
        UpdateSpecificLobby();
    }

    /// <summary>As when the line is back.</summary>
    public override void OnWindowRefresh() => Refresh();

    public void UpdateSpecificLobby()
    {
        isAll = false;
        Refresh();
    }

    public void UpdateAllLobby()
    {
        isAll = true;
        Refresh();
    }

    public void Refresh()
    {
        // A call that comes while an answer is awaited is dropped, not queued.
        if (isUpdatingLobby || MatchmakingManager.Instance == null)
        {
            return;
        }

        isUpdatingLobby = true;
        UIManager.Instance.commonTip.ShowTip("", Texts.Get("Loading the room list..."));
        var chapter = isAll ? 0 : GameManager.Instance.GameStartPresetDataInstance.PresetChapter;
        MatchmakingManager.Instance.GetLobbys(page =>
        {
            // The flag and the tip are reset before the check for life: the tip belongs to
            // UIManager and would stay up if this window were gone.
            isUpdatingLobby = false;
            UIManager.Instance.commonTip.Hide();
            if (this.IsAlive())
            {
                Log.Info($"GetLobbys gameObject is activeInHierarchy {GameObject.ActiveInHierarchy}");
                Show(page.lobbySimpleDatas, UIMobileMultiplayerUI.WhyNone(page));
            }
        }, new MatchmakingFliter { isMatch = true, chapter = chapter });
    }

    public void ShowSample() => Show(
    [
        new() { chapter = 2, numLobbyMembers = 1, lobbyMemberLimit = 4, ownerPlayerLevel = 12, ownerName = "Ashling" },
        new() { chapter = 5, numLobbyMembers = 3, lobbyMemberLimit = 4, ownerPlayerLevel = 7, ownerHeadIndex = 3, ownerName = "Thimble of the Kilns" },
    ]);

    private void Show(List<LobbySimpleData> lobbies, string whyNone = null)
    {
        // Replaced before rooms.Show, whose row callback reads this field by index.
        found = lobbies;
        EmptyView.Show(emptyText, found.Count == 0, whyNone);
        rooms.Show(found.Count, (row, index) => row.GetComponent<UIElementLobbyNew>().UpdateLobbyData(found[index]));
    }

    private void Close() => window.OnBtnBack();
}
