using CustomEvents;
using GameLogic;

namespace Brindlex;

/// <summary>A bonfire, with a panel of its own.</summary>
public sealed class BonfireDisplay : RelicDisplay
{
    public override void ShowUIPanel(UIShowRelicMenu evt) => InGameUIManager.instance?.ShowBonfirePanel(evt.show, evt.relic as RelicBonfire);
}
