/*
 * Filters and ranks clubs for two queries, and tests written conditions against a single club.
 * Both query handlers give a predicate to Search, which runs it over the stored clubs and sorts
 * the hits before a page is cut. ValueOf turns a key into text and is where the two kinds of
 * condition meet: Holds compares that text itself, while Fits passes it to the Conditions parser.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using pbs;
using ValueType = pbs.ValueType;

namespace Gravenmoor.Servers;

// How clubs are found, and what conditions know of them.
internal sealed partial class Clubs
{
    private void RegisterSearch(ServiceTable table)
    {
        table.On<ClubService, QueryClubArgs, QueryClubReply>((_, args) =>
        {
            // A null or empty query wants every club. An id must match whole, so 12 does not find
            // club 120 by its id, while a part of the name is enough.
            var found = Search(club => string.IsNullOrEmpty(args.Query) || club.Id.ToString() == args.Query || club.Name.Contains(args.Query, StringComparison.OrdinalIgnoreCase));
            return new QueryClubReply { Total = found.Count, Pages = found.Page(args.Page, args.PageNum) };
        });

        // All of the first must hold, and one of each other list that has any.
        table.On<ClubService, FilterClubArgs, FilterClubReply>((_, args) =>
        {
            var found = Search(club => (args.Conditions ?? []).TrueForAll(condition => Holds(condition, club)) && AnyHolds(args.Conditions1, club) && AnyHolds(args.Conditions2, club));
            return new FilterClubReply { Total = found.Count, Pages = found.Page(args.Page, args.PageNum) };
        });
    }

    /// <summary>
    /// A list that is null or empty makes no demand and counts as held.
    /// </summary>
    private static bool AnyHolds(List<Condition> conditions, ClubData club) => conditions is not { Count: > 0 } || conditions.Exists(condition => Holds(condition, club));

    private static bool Holds(Condition condition, ClubData club)
    {
        // A missing value becomes empty text, which equals a condition without a value but fails a
        // range, as it is no number.
        var value = ValueOf(club, condition.Key) ?? "";
        return condition switch
        {
            { CondIn: { } list } => list.Values?.Contains(value) == true,
            { CondEqual: { } equal } => value == (equal.Value ?? ""),
            { CondRange: { } range } => long.TryParse(value, CultureInfo.InvariantCulture, out var number) && number >= range.Min && number <= range.Max,
            _ => true,
        };
    }

    /// <summary>
    /// The fixed names are tried first, so a Meta entry called "name" is never reached. An unknown
    /// key gives null, which the callers treat as empty.
    /// </summary>
    private static string ValueOf(ClubData club, string key) => key switch
    {
        "id" => club.Id.ToString(),
        "name" => club.Name,
        "owner" => club.Owner,
        "type" => ((int)club.Type).ToString(),
        "memberNum" => club.MemberList.Count.ToString(),
        "directorNum" => club.MemberList.Count(static member => member.Post == ClubPost.Director).ToString(),
        "vicePresidentNum" => club.MemberList.Count(static member => member.Post == ClubPost.VicePresident).ToString(),
        "historyScore" => club.HistoryScore.ToString(),
        "totalScore" => club.TotalScore.ToString(),
        "curScore" => club.CurScore.ToString(),
        "weekScore" => club.WeekScore.ToString(),
        _ => club.Meta.Find(pair => pair.Name == key)?.Value is { } value ? value.Type == ValueType.Integer ? value.VInt64.ToString() : value.VString : null,
    };

    /// <summary>
    /// The text is parsed on each call, so a malformed one throws a 400 instead of counting as
    /// unmet.
    /// </summary>
    private static bool Fits(ClubData club, string conditions) => new Conditions(conditions).Fit(key => ValueOf(club, key));

    private static void Must(ClubData club, string conditions)
    {
        if (!Fits(club, conditions))
        {
            throw new ServiceException(ErrClub.UnsatisfiedClubExpr);
        }
    }

    /// <returns>The number of the first that does not hold, counted from 1; 0 when all do.</returns>
    private static int FirstUnmet(ClubData club, List<string> conditions) => 1 + (conditions?.FindIndex(one => !Fits(club, one)) ?? -1);

    /// <summary>
    /// The sort is stable: clubs with equal scores keep the order in which Book.Clubs gives them.
    /// </summary>
    private List<ClubSimpleData> Search(Func<ClubData, bool> wanted) => [.. Book.Clubs.Values.Select(static club => club.Data).Where(wanted).OrderByDescending(static club => club.TotalScore).Select(Simple)];
}
