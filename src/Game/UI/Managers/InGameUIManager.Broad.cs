using System.Linq;
using Brindlex.UI;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

// Broad screens have some windows of their own, made for their shape. All others stand upright in the middle.
public sealed partial class InGameUIManager
{
    private const string BroadFolder = "Landscape/";

    /// <summary>Upright windows lie above: they tell more of what stands there.</summary>
    private const int MenuCanvasOrder = 8;

    /// <summary>What the players see of the battle lies below everything else.</summary>
    private GameObject hudRoot;
    private GameObject menuRoot;

    /// <summary>What a run can be left by; the battle waits. Whoever of several at this device asks for it sees his own things.</summary>
    public void ShowPause(bool show) => Show<UIPauseMenu>(show, "Pause_Menu", static menu => menu.inventoryPanel.Owner = WhoPressed("Pause"));

    /// <summary>Of several at one device.</summary>
    internal static GameLogic.Player WhoPressed(string action) => Game.IsLocalMultiPlay ? Game.allPlayers.Find(player => Presses(player, action)) ?? Game.allPlayers.Find(HasClicked) : null;

    private static bool Presses(GameLogic.Player player, string action) => RewiredInputManager.Instance.GetRewired(player.PlayerIndex).GetButtonDown(action);

    /// <summary>The mouse belongs to the keyboard.</summary>
    private static bool HasClicked(GameLogic.Player player) => RewiredInputManager.Instance.GetRewired(player.PlayerIndex).HasKeyboard && Input.GetMouseButtonUp(0);

    /// <summary>The player wants a break. Who is being spoken to hears it out first.</summary>
    public void ShowBreak()
    {
        if (GameBuild.IsKeyboard)
        {
            ShowPause(true);
        }
        else if (GetWindow<UITutorialPanel>() is not { window.isVisible: true, IsShowingDialogue: true })
        {
            ShowSetting(true);
        }
    }

    /// <summary>Whose gamepad has run empty in a fight does not stand there defenceless; where friends elsewhere fight on, he learns why. One that has no seat yet is nobody's.</summary>
    private void OnControllerLost(Controller controller)
    {
        var isFight = Game.gameMode != GameLogic.GameManager.GameMode.Hall && InputLimits.Player == null && !UIManager.Instance.IsShowingLoading;
        if (isFight && InputMap.Players.FirstOrDefault(player => player.Id < InputMap.Seats && player.LastActiveController == controller) is { } owner)
        {
            if (!Game.IsOnline)
            {
                ShowBreak();
            }

            UIManager.Instance.commonHint.ShowHint(Game.IsLocalMultiPlay ? Texts.Format("Pad_Lost_Of", owner.Id + 1) : Texts.Get("Pad_Lost"));
        }
    }

    private void MakeBroadRoots()
    {
        if (GameBuild.IsKeyboard)
        {
            hudRoot = Broad("battle display", TouchCanvasOrder - 1);
            menuRoot = Broad("battle menus", MenuCanvasOrder);
        }

        static GameObject Broad(string name, int order)
        {
            var canvas = Canvas.Create(name, order);
            canvas.Design = GameBuild.Landscape;
            return canvas.GameObject;
        }
    }

    private (string Path, Transform Root) HomeOf(string window)
    {
        if (!GameBuild.IsKeyboard || !Resources.Exists("UI/" + BroadFolder + window))
        {
            return (Folder + window, canvasRoot.Transform);
        }

        return (BroadFolder + window, (window is BattlePanelPath or PickupPanelPath ? hudRoot : menuRoot).Transform);
    }
}
