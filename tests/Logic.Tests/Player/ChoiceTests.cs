/*
 * Checks how players choose chips and weapons: what a pick takes, which commands are refused, when
 * a choice ends and what is on offer. Owe gives the player an offer and registers it with the
 * shared ChoiceProcessManager; Pick answers it with the count that the player has at that moment.
 * LeftChooseChipCount is the number of choices still owed, LeftSelectChipCount the picks left in
 * the current one. NeedWaitChoiceProcess tells whether anybody is still being waited for, and most
 * tests end by asking it.
 */
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using CustomEvents;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using pto;
using Xunit;

namespace Logic.Tests.Players;

public sealed class ChoiceTests : BattleTest
{
    private readonly Player player;
    private static ChoiceProcessManager choices => ChoiceProcessManager.Instance;

    public ChoiceTests()
    {
        for (var id = 1; id <= 6; id++)
        {
            // The ids 1 to 6 need an entry, even an empty one, as the tests offer and take them by
            // number.
            Battle.Put(UpgradeCardDatabase.Instance, id, new UpgradeAffixData());
        }

        player = Battle.AddPlayer(LSVector2.zero);
        Battle.Step();
    }

    [Fact]
    public void AnIncreasedChoiceTakesTwoPicksAndEachEntryOnce()
    {
        Owe(2, 1, 2, 3);
        player.LeftSelectChipCount = 2;
        Pick(0);
        // Chip 1 is already taken and index 7 does not exist, so neither of these two uses up a
        // pick.
        Pick(0);
        Pick(7);
        Assert.Equal((1, 2), (player.LeftSelectChipCount, player.LeftChooseChipCount));
        // Indexes keep to the offer as it was first made: after chip 1 is gone, 2 still means chip
        // 3.
        Pick(2);
        Assert.Equal([1, 3], player.UpgradeCards.Select(card => card.DataId));
        Assert.Equal(0, player.LeftSelectChipCount);
    }

    [Fact]
    public void WhoTakesNothingFromAnIncreasedChoiceIsDoneWithIt()
    {
        Owe(1, 1, 2, 3);
        choices.DoChipSelect(player, new CEnergySelectPanel { operate = CEnergySelectPanelOperate.AdIncrease, index = -1, leftChooseChipCount = 1 });
        Pick(-1);
        Assert.False(choices.NeedWaitChoiceProcess());
    }

    /// <summary>Else the doors would wait for ever for a choice that nobody can make.</summary>
    [Fact]
    public void AChipThatBringsEnergyOpensNoChoiceWhileItIsTaken()
    {
        Battle.Put(UpgradeCardDatabase.Instance, 1, new UpgradeAffixData { affixData = [new AffixData { condition = new OnAffixStartData(), effects = [new EffectOwnerAttrRecoverData { energy = 5 }] }] });
        Owe(1, 1, 2);
        Pick(0);
        // The 5 energy of the chip arrive, yet no further choice is owed.
        Assert.Equal((5, 0), (player.Attr.Energy, player.LeftChooseChipCount));
        Assert.False(choices.NeedWaitChoiceProcess());
    }

    /// <summary>Each choice of the test takes 10 energy. Who picks knows only what he was last told.</summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(10, 0)]
    [InlineData(0, 10)]
    public void EnergyForAnotherChoiceLeavesTheSecondPick(int withChip, int afterIt)
    {
        ChipSelectManager.Instance.GetPlayerChipSelect(player).SetupData([new ChipSelectCollection { Level = 1, MaxEnergy = 10, ChipCollection = [] }], player);
        Battle.Put(UpgradeCardDatabase.Instance, 1, new UpgradeAffixData { affixData = [new AffixData { condition = new OnAffixStartData(), effects = [new EffectOwnerAttrRecoverData { energy = withChip }] }] });
        var panels = TestBattle.Hear<ShowPlayerEnergySelectPanel>(player);
        Owe(1, 1, 2);
        player.LeftSelectChipCount = 2;
        // The three sources always add up to 10, just enough for one more choice. It comes due
        // before the first pick, through the chip itself, or between the picks, and the second
        // pick must still go through.
        player.Attr.Energy += 10 - withChip - afterIt;
        PickAsTold(0);
        player.Attr.Energy += afterIt;
        PickAsTold(1);
        Assert.Equal([1, 2], player.UpgradeCards.Select(card => card.DataId));

        void PickAsTold(int index)
        {
            // Reads the waiting messages first and then answers with the count from the last
            // panel, not with the player's own, which may have changed since.
            player.ReadEvent();
            choices.DoChipSelect(player, new CEnergySelectPanel { operate = CEnergySelectPanelOperate.Select, index = index, leftChooseChipCount = panels[^1].leftChooseChipCount });
        }
    }

    [Fact]
    public void AnOldCommandChangesNothing()
    {
        Owe(2, 1, 2);
        // Two choices are owed but the command speaks of one, so it is taken for a late answer and
        // dropped.
        choices.DoChipSelect(player, new CEnergySelectPanel { operate = CEnergySelectPanelOperate.Select, index = 0, leftChooseChipCount = 1 });
        Assert.Empty(player.UpgradeCards);
        Assert.Equal(1, player.LeftSelectChipCount);
    }

