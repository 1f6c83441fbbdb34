/*
 * Checks the arithmetic of a player's attributes: limits, fractions of coins, surplus that turns
 * into healing, and enhancements that can be undone. The constructor puts one player into a fresh
 * battle for each test, because xUnit creates the class anew every time. The tests then set fields
 * or properties on the shared attr and compare the results, mostly without running a frame.
 */
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Players;

public sealed class PlayerAttributeTests : BattleTest
{
    private readonly Player player;
    private readonly PlayerAttribute attr;

    public PlayerAttributeTests()
    {
        player = Battle.AddPlayer(LSVector2.zero);
        attr = player.Attr;
    }

    /// <summary>
    /// The half coin is kept in coinMantissa and still raises the event, though Coins stays 10.
    /// Later 11 - 2.5 leaves 8.5, which reads as 8, and the large gift stops at 99999.
    /// </summary>
    [Fact]
    public void PartsOfACoinAddUp()
    {
        attr.coins = 10;
        var raised = 0;
        attr.onCoinChange += (_, _) => raised++;
        attr.AddCoin(0.5f, true, true);
        Assert.Equal((10, FP.Half, 1), (attr.Coins, attr.coinMantissa, raised));
        attr.AddCoin(0.5f, true, true);
        Assert.Equal((11, FP.Zero), (attr.Coins, attr.coinMantissa));
        attr.ReduceCoin(2.5f, false, true);
        Assert.Equal(8, attr.Coins);
        attr.AddCoin(200000, false, true);
        Assert.Equal(99999, attr.Coins);
    }

    /// <summary>
    /// Raising the maximum heals by the same amount, lowering it only cuts: with 60 hit points, 500
    /// to 80 changes nothing, and 80 to 130 adds 50 and gives 110.
    /// </summary>
    [Fact]
    public void ValuesStayInTheirBounds()
    {
        attr.lucky = 150;
        attr.bomb = 5;
        attr.MaxBomb = 0;
        attr.SetShield(50, true);
        attr.LockMaxHp = 60;
        attr.MaxHp = 500;
        Assert.Equal((100, 1, 0, 60), (attr.Lucky, attr.Bomb, attr.Shield, attr.ClampMaxHp));
        attr.LockMaxHp = 0;
        Assert.Equal(60, attr.Hp);
        attr.MaxHp = 80;
        Assert.Equal(60, attr.Hp);
        attr.MaxHp = 130;
        Assert.Equal(110, attr.Hp);
    }

    /// <summary>
    /// Of 120 only 100 fit; the surplus of 20 is lost at first, and turns 50 hit points into 70
    /// once the flag is set.
    /// </summary>
    [Fact]
    public void SurplusVitalityHealsOnlyWhoAsksForIt()
    {
        attr.SetHp(50, false);
        attr.SetVitality(120, true);
        Assert.Equal((100, 50), (attr.Vitality, attr.Hp));
        player.ConvertSurplusVitalityToHP = true;
        attr.SetVitality(120, true);
        Assert.Equal((100, 70), (attr.Vitality, attr.Hp));
    }

    /// <summary>
    /// 3 + 2 + 3 makes 8; a bonus paid on both increases would make 10.
    /// </summary>
    [Fact]
    public void EnergyThatIsIncreasedOnceCountsOnce()
    {
        attr.extraEnergyNextTime = 2;
        attr.Energy = 3;
        attr.Energy += 3;
        Assert.Equal((8, 0), (attr.Energy, player.LeftChooseChipCount));
    }

    /// <summary>Every field of an enhancement reaches a value of its own, and taking it off again leaves nothing behind.</summary>
    [Fact]
    public void AnEnhancementComesOffAsItWentOn()
    {
        // Boxed because SetValue on a plain struct would fill a copy that is thrown away.
        object boxed = default(AttributeEnhance);
        foreach (var field in typeof(AttributeEnhance).GetFields())
        {
            // Whatever is neither int nor FP gets a dictionary, so a new field of another type
            // makes SetValue throw here until it has a case of its own.
            field.SetValue(boxed, field.FieldType == typeof(int) ? 1 : field.FieldType == typeof(FP) ? FP.One : new System.Collections.Generic.Dictionary<string, int> { ["ring"] = 2 });
        }

        var enhance = (AttributeEnhance)boxed;
        enhance.maxHPRatio = enhance.maxVitalityRatio = 0; // what they heal stays
        enhance.criticalRate = enhance.dodgeRate = enhance.talentSkillRate = 0.25f;
        var before = Text();
        attr.AddEnhance(enhance, 1);
        Assert.NotEqual(before, Text());
        Assert.Equal(3, player.Items.Length);
        Assert.Equal(2, attr.SpecifySurroundNum["ring"]);
        attr.RemoveEnhance(enhance, 1);
        Assert.Equal(before, Text());
        Assert.Equal(2, player.Items.Length);

        // Compares the serialized form, so a leftover is noticed only in what ContentSerializer
        // writes.
        string Text() => System.Text.Encoding.UTF8.GetString(ContentSerializer.Write(attr));
    }

    /// <summary>
    /// The dictionary is the delicate part: a shallow copy of the template would let both heroes
    /// write into the same one.
    /// </summary>
    [Fact]
    public void TwoHeroesOfOneRecordKeepTheirOwnNumbers()
    {
        var other = Battle.AddPlayer(LSVector2.one);
        attr.MaxHp = 500;
        attr.SpecifySurroundNum["ring"] = 1;
        Assert.Equal(100, other.Attr.MaxHp);
        Assert.Empty(other.Attr.SpecifySurroundNum);
        Assert.Equal(100, PrefabDataPlayer.GetPlayerAttribute(0).MaxHp);
    }
}
