/*
 * Fills one row of the room list from a LobbySimpleData and keeps that record, so that entering
 * hands the same one to the UIMultiPlayPanel above; UpdateLobbyData therefore has to run first.
 */
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A room in the list.</summary>
public sealed class UIElementLobby : Component
{
    public Label lobbyName;
    public Label lobbyPlayerValue;
    public GameObject lockImage;

    /// <summary>How far the owner's upgrades have come.</summary>
    public Image bluePrintLevelIcon;

    /// <summary>In the order of the difficulties, from the easiest on.</summary>
    public GameObject[] difficultyMarks;

    /// <summary>In the order of the kinds of votes.</summary>
    public GameObject[] voteMarks;

    private LobbySimpleData lobbySimpleData;

    public void UpdateLobbyData(LobbySimpleData room)
    {
        lobbySimpleData = room;
        lobbyName.Text = room.lobbyName;
        lobbyPlayerValue.Text = $"{room.numLobbyMembers}/{room.lobbyMemberLimit}";
        lockImage.SetActive(!string.IsNullOrEmpty(room.password));
        ShowBluePrintLevel(room.bluePrintLevel);
        // The difficulty comes as text and counts from 1: "2" lights difficultyMarks[1]. Text that
        // is no number, or fits no mark, leaves them all dark.
        for (var i = 0; i < difficultyMarks.Length; i++)
        {
            difficultyMarks[i].SetActive(int.TryParse(room.gameDifficulty, out var difficulty) && difficulty == i + 1);
        }

        // Votes count from 0, so "0" lights the first mark; unreadable text lights none, as the
        // failed parse ends the test before its zero is compared.
        for (var i = 0; i < voteMarks.Length; i++)
        {
            voteMarks[i].SetActive(int.TryParse(room.voteType, out var vote) && vote == i);
        }
    }

    private void ShowBluePrintLevel(int level)
    {
        var signs = GameConfig.Instance.bluePrintLevelData;
        // Levels run from 1 to signs.Length, level 1 taking signs[0]; any other is logged and the
        // icon keeps its sprite.
        if (level < 1 || level > signs.Length)
        {
            Log.Error($"[UpdateLobbyData] error bluePrintLevel is {level} bluePrintLevelData length{signs.Length}");
            return;
        }

        bluePrintLevelIcon.Sprite = Sprites.Get(signs[level - 1].icon);
    }

    private void OnEnterLobby() => GetComponentInParent<UIMultiPlayPanel>().JoinLobby(lobbySimpleData);
}
