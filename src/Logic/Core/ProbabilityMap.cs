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
        var hits = (LSMath.Clamp01(newProbability) * Size).AsInt();
        for (var i = 0; i < Size; i++)
        {
            probabilityMap[i] = i < hits;
        }

        Shuffle();
    }

    /// <summary>Mixes a bag that is used up as it lies; asked first by those who must not refill it.</summary>
    public void ShuffleIfSpent()
    {
        if (currentIndex >= Size)
        {
            Shuffle();
        }
    }

    private void Shuffle()
    {
        currentIndex = 0;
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

    /// <summary>The bag as it stands, for what must go on with it after a checkpoint.</summary>
    public void Save(Dictionary<string, object> data)
    {
        data[nameof(probability)] = probability;
        data[nameof(probabilityMap)] = new List<bool>(probabilityMap);
        data[nameof(currentIndex)] = currentIndex;
    }

    /// <summary>Keeps the fresh bag when none was saved.</summary>
    public void Restore(Dictionary<string, object> data)
    {
        List<bool> slots = null;
        data.Read(nameof(probabilityMap), ref slots);
        if (slots is { Count: Size })
        {
            slots.CopyTo(probabilityMap);
            data.Read(nameof(probability), ref probability);
            data.Read(nameof(currentIndex), ref currentIndex);
        }
    }
}
