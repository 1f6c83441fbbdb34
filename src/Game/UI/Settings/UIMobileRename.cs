/*
 * Asks for a new name, shows its price and sends it to the server. WindowOnShow empties the field
 * and works out the price; OnClickConfirm checks the name here before anything is sent. The save
 * changes only in the reply, and only when Errno is 0, with the rename count and the diamonds the
 * server returns.
 */
using Common;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>Gives the player another name. The first change is free.</summary>
public sealed class UIMobileRename : UIWindowBase
{
    private const int LongestName = 16;
    private const int PriceOfEach = 100;

    public InputField playerName;
    public PortraitUIMobileWeaponUpgradeAsset renameCost;

    public void Close() => window.OnBtnBack();

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        playerName.Text = "";
        var save = PlayerSaveData.Current;
        // Each change costs more than the last: 0 renames cost nothing and hide the price, 3
        // renames make it 300.
        var cost = save.renameCount * PriceOfEach;
        renameCost.GameObject.SetActive(cost > 0);
        renameCost.RefreshText(save.diamond.Value, cost);
    }

    public void OnClickConfirm()
    {
        // Converted and trimmed first, so that both checks judge exactly what is sent. 16 chars
        // pass, 17 do not.
        var name = ForeignText.Name(playerName.Text).Trim();
        var isSeen = ForeignText.CanBeSeen(name);
        if (!isSeen || name.Length > LongestName)
        {
            ShowError(isSeen ? "Notice_PlayerName_Has_Over_16Characters" : "NoticeError_PlayerName_Should_NotNull");
            return;
        }

        ServiceNetworkManager.Instance.Service.SetNicknameAsync(new PlayerRequestSetNickname { nickname = name }, (head, reply) =>
        {
            if (head.Errno == (int)E_Code.E_PlayerRequestNicknameIsExist)
            {
                ShowError("NoticeError_OtherHas_Register_This_Name");
            }

            // Catches the taken name too, after its message. The window stays open and the save
            // untouched.
            if (head.Errno != 0)
            {
                return;
            }

            var save = PlayerSaveData.Current;
            save.nickName = PlatformManager.Instance.uname = name;
            save.renameCount = reply.renameCount;
            save.diamond.Value = reply.leftDiamond;
            Close();
            PortailtHallUIManager.instance?.OnRenamed(name);
            UIManager.Instance.commonHint.ShowHint(Texts.Get("Notice_SetName_Successed"));
        });
    }

    private static void ShowError(string key) => UIManager.Instance.commonHint.ShowErrorHint(Texts.Get(key));
}
