/*
 * Lays out as many key and chest places as the table config sets, each copied from its base rect.
 * The pools are built on first use and kept, so a later showing only sets the counts anew.
 */
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Places for chests, and for the keys to them.</summary>
public sealed class UIMobileChestAwardPanel : UIWindowBase, ISampled
{
    public UIRect keySlotBase;
    public UIRect chestSlotBase;

    private CellPool<UIRect> keySlots;
    private CellPool<UIRect> chestSlots;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        ShowSample();
    }

    public void ShowSample()
    {
        var config = GameConfig.TableConfig.Chest;
        (keySlots ??= new(keySlotBase)).Show(config.MaxChestKey);
        (chestSlots ??= new(chestSlotBase)).Show(config.MaxChestSlot);
    }

    private void OnBtnClickBack() => window.OnBtnBack();
}
