using System;
using System.Collections.Generic;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

// Several players share one screen: their choices come one after the other, each steered by his own device.
public sealed partial class InGameUIManager
{
    private readonly Queue<Action> waitingChoices = [];

    /// <summary>Every crystal that they gain meanwhile calls them anew, and they would be asked again once all is taken.</summary>
    private readonly HashSet<Player> waitingForChips = [];

    /// <summary>Tells whose choice it is as long as it lasts.</summary>
    private GameObject turnSign;

    /// <summary>The one who chooses, by his own device.</summary>
    private InputPlayer chooser;

    /// <summary>The page of a machine that a choice has covered. A chip that is burnt may bring the energy for a new one, and the player burns on after it.</summary>
    private ChipMachinePanel leftPage;

    /// <summary>The one who stands at a machine: nobody else spends what he has. Or who leads the way where it forks.</summary>
    private InputPlayer customer;

    private bool IsChoosing => IsShowing<UIChooseWeaponPanel>() || IsShowing<UIAwardTriggerPanel>() || IsShowing<UIMobileEnergySelectChipPanel>() || IsShowing<UIMobileRelivePanel>();

    protected override void Update()
    {
        if (IsChoosing)
        {
            GiveKeysTo(chooser);
            return;
        }

        if (chooser != null)
        {
            UIEvents.OnlyPlayer = chooser = null;
            turnSign?.SetActive(false);
        }

        if (waitingChoices.Count > 0)
        {
            waitingChoices.Dequeue()();
        }
        else if (leftPage is { Waits: false } page)
        {
            leftPage = null;
            page.GoOn();
        }
        else if (customer != null)
        {
            customer = IsAtMachine() || IsShowing<UIChooseRoom>() ? customer : null;
            GiveKeysTo(customer);
        }
    }

    /// <summary>Anybody leads out of a pause or a run that has ended, says whether the game is to end, and helps who has gone or whose gamepad has run empty.</summary>
    private void GiveKeysTo(InputPlayer player) =>
        UIEvents.OnlyPlayer = player is { HoldsDevice: true, Plays: true } && !IsShowing<UIPauseMenu>() && !IsShowing<RunEndWindow>()
            && !UIManager.IsClosingAsked ? player : null;

    /// <summary>Whoever falls sees what goes on. A friend at a machine stays there.</summary>
    public void OnFall(Player player)
    {
        var isFriends = customer != null ? customer != RewiredInputManager.Instance.GetRewired(player.PlayerIndex)
            : (leftPage ?? UIManager.Instance.OpenMachine) is { } page && page.BindPlayerInputIndex != player.PlayerIndex;
        if (!isFriends)
        {
            LookUp();
        }
    }

    private bool IsAtMachine()
    {
        foreach (var path in machineWindows)
        {
            if (windowsDic.TryGetValue(path, out var machine) && machine.window is { isVisible: true, blockPlayerInput: true })
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Asks a player. The panel of a machine that is open would hide it, and with others there is little time.</summary>
    /// <param name="isOpen">Whether there is still something to decide when his turn comes.</param>
    private void InTurn(Player player, Action show, Predicate<Player> isOpen = null)
    {
        if (!Game.IsLocalMultiPlay)
        {
            Ask();
            return;
        }

        waitingChoices.Enqueue(() =>
        {
            if (!Game.allPlayers.Contains(player) || isOpen?.Invoke(player) == false)
            {
                // He waited while the floor was left, and whatever he could choose from stayed there; or a friend has helped him up.
                return;
            }

            UIEvents.OnlyPlayer = chooser = RewiredInputManager.Instance.GetRewired(player.PlayerIndex);
            Ask();
            ShowTurn(player);
        });

        void Ask()
        {
            var page = leftPage ?? UIManager.Instance.OpenChipMachine;
            ClearView();
            show();
            leftPage = page;
        }
    }

    private void ShowTurn(Player player)
    {
        if (turnSign == null)
        {
            var (path, root) = HomeOf("turn");
            turnSign = Layouts.Create(path, root);
        }

        turnSign.SetActive(true);
        turnSign.Transform.SetAsLastSibling();
        turnSign.GetComponentInChildren<ClayPanel>().Glaze = GameManager.Instance.playerDisplays.GetValueOrDefault(player.PlayerIndex)?.projectFoot?.Color;
        turnSign.GetComponentInChildren<Label>().Text = Texts.Format("Choose_Who", player.PlayerIndex + 1);
        turnSign.GetComponentInChildren<Image>().Sprite = Sprites.Get("interface/face_" + PortraitUIMobileAgentDetailPanel.PictureOf(player.Data.heroIndex));
    }
}
