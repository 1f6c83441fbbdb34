/*
 * Fills one entry of a lobby list from a LobbySimpleData and keeps that data, so that OnEnterLobby
 * can join the same lobby by its id. UpdateLobbyData therefore has to run before the entry can be
 * pressed.
 */
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A room of others: where it goes, who leads it and how many are there.</summary>
public sealed class UIElementLobbyNew : Component
{
    public Label levelName;
    public Label lobbyPlayerValue;
    public Label ownerLevel;
    public Label ownerName;
    public Label ownerProgress;
    public Image ownerHead;

    private LobbySimpleData lobbySimpleData;

    public void UpdateLobbyData(LobbySimpleData lobby)
    {
        lobbySimpleData = lobby;
        levelName.Text = Planet.PlaceOf(lobby.chapter);
        lobbyPlayerValue.Text = $"{lobby.numLobbyMembers}/{lobby.lobbyMemberLimit}";
        ownerLevel.Text = StringPool.GetCachedString(lobby.ownerPlayerLevel);
        ownerName.Text = lobby.ownerName;
        ownerProgress.Text = ProgressOf(lobby);
        ownerHead.Sprite = FriendTexts.Face(lobby.ownerHeadIndex);
    }

    /// <summary>How far its owner has come: planet, chapter and floor.</summary>
    internal static string ProgressOf(LobbySimpleData lobby)
    {
        // The owner's chapter is turned into a planet and a chapter, and the episode is added
        // unchanged: planet 2, chapter 3 and episode 5 give "2-3-5".
        ChapterDataManager.Instance.GetPlanetByChapter(lobby.ownerChapter, out var planet, out var chapter);
        return $"{planet}-{chapter}-{lobby.ownerEpisode}";
    }

    public void OnEnterLobby()
    {
        // The key names the message for this refusal; without stamina no join is attempted.
        if (UIMobileMultiplayerUI.HasStamina("NoticeError_NoEnoughStamina_To_AccpetBattle_Apply"))
        {
            UIMobileMultiplayerUI.JoinLobby(lobbySimpleData.lobbyID);
        }
    }
}
