using System;
using System.Collections.Generic;
using purchase;

namespace Gravenmoor.Servers;

/// <summary>All that the logic server keeps of one player. Rules change it; a request that fails half-way changes nothing.</summary>
public sealed class Account
{
    public const int Cassette = 100001;
    public const int Diamond = 100002;

    public ulong PlayerId { get; set; }

    /// <summary>The state as the player is told of it at login.</summary>
    public CallbackGetPlayerFullInfo Info { get; set; } = new();

    /// <summary>The settings as the player's device wrote them.</summary>
    public string Settings { get; set; } = "";

    /// <summary>The next number for a mod or artifact.</summary>
    public int NextInstance { get; set; } = 1;

    public int Count(int item) => item switch
    {
        Cassette => Info.cassette,
        Diamond => Info.diamond,
        _ => Info.items?.GetValueOrDefault(item) ?? 0,
    };

    public void Add(int item, int amount)
    {
        var count = Math.Max(0, Count(item) + amount);
        switch (item)
        {
            case Cassette: Info.cassette = count; break;
            case Diamond: Info.diamond = count; break;
            default: (Info.items ??= [])[item] = count; break;
        }
    }

    /// <summary>Takes a price, or refuses the request when the player cannot pay it.</summary>
    public void Pay(int item, int amount)
    {
        if (amount < 0 || Count(item) < amount)
        {
            var code = item switch
            {
                Cassette => E_Code.E_PlayerRequestFailNotEnoughCassette,
                Diamond => E_Code.E_PlayerRequestFailNotEnoughDiamond,
                _ => E_Code.E_PlayerRequestFail,
            };
            throw new RefusedException(code, $"item {item}: {Count(item)} of {amount}");
        }

        Add(item, -amount);
    }

    /// <summary>What an answer tells of the bag.</summary>
    public AllItemValue Bag(AllItemValueChangeType changed = AllItemValueChangeType.Item) => new()
    {
        changeMask = (int)changed,
        cassette = Info.cassette,
        diamond = Info.diamond,
        stamina = Info.stamina,
        items = Info.items,
        voidArtifactInBag = Info.voidArtifactInBag,
        modInBag = Info.commonUpradeMod,
        assetLevel = Info.assetLevel,
        unlockHero = Info.unlockHero,
        newUnlockInfo = Info.newUnlockInfo,
        activityInfo = Info.activityInfo,
    };
}
