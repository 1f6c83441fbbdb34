using Brindlex.UI;
using Common;
using GameLogic;

namespace Brindlex;

/// <summary>What reaches the battle's display from outside.</summary>
public sealed partial class InGameUIManager
{
    private UIMobileBattleHUD Hud => GetWindow<UIMobileBattleHUD>();

    /// <summary>Whether a king's life stands at the top.</summary>
    public bool ShowsKing => Hud?.bossHUD.content.ActiveSelf == true;

    public void SwitchBattlePanel(int playerIndex, ActorLiveState state) => Hud?.SwitchBattlePanel(playerIndex, state);

    public void BattleHUDShowBonfireFX() => Hud?.ShowBonfireFX();

    /// <summary>The players are in another room.</summary>
    public void BattleHUDUpdateStatus()
    {
        if (Hud is { mapRoute: null })
        {
            Log.Error("BattleHUD的mapRoute为空,更新状态失败");
        }

        Hud?.mapRoute?.UpdateStatus();
    }

    /// <summary>The way on is open, or closes.</summary>
    public void TrySetBattleHUDMapRoute(bool show) => Hud?.UpdateNextRoomInfo(show);

    public void BattleHUDShowEnterNewLevelHint() => Hud?.ShowEnterNewLevelHint();
}
