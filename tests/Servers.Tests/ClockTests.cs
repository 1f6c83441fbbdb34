/*
 * Checks what an account does when its clock is set back or is wrong for a while. The first test
 * has Fill build an Account by reflection with one late moment in its stored longs, lets
 * FollowClock work on it, and has Moments walk the same properties to find what is still late. The
 * other two move the Now of a test player forward and back between requests and compare what the
 * account gives and keeps. Fill and Moments both choose properties by IsStored, so a property that
 * one sees is seen by the other.
 */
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
    /// <summary>
    /// Forty days in seconds, 3,456,000: the lead that FollowClock has to take away.
    /// </summary>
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

    /// <summary>
    /// A new long property on a stored record is covered without a change here; if it rightly keeps
    /// its value, it needs an entry in stay.
    /// </summary>
    [Fact]
    public void NothingHasToWaitUntilItIsAsLateAgain()
    {
        var now = new DateTimeOffset(2026, 7, 1, 10, 0, 0, TimeSpan.Zero);
        var late = now.ToUnixTimeSeconds() + ahead;
        var account = (Account)Fill(typeof(Account), late);
        // Fill writes "1" into strings, so a moment kept as text would go unnoticed; this one is
        // put in by hand. Key 1 exists because Fill gives every int key the value 1.
        account.Info.activityInfo[1].customData = new() { ["unlock_time"] = late.ToString() };
        account.Now = now;

        account.FollowClock();

        // The text moment moves back by the whole lead, to exactly now.
        Assert.Equal(late - ahead, account.Info.activityInfo[1].Get("unlock_time"));
        // A name in stay excuses either the property on any record ("exp") or only the one on a
        // given record ("endTime of ActivityData"). The names left over show up in the failure
        // message.
        Assert.Equal([], Moments(account).Where(found => found.Value >= late && !stay.ContainsKey(found.Name) && !stay.ContainsKey($"{found.Name} of {found.Owner}")).Select(static found => $"{found.Owner}.{found.Name}"));
    }

    [Fact]
    public void ALookAtTheHallOfTheNextSeasonTakesNothingFromThisOne()
    {
        using var player = StoreRulesTests.Player(cassettes: 0, diamonds: 0);
        // Leaves "buyed_pass" in the custom data of activity 3, which is looked for again at the
        // end.
        StoreRulesTests.Buy<CallbackBuyActivityBattlePass>(player, new PlayerRequestBuyActivityBattlePass { activityID = 3 }, static reply => reply.product);
        player.Arrange(static account =>
        {
            account.Info.endlessChapterLevelsData = [new EndlessChapterLevelData { gainAwardMask = 5 }];
            (account.Info.scores, account.Info.endlessBattlePass) = (new() { [TowerRules.BraveMarks] = 7 }, new() { [1] = 1 });
        });

        // Forty days on, the season's values read as empty: the level's mask and the marks are 0,
        // and the maps have no entries.
        player.Now += TimeSpan.FromDays(40);
        var next = player.Info;
        Assert.Equal((0, 0, 0, 0), (next.activityInfo[3].customData.Count, next.endlessChapterLevelsData[0].gainAwardMask, next.scores[TowerRules.BraveMarks], next.endlessBattlePass.Count));
        player.Now -= TimeSpan.FromDays(40);

        var back = player.Info;
        Assert.Equal("1", back.activityInfo[3].customData["buyed_pass"]);
        Assert.Equal((5, 7, 1), (back.endlessChapterLevelsData[0].gainAwardMask, back.scores[TowerRules.BraveMarks], back.endlessBattlePass[1]));
    }

    /// <summary>On a Thursday, for five minutes: two systems on one computer differ by the zone, and without its battery a clock begins years ago.</summary>
    [Theory]
    [InlineData(13)]
    [InlineData(25)]
    [InlineData(-13)]
    [InlineData(-3 * 24)]
    [InlineData(-7 * 365 * 24)]
    public void AClockThatIsWrongForAMomentGivesNoDayTwiceAndTakesNoneFromItsWeek(int hours)
    {
        // A Monday, so day 3 of the loop is Thursday, 31 December, and the seven days end on
        // Sunday, 3 January.
        using var player = new TestPlayer { Now = new DateTimeOffset(2026, 12, 28, 10, 0, 0, TimeSpan.Zero) };
        var gifts = 0;
        for (var day = 0; day < 7; day++)
        {
            Take();
            if (day == 3)
            {
                // The jump and the way back add up to five minutes. With 25 hours, Take is tried
                // on Thursday 10:00, Friday 11:00 and Thursday 10:05, and then on Friday 10:05 as
                // usual.
                player.Now += TimeSpan.FromHours(hours);
                Take();
                player.Now += TimeSpan.FromMinutes(5) - TimeSpan.FromHours(hours);
                Take();
                // The week still ends on Monday, 4 January at midnight, even if the clock was
                // years back in between.
                Assert.Equal(new DateTimeOffset(2027, 1, 4, 0, 0, 0, TimeSpan.Zero).ToUnixTimeSeconds(), player.Info.nextWeeklyRefreshTime);
            }

            player.Now += TimeSpan.FromDays(1);
        }

        // The loop has gone one day past Sunday into the next week, whose tasks would be new ones.
        player.Now -= TimeSpan.FromDays(1);
        // Take is called nine times and has to succeed seven times, whichever of the calls around
        // the jump is refused.
        Assert.Equal((7, TaskStatus.Completed), (gifts, player.Ask<CallbackGetWeeklyTask>(new PlayerRequestGetWeeklyTask()).tasks[1].taskStatus));

        void Take() => gifts += player.Refused(new PlayerRequestBuyShopItem { shopID = 1, level = 1, shopItemID = 101 }) == E_Code.E_Ok ? 1 : 0;
    }

    /// <summary>A record with something in every place, and the same moment in each that holds one.</summary>
    private static object Fill(Type type, long moment)
    {
        // Only a long gets the moment. An int becomes 1, and other value types keep their default.
        if (type.IsValueType || type == typeof(string))
        {
            return type == typeof(string) ? "1" : type == typeof(int) ? 1 : type == typeof(long) ? moment : Activator.CreateInstance(type);
        }

        if (type.IsArray)
        {
            // The one element stays at its default and is not filled.
            return Array.CreateInstance(type.GetElementType(), 1);
        }

        // A type without a public parameterless constructor is made without running any, so its
        // properties are set on an empty object.
        var made = type.GetConstructor([]) == null ? RuntimeHelpers.GetUninitializedObject(type) : Activator.CreateInstance(type);
        var of = type.GetGenericArguments();
        if (made is IDictionary map)
        {
            // The key is filled with 1 instead of the moment, as Moments reads only the values of
            // a map.
            map[Fill(of[0], 1)] = Fill(of[1], moment);
        }
        else if (made is IList list)
        {
            list.Add(Fill(of[0], moment));
        }
        else if (of.Length == 0)
        {
            // Goes down by property types, so a record that holds its own type, directly or in a
            // list or map, would never end.
            foreach (var property in type.GetProperties().Where(static property => IsStored(property)))
            {
                property.SetValue(made, Fill(property.PropertyType, moment));
            }
        }

        return made;
    }

    /// <summary>
    /// Leaves out what cannot be set, indexers, and what JsonIgnore keeps out of the saved account.
    /// </summary>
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
