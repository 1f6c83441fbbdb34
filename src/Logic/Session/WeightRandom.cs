/*
 * Draws indices at random in proportion to their weights, without putting them back: weights 2 and
 * 1 give, in three draws, index 0 twice and index 1 once, in random order.
 */
namespace GameLogic;

/// <summary>A bag with as many lots of each index as its weight; refilled when empty.</summary>
public class WeightRandom
{
    private readonly int[] originWeights;
    private int[] nowWeights;

    public WeightRandom(int[] weights)
    {
        originWeights = weights;
        Reset();
    }

    public void Reset()
    {
        // A copy, since Random counts the lots down and the next refill needs the full weights.
        nowWeights = (int[])originWeights.Clone();
        if (!Array.Exists(nowWeights, weight => weight >= 1))
        {
            throw new InvalidOperationException("All Random Weight <= 0");
        }
    }

    public int Random()
    {
        var sum = Sum();
        if (sum < 1)
        {
            Reset();
            sum = Sum();
        }

        // For weights 2, 0, 3 a rest of 3 becomes 1, 1, then -2 and picks index 2; a weight of 0
        // cannot bring rest down to 0, so it is not drawn.
        var rest = LSRandom.Range(1, sum + 1);
        for (var i = 0; i < nowWeights.Length; i++)
        {
            rest -= nowWeights[i];
            if (rest <= 0)
            {
                nowWeights[i]--;
                return i;
            }
        }

        return -1;
    }

    private int Sum()
    {
        var sum = 0;
        foreach (var weight in nowWeights)
        {
            sum += weight;
        }

        return sum;
    }
}
