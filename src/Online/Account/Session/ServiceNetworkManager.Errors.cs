using System;
using Common;
using GameLogic;
using purchase;

namespace Brindlex;

// What went wrong, and what is done about it.
public sealed partial class ServiceNetworkManager
{
    /// <summary>Seconds.</summary>
    private const double folderInterval = 1;

    private double folderSeen;

    private static bool IsInTitle => GameLogic.GameManager.Instance.gameMode == GameLogic.GameManager.GameMode.TitleMenu;

    /// <summary>Runs something that needs the session: now, or when it is back.</summary>
    public void EnsureNetTaskInvoke(Action task)
    {
        if (NetConnectorManager.Instance.IsLogicDisconnected)
        {
            NetConnectorManager.Instance.AddAction(() =>
            {
                Log.Info("Ensure Invoke action queue");
                task();
            });
        }
        else
        {
            Log.Info("Ensure Invoke directly");
            task();
        }
    }

    /// <summary>The one policy for all failed requests: some end the session, the others are only shown.</summary>
    public void ErrorLog(int errorCode, string info)
    {
        Log.Warning("Service invoke error:" + info);
        switch ((E_Code)errorCode)
        {
            case E_Code.E_Reset or E_Code.E_Unauthorized or E_Code.E_Forbidden or E_Code.E_InternalError or E_Code.E_AuthFailed:
                Log.Info($"request {errorCode} , restart full login");
                if (IsLogin)
                {
                    // This try has found a server, which may have begun anew: the next one need not wait for those that found none.
                    NetConnectorManager.Instance.ResetReconnectTimes();
                }

                EndSession();
                CloseAllConnection();
                Connector.OnDisconnect();
                break;
            case E_Code.E_ServerIsBusy or E_Code.E_ServerInMaintenance:
                EndSession();
                if (IsInTitle)
                {
                    View.EnableStartButton();
                    View.ShowErrorHint(errorCode);
                    break;
                }

                View.HideDisconnectPanel();
                View.ShowDialog(ErrorText(errorCode), PlatformManager.Instance.SignOut);
                break;
            case E_Code.E_Connection_Lossed when !firstConnectSuccess:
                // The player has left, and awaits no answer.
                break;
            default:
                View.ShowErrorHint(errorCode);
                break;
        }
    }

    /// <summary>The text of an error number: its own, or the common one with its name.</summary>
    public static string ErrorText(int errorCode)
    {
        var name = ((E_Code)errorCode).ToString();
        var key = "Network_Error_" + name;
        return Localization.Get(key) is var text && text != key ? text : string.Format(Localization.Get("Network_Error"), name);
    }

    /// <summary>The next connection logs in anew.</summary>
    public void EndSession()
    {
        IsLogin = false;
        CurrentLogicToken = null;
    }

    /// <summary>In the title the player is told; elsewhere the connection is tried again first.</summary>
    private void ShowCommonConnectErrorDialogue(string tip = "")
    {
        CloseAllConnection();
        if (IsInTitle)
        {
            View.ShowDialog(string.IsNullOrEmpty(tip) ? Localization.Get("Dialog_Server_Connect_Fail") : tip);
        }
        else
        {
            Connector.OnDisconnect();
        }

        View.EnableStartButton();
    }

    private void ProcessLoginServerError(int code, string tips)
    {
        Log.Info($"LOGIN SERVER ERROR CODE:{code}");
        var hasTips = code == parseError && !string.IsNullOrEmpty(tips);
        var text = hasTips ? tips : Localization.Get(code is >= 1001 and <= 1009 ? $"LoginServerError{code}" : "LoginServerUnknowError");
        if (code is AuthResult.NoAccount or AuthResult.WrongKey or AuthResult.ClosedAccount)
        {
            ShowRefusal(text);
        }
        else
        {
            ShowCommonConnectErrorDialogue(text);
        }
    }

    /// <summary>Trying again would change nothing: the player is told in the title.</summary>
    private void ShowRefusal(string text)
    {
        if (IsInTitle)
        {
            ShowCommonConnectErrorDialogue(text);
        }
        else
        {
            ReturnToTitle(text);
        }
    }

    private void ReturnToTitle(string reason)
    {
        EndSession();
        CloseAllConnection();
        View.HideDisconnectPanel();
        PlatformManager.Instance.SignOut();
        View.ShowDialog(reason, null, true);
    }

    // What the server tells without being asked.
    private void RegisterPushes()
    {
        mNetwork.On<CallbackUpdateInfoEvent>(static push => PlayerSaveData.Current?.SaveAllItemValue(push.allItemValue));
        mNetwork.On<CallbackAccountLevelEvent>(OnAccountLevel);
        mNetwork.On<CallbackKickOut>(_ => LeaveForOther());
    }

    private void OnAccountLevel(CallbackAccountLevelEvent push)
    {
        Log.Info($"Account Level Info:{push.accountLevel.level}:{push.accountLevel.exp}");
        var save = PlayerSaveData.Current;
        if (save.accountLevel.Value is { } known && known.level >= push.accountLevel.level)
        {
            return;
        }

        View.ShowAccountLevel(push.prevLevel, push.accountLevel.level, push.getItems);
        save.accountLevel.Value = push.accountLevel;
        save.SaveGetItems(push.getItems, false, true);
    }

    /// <summary>While frames stood still, as they do in a minimised window, the player may have gone on in another one: his folder tells, whatever became of the line.</summary>
    private void WatchFolder()
    {
        if (Now - folderSeen > folderInterval)
        {
            folderSeen = Now;
            if (Service.Errands.HasSave && SaveManager.StoragePlatform.HasLostFolder)
            {
                LeaveForOther();
            }
        }
    }

    /// <summary>The same account has logged in elsewhere.</summary>
    private void LeaveForOther()
    {
        SaveManager.SaveAllData(PlayerSaveData.Current, false);
        ReturnToTitle(Localization.Get("Dialog_Your_Account_Login_Other_Place"));
    }
}
