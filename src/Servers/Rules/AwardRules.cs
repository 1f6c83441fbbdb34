using System.Collections.Generic;
using Brindlex.Table;

namespace Gravenmoor.Servers;

/// <summary>Rolls what the award tables promise.</summary>
public static class AwardRules
{
    /// <summary>A fixed award gives all its items, a random one gives one of them.</summary>
    public static void Roll(this Account account, IEnumerable<int> awards, Dictionary<int, int> into)
    {
        foreach (var id in awards ?? [])
        {
            var award = AwardManager.Instance.GetItem(id);
            if (award?.ItemID is not { Count: > 0 } items)
            {
                continue;
            }

            var chosen = award.AwardType == RandomType.Fixed ? items : [items[account.Random.Next(items.Count)]];
            foreach (var item in chosen)
            {
                into.Increase(item, account.Random.Next(award.MinNum, award.MaxNum + 1));
            }
        }
    }

    /// <summary>Adds to what is there of the item already.</summary>
    public static void Increase(this Dictionary<int, int> items, int item, int amount)
    {
        if (amount > 0)
        {
            items[item] = items.GetValueOrDefault(item) + amount;
        }
    }
}
