using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>Packages in the bag are opened for what is in them.</summary>
public static class BagRules
{
    public static void Register(RequestTable table) =>
        table.On<PlayerRequestUsePackageItem, CallbackUsePackageItem>(Open);

    private static CallbackUsePackageItem Open(Account account, PlayerRequestUsePackageItem request)
    {
        var item = ItemManager.Instance.GetItem(request.itemId);
        if (item?.Type != ItemType.Package || request.number < 1 || ItemPackageManager.Instance.GetItem(item.TargetID) is not { } package)
        {
            throw new RefusedException(E_Code.E_BadRequest, $"{request.number} of item {request.itemId}");
        }

        account.Pay(item.ID, request.number);
        var contents = package.Items.Zip(package.ItemNumber, (id, count) => KeyValuePair.Create(id, count * request.number));
        return new CallbackUsePackageItem { getItems = account.Give(contents) };
    }
}
