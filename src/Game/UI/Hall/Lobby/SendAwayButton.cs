/*
 * Asks for confirmation before a room's member is sent away through MatchmakingManager.
 */
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>By it a room's owner has a member go.</summary>
public sealed class SendAwayButton : Component
{
    private PlayerSimpleData member;

    public void Show(PlayerSimpleData shown, bool isOwner)
    {
        member = shown;
        GameObject.SetActive(isOwner);
    }

    private void Ask()
    {
        // Show may replace the member while the dialog is open; the copy keeps the answer for
        // whoever was named.
        var asked = member;
        UIManager.Instance.confirmationDialog.AskBeforeLoss(Texts.Format("Room_Send_Away", asked.playerName), () => MatchmakingManager.Instance?.SendAway(asked.playerID), caller: GameObject);
    }
}
