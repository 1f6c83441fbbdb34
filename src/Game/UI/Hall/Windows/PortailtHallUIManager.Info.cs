/*
 * Fills one shared box with what is known of an item, a brand, some assets or a free text. The
 * public methods differ only in the fill they choose; ShowInfo passes it to Open, which runs it
 * while the box is still hidden.
 */
using System;
using System.Collections.Generic;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using ShowType = Brindlex.UI.PortraitUIMobileUpgradeResInfoPanel.ShowType;

namespace Brindlex;

// A word about what the player has touched, beside it.
public sealed partial class PortailtHallUIManager
{
    public void ShowUpgradeResInfo(int itemid, GameObject target, ShowType showType = ShowType.Default) => ShowInfo(box => box.InjectData(itemid, target, showType));

    public void ShowBrandInfo(BrandData brand, GameObject target) => ShowInfo(box => box.InjectBrand(brand, target));

    /// <param name="assets">How many of which item.</param>
    public void ShowAssetsInfo(Dictionary<int, int> assets, bool isTaken, GameObject target) => ShowInfo(box => box.InjectAssets(assets, isTaken, target));

    public void ShowCommonInfo(string title, string detail, GameObject target, ShowType showType = ShowType.Default) =>
        ShowInfo(box => box.InjectContent(title, detail, target, showType));

    /// <summary>
    /// The target goes in with the fill, so each inject method gets it before the box is seen.
    /// </summary>
    private void ShowInfo(Action<PortraitUIMobileUpgradeResInfoPanel> fill) => Open("Common_Infor_Box_Panel", fill);
}
