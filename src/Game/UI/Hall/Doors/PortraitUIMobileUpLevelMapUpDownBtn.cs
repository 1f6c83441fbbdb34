using System;
using System.Collections.Generic;
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A column of doors along the map's edge. Folded up only its first one is left.</summary>
public sealed class PortraitUIMobileUpLevelMapUpDownBtn : Component
{
    private const float DoorHeight = 150;
    private const float Gap = 30;

    /// <summary>Below the bar above; doors stand closer, and at last are smaller, before they reach it.</summary>
    private const float Highest = -235;

    /// <summary>Folds and unfolds.</summary>
    public Button upBtnNode;
    public Button downBtnNode;

    /// <summary>Something waits behind a door that is folded away.</summary>
    public GameObject hintNode;

    // Doors that come and go
    [Optional] public List<PortraitUIMoblieFunctionButton> allFunctionButton = [];
    [Optional] public GameObject mainBattlePass;
    [Optional] public GameObject sevenDayNode;
    [Optional] public GameObject socialBtn;
    [Optional] public GameObject friendInviteButton;
    [Optional] public GameObject awayBtn;

    /// <summary>What the player is given flies into it.</summary>
    [Optional] public GameObject bagTarget;
    [Optional] public PortraitUIMobileLimitedGftShowButton showBtnTemplate;

    /// <summary>Further doors let the column begin higher instead of reaching lower.</summary>
    public float lowest = -1135;

    /// <summary>Doors that the column has room for.</summary>
    public int Room => (int)((Highest - lowest) / DoorHeight);

    public int Count => functionBtnGroup.Count;

    private readonly List<GameObject> functionBtnGroup = [];
    private bool down = true;
    private float top;

    /// <param name="add">The door belongs to the column; else it is not seen.</param>
    public void TryChangeNodeGroup(GameObject button, bool add)
    {
        if (add && !functionBtnGroup.Contains(button))
        {
            functionBtnGroup.Add(button);
        }
        else if (!add)
        {
            functionBtnGroup.Remove(button);
        }

        button.SetActive(add);
        Refresh();
    }

    public void Refresh()
    {
        functionBtnGroup.Sort(static (a, b) => a.Transform.SiblingIndex - b.Transform.SiblingIndex);
        var several = functionBtnGroup.Count > 1;
        upBtnNode.GameObject.SetActive(several && down);
        downBtnNode.GameObject.SetActive(several && !down);
        for (var i = 0; i < functionBtnGroup.Count; i++)
        {
            functionBtnGroup[i].SetActive(down || i == 0);
        }

        var count = functionBtnGroup.Count;
        var gap = count * (DoorHeight + Gap) - Gap > Highest - lowest ? 0 : Gap;
        var size = down ? Math.Min(1, (Highest - lowest) / (count * DoorHeight)) : 1;
        GetComponent<LayoutGroup>().Gap = new Vector2(gap);
        Transform.LocalScale = new Vector2(size);
        var rect = GetComponent<UIRect>();
        rect.Position = rect.Position with { Y = down ? Math.Max(top, lowest + (count * (DoorHeight + gap) - gap) * size) : top };
    }

    protected override void Awake()
    {
        top = GetComponent<UIRect>().Position.Y;
        foreach (var child in Transform)
        {
            if (child.GameObject.GetComponent<UIMobileRedDotButton>() != null && child.GameObject.ActiveSelf)
            {
                functionBtnGroup.Add(child.GameObject);
            }
        }

        upBtnNode.OnClick += () => Fold(true);
        downBtnNode.OnClick += () => Fold(false);
        Refresh();
    }

    protected override void Update() => hintNode.SetActive(!down && functionBtnGroup.FindLastIndex(static door => door.GetComponent<UIMobileRedDotButton>() is { Waits: true }) > 0);

    private void Fold(bool fold)
    {
        down = !fold;
        Refresh();
        UIEvents.Select((fold ? downBtnNode : upBtnNode).GameObject);
    }
}
