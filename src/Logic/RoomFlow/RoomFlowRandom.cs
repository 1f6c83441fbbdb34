namespace GameLogic;

/// <summary>The chance with which floors are laid out; apart from the battle's, so that every client builds the same floor.</summary>
public sealed class RoomFlowRandom
{
    private SubtractiveRandom RandomStream;
    private SubtractiveRandom RandomFixedStream;

    public static RoomFlowRandom Instance => Battle.Current.layoutRandom;

    public void Init(int seed) => RandomStream = new SubtractiveRandom(seed);

    /// <summary>Seeds the second stream, for draws that must not depend on how often the first was used.</summary>
    public void InitFixedSeed(int fixedSeed) => RandomFixedStream = new SubtractiveRandom(fixedSeed);

    /// <summary>Takes no value when the bounds are equal.</summary>
    public int RandomInt(int min, int max, bool fixedSeed = false) =>
        max == min ? min : min + (fixedSeed ? RandomFixedStream : RandomStream).Next() % (max - min);

    /// <summary>An index by weight; any index when all weights are 0.</summary>
    public int RandomIntByWeightNew(bool fixedSeed, float[] fWeigths)
    {
        var sum = Sum(fWeigths);
        if (sum == 0)
        {
            return RandomInt(0, fWeigths.Length, fixedSeed);
        }

        var draw = RandomInt(0, 10000, fixedSeed);
        var reached = 0f;
        for (var i = 0; i < fWeigths.Length; i++)
        {
            reached += fWeigths[i];
            if (reached / sum * 10000 > draw)
            {
                return i;
            }
        }

        return 0;
    }

    /// <summary>As many indices as there are weights, the heavy ones rather first. Once only weights of 0 are left, all count alike.</summary>
    public List<int> RandomListByWeightNew(bool fixedSeed, float[] fWeigths)
    {
        var left = (float[])fWeigths.Clone();
        var result = new List<int>(left.Length);
        var alike = false;
        while (result.Count < left.Length)
        {
            if (Sum(left) == 0)
            {
                if (alike)
                {
                    break;
                }

                Array.Fill(left, 1);
                alike = true;
            }

            var index = RandomIntByWeightNew(fixedSeed, left);
            left[index] = 0;
            result.Add(index);
        }

        return result;
    }

    /// <summary>Tries one percentage after the other; -1 when none comes true.</summary>
    public int RandomIntByPercentage(bool fixedSeed, float[] fWeigths) => Array.FindIndex(fWeigths, chance => chance >= RandomInt(1, 101));

    private static float Sum(float[] weights)
    {
        var sum = 0f;
        foreach (var weight in weights)
        {
            sum += weight;
        }

        return sum;
    }
}
