namespace GameLogic;

/// <summary>A bag of 100 answers: a probability of 0.3 says yes exactly 30 times in every 100 draws.</summary>
public class ProbabilityMap
{
    public const int Size = 100;

    private readonly bool[] probabilityMap = new bool[Size];
    private int currentIndex;
    private FP probability;

    public void GenerateProbabilityMap(FP newProbability)
    {
        probability = newProbability;
        currentIndex = 0;
        var hits = (LSMath.Clamp01(newProbability) * Size).AsInt();
        for (var i = 0; i < Size; i++)
        {
            probabilityMap[i] = i < hits;
        }

        for (var i = 0; i < Size; i++)
        {
            var other = LSRandom.Range(0, Size);
            (probabilityMap[i], probabilityMap[other]) = (probabilityMap[other], probabilityMap[i]);
        }
    }

    public bool shouldTakeEffect()
    {
        if (currentIndex >= Size)
        {
            SyncBinFile.WriteBin(TraceTags.ProbabilityMapRegenerated, probability.RawValue);
            GenerateProbabilityMap(probability);
        }

        return probabilityMap[currentIndex++];
    }
}
