/*
 * Finds players by the typed text and lists them as rows that can be asked to be friends.
 * SearchPlayer checks pace and length, puts up the waiting tip and asks KMBFriendsManager; the
 * answer arrives in ShowFound, which takes the tip down. Opening the tab asks for nobody: Refresh
 * only empties it.
 */
using System.Collections.Generic;
using System.Linq;
using Common;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Looks for players by name or number.</summary>
public sealed class UIMobileFriendAdd : FriendTab
{
    private const int longestName = 254;
    private const double searchInterval = 1.5;

    public InputField searchText;

    /// <summary>Until somebody was looked for.</summary>
    [Optional] public GameObject hint;

    private double lastSearchTime;

    private static KMBFriendsManager Friends => KMBFriendsManager.Instance;

    public override void Refresh()
    {
        searchText.Text = "";
        Show([], UpdateDataType.AddFriend);
        // Show has just put up the empty view for zero players; before a search the hint stands
        // there instead.
        emptyView.SetActive(false);
        hint?.SetActive(true);
    }

    /// <param name="players">Null when nobody has answered.</param>
    public void ShowFound(List<FriendSimpleData> players)
    {
        UIManager.Instance.commonTip.Hide();
        if (this.IsAlive())
        {
            hint?.SetActive(false);
            Show(players ?? [], UpdateDataType.AddFriend, players == null);
        }
    }

    private void SearchPlayer()
    {
        // A refused press does not move lastSearchTime: after a search at 10 s, one at 11 s is
        // dropped and one at 11.6 s goes through.
        if (GameTime.UnscaledNow - lastSearchTime < searchInterval)
        {
            Log.Info("SearchPlayer too often");
            return;
        }

        lastSearchTime = GameTime.UnscaledNow;
        var name = searchText.Text = KMBFriendsManager.SearchedName(searchText.Text);
        if (name.Length is 0 or > longestName)
        {
            return;
        }

        FriendTexts.Wait("Search player...");
        // Digits go through both searches below; a null from either makes the whole answer null.
        if (!name.All(char.IsNumber))
        {
            Friends.StartSearchUserData(name, ShowFound);
            return;
        }

        // It may be a player's number or a name of digits.
        Friends.StartGetUserData(name, byId => Friends.StartSearchUserData(name, byName => ShowFound(byId == null || byName == null ? null : [.. byId.Concat(byName).DistinctBy(static player => player.id)])));
    }
}
