using System;
using System.Collections.Generic;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using Quillon.General.UI;

namespace Brindlex;

/// <summary>Each window of a run, to show it with its data or to close it.</summary>
public sealed partial class InGameUIManager
{
    /// <summary>Behind these the battle stands still.</summary>
    private static readonly string[] breaks = ["Pause_Menu", "IG_Setting", HeroInfoPath, MapPath, "M_Weapon_Ticket"];

    private const float ChallengeDelay = 0.5f;
    private const string BattlePanelPath = "IG_BattlePanel";
    private const string PickupPanelPath = "IG_Pickup_Panel";
    private const string HeroInfoPath = "IG_Pause";
    private const string MapPath = "IG_MiniMap";
    private const string ChipChoicePath = "IG_Choose_Chip";

    public void ShowBattlePanel(bool show) => Show<UIMobileBattleHUD>(show, BattlePanelPath);

    public void ShowPickupPanel(bool show) =>
        Show<PortraitUIMobileIGPickupPanel>(show, PickupPanelPath, null, static panel => panel.HideAll());

    public void OnOpenHeroInfoUI(int index) => Show<UIMobileHeroInfo>(true, HeroInfoPath, window => window.PlayerIndex = index);

    /// <summary>The battle stands still behind it, if it can.</summary>
    public void ShowSetting(bool show)
    {
        if (Game.gameMode is GameLogic.GameManager.GameMode.SinglePlayer or GameLogic.GameManager.GameMode.Tutorial)
        {
            GameManager.Instance.PauseGame(show, PauseMark.Settings);
        }

        Show<PortraitUIMobileSetting>(show, "IG_Setting");
    }

    /// <summary>The weapons that the player could borrow for his next run.</summary>
    public void ShowWeaponTrialTickets(bool show) => Show<UIMobileWeaponTrialTickets>(show, "M_Weapon_Ticket");

    public void ShowControlSetting() => Show<UIMobileControlSetting>(true, "Setting_Controls");

    /// <summary>Not over a choice that the player has to make, and not before there is a floor: a battle that rests would never come to it. The hall needs none.</summary>
    public void ShowMiniMap(bool show)
    {
        if (show && (InputLimits.Player != null || UIManager.Instance.IsShowingLoading || Game.RoomFlow == null || Game.gameMode == GameLogic.GameManager.GameMode.Hall))
        {
            return;
        }

        GameManager.Instance.PauseGame(show, PauseMark.MiniMap);
        Show<UIMobileMiniMap>(show, MapPath, static map => map.closeKey?.TellTo(WhoPressed("ShowMiniMap") ?? Game.GetLocalPlayer()));
    }

    public void ShowTutorialPanel(bool show, GameLogic.TutorialManager.RoomStep step) => Show<UITutorialPanel>(show, "Tutorial_Menu", null, panel => panel.ShowTip(step));

    public void ShowFirstEnergyTutorial() => Show<PortraitFirstEnergyTutorial>(true, "Tutorial_First_Energy");

    public void ShowFirstItemTutorial(GameLogic.ItemData data) => Show<PortraitFirstItemTutorial>(true, "Tutorial_First_Item", window => window.SetImage(data));

    /// <summary>A moment later: the room has only just come into view. Whoever has left the run by then is taught nothing.</summary>
    public void ShowChallengeTutorial(bool showPartOne)
    {
        StartRoutine(ShowSoon());

        IEnumerator<Wait> ShowSoon()
        {
            yield return Wait.Seconds(ChallengeDelay);
            Show<PortraitFirstChallengeTutorial>(true, "Tutorial_Menu_Challenge", null, window =>
            {
                if (showPartOne)
                {
                    window.ShowPartOne();
                }
                else
                {
                    window.ShowPartTwo();
                }
            });
        }
    }

    /// <summary>At one device the fight rests until the fallen player has chosen: the others' hands are not free meanwhile.</summary>
    public void ShowRelivePanel(bool show, Player p)
    {
        if (show)
        {
            InTurn(p, () => Show(true), static fallen => fallen.rebornSelectState == Player.RebornSelectState.SelectingReborn);
        }
        else
        {
            Show(false);
        }

        void Show(bool now)
        {
            if (Game.IsLocalMultiPlay)
            {
                GameManager.Instance.PauseGame(now, PauseMark.Relive);
            }

            Show<UIMobileRelivePanel>(now, "IG_Relive", panel => panel.RefreshUI(p));
        }
    }

