using System;
using System.Collections.Generic;
using Brindlex.Table;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>One of a level's awards, and whether the player has it.</summary>
public sealed class PortraitUIMobileTowerAwardRow : Component
{
    public Label condition;
    public PortraitUIMobileUnitDisplay template;

    private CellPool<PortraitUIMobileUnitDisplay> items;

    /// <param name="seconds">The time to beat; 0 for the award that asks for an agent.</param>
    public void RefreshUI(List<int> itemsID, List<int> itemsCount, int seconds, bool gained)
    {
        condition.Text = seconds == 0 ? Texts.Get("Tower_With_Agent") : Texts.Format("Tower_Within", TimeSpan.FromSeconds(seconds).ToString(@"m\:ss"));
        condition.Color = gained ? Palette.Celadon : Palette.Bisque;
        var cells = (items ??= new(template)).Show(Math.Min(itemsID.Count, itemsCount.Count));
        for (var i = 0; i < cells.Length; i++)
        {
            cells[i].RefreshUI(ItemManager.Instance.GetItem(itemsID[i]), itemsCount[i], false);
            if (gained)
            {
                cells[i].SetTaken();
            }
        }
    }
}
