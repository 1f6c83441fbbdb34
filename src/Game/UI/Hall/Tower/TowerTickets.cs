using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Runs in the tower that are left today, of how many.</summary>
public sealed class TowerTickets : Component
{
    public Label ownTicketObj;
    public Label upLimitTicketObj;

    public void RefreshUI()
    {
        ownTicketObj.Text = StringPool.GetCachedString(EndlessBattleSystem.Tickets);
        upLimitTicketObj.Text = "/" + StringPool.GetCachedString(EndlessBattleSystem.UplimitTicket);
    }
}
