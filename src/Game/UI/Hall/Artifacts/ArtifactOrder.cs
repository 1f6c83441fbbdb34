using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

public enum OrderBy
{
    Level = 0,
    StarNum = 1,
    Rarity = 2,
}

public enum OrderState
{
    None = 0,
    DESC = 1,
    ASC = 2,
}

/// <summary>The buttons over a list of relics that choose its order; a second tap turns it round.</summary>
public sealed class ArtifactOrder : Component
{
    /// <summary>One for each order, in their sequence.</summary>
    public PortraitUIMobileVAOrderButton[] orderButtons;

    private OrderBy order = OrderBy.Rarity;
    private bool desc = true;

    /// <summary>The list is to be filled anew.</summary>
    public Action Changed { get; set; }

    /// <summary>What only feeds others comes last, and what is asked for first, whatever the order.</summary>
    /// <param name="wanted">Kinds that an empty place waits for.</param>
    public VoidArtifactValue[] Sort(IEnumerable<VoidArtifactValue> relics, Func<VoidArtifactType, bool> wanted = null)
    {
        var sorted = relics.Select(static relic => (Relic: relic, Data: relic.GetArtifactData())).Where(static one => one.Data != null)
            .OrderBy(static one => one.Data.fodderType).ThenByDescending(one => wanted?.Invoke(one.Data.type) == true);
        var (first, second, third) = order switch
        {
            OrderBy.Level => (Key(static one => one.Relic.level), Key(static one => one.Relic.startNum), Key(static one => (int)one.Data.rarity)),
            OrderBy.StarNum => (Key(static one => one.Relic.startNum), Key(static one => one.Relic.level), Key(static one => (int)one.Data.rarity)),
            _ => (Key(static one => (int)one.Data.rarity), Key(static one => one.Relic.startNum), Key(static one => one.Relic.level)),
        };
        return [.. sorted.ThenBy(first).ThenBy(second).ThenBy(third).ThenBy(static one => one.Relic.itemID).ThenBy(static one => one.Relic.id).Select(static one => one.Relic)];

        Func<(VoidArtifactValue Relic, VoidArtifactData Data), int> Key(Func<(VoidArtifactValue Relic, VoidArtifactData Data), int> read) => desc ? one => -read(one) : read;
    }

    public void Choose(OrderBy by)
    {
        (order, desc) = (by, by != order || !desc);
        Refresh();
    }

    public void Reset()
    {
        (order, desc) = (OrderBy.Rarity, true);
        Refresh();
    }

    protected override void Awake()
    {
        for (var i = 0; i < orderButtons.Length; i++)
        {
            var by = (OrderBy)i;
            orderButtons[i].button.OnClick += () => Choose(by);
        }
    }

    private void Refresh()
    {
        for (var i = 0; i < orderButtons.Length; i++)
        {
            orderButtons[i].SetState(i != (int)order ? OrderState.None : desc ? OrderState.DESC : OrderState.ASC);
        }

        Changed?.Invoke();
    }
}

/// <summary>One order of a list.</summary>
public sealed class PortraitUIMobileVAOrderButton : Component
{
    public Button button;
    public GameObject hintObj;
    public GameObject descObj;
    public GameObject ascObj;

    public void SetState(OrderState state)
    {
        hintObj.SetActive(state != OrderState.None);
        descObj.SetActive(state == OrderState.DESC);
        ascObj.SetActive(state == OrderState.ASC);
    }
}
