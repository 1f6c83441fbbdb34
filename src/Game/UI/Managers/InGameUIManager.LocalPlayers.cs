using System;
using System.Collections.Generic;
using System.Numerics;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

// Several players share one screen: their choices come one after the other.
public sealed partial class InGameUIManager
{
    /// <summary>From the middle of the slots' design to their right edge.</summary>
    private const float SlotsWidth = 520;

    private readonly Queue<Action> waitingChoices = [];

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

    /// <summary>With keys in hand nobody needs a stick on the screen, and the slots stand in the corner.</summary>
    private void FitToBuild()
    {
        if (!GameBuild.IsKeyboard)
        {
            return;
        }

        Hud.GetComponent<UIRect>().Widest = 0;
        var touch = uiTouchController.GetComponent<BrindlexTouchManager>();
        touch.joystickParent.GameObject.SetActive(false);
        var corner = new GameObject("corner", touch.Transform).AddComponent<UIRect>();
        (corner.AnchorMin, corner.AnchorMax, corner.Size, corner.Position) = (Vector2.UnitX, Vector2.UnitX, Vector2.Zero, new Vector2(-SlotsWidth, 0));
        touch.skillBase.Transform.SetParent(corner.Transform);
    }
}
