using System;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using pto;
using purchase;

namespace Brindlex.UI;

/// <summary>A way back for a player who has just died; when the time runs out, there is none. Nobody hurries several at one device.</summary>
public sealed class UIMobileRelivePanel : UIWindowBase, ISampled
{
    /// <summary>Seconds between two clicks by which the second is a blow no more.</summary>
    private const double ClicksPause = 0.6;

    public float reliveCountDownDuration = 5;

    /// <summary>After an advert.</summary>
    public Button adReliveBtn;
    public Button coinReliveBtn;

    /// <summary>A run with friends goes on, and they can help him up.</summary>
    public Button giveUpBtn;
    public Image ring;
    public Label secondsLeft;
    public Image face;
    public PlayFmodSoundParam countDownSound = new() { name = "event:/ui/tick" };

    private Player player;
    private float left;
    private bool counting;

    /// <summary>What he has chosen; the battle may not have heard it, if the line broke meanwhile.</summary>
    private CRelivePanelOperate? answer;
    private LineWatch line;

    private double clickedAt;
    private bool isClicking;

    /// <summary>With the one that is already paid.</summary>
    private static int ReliveCoin => Services.Profile.GetCurrency(GameConfig.Item_Relive_Coin) + (HasPaid ? 1 : 0);

    /// <summary>The game ended before the next door: the run goes on from the last one, where he had not fallen yet.</summary>
    private static bool HasPaid => Run is { hasPaidRelive: true };

    private static ContinueGameData Run => GameLogic.GameManager.Instance.IsKept ? PlayerSaveData.Current.continueGameData : null;

    public void RefreshUI(Player p)
    {
        (player, answer) = (p, null);

        // Whoever has just fallen may still be clicking for his blows, and would lose his run or a coin by it. No blow lies on the keys that answer.
        UIEvents.HoldBack();
        UIEvents.HoldBackPointer(BrindlexConfig.Instance.delayTime);
        UIManager.Instance.commonHint.Hide();
        face.Sprite = TextureManager.Instance.GetSprite(BrindlexConfig.Instance.heroAvatar[p.Data.heroIndex]);
        adReliveBtn.GameObject.SetActive(GameLogic.GameManager.Instance.gameMode == GameLogic.GameManager.GameMode.SinglePlayer);
        coinReliveBtn.GameObject.SetActive(ReliveCoin > 0);
        TellHope();
        TellCoins(ReliveCoin);
        ReStartReliveCountDown();
    }

    /// <summary>Whoever stays fallen learns what his friends can do for him.</summary>
    public static void TellOfRescue()
    {
        if (GameLogic.GameManager.Instance.AllAlivePlayers.Count > 0)
        {
            UIManager.Instance.commonHint.ShowHint(Texts.Get("Rescue_Fallen"));
        }
    }

    /// <summary>A friend was quicker: there is nothing left to decide.</summary>
    public void OnRise(Player risen)
    {
        if (player == risen && window.isVisible)
        {
            InGameUIManager.instance.ShowRelivePanel(false, risen);
        }
    }

    public void ReStartReliveCountDown()
    {
        (left, counting) = (reliveCountDownDuration, !GameLogic.GameManager.Instance.IsLocalMultiPlay);
        ring.Amount = 1;
        face.Color = Color.White;
        secondsLeft.GameObject.SetActive(counting);
        secondsLeft.Text = StringPool.GetCachedString((int)MathF.Ceiling(left));
    }

    public void PlayCountDownSound() => FmodPlayer.PlayEventOneShot(Vector3.Zero, countDownSound);

