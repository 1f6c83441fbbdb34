using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Reflection;
using System.Text.RegularExpressions;
using GameLogic;
using Gravenmoor.Content.Unmet;
using Lockstead;

namespace Gravenmoor.Content.Words;

/// <summary>One thing that a card must not say of its record, or must say.</summary>
public sealed record WordRule(string Name, Func<CardText, IEnumerable<string>> Faults)
{
    private const int anyHit = 1 << (int)DamageFromType.WeaponNormal | 1 << (int)DamageFromType.WeaponSpecial | 1 << (int)DamageFromType.Bomb;

    /// <summary>A card that rests at least so long is ready as a floor begins.</summary>
    private const decimal longRest = 10;

    /// <summary>"A third" and "every third" look for a 3, which one in three is too.</summary>
    private static readonly Dictionary<string, decimal> numbers = new()
    {
        ["two"] = 2, ["three"] = 3, ["four"] = 4, ["five"] = 5, ["six"] = 6, ["seven"] = 7, ["eight"] = 8, ["nine"] = 9, ["ten"] = 10, ["twelve"] = 12, ["twenty"] = 20, ["eighty"] = 80,
        ["every second"] = 2, ["third"] = 3, ["fourth"] = 4, ["fifth"] = 5, ["sixth"] = 6, ["seventh"] = 7, ["eighth"] = 8, ["ninth"] = 9, ["tenth"] = 10, ["twelfth"] = 12, ["twentieth"] = 20,
        ["half"] = 2, ["quarter"] = 4, ["twice"] = 2, ["double"] = 2, ["triple"] = 3,
    };

    /// <summary>"12%", "three", and "two hits in five" as one.</summary>
    private static readonly Regex figure = new($@"(?<![\w.{{])(?<some>\d+(?:\.\d+)?|(?:{string.Join('|', numbers.Keys)})\b)(?:(?<percent>%)|(?: \w+)? in (?<of>\d+|(?:{string.Join('|', numbers.Keys)})\b))?", RegexOptions.IgnoreCase);

    /// <summary>Fields that say how many are reached at most.</summary>
    private static readonly string[] limits = ["actorCount", "maxNum", "maxCount", "prismMaxCount", "maxPlayerNumber"];

    public static WordRule[] All { get; } =
    [
        Narrow("hits", IsWeaponOnly, @"\b[Hh]its?\b(?! points?)", ["weapon|special attack|plain attack|stroke|combo", "武器|特殊攻击|普通攻击", "武器|特殊攻擊|普通攻擊", "武器|特殊攻撃|通常攻撃"]),
        Narrow("blows", static part => part is OnPlayerHurtData { attackerType: not AttackerType.All }, @"\b[Bb]lows?\b", ["foe", "敌", "敵", "敵"]),
        Narrow("breaks", static part => part is OnPlayerKillMonsterData or OnPlayerSpecialAttackKillMonsterData, @"\b([Ff]oes?|[Ww]hoever|those) (that|who)? ?breaks?\b", ["you break|your [a-z ]+ breaks", "你", "你", "自分|倒"]),
        Narrow("coins", static part => part is AttributeEnhance enhance && enhance.coinIncreateRate > 0, @"\b[Cc]oins\b", ["find|pick", "捡|拾", "撿|拾", "拾"]),
        Narrow("poison", static part => part is EffectPoisonDebuffEnhanceData, @"\b[Pp]oison hurts", ["your poison", "你的毒", "你的毒", "自分の毒"]),
        Denied("all", @"\b([Aa]ll|[Ee]very) (foes?|of them|near|around)\b", static card => card.Things.SelectMany(Library.Members).Any(IsLimit), "it has a limit that the card does not tell"),
        Denied("lasts", @"\b([Nn]ext floor|run ends|for the (rest of the )?run|for good)\b", static card => card.Rules.Exists(static part => part is EffectAttachBuffData), "what a spell does to a hero ends with the floor"),
        new("every", Rests),
        new("figures", WrongFigures),
    ];

    /// <summary>Whoever reads the plain word expects more than such a record does; the longer one stands beside it in every language. Special attacks need not say what they are.</summary>
    private static WordRule Narrow(string name, Predicate<object> isNarrow, string plain, string[] longer) => new(name, card =>
        !card.Key.StartsWith("WeaponSkill/", StringComparison.Ordinal) && Regex.IsMatch(card.English, plain) && card.Rules.Exists(isNarrow)
            ? card.Texts.Zip(longer).Where(static pair => !Regex.IsMatch(pair.First, pair.Second)).Select(static pair => $"it does less: \"{pair.First}\" should say {pair.Second}").Take(1)
            : []);

    private static WordRule Denied(string name, string words, Predicate<CardText> isWrong, string fault) => new(name, card => Regex.IsMatch(card.English, words) && isWrong(card) ? [fault] : []);

    /// <summary>Nobody misses the tenth.</summary>
    private static bool IsLimit((MemberInfo Member, object Value) field) => limits.Contains(field.Member.Name) && (field.Value is FP most ? most.AsInt() : (int)field.Value) is > 0 and < 10;

    private static bool IsWeaponOnly(object part) => part is OnWeaponComboAttackCountData or OnWeaponAttackHitOtherData or UpgradeIncreaseDamagePerEnergiesData
        || (Library.Members(part).FirstOrDefault(static member => member.Member.Name == "attackTypeMask").Value is int mask && (mask & anyHit) != anyHit);

    private static IEnumerable<string> Rests(CardText card)
    {
        foreach (Match match in Regex.Matches(card.English, @"\b[Ee]very ([\d.]*\d) s"))
        {
            var pause = decimal.Parse(match.Groups[1].Value, CultureInfo.InvariantCulture);
            if (pause >= longRest && card.Rules.OfType<AffixEffectWithCDData>().Any(effect => !effect.readyAtOnce && Math.Abs((decimal)effect.cd.AsFloat() - pause) < .01m))
            {
                yield return $"every {pause} s, but not in the first {pause} s of a floor: it needs readyAtOnce";
            }
        }
    }

    private static IEnumerable<string> WrongFigures(CardText card)
    {
        decimal[] known = null;
        foreach (Match match in figure.Matches(card.English))
        {
            known ??= [.. card.Figures];
            var told = Value(match.Groups["some"].Value) / (match.Groups["of"] is { Length: > 0 } all ? Value(all.Value) : match.Groups["percent"].Length > 0 ? 100 : 1);
            if (!known.Any(figure => IsSame(figure, told, char.IsDigit(match.Value[0]) ? .01m : .06m)))
            {
                yield return $"its record knows no \"{match.Value}\"";
            }
        }
    }

    private static decimal Value(string figure) => numbers.TryGetValue(figure.ToLowerInvariant(), out var value) ? value : decimal.Parse(figure, CultureInfo.InvariantCulture);

    /// <summary>A card may tell the rest or the sum of a share, "one in so many" or, for a record in percent, the share. Words are round.</summary>
    private static bool IsSame(decimal figure, decimal told, decimal roughly) =>
        new[] { figure, figure == 0 ? 0 : 1 / figure, figure / 100, figure % 1 == 0 ? figure : 1 - figure, figure % 1 == 0 ? figure : 1 + figure }.Any(form => Math.Abs(Math.Abs(form) - told) <= roughly * told);
}
