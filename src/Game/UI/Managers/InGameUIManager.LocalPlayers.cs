using System;
using System.Collections.Generic;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

// Several players share one screen: their choices come one after the other.
public sealed partial class InGameUIManager
{
    private readonly Queue<Action> waitingChoices = [];
    private GameObject battlePanel;

    private bool IsChoosing => IsShowing<UIChooseWeaponPanel>() || IsShowing<UIMobileEnergySelectChipPanel>();

    protected override void Update()
    {
        if (waitingChoices.Count > 0 && !IsChoosing)
        {
            waitingChoices.Dequeue()();
        }
    }

    private void InTurn(Player player, Action show)
    {
        if (!Game.IsLocalMultiPlay)
        {
            show();
            return;
        }

        waitingChoices.Enqueue(() =>
        {
            show();
            UIManager.Instance.commonHint.ShowHint(Texts.Format("Choose_Who", player.PlayerIndex + 1));
        });
    }

    /// <summary>With keys in hand nobody needs controls on the screen. Each player has a panel with all that is his.</summary>
    private void FitToBuild()
    {
        if (!GameBuild.IsKeyboard)
        {
            return;
        }

        Hud.GetComponent<UIRect>().Widest = 0;
        Hud.playerInfoHUD.hpBar.GetComponentInParent<Button>().GameObject.SetActive(false);
        Hud.otherPlayerInfoHUD = [];
        var touch = uiTouchController.GetComponent<BrindlexTouchManager>();
        touch.joystickParent.GameObject.SetActive(false);
        touch.skillBase.GameObject.SetActive(false);
        var canvas = Canvas.Create("player panels", TouchCanvasOrder);
        canvas.Design = GameBuild.Landscape;
        battlePanel = canvas.GameObject;
        Layouts.Create("Landscape/Battle_Panel", canvas.Transform);
    }
}
