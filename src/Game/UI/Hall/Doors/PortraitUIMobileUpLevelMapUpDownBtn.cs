using System;
using System.Collections.Generic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A column of doors along the map's edge. Folded up only its first one is left.</summary>
public sealed class PortraitUIMobileUpLevelMapUpDownBtn : Component
{
    private const float DoorHeight = 180;

    /// <summary>Folds and unfolds.</summary>
    public Button upBtnNode;
    public Button downBtnNode;

    /// <summary>Something waits behind a door that is folded away.</summary>
    public GameObject hintNode;

    // Doors that come and go
    [Optional] public List<PortraitUIMoblieFunctionButton> allFunctionButton = [];
    [Optional] public GameObject mainBattlePass;
    [Optional] public GameObject sevenDayNode;
    [Optional] public PortraitUIMobileLimitedGftShowButton showBtnTemplate;

    /// <summary>Further doors let the column begin higher.</summary>
    public int fit = 4;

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
        var waits = false;
        for (var i = 1; i < functionBtnGroup.Count; i++)
        {
            waits |= functionBtnGroup[i].GetComponent<UIMobileRedDotButton>() is { Waits: true };
            functionBtnGroup[i].SetActive(down);
        }

        hintNode.SetActive(!down && waits);
        var rect = GetComponent<UIRect>();
        rect.Position = rect.Position with { Y = top + (down ? Math.Max(functionBtnGroup.Count - fit, 0) * DoorHeight : 0) };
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

    private void Fold(bool fold)
    {
        down = !fold;
        Refresh();
    }
}
