using GameLogic;

namespace Brindlex.UI;

/// <summary>The display of a battle: what the player has, what the boss has left, and where to go.</summary>
public sealed partial class UIMobileBattleHUD : UIWindowBase
{
    /// <summary>The clearing of a room is being celebrated.</summary>
    public static bool InClearRoomFX => false;

    public void SwitchBattlePanel(int playerIndex, ActorLiveState state)
    {
    }

    public void ShowBonfireFX()
    {
    }

    public void UpdateNextRoomInfo(bool show)
    {
    }

    public void ShowEnterNewLevelHint()
    {
    }

    public void UpdateUpgradeCard()
    {
    }
}
