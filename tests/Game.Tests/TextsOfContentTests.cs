using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using Xunit;
using Texts = PewterTools.Localization.Localization;

namespace Brindlex.Tests;

/// <summary>Over all content: texts tell what happens.</summary>
public partial class TextsOfContentTests
{
    /// <summary>One piece on the floor is more than one coin in the purse.</summary>
    [Fact]
    public void TextsTellWhatFallingCoinsAreWorth()
    {
        App.Headless();
        ContentDatabases.LoadContent();
        IEnumerable<(IHasTexts Record, AffixData[] Affixes)> carriers =
        [
            .. UpgradeCardDatabase.Instance.objects.Keys.ToArray().Select(UpgradeCardDatabase.Instance.Get).OfType<UpgradeAffixData>().Select(static card => ((IHasTexts)card, card.affixData)),
            .. ModDatabase.Instance.objects.Values.Select(static mod => ((IHasTexts)mod, mod.affixData)),
        ];
        var told = (from carrier in carriers
                    from effect in (carrier.Affixes ?? []).SelectMany(static affix => affix.effects ?? []).OfType<EffectDropAssetData>()
                    let coins = (AssetDatabase.Instance.Get(effect.assetDropItems[0].asset).data as DirectUseItemData)?.attributes.FirstOrDefault(static gives => gives.type == AttributeType.Coin).value.AsInt()
                    where coins > 0
                    select (Worth: (coins.Value * effect.dropNum).ToString(CultureInfo.InvariantCulture), Text: Texts.Get(carrier.Record.LocalizationCategory, carrier.Record.LocalizationKeys[1], ""))).ToArray();
        Assert.NotEmpty(told);
        Assert.All(told, static card => Assert.Contains(card.Worth, Figure().Matches(card.Text).Select(static figure => figure.Value)));
    }

    /// <summary>A number that the record does not hold was true once, or of another one.</summary>
    [Fact]
    public void TextsOfBuffsTellTheirOwnFigures()
    {
        App.Headless();
        ContentDatabases.LoadContent();
        var wrong = from buff in BuffDatabase.Instance.objects.Values.OfType<SimpleBuffData>()
                    where buff.identifyName != null
                    let text = Texts.Get(buff.LocalizationCategory, buff.LocalizationKeys[1], "")
                    let own = FiguresOf(buff).SelectMany(figure => new[] { figure, figure * 100, figure * 100 * buff.maxStackNum }).Select(static figure => MathF.Round(MathF.Abs(figure), 1)).ToHashSet()
                    where Figure().Matches(text).Any(told => !own.Contains(int.Parse(told.Value, CultureInfo.InvariantCulture)))
                    select $"{buff.DataId} {buff.name}: {text}";
        Assert.Empty(wrong);
    }

    /// <summary>The other one says "Back", which would be taken for the way back to the friends and gives them up.</summary>
    [Fact]
    public void TheQuestionForAWaitingBattleNamesTheButtonThatLeadsThere()
    {
        App.Headless();
        var before = Gravenmoor.Engine.Texts.Language;
        foreach (var language in Gravenmoor.Engine.Texts.Languages)
        {
            Gravenmoor.Engine.Texts.Language = language;
            Assert.Contains(Gravenmoor.Engine.Texts.Get("Reconnect"), Gravenmoor.Engine.Texts.Get("UI_Hall_Reconnect_Game"), StringComparison.OrdinalIgnoreCase);
        }

        Gravenmoor.Engine.Texts.Language = before;
    }

    private static IEnumerable<float> FiguresOf(object record) => record.GetType().GetFields().SelectMany(field => field.GetValue(record) switch
    {
        int whole => [whole],
        FP part => [part.AsFloat()],
        AttributeEnhance enhance => FiguresOf(enhance),
        _ => [],
    });

    [GeneratedRegex(@"\d+")]
    private static partial Regex Figure();
}
