using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Runtime.CompilerServices;
using Gravenmoor.Servers;
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

/// <summary>A clock that ran ahead is set right.</summary>
public class ClockTests
{
    private const long ahead = 40 * 86400;

    /// <summary>Numbers that are no moments, or moments that nothing waits for.</summary>
    private static readonly Dictionary<string, string> stay = new()
    {
        ["lastLoginTime"] = "is only told",
        ["currentLoginTime"] = "is only told",
        ["lastOffLineTime"] = "is only told",
        ["startTime of ActivityData"] = "a season begins by the calendar",
        ["endTime of ActivityData"] = "the same",
        ["closeTime of ActivityData"] = "the same",
        ["Start"] = "the same",
        ["exp"] = "is no moment",
        ["RapidCode"] = "is no moment",
        ["DoubleCode"] = "is no moment",
        ["Heard"] = "is no moment",
        ["MailsTaken"] = "are no moments",
    };

    [Fact]
    public void NothingHasToWaitUntilItIsAsLateAgain()
    {
        var now = new DateTimeOffset(2026, 7, 1, 10, 0, 0, TimeSpan.Zero);
        var late = now.ToUnixTimeSeconds() + ahead;
        var account = (Account)Fill(typeof(Account), late);
        account.Info.activityInfo[1].customData = new() { ["unlock_time"] = late.ToString() };
        account.Now = now;

        account.FollowClock();

        Assert.Equal(late - ahead, account.Info.activityInfo[1].Get("unlock_time"));
        Assert.Equal([], Moments(account).Where(found => found.Value >= late && !stay.ContainsKey(found.Name) && !stay.ContainsKey($"{found.Name} of {found.Owner}")).Select(static found => $"{found.Owner}.{found.Name}"));
    }

    [Fact]
    public void ALookAtTheHallOfTheNextSeasonTakesNothingFromThisOne()
    {
        using var player = StoreRulesTests.Player(cassettes: 0, diamonds: 0);
        StoreRulesTests.Buy<CallbackBuyActivityBattlePass>(player, new PlayerRequestBuyActivityBattlePass { activityID = 3 }, static reply => reply.product);
        player.Arrange(static account =>
        {
            account.Info.endlessChapterLevelsData = [new EndlessChapterLevelData { gainAwardMask = 5 }];
            (account.Info.scores, account.Info.endlessBattlePass) = (new() { [TowerRules.BraveMarks] = 7 }, new() { [1] = 1 });
        });

        player.Now += TimeSpan.FromDays(40);
        var next = player.Info;
        Assert.Equal((0, 0, 0, 0), (next.activityInfo[3].customData.Count, next.endlessChapterLevelsData[0].gainAwardMask, next.scores[TowerRules.BraveMarks], next.endlessBattlePass.Count));
        player.Now -= TimeSpan.FromDays(40);

        var back = player.Info;
        Assert.Equal("1", back.activityInfo[3].customData["buyed_pass"]);
        Assert.Equal((5, 7, 1), (back.endlessChapterLevelsData[0].gainAwardMask, back.scores[TowerRules.BraveMarks], back.endlessBattlePass[1]));
    }

    /// <summary>A record with something in every place, and the same moment in each that holds one.</summary>
    private static object Fill(Type type, long moment)
    {
        if (type.IsValueType || type == typeof(string))
        {
            return type == typeof(string) ? "1" : type == typeof(int) ? 1 : type == typeof(long) ? moment : Activator.CreateInstance(type);
        }

        if (type.IsArray)
        {
            return Array.CreateInstance(type.GetElementType(), 1);
        }

        var made = type.GetConstructor([]) == null ? RuntimeHelpers.GetUninitializedObject(type) : Activator.CreateInstance(type);
        var of = type.GetGenericArguments();
        if (made is IDictionary map)
        {
            map[Fill(of[0], 1)] = Fill(of[1], moment);
        }
        else if (made is IList list)
        {
            list.Add(Fill(of[0], moment));
        }
        else if (of.Length == 0)
        {
            foreach (var property in type.GetProperties().Where(static property => IsStored(property)))
            {
                property.SetValue(made, Fill(property.PropertyType, moment));
            }
        }

        return made;
    }

    private static bool IsStored(System.Reflection.PropertyInfo property) =>
        property.CanWrite && property.GetIndexParameters().Length == 0 && !property.IsDefined(typeof(System.Text.Json.Serialization.JsonIgnoreAttribute), false);

    /// <summary>Every long number, also in lists and maps: one that is no moment is told above.</summary>
    private static IEnumerable<(string Owner, string Name, long Value)> Moments(object record, string owner = "", string name = "") => record switch
    {
        long value => [(owner, name, value)],
        null or string => [],
        IDictionary map => map.Values.Cast<object>().SelectMany(value => Moments(value, owner, name)),
        IEnumerable items => items.Cast<object>().SelectMany(value => Moments(value, owner, name)),
        _ when record.GetType().IsValueType => [],
        _ => record.GetType().GetProperties().Where(IsStored).SelectMany(property => Moments(property.GetValue(record), record.GetType().Name, property.Name)),
    };
}
