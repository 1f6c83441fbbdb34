using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The developers' panel: pages of rows, of which the last opened is seen.</summary>
public sealed class UIDebugPanel : UIPanelBase
{
    public const string Path = "Debug_Panel";

    public ScrollList rows;

    private readonly Stack<List<UIDebugSlot>> slotsPanelStack = [];
    private int firstPages;

    public override bool RemovedOnUIEnd => false;

    /// <summary>Its rows, also those that are folded away.</summary>
    public IReadOnlyList<UIDebugSlot> Page => slotsPanelStack.Peek();

    /// <summary>A list of the content lies over the pages that were there at first.</summary>
    public bool IsInList => slotsPanelStack.Count > firstPages;

    private static bool IsInGame => GameLogic.GameManager.Instance.GetLocalPlayer() != null;

    public static bool IsOpen => UIManager.Instance.GetPanel<UIDebugPanel>(Path) is { GameObject.ActiveSelf: true };

    /// <summary>The key of the developers.</summary>
    public static void Toggle()
    {
        Canvas.AreDrawn = true;
        if (IsOpen)
        {
            UIManager.Instance.GetPanel<UIDebugPanel>(Path).Close();
        }
        else
        {
            UIManager.Instance.ShowPanel<UIDebugPanel>(Path, 0, PanelMutexLevel.PanelMutexNone);
        }
    }

    public override void Show()
    {
        base.Show();
        slotsPanelStack.Clear();
        PushSlots([.. DebugLists.Publisher(), .. IsInGame ? DebugRows.InGame : DebugRows.OutOfGame, .. DebugRows.Client, .. IsInGame ? DebugRows.Stick : []]);
        if (Scenes.Current == GameScene.Title)
        {
            PushSlots(DebugLists.Servers());
        }

        firstPages = slotsPanelStack.Count;
    }

    /// <summary>Back to the page before, or out.</summary>
    public void Back()
    {
        slotsPanelStack.Pop();
        if (slotsPanelStack.Count == 0)
        {
            Close();
        }
        else
        {
            Fill(false);
        }
    }

    private static void RunCommand(string line)
    {
        if (line[0] == '?')
        {
            DebugCommands.Run(line[1..]);
        }
        else
        {
            DebugOptions.SendCheatCommand(line);
        }
    }

    private void PushSlots(List<UIDebugSlot> page)
    {
        slotsPanelStack.Push(page);
        Fill(false);
    }

    private void Fill(bool keepPosition)
    {
        var isFolded = false;
        var unfolded = slotsPanelStack.Peek().FindAll(slot =>
        {
            isFolded = slot.IsGroup ? slot.IsFolding : isFolded;
            return slot.IsGroup || !isFolded;
        });
        rows.Show(unfolded.Count, (cell, index) => cell.GetComponent<UIDebugRow>().Show(this, unfolded[index]), keepPosition);
    }

    internal void OnClick(UIDebugSlot slot)
    {
        switch (slot.SlotType)
        {
            case UIDebugSlotType.Static:
                slot.IsFolding = !slot.IsFolding;
                Fill(true);
                return;
            case UIDebugSlotType.DynamicItems:
                PushSlots(DebugLists.Make(slot.DataType));
                return;
            case UIDebugSlotType.Server:
                foreach (var line in slot.MakeCommand().Where(static line => line[0] != '?'))
                {
                    DebugCommands.ToServer(line);
                }

                return;
            case UIDebugSlotType.OnOff:
                slot.Toggle();
                break;
        }

        Run(slot);
    }

    internal void OnChangeSelection(UIDebugSlot slot, bool right)
    {
        if (slot.OnChangeSelection(right))
        {
            Run(slot);
        }
    }

    private void Run(UIDebugSlot slot)
    {
        foreach (var line in slot.MakeCommand())
        {
            RunCommand(line);
        }

        rows.Refresh();
    }

    /// <summary>What a command has changed is known a frame later.</summary>
    protected override void Update()
    {
        base.Update();
        if (GameTime.Frame % 15 == 0)
        {
            rows.Refresh();
        }
    }
}

/// <summary>Shows a row.</summary>
public sealed class UIDebugRow : Component
{
    public Button clickBtn;
    public GameObject stepButtons;
    public Label messageText;
    public Label headingText;
    public Label changableText;

    private UIDebugPanel owner;
    private UIDebugSlot slot;

    public void Show(UIDebugPanel panel, UIDebugSlot shown)
    {
        (owner, slot) = (panel, shown);
        clickBtn.GameObject.SetActive(slot.SlotType != UIDebugSlotType.Static || slot.IsGroup);
        stepButtons.SetActive(slot.SlotType is UIDebugSlotType.Slider or UIDebugSlotType.CustomItems);
        headingText.Text = slot.SlotType == UIDebugSlotType.Static ? slot.MessageText : "";
        messageText.Text = slot.MessageText;
        messageText.Color = slot.IsGroup ? Palette.Marigold : Palette.Bisque;
        changableText.Text = slot.ChangableText;
    }

    public void OnClick() => owner.OnClick(slot);

    public void OnLeftClick() => owner.OnChangeSelection(slot, false);

    public void OnRightClick() => owner.OnChangeSelection(slot, true);
}
