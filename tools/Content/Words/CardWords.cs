/*
 * Checks the texts of cards against the records they describe and reports each contradiction that
 * has no reason. Read pairs every text with its record as a CardText, and Print runs each rule of
 * WordRule.All over each card. A fault is excused if a key in words.yaml fits the card and the
 * rule; keys that excuse nothing are reported in the end, so the list cannot go stale.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Enumeration;
using System.Linq;
using System.Text.RegularExpressions;
using GameLogic;
using Gravenmoor.Content.Unmet;
using Gravenmoor.Content.Yaml;
using Gravenmoor.Engine;
using YamlDotNet.RepresentationModel;

namespace Gravenmoor.Content.Words;

/// <summary>
/// Holds what cards say against their records, as far as a script can: content/text/README.md tells what each word means. What
/// is meant otherwise stands with its reason in content/words.yaml, by the key of the text and the name of the rule.
/// </summary>
public sealed class CardWords(ContentContext context)
{
    public void Print(TextWriter output)
    {
        var file = Path.Combine(context.Source, "words.yaml");
        var reasons = (YamlFile.Load(context, file) as YamlMappingNode)?.Children.Keys.Select(static key => key.ToString()).ToList() ?? [];
        // Begins with all reasons and loses those that fit a fault, so the loop over the faults
        // must be done before the rest is reported.
        var idle = reasons.ToHashSet();
        var cards = Read(new Library(context)).ToArray();
        foreach (var (card, rule, fault) in cards.SelectMany(static card => WordRule.All.SelectMany(rule => rule.Faults(card).Select(fault => (card, rule, fault)))))
        {
            var name = $"{card.Key} {rule.Name}";
            var meant = reasons.FindAll(reason => FileSystemName.MatchesSimpleExpression(reason, name));
            idle.ExceptWith(meant);
            if (meant.Count == 0)
            {
                // A key such as Chip/Fire.Desc becomes text/Chip and the pattern ^Fire\.Desc:
                // there. Without Escape the dot would fit any character.
                context.ErrorAt("text/" + Path.GetDirectoryName(card.Key), $"^{Regex.Escape(Path.GetFileName(card.Key))}:", $"{name}: {fault}: {card.English}");
            }
        }

        foreach (var reason in idle)
        {
            context.Error(file, 1, $"nothing needs \"{reason}\" any more");
        }

        output.WriteLine($"{cards.Length} texts of cards are held against their records");
    }

    private IEnumerable<CardText> Read(Library library)
    {
        var texts = TextTable.Read(context.Read(TextTable.Path)).Categories.ToDictionary(static category => category.Key, static category => category.Value.ToDictionary(static text => text.Key, static text => text.Texts));
        foreach (var record in library.Databases.Values.SelectMany(static database => database.Values).Select(static record => record is AssetData asset ? asset.data : record))
        {
            // The first arm that fits wins, so kinds to leave out and relics come before
            // IHasTexts. Keys A, B and C.Unlock leave B; for a relic, A, B and C leave C. Where
            // the category is null there are no keys, so null is not looked up.
            var (category, keys) = record switch
            {
                MonsterData or AchievementUnlockData or CommonUpgradeData { isAmplifier: true } => (null, []),
                VoidArtifactData relic => (relic.LocalizationCategory, relic.LocalizationKeys.Skip(2)),
                IHasTexts told => (told.LocalizationCategory, told.LocalizationKeys.Skip(1).Where(static key => !key.EndsWith(".Unlock", StringComparison.Ordinal))),
                WeaponAffixData affix => ("WeaponAffix", [affix.identifyName]),
                _ => (null, []),
            };
            foreach (var key in keys)
            {
                // A key without a text is passed over in silence and not counted.
                if (texts.GetValueOrDefault(category)?.GetValueOrDefault(key) is { } text)
                {
                    yield return new CardText($"{category}/{key}", text, record, library);
                }
            }
        }
    }
}
