using System;
using System.Collections.Generic;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using pto;

namespace Brindlex.UI;

/// <summary>A short offer of which the player takes one thing. It closes when the battle has decided, by his choice or by time.</summary>
public abstract class UIChoosePanel : UIWindowBase
{
    private const float LargeCards = 1.3f;
    private const float CardsInRows = 0.87f;

    /// <summary>Between two cards, at most.</summary>
    private const float Gap = 30;

    /// <summary>More stand in two rows.</summary>
    private const int MostInRow = 3;

    // Heights of the cards from the middle of the screen: one row lies near the thumb.
    private const float RowHeight = 0;
    private const float RowsHeight = 132;

    public ToggleGroup toggleGroup;
    public GameObject chooseAwardSlotBase;
    public UITimerCounter timerCounter;
    public PortraitUIMobileIGAssetDetailPanel detailPanel;

    /// <summary>For offers that are too long for one.</summary>
    [Optional] public GameObject secondRow;

    private readonly List<UIMobileChooseAwardSlot> slots = [];
    private int inFirstRow = int.MaxValue;

    protected Player Player { get; private set; }

    /// <summary>The card that is raised; -1 for none.</summary>
    protected int Chosen => slots.FindIndex(static slot => slot.GameObject.ActiveSelf && slot.toggle.IsOn);

    /// <summary>A choice of chips may wait behind this one: its time is not meant.</summary>
    private float TimeLeft => ChoiceProcessManager.Instance.IsProcessingAwardTrigger(Player) ? ChoiceProcessManager.Instance.GetLeftTime(Player) : 0;

    /// <summary>Nothing is told of a choice before one is touched.</summary>
    public void DelayShowDetail() => detailPanel.Show(false);

    public void OnSelectAtIndex(int index) => slots[index].toggle.IsOn = true;

    /// <summary>With friends elsewhere its time may run out while the player still reads all about one of the things.</summary>
    public override void WindowOnHide()
    {
        base.WindowOnHide();
        InGameUIManager.instance?.CloseDetails();
    }

    protected override void Update()
    {
        if (!window.isVisible || Player == null)
        {
            return;
        }

        var left = TimeLeft;
        timerCounter.ShowChoice(left);
        if (left <= 0)
        {
            window.Hide();
        }
    }

    /// <summary>Few cards may be larger where there is room.</summary>
    protected void Fit(int count)
    {
        var hasRows = secondRow != null && count > MostInRow;
        inFirstRow = hasRows ? (count + 1) / 2 : int.MaxValue;
        secondRow?.SetActive(hasRows);
        var room = toggleGroup.GetComponent<UIRect>().Size;
        var card = chooseAwardSlotBase.GetComponent<UIRect>().Size;
        toggleGroup.Transform.LocalScale = new Vector2(hasRows ? CardsInRows : Math.Min(LargeCards, Math.Min((room.X + Gap) / (count * (card.X + Gap)), room.Y / card.Y)));
        if (secondRow != null)
        {
            toggleGroup.GetComponent<UIRect>().Position = new Vector2(0, hasRows ? RowsHeight : RowHeight);
        }
    }

    /// <summary>Starts an offer anew; the cards of the last one are used again.</summary>
    protected void Open(Player player)
    {
        Player = player;
        timerCounter.ShowChoice(player == null ? 0 : TimeLeft);
        chooseAwardSlotBase.SetActive(false);
        slots.ForEach(static slot => slot.GameObject.SetActive(false));
    }

    protected void ShowCard(int index, in AwardCard card)
    {
        while (slots.Count <= index)
        {
            var made = GameObject.Instantiate(chooseAwardSlotBase, chooseAwardSlotBase.Transform.Parent).GetComponent<UIMobileChooseAwardSlot>();
            made.SetIndex(slots.Count);
            made.Chosen = Choose;
            made.Asked = OnShowDetailBtnClick;
            slots.Add(made);
        }

        slots[index].Transform.SetParent(index < inFirstRow ? chooseAwardSlotBase.Transform.Parent : secondRow.Transform, false);
        slots[index].GameObject.SetActive(true);
        slots[index].Show(Player?.Attr, toggleGroup, card);
    }

    protected abstract void Choose(int index);

    /// <summary>The window that tells all of a thing. What outlasts the run has none here.</summary>
    private void OnShowDetailBtnClick(int index)
    {
        switch (detailPanel.datas[index - (detailPanel.OutGameItemData?.Count ?? 0)])
        {
            case UpgradeCardData chip:
                UIManager.Instance.ShowChipDetail(0, [chip]);
                break;
            case AssetData { data: WeaponData weapon }:
                UIManager.Instance.ShowWeaponDetail(weapon, Player);
                break;
            case AssetData { data: DungeonItemData item }:
                UIManager.Instance.ShowItemDetailPanel(true, item, Player);
                break;
        }
    }

    protected void Send(CAwardTrigger command) => Services.BattleLink.Send(command, Player.PlayerIndex);
}
