/*
 * Checks how relics are worn, raised and used up, by sending requests to a TestPlayer whose bag
 * With has filled. Relics are numbered from 1 in the order of With's arguments, and the requests
 * name them by these numbers, not by item. Ask returns the answer to a request that must succeed,
 * Refused the error code of one that must not. The bag carries over from one request to the next,
 * so their order within a test matters.
 */
using purchase;
using Xunit;

namespace Gravenmoor.Tests;

public class ArtifactRulesTests
{
    // Arms, arms of another kind, protection, all with one star.
    private const int Match = 240101;
    private const int Bottle = 240201;
    private const int Cup = 240102;

    [Fact]
    public void ARelicIsWornWhereItFitsAndTheOneBeforeGoesBackIntoTheBag()
    {
        using var player = With(Match, Bottle, Cup);
        // Relic 3, the Cup, fits neither of the first two slots.
        Assert.Equal(E_Code.E_PlayerRequestNotReachCondition, player.Refused(Wear(3, 0)));
        Assert.Equal(E_Code.E_PlayerRequestNotReachCondition, player.Refused(Wear(3, 1)));
        player.Ask<CallbackEquipVoidArtifact>(Wear(1, 0));
        var worn = player.Ask<CallbackEquipVoidArtifact>(Wear(2, 0));
        Assert.Equal(Bottle, worn.voidArtifactOnBody[0].itemID);
        // Relic 2 took slot 0 from relic 1, so 1 is in the bag again beside 3.
        Assert.Equal([1, 3], worn.voidArtifactInBag.Keys);

        static PlayerRequestEquipVoidArtifact Wear(int relic, int slot) => new() { artifactID = relic, slotIndex = slot };
    }

    [Fact]
    public void ARelicGrowsToItsCapThenByAStarThenWakes()
    {
        using var player = With(Bottle, Bottle, Match, Bottle, Cup);
        player.Arrange(static account =>
        {
            account.Info.cassette = 100000;
            account.Give(200032, 50);
        });
        // Without an operateType the items feed the relic, here with more than it can use at one
        // star.
        player.Ask<CallbackUpgradeVoidArtifactInBag>(new PlayerRequestUpgradeVoidArtifactInBag { artifactID = 1, useItems = new() { [200032] = 50 } });

        // An unknown kind is a bad request, not an unmet condition.
        Assert.Equal(E_Code.E_BadRequest, player.Refused(Grow((UpgradeVoidArtifactType)7, 5)));

        // What is beyond the cap helps after the next star.
        Assert.Equal(E_Code.E_PlayerRequestNotReachCondition, player.Refused(Grow(UpgradeVoidArtifactType.Ascend, 5)));
        // The Match, arms like the Bottle, serves for the star where the Cup did not, and is used
        // up.
        var risen = player.Ask<CallbackUpgradeVoidArtifactInBag>(Grow(UpgradeVoidArtifactType.Ascend, 3)).items.voidArtifactInBag;
        Assert.Equal(2, risen[1].startNum);
        Assert.True(risen[1].level > 5);
        Assert.DoesNotContain(3, risen.Keys);
        Assert.Equal(TaskStatus.Completed, player.Ask<CallbackGetWeeklyTask>(new PlayerRequestGetWeeklyTask()).tasks[5].taskStatus);

        // Waking refuses the Cup and takes relic 2, a second Bottle.
        Assert.Equal(E_Code.E_PlayerRequestNotReachCondition, player.Refused(Grow(UpgradeVoidArtifactType.Awake, 5)));
        Assert.Equal(1, player.Ask<CallbackUpgradeVoidArtifactInBag>(Grow(UpgradeVoidArtifactType.Awake, 2)).items.voidArtifactInBag[1].awakeLevel);

        static PlayerRequestUpgradeVoidArtifactInBag Grow(UpgradeVoidArtifactType kind, int material) => new() { artifactID = 1, useArtifacts = [material], operateType = kind };
    }

    [Fact]
    public void ABlankPotHelpsToAStarAndFeedsNobody()
    {
        using var player = With(Bottle, 240401, 240402);
        player.Arrange(static account => account.Info.cassette = 100000);
        Assert.Equal(E_Code.E_BadRequest, player.Refused(new PlayerRequestUpgradeVoidArtifactInBag { artifactID = 1, useArtifacts = [2, 3] }));
        var risen = player.Ask<CallbackUpgradeVoidArtifactInBag>(new PlayerRequestUpgradeVoidArtifactInBag { artifactID = 1, useArtifacts = [2], operateType = UpgradeVoidArtifactType.Ascend });
        // The pot brings the second star and 50 experience with it.
        Assert.Equal((2, 50), (risen.items.voidArtifactInBag[1].startNum, risen.items.voidArtifactInBag[1].exp));
    }

    /// <summary>
    /// Replaces the whole bag, so that nothing a new player owns shifts the numbers: With(Match,
    /// Bottle, Cup) makes the Bottle relic 2. The caller disposes the player.
    /// </summary>
    private static TestPlayer With(params int[] items)
    {
        var player = new TestPlayer();
        player.Arrange(account =>
        {
            account.Info.voidArtifactInBag = [];
            for (var i = 0; i < items.Length; i++)
            {
                account.Info.voidArtifactInBag[i + 1] = new VoidArtifactValue { id = i + 1, itemID = items[i], level = 1, startNum = 1 };
            }
        });
        return player;
    }
}
