using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using purchase;

namespace Brindlex.UI;

/// <summary>Tickets that lend a weapon for one run. The ticket is torn when the run begins.</summary>
public static class WeaponTickets
{
    /// <summary>For the next run; 0 for none.</summary>
    public static int Chosen => PlayerSaveData.Current.borrowedWeapon;

    /// <summary>All that the player has, with their counts.</summary>
    public static List<(Table.Item Ticket, int Count)> Held => [.. PlayerSaveData.Current.items.Where(static held => held.Value > 0)
        .Select(static held => (ItemManager.Instance.GetItem(held.Key), held.Value)).Where(static held => WeaponOf(held.Item1) != null)];

    public static bool IsInRun => PortailtHallUIManager.instance == null;

    /// <summary>A run has a button for them; whoever plays with friends left them at home.</summary>
    public static bool AreInRun => !GameLogic.GameManager.Instance.IsOnlineMultiPlayer && Held.Count > 0;

    public static AssetData WeaponOf(Table.Item ticket) => ticket?.Type == ItemType.WeaponTrial && AssetDatabase.Instance.Get(ticket.TargetID) is { data: WeaponData } weapon ? weapon : null;

    public static void Choose(AssetData weapon)
    {
        PlayerSaveData.Current.borrowedWeapon = weapon?.DataId ?? 0;
        SaveManager.SaveAllData(PlayerSaveData.Current, true);
    }

    /// <summary>Goes on with the weapon in hand, or without it when there is no ticket any more.</summary>
    public static void Lend(Action goOn)
    {
        if (TicketFor(Chosen) != null)
        {
            GameManager.Instance.GameStartPresetDataInstance.SelectedWeaponIndex = Chosen;
        }

        goOn();
    }

    /// <summary>The run for which a weapon was lent stands.</summary>
    public static void Tear(int weapon)
    {
        if (TicketFor(weapon) is not { } ticket)
        {
            return;
        }

        // The save that has the run forgets it.
        PlayerSaveData.Current.borrowedWeapon = 0;
        ServiceNetworkManager.Instance.Service.UsePackageItemAsync(new PlayerRequestUsePackageItem { itemId = ticket.ID, number = 1 }, static (head, reply) =>
        {
            if (head.Errno == 0)
            {
                PlayerSaveData.Current.SaveGetItems(reply.getItems, false, false);
            }
        }, false);
    }

    private static Table.Item TicketFor(int weapon) => Held.Find(held => held.Ticket.TargetID == weapon).Ticket;
}
