using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using GameLogic;
using Gravenmoor.Content.Unmet;
using Lockstead;

namespace Gravenmoor.Content.Words;

/// <summary>What players read of a record, in all languages, and what the record leads to.</summary>
public sealed class CardText(string key, string[] texts, object record, Library library)
{
    /// <summary>What acts for a card, as against things that it only brings.</summary>
    private static readonly Type[] rules = [typeof(BuffDatabase), typeof(AffixEffectDatabase), typeof(WeaponAffixDatabase)];

    /// <summary>Where the figures of a card may stand.</summary>
    private static readonly Type[] things = [.. rules, typeof(DynamicUnitDatabase), typeof(ProjectileDatabase), typeof(BombDatabase)];

    /// <summary>What it costs and when it comes is told elsewhere.</summary>
    private static readonly string[] idle = [nameof(IDatabaseItem.DataId), "price", "cost", "upgradeCost", "sceneLevelPrice", "minimalLevel", "minimalWeaponLevel", "costBrandNum", "weight"];

    /// <summary>What is more means "for good" or "without end".</summary>
    private const int limit = 100000;

    public string Key => key;

    public string[] Texts => texts;

    public string English => texts[0];

    /// <summary>The records of its rules, with those of the spells that they cast.</summary>
    public List<object> Rules { get; } = Reach(record, library, rules);

    /// <summary>Those, and what they bring: shots, bombs, things that stand there.</summary>
    public List<object> Things { get; } = Reach(record, library, things);

    /// <summary>All numbers of the record and of what it brings, and of each part what two of them come to: five times two hit points.</summary>
    public IEnumerable<decimal> Figures => Things.SelectMany(static part =>
    {
        var own = Library.Members(part).Where(static member => !IsName(member.Member)).SelectMany(static member => Numbers(member.Value)).Distinct().ToArray();
        return own.Concat(own.SelectMany((first, index) => own.Skip(index + 1).Select(second => first * second)));
    }).Distinct();

    private static List<object> Reach(object root, Library library, Type[] databases)
    {
        var found = new List<object> { root };
        for (var i = 0; i < found.Count; i++)
        {
            foreach (var (member, value) in Library.Members(found[i]))
            {
                if (member.GetCustomAttribute<RefAttribute>()?.database is not { } database)
                {
                    Add(value);
                }
                else if (databases.Contains(database))
                {
                    foreach (var id in (value as int[] ?? [value as int? ?? 0]).Where(static id => id > 0))
                    {
                        Add(library.Databases[library.DatabaseOf(database)].GetValueOrDefault(id));
                    }
                }
            }
        }

        return found;

        void Add(object value)
        {
            if (value is IEnumerable list and not string)
            {
                foreach (var item in list)
                {
                    Add(item);
                }
            }
            else if (value != null && Library.IsRecord(value.GetType()) && value is not FP && !found.Exists(other => ReferenceEquals(other, value)))
            {
                found.Add(value);
            }
        }
    }

    /// <summary>Numbers that tell which, not how many.</summary>
    private static bool IsName(MemberInfo member) => member.IsDefined(typeof(RefAttribute)) || idle.Contains(member.Name) || member.Name.EndsWith("Mask", StringComparison.Ordinal);

    private static IEnumerable<decimal> Numbers(object value) => value switch
    {
        FP number when number > -limit && number < limit => [(decimal)number.AsFloat()],
        int number and > -limit and < limit => [number],
        IDictionary map => Numbers(map.Values),
        ICollection list => [list.Count, .. list.Cast<object>().SelectMany(Numbers)],
        AttributeEnhance => Library.Members(value).SelectMany(static member => Numbers(member.Value)),
        _ => [],
    };
}
