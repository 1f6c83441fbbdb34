using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;
using GameLogic;
using Gravenmoor.Engine;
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

    [GeneratedRegex(@"\d+")]
    private static partial Regex Figure();
}