    public void ShowAwardTriggerPanel(Player player, AwardTrigger awardTrigger) =>
        InTurn(player, () => Show<UIAwardTriggerPanel>(true, "IG_Choose_Reward", panel => panel.RefreshUI(player, awardTrigger), static panel => panel.DelayShowDetail()));

    public void ShowChooseWeaponPanel(bool show, Player player)
    {
        if (show)
        {
            // A run that goes on rests behind this page, and nobody could take anything before it is closed.
            CloseByPath(HeroInfoPath);
            InTurn(player, () => Show<UIChooseWeaponPanel>(true, "IG_Choose_Weapon", panel => panel.RefreshUI(player), static panel => panel.DelayShowDetail()));
        }
        else if (!Game.IsLocalMultiPlay)
        {
            CloseByPath("IG_Choose_Weapon");
        }
    }

    public void ShowEnergySelectChipPanel(bool show, Player player, int leftChooseChipCount)
    {
        Log.Info($"ShowEnergySelectChipPanel leftChooseChipCount {leftChooseChipCount} show {show}");
        if (!show)
        {
            CloseByPath(ChipChoicePath);
        }
        else if (GetWindow<UIMobileEnergySelectChipPanel>()?.IsOpenFor(player) == true)
        {
            Open();
            turnSign?.Transform.SetAsLastSibling();
        }
        else if (waitingForChips.Add(player))
        {
            InTurn(player, Open);
        }

        void Open()
        {
            waitingForChips.Remove(player);
            Show<UIMobileEnergySelectChipPanel>(true, ChipChoicePath, panel =>
            {
                // Whoever has waited for his turn may be owed more by now, and the battle takes no pick that names the old number.
                panel.LeftChooseChipCount = Game.IsLocalMultiPlay ? player.LeftChooseChipCount : leftChooseChipCount;
                panel.RefreshUI(player);
            });
            TryShowEnergyTutorial(true);
        }
    }

    public void ShowChooseRoom(bool show)
    {
        Log.Info($"ShowChooseRoom {show}");
        if (show)
        {
            if (LogicVoteManager.Instance.IsPoll)
            {
                ClearView();
            }
            else
            {
                EndBreak();
            }
        }

        Show<UIChooseRoom>(show, "IG_Choose_Room");
        if (show && Game.IsLocalMultiPlay)
        {
            // A friend who still picks something up would choose by it.
            GiveKeysTo(customer = RewiredInputManager.Instance.GetRewired(Game.GetCurrHostPlayerIndex()));
        }
    }

    public void ShowChooseRoomButton(int index) => GetWindow<UIChooseRoom>()?.ShowButtonIndex(index);

    /// <summary>Whoever asks for a break in the moment in which the battle asks him something could not answer: it would not go on, and the question lies over the way back.</summary>
    private void EndBreak()
    {
        if (GameManager.Instance.bPauseGame)
        {
            Array.ForEach(breaks, CloseByPath);
        }
    }

    /// <summary>For a question to the player, or the end of the run: with others they come while he looks at something, and much of that would lie above.</summary>
    private void ClearView()
    {
        leftPage = null;
        EndBreak();
        UIManager.Instance.confirmationDialog.Withdraw();
        UIManager.Instance.CloseControls();
        UIManager.Instance.CloseMachines();
        UIManager.Instance.ClosePanel(UIManager.ChatPanel);
        CloseEach(made => made.window.responseTypeInGame == IGWindowSystemBackResponseType.Close
            && (IsDetail(made) || (menuRoot != null && made.Transform.Parent == canvasRoot.Transform)));
    }

    private void Show<T>(bool show, string path, Action<T> before = null, Action<T> after = null) where T : UIWindowBase
    {
        if (show)
        {
            ShowByPath(path, before, after);
        }
        else
        {
            CloseByPath(path);
        }
    }
}
