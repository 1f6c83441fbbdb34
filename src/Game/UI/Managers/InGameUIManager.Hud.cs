using Brindlex.UI;
using GameLogic;

namespace Brindlex;

/// <summary>What reaches the battle's display from outside.</summary>
public sealed partial class InGameUIManager
{
    private UIMobileBattleHUD Hud => GetWindow<UIMobileBattleHUD>();

    public void SwitchBattlePanel(int playerIndex, ActorLiveState state) => Hud?.SwitchBattlePanel(playerIndex, state);

    public void BattleHUDShowBonfireFX() => Hud?.ShowBonfireFX();

    /// <summary>The players are in another room. The way through the floor is not shown yet.</summary>
    public void BattleHUDUpdateStatus()
    {
    }

    /// <summary>The same way, while the players vote on it.</summary>
    public void TrySetBattleHUDMapRoute(bool show)
    {
    }

    public void BattleHUDShowEnterNewLevelHint() => Hud?.ShowEnterNewLevelHint();

    public void BattleHUDUpdateUpgradeCard() => Hud?.UpdateUpgradeCard();
}