    public void StopReliveCountDown() => counting = false;

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        StopReliveCountDown();
    }

    /// <summary>Whoever still clicks for his blows may have the pointer there.</summary>
    private void GiveUp()
    {
        if (!isClicking || GameTime.UnscaledNow - clickedAt > ClicksPause)
        {
            OnClickCancel();
        }
    }

    public void OnClickCancel() => Decide(CRelivePanelOperate.GiveUp);

    public void OnClickADRelive()
    {
        StopReliveCountDown();
        GameManager.Instance.ShowRewardAD(
            RewardAdType.Relive,
            Rise,
            () =>
            {
                UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_AD_Load_Failed"));
                AskAgain();
            });
    }

    /// <summary>The server takes the coin; if it does not, the player may choose once more.</summary>
    public void OnReliveCoinClick()
    {
        StopReliveCountDown();
        if (HasPaid)
        {
            Rise();
            return;
        }

        if (!ServiceNetworkManager.Instance.HasAccount)
        {
            Services.Profile.AddCurrency(GameConfig.Item_Relive_Coin, -1);
            Rise();
            return;
        }

        // Whenever the game ends, the save has both: that it is to be paid, and that it is there.
        var run = Run;
        run?.hasPaidRelive = true;
        ServiceNetworkManager.Instance.Service.UseReliveCoinAsync(new PlayerRequestUseReliveCoin { IsForNow = run == null }, (head, reply) =>
        {
            if (head.Errno != 0)
            {
                // Who has left is asked for it at his next login.
                run?.hasPaidRelive = !ServiceNetworkManager.Instance.HasAccount;
                AskAgain();
                return;
            }

            PlayerSaveData.Current.SaveAllItemValue(reply.items);
            Rise();
        });
    }

    public void ShowSample()
    {
        TellCoins(1);
        ReStartReliveCountDown();
    }

    protected override void Update()
    {
        if (Input.PressBegins)
        {
            (isClicking, clickedAt) = (GameTime.UnscaledNow - clickedAt < ClicksPause, GameTime.UnscaledNow);
        }

        if (window.isVisible && (player?.rebornSelectState == Player.RebornSelectState.SelectEnd || GameLogic.GameManager.Instance.IsInGameOver || GameLogic.GameManager.Instance.IsRunWon))
        {
            // Decided before the connection was lost: whoever comes back sees it happen again, and would pay for nothing. So would he whose last shot has won the run meanwhile.
            InGameUIManager.instance.ShowRelivePanel(false, player);
        }

        if (line.HasReturned() && answer is { } unheard && player.rebornSelectState == Player.RebornSelectState.SelectingReborn)
        {
            Send(unheard);
        }

        // Whoever has lost his line sees nothing of the question before he is back and has caught up with the battle, and who is at another window none either.
        if (!counting || GameManager.Instance.IsUnseen || GameLogic.GameManager.Instance.IsChaseFrame || UIManager.Instance.disconnectPanel.IsPanelActive())
        {
            return;
        }

        var before = (int)MathF.Ceiling(left);
        left -= GameTime.Delta;
        var seconds = (int)MathF.Ceiling(left);
        ring.Amount = left / reliveCountDownDuration;
        face.Color = Color.White.WithAlpha(0.3f + 0.7f * ring.Amount);
        if (left <= 0)
        {
            OnClickCancel();
        }
        else if (seconds != before)
        {
            TellHope();
            secondsLeft.Text = StringPool.GetCachedString(seconds);
            Tween.RestartAll(secondsLeft.GameObject);
            PlayCountDownSound();
        }
    }

    /// <summary>The friend who could help him up may fall while he is asked.</summary>
    private void TellHope() => giveUpBtn.GetComponentInChildren<Label>(true).Key =
        GameLogic.GameManager.Instance.AllAlivePlayers.Exists(friend => friend != player) ? "Relive_Wait" : "UI_GiveUp";

    private void TellCoins(int count) => coinReliveBtn.GetComponentInChildren<Label>(true).Text = Texts.Format("Relive_Coin", count);

    /// <summary>Unless he was helped up meanwhile.</summary>
    private void AskAgain()
    {
        if (window.isVisible)
        {
            ReStartReliveCountDown();
        }
    }

    /// <summary>It is paid.</summary>
    private void Rise()
    {
        if (Run is { hasPaidRelive: false } run)
        {
            run.hasPaidRelive = true;
            SaveManager.SaveAllData(PlayerSaveData.Current, true);
        }

        Decide(CRelivePanelOperate.Relive);
    }

    private void Decide(CRelivePanelOperate operate)
    {
        StopReliveCountDown();
        if (player != null)
        {
            answer = operate;
            Send(operate);
        }

        InGameUIManager.instance?.ShowRelivePanel(false, player);
        if (operate == CRelivePanelOperate.GiveUp)
        {
            TellOfRescue();
        }
    }

    private void Send(CRelivePanelOperate operate) => Services.BattleLink.Send(new CRelivePanel { operate = operate }, player.PlayerIndex, true);
}
