using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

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

    /// <summary>In the place of the common kind.</summary>
    public const int FodderTab = (int)VoidArtifactType.Common;

    private OrderBy order = OrderBy.Rarity;
    private bool desc = true;

    /// <summary>The list is to be filled anew.</summary>
    public Action Changed { get; set; }

    /// <summary>What only feeds others comes last, and what is asked for first, whatever the order.</summary>
    /// <param name="wanted">Kinds that an empty place waits for.</param>
    /// <param name="useful">These stand before all others in one row, in which what only feeds others has the least worth.</param>
    public VoidArtifactValue[] Sort(IEnumerable<VoidArtifactValue> relics, Func<VoidArtifactType, bool> wanted = null, Func<VoidArtifactValue, bool> useful = null)
    {
        var sorted = relics.Select(static relic => (Relic: relic, Data: relic.GetArtifactData())).Where(static one => one.Data != null)
            .OrderBy(one => useful?.Invoke(one.Relic) == true ? -1 : (int)one.Data.fodderType).ThenByDescending(one => wanted?.Invoke(one.Data.type) == true);
        return [.. sorted.ThenBy(one => desc ? -Weigh(one.Relic, one.Data) : Weigh(one.Relic, one.Data)).ThenBy(static one => one.Relic.id).Select(static one => one.Relic)];
    }

    /// <summary>Tabs over a list of relics: all, one for each kind, and the last for what only feeds others.</summary>
    /// <param name="kind">From 0; -1 for all.</param>
    public static bool Fits(int kind, VoidArtifactData data) =>
        kind < 0 || (kind == FodderTab ? data.fodderType != VAFodderType.VAFodderTypeNormal : (int)data.type == kind);

    /// <summary>What the order is by counts most, but much of the rest makes up for a little of it.</summary>
    private int Weigh(VoidArtifactValue relic, VoidArtifactData data) => relic.itemID % 100 + order switch
    {
        OrderBy.Level => relic.level * 100000 + relic.startNum * 10000 + (int)data.rarity * 1000 - (int)data.fodderType * 1000000,
        OrderBy.StarNum => relic.level * 10000 + relic.startNum * 1000000 + (int)data.rarity * 1000 - (int)data.fodderType * 10000000,
        _ => relic.level * 10000 + relic.startNum * 100000 + (int)data.rarity * 1000000 - (int)data.fodderType * 10000000,
    };

    public void Choose(OrderBy by)
    {
        (order, desc) = (by, by != order || !desc);
        Refresh();
    }

    /// <param name="bestFirst">Else what is missed least.</param>
    public void Reset(bool bestFirst = true, OrderBy by = OrderBy.Rarity)
    {
        (order, desc) = (by, bestFirst);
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
