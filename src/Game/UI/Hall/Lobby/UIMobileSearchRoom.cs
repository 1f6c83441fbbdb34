/*
 * Takes a room number from the player, trims it and refuses an empty one with a hint. Joining, and
 * asking for a password, is left to UIMobileMultiplayerUI.SearchRoom. Hiding the window empties
 * the field.
 */
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Into a room whose number the player was told.</summary>
public sealed class UIMobileSearchRoom : UIWindowBase
{
    public InputField searchName;

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        searchName.Text = "";
    }

    public void SearchRoom()
    {
        var number = searchName.Text.Trim();
        if (number.Length == 0)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_NoNull_Room_Id"));
            return;
        }

        UIMobileMultiplayerUI.SearchRoom(number);
    }

    private void Close() => window.OnBtnBack();
}