    [Fact]
    public void NobodyIsHurtWhileSomebodyChooses()
    {
        // What blows cost is not paid either.
        var blows = 0;
        player.onReceiveDamageBeforeCalculate += _ => blows++;
        Owe(1, 1, 2);
        // Alone he may take as long as he likes; with a second player the wait ends after about
        // 900 frames, as the next test shows.
        Battle.Step(2000);
        Assert.True(choices.NeedWaitChoiceProcess());
        Hit();
        Assert.Equal(100, player.Attr.Hp);
        Pick(-1);
        Assert.False(choices.NeedWaitChoiceProcess());
        Assert.Empty(player.UpgradeCards);
        Battle.Step();
        Hit();
        // Only the second blow counts: the first, during the choice, neither took health nor
        // reached the handler.
        Assert.Equal((90, 1), (player.Attr.Hp, blows));
    }

    [Fact]
    public void TogetherTimeRunsOutAndBothPicksAreLost()
    {
        Battle.AddPlayer(LSVector2.one);
        Owe(1, 1, 2);
        player.LeftSelectChipCount = 2;
        Battle.Step(890);
        Assert.True(choices.NeedWaitChoiceProcess());
        // The limit lies between 890 and 910 frames. The second pick is lost along with the first.
        Battle.Step(20);
        Assert.False(choices.NeedWaitChoiceProcess());
        Assert.Equal((0, 0), (player.LeftChooseChipCount, player.LeftSelectChipCount));
        Assert.Empty(player.UpgradeCards);
    }

    /// <summary>An offer is drained from one pool after the other; what is held, used or not unlocked is never in it.</summary>
    [Theory]
    [InlineData(true, false, 2, new[] { 5, 6 })]
    [InlineData(true, false, 5, new[] { 1, 2, 3, 5, 6 })]
    [InlineData(false, false, 9, new[] { 1, 2, 3 })]
    [InlineData(false, true, 1, new[] { 3 })]
    public void OffersAreDrawnFromTheirPools(bool firstRoom, bool isAdditional, int number, int[] expected)
    {
        // Id 4 gets no level below and so is never offered; id 2 is in two pools but comes up
        // once. In the first room five cards use up pool 3 and go on to the others, elsewhere nine
        // wanted give only 1, 2 and 3. An additional offer keeps to rarity S, which is id 3 alone.
        List<int>[] pools = [[1, 2], [2, 3, 4], [5, 6]];
        UpgradeCardDatabase.Instance.Get(3).rarity = Rarity.S;
        var cards = GameManager.Instance.upgradeCardLevelData[0].levels;
        foreach (var id in (int[])[1, 2, 3, 5, 6])
        {
            cards[id] = 1;
        }

        var select = new PlayerChipSelect { Collections = id => new ChipCollection { ChipID = pools[id - 1] } };
        select.SetupData([new ChipSelectCollection { Level = 1, ChipCollection = [1, 2], FirstRoomChipCollection = 3 }], player);
        // SetupData has read the levels by now, so clearing them no longer changes the offer.
        cards.Clear();
        Assert.Equal(expected, select.GenerateSelectChip(firstRoom, number, isAdditional).Order());
    }

    [Fact]
    public void AnEmptyOfferKeepsNobodyWaiting()
    {
        var panels = TestBattle.Hear<ShowPlayerEnergySelectPanel>(player);
        // Two choices are owed but there is nothing to choose from, so the debt is cancelled and
        // no panel is sent.
        player.LeftChooseChipCount = 2;
        choices.AddChipSelectCountDown(player);
        choices.AddWeaponSelectCountDown(player);
        player.ReadEvent();
        Assert.False(choices.NeedWaitChoiceProcess());
        Assert.Equal((0, 0), (player.LeftChooseChipCount, panels.Count));
    }

    [Fact]
    public void AWeaponThatIsNotOfferedIsRefused()
    {
        foreach (var id in (int[])[1, 2])
        {
            var weapon = Battle.Put(AssetDatabase.Instance, id, new AssetData { data = new WeaponData() });
            player.startWeaponChoiceData.weaponUnitDataList.Add(weapon.Clone());
            player.startWeaponChoiceData.weaponIDList.Add(id);
        }

        choices.AddWeaponSelectCountDown(player);
        choices.DoAwardTrigger(player, new CAwardTrigger { selectIndex = 5 });
        Assert.True(choices.NeedWaitChoiceProcess());
        // Index 5 was beyond the two weapons and left the choice open. Index 1 is the second of
        // them, the weapon with id 2.
        choices.DoAwardTrigger(player, new CAwardTrigger { selectIndex = 1 });
        Assert.False(choices.NeedWaitChoiceProcess());
        Assert.Equal(2, player.Weapon.assetData.DataId);
    }

    /// <summary>
    /// Cards and count have to be in place before the choice is registered, because one without an
    /// offer is dropped at once.
    /// </summary>
    private void Owe(int count, params int[] chips)
    {
        player.EnergySelectChips = new RelicObeliskPlayerCard();
        player.EnergySelectChips.cards.AddRange(chips.Select(chip => ObelisCardkSellData.DefaultCard(chip, FP.One)));
        player.LeftChooseChipCount = count;
        choices.AddChipSelectCountDown(player);
    }

    /// <summary>
    /// A negative index gives up the choice. The count is taken from the player at the call, so the
    /// command never looks out of date.
    /// </summary>
    private void Pick(int index) => choices.DoChipSelect(player, new CEnergySelectPanel
    {
        operate = index < 0 ? CEnergySelectPanelOperate.GiveUp : CEnergySelectPanelOperate.Select,
        index = index,
        leftChooseChipCount = player.LeftChooseChipCount,
    });

    /// <summary>
    /// A blow of 10 with neither attacker nor weapon behind it, sent through ReceiveDamage so that
    /// the checks before the damage take part.
    /// </summary>
    private void Hit()
    {
        var data = new DamageData { value = 10 };
        var info = AttackInfo.Default(default);
        info.damage = data.CreateEntity(null, null);
        player.ReceiveDamage(info);
    }
}
