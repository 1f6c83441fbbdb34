using System.Collections.Generic;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A machine that does something to one of the player's chips, for coins: the player chooses the chip, then orders the work.</summary>
public abstract class ChipMachinePanel : UIPanelBase
{
    public Label currentMoneyLabel;
    public Label costLabel;
    [Optional] public UIHeroHead heroHead;

    /// <summary>Template of a chip in the list.</summary>
    public UIMachineChip cardSlotBase;
    public ToggleGroup toggles;
    public Label chipName;
    public Label chipDetail;
    public Button orderButton;

    private readonly List<UIMachineChip> allCardSlot = [];

    /// <summary>The machine has not answered yet. An order names a chip by its place, and the next one may move up to that.</summary>
    private bool isOrdered;
    private LineWatch line;
    private (UpgradeCard Chip, string Language) told;

    protected Player player { get; private set; }

    /// <summary>The chip that is chosen; none before.</summary>
    protected UpgradeCard Chosen { get; private set; }

    /// <summary>The player has something to choose first.</summary>
    public bool Waits => ChoiceProcessManager.Instance.GetLeftTime(player) > 0;

    protected abstract int CoinCost { get; }

    protected abstract List<UpgradeCard> Cards { get; }

    /// <summary>Opens the page again, if the player still stands at its machine.</summary>
    public abstract void GoOn();

    protected void Open(Player p)
    {
        (player, Chosen) = (p, null);
        heroHead?.UpdatePlayer(p);
        ShowDone();
        BeginAtFirst();
    }

    /// <summary>Keys stand on the first chip, and it is seen.</summary>
    protected void BeginAtFirst()
    {
        toggles.GetComponentInChildren<ScrollRect>().MoveTo(default, false);
        UIEvents.SelectFirst(GameObject);
    }

    /// <summary>With the line the order was lost: it can be given again. Coins that a friend finds are the player's too, and so is the language that he chooses in his pause.</summary>
    protected override void Update()
    {
        if (player != null)
        {
            currentMoneyLabel.Text = StringPool.GetCachedString(player.Attr.Coins);
            if (told.Language != Texts.Language)
            {
                Tell(told.Chip);
            }
        }

        if (line.HasReturned())
        {
            ShowDone();
        }
    }

    /// <summary>The machine has done what was ordered.</summary>
    protected void ShowDone()
    {
        isOrdered = false;
        costLabel.Text = StringPool.GetCachedString(CoinCost);
        var cards = Cards;
        cardSlotBase.GameObject.SetActive(false);
        while (allCardSlot.Count < cards.Count)
        {
            var slot = GameObject.Instantiate(cardSlotBase.GameObject, cardSlotBase.Transform.Parent).GetComponent<UIMachineChip>();
            slot.GameObject.Name = $"Slot_{allCardSlot.Count}";
            slot.toggle.Group = toggles;
            slot.Touched = Touch;
            slot.Focused = card => Tell(card ?? Chosen);
            allCardSlot.Add(slot);
        }

        for (var i = 0; i < allCardSlot.Count; i++)
        {
            allCardSlot[i].GameObject.SetActive(i < cards.Count);
            if (i < cards.Count)
            {
                allCardSlot[i].Show(cards[i], cards[i] == Chosen);
            }
        }

        Choose(cards.Contains(Chosen) ? Chosen : null);
    }

    protected bool StandsAt(InteractableDungeonUnit machine) =>
        player.InteractItem == machine && player.CanTriggerUnitInCurrentState(machine) && machine.CanUse(player);

    protected virtual bool CanOrder(UpgradeCard card) => true;

    /// <summary>More of the chip on which the player stands, or of the chosen one.</summary>
    protected virtual void Tell(UpgradeCard card)
    {
        told = (card, Texts.Language);
        chipName.Text = card?.LocalizedName() ?? Texts.Get(Cards.Count > 0 ? "Machine_Choose_Chip" : "Machine_No_Chips");
        chipDetail.Text = card?.LocalizedDescription() ?? "";
    }

    /// <param name="cardIndex">The chip's place among all that the player has.</param>
    protected abstract void Send(int cardIndex);

    protected abstract void OnClickClosePanelBtn();

    private void Choose(UpgradeCard card)
    {
        Chosen = card;
        orderButton.Interactable = card != null && !isOrdered && CanOrder(card);
        Tell(card);
    }

    /// <summary>A second touch takes the choice back.</summary>
    private void Touch(UpgradeCard card, bool on)
    {
        if (on || card == Chosen)
        {
            Choose(on ? card : null);

            // He still stands on it.
            Tell(card);
        }
    }

    private void OnOrder()
    {
        if (player.Attr.Coins < CoinCost)
        {
            UIManager.Instance.ShowHint(ErrorReason.NoEnoughMoney);
        }
        else if (Chosen != null)
        {
            Send(player.UpgradeCards.IndexOf(Chosen));
            isOrdered = true;
            orderButton.Interactable = false;
        }
    }
}
