/*
 * Decides what the choices of a step pay. DrawRewards fills data.leftRewardTypes from one weighted
 * distribution, and ChooseRewards then uses it up fight by fight as EnterRoom walks the route. A
 * fight draws either from any bucket or from one unlike the first option's, and both ways end in
 * Take, which removes the reward.
 */
using System.Linq;
using GameLogic;

namespace DungeonCook;

public partial class SelectSceneProcedure
{
    /// <summary>Fights in one step that pay in a way of their own.</summary>
    private const int mostRewards = 3;

    private static readonly RewardType[][] buckets = [[RewardType.Common, RewardType.Energy], [RewardType.Item], [RewardType.Coin], [RewardType.Health], [RewardType.Token]];

    /// <summary>Lays out the rewards of one distribution: like with like, and what everybody can use with energy.</summary>
    private void DrawRewards()
    {
        var all = data.sceneFlowData.rewardDistributionWeight;
        var fights = data.restScenes[SceneType.Challenge].Count;
        foreach (var weight in all)
        {
            // Each distribution must add up to the number of fights, not just the drawn one. A
            // mismatch is only logged, and restScenes must still be full here.
            var rewards = Buckets(weight.rewardDistribution).Sum(static bucket => bucket.Count);
            if (rewards != fights)
            {
                Log.Error($"reward distribute error, challengeSceneCount {fights} != {rewards}");
            }
        }

        var drawn = Rnd.WeightChoose(all, all.Select(static weight => weight.weight).ToArray());
        data.leftRewardTypes.Clear();
        // Buckets builds new lists, so taking rewards out leaves the flow's own distribution as it
        // was.
        data.leftRewardTypes.AddRange(Buckets(drawn.rewardDistribution));
    }

    private static IEnumerable<List<RewardType>> Buckets(RewardDistribution rewards) =>
        buckets.Select(kinds => kinds.SelectMany(kind => Enumerable.Repeat(kind, rewards.GetCount(kind))).ToList());

    private bool ChooseRewards(List<RoomSimpleData> options)
    {
        var (fights, success) = (0, true);
        foreach (var option in options)
        {
            if (option.sceneType == SceneType.Challenge)
            {
                // Overwriting success loses no failure: a draw fails only when all buckets are
                // empty, and then the later fights of the step fail too.
                success = fights >= mostRewards ? success : ChooseReward(options, option, fights);
                fights++;
            }
            else if (option.sceneKeyName != null && data.sceneExtraDataMap[option.sceneKeyName].sceneExtensionList.Length > 0)
            {
                // This depends on the room's extensions, so rooms have to be chosen before
                // rewards.
                option.rewardType = RewardType.Extension;
            }
        }

        return success;
    }

    /// <summary>Fights beside each other give different things where they can.</summary>
    private bool ChooseReward(List<RoomSimpleData> options, RoomSimpleData option, int fights)
    {
        // fights counts the fights before this one. After Coin and Coin a third fight must differ;
        // after Coin and Item it draws freely.
        var isExclusive = fights switch
        {
            1 => options.Count <= 2,
            2 => options[0].rewardType == options[1].rewardType,
            _ => false,
        };
        return isExclusive
            ? GetExclusiveRewardType(options[0].rewardType, out option.rewardType)
            : GetRandomRewardType(out option.rewardType);
    }

    private bool GetRandomRewardType(out RewardType reward)
    {
        var buckets = data.leftRewardTypes;
        var largest = buckets.MaxBy(static bucket => bucket.Count);
        // A bucket with more than half of what is left is used without a roll. Sizes 5, 2, 1, 1
        // give 10 > 9, so the 5 is used; 4, 3, 1 give 8 > 8, which is false.
        if (largest?.Count * 2 > buckets.Sum(static bucket => bucket.Count))
        {
            return Take(largest, out reward);
        }

        // Empty buckets go first, so the roll gives each remaining one the same chance, whatever
        // its size.
        buckets.RemoveAll(static bucket => bucket.Count == 0);
        return Take(buckets.Count == 0 ? [] : buckets[Rnd.Next(0, buckets.Count)], out reward);
    }

    private bool GetExclusiveRewardType(RewardType excluded, out RewardType reward)
    {
        var group = Group(excluded);
        // The count check comes first because bucket[0] needs an element. When only the excluded
        // group is left, a repeat is accepted.
        var largest = data.leftRewardTypes.Where(bucket => bucket.Count > 0 && Group(bucket[0]) != group).MaxBy(static bucket => bucket.Count);
        return largest == null ? GetRandomRewardType(out reward) : Take(largest, out reward);

        static RewardType Group(RewardType type) => type == RewardType.Energy ? RewardType.Common : type;
    }

    private static bool Take(List<RewardType> bucket, out RewardType reward)
    {
        if (bucket.Count == 0)
        {
            reward = RewardType.Common;
            return false;
        }

        var index = Rnd.Next(0, bucket.Count);
        reward = bucket[index];
        bucket.RemoveAt(index);
        return true;
    }
}
