/*
 * Checks the word rules by pairing a card's sentence with an affix record and asking which rule
 * objects. The records are built once in a static dictionary, so a case needs only a key, an
 * English sentence and the name of the expected rule, or null where the sentence is true to its
 * record.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Gravenmoor.Content.Words;
using Xunit;

namespace Content.Tests;

/// <summary>What a card may say of its record, and what it may not.</summary>
public sealed class CardWordsTests
{
    /// <summary>
    /// Some records differ in a single field, so that one sentence can be true of the first and
    /// false of the second: longRest and longRestReady differ only in readyAtOnce. The cases share
    /// these objects, so a test must not change them.
    /// </summary>
    private static readonly Dictionary<string, AffixData> affixes = new()
    {
        ["anyHit"] = new() { condition = new OnHitOtherData { attackCount = 6 } },
        ["weaponHit"] = new() { condition = new OnHitOtherData { attackCount = 6, attackTypeMask = 6 } },
        ["anyBlow"] = new() { condition = new OnPlayerHurtData { attackerType = AttackerType.All } },
        ["foesBlow"] = new() { condition = new OnPlayerHurtData() },
        ["ownKill"] = new() { condition = new OnPlayerKillMonsterData() },
        ["longRest"] = new() { condition = new OnUseItemData(), effects = [new EffectAttachBuffData { cd = 20 }] },
        ["longRestReady"] = new() { condition = new OnUseItemData(), effects = [new EffectAttachBuffData { cd = 20, readyAtOnce = true }] },
        ["upToFive"] = new() { condition = new OnUseItemData(), effects = [new EffectDropProjectileEveryMonsterData { maxNum = 5 }] },
        ["stronger"] = new() { condition = new OnAffixStartData(), effects = [new EffectOwnerAttrEnhanceData { enhance = new AttributeEnhance { extrDamageRatio = .25f } }] },
    };

    /// <summary>
    /// Figures count as words and as digits: an attackCount of 6 agrees with "sixth" but not with
    /// "One hit in 7", and a ratio of .25 agrees with "+25%" and "a quarter" but not with "+20%".
    /// </summary>
    [Theory]
    [InlineData("anyHit", "Every sixth hit freezes.", null)]
    [InlineData("anyHit", "One hit in 7 freezes.", "figures")]
    [InlineData("weaponHit", "Every sixth hit freezes.", "hits")]
    [InlineData("weaponHit", "Every sixth hit of your weapon freezes.", null)]
    [InlineData("anyBlow", "A blow makes you fast.", null)]
    [InlineData("foesBlow", "A blow makes you fast.", "blows")]
    [InlineData("foesBlow", "A foe's blow makes you fast.", null)]
    [InlineData("ownKill", "Foes that break burst.", "breaks")]
    [InlineData("ownKill", "Foes that you break burst.", null)]
    [InlineData("longRest", "A shield with every item. Every 20 s.", "every")]
    [InlineData("longRestReady", "A shield with every item. Every 20 s.", null)]
    [InlineData("longRest", "A shield until the run ends.", "lasts")]
    [InlineData("upToFive", "Sparks fly out of all foes.", "all")]
    [InlineData("upToFive", "Sparks fly out of up to five foes.", null)]
    [InlineData("stronger", "+25% damage.", null)]
    [InlineData("stronger", "You are a quarter stronger.", null)]
    [InlineData("stronger", "+20% damage.", "figures")]
    public void ACardSaysWhatItsRecordDoes(string affix, string english, string fault)
    {
        // The other three texts already hold the words for weapon, you and foe, so that the result
        // hangs on the English sentence.
        var card = new CardText("UpgradeCards/Trial", [english, "武器你敌", "武器你敵", "武器自分敵"], new UpgradeAffixData { affixData = [affixes[affix]] }, null);
        // Only the first rule with a fault is named, so the order of WordRule.All matters for a
        // sentence that breaks several.
        Assert.Equal(fault, WordRule.All.FirstOrDefault(rule => rule.Faults(card).Any())?.Name);
    }

    [Fact]
    public void TheLongerWordStandsInEveryLanguage()
    {
        // Only the last text lacks the word for weapon. Single demands that exactly one fault
        // comes from all the rules together, and that fault must quote the text.
        var card = new CardText("UpgradeCards/Trial", ["Every sixth hit of your weapon freezes.", "武器", "武器", "6回"], new UpgradeAffixData { affixData = [affixes["weaponHit"]] }, null);
        Assert.Contains("6回", WordRule.All.SelectMany(rule => rule.Faults(card)).Single(), StringComparison.Ordinal);
    }
}
