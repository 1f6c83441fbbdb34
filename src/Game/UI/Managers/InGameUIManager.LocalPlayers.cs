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
}
