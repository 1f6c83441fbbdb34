/*
 * Turns a stored sound into the sample path and volume to play, either fixed or drawn by weight.
 * AudioDatabase.InitInstance must run before random sounds are asked for, since it has SetRanges
 * lay out the draws that GetPlayData and Pick rely on. Until then a random sound yields an empty
 * result.
 */
namespace GameLogic;

/// <summary>A sample to play now and how loud.</summary>
public struct PlayAudioData
{
    public string path;
    public float volume;
}

public abstract class AudioData : IDatabaseItem
{
    public string name;

    public virtual int DataId { get; set; }

    public abstract PlayAudioData GetPlayData();
}

/// <summary>One sample.</summary>
public class AudioSimpleData : AudioData
{
    public string path;
    public float volume = 1;

    public override PlayAudioData GetPlayData() => new() { path = path, volume = volume };
}

public struct AudioRandomDataItem
{
    public string path;

    /// <summary>Weight among the others.</summary>
    public int probability;

    // The draws that give this item, both ends included.
    internal int RangeMin { get; set; }
    internal int RangeMax { get; set; }
}

/// <summary>One of several samples by weight. Heard only, so chance here does not touch the run.</summary>
public class AudioRandomData : AudioData
{
    public AudioRandomDataItem[] data = [];
    public float volume = 1;

    /// <summary>
    /// The highest draw, one less than the sum of the weights; -1 means that nothing can be drawn.
    /// </summary>
    public int RandomDataMaxRange { get; private set; } = -1;

#pragma warning disable RS0030 // Only the one who hears it draws.
    public override PlayAudioData GetPlayData() => RandomDataMaxRange < 0 ? default : Pick(Random.Shared.Next(RandomDataMaxRange + 1));
#pragma warning restore RS0030

    /// <summary>
    /// A draw outside the ranges gives the default, with a null path and volume 0.
    /// </summary>
    public PlayAudioData Pick(int draw)
    {
        foreach (var item in data)
        {
            if (item.RangeMin <= draw && draw <= item.RangeMax)
            {
                return new PlayAudioData { path = item.path, volume = volume };
            }
        }

        return default;
    }

    /// <summary>
    /// Lays the weights end to end from 0. Weights 3, 0 and 2 give the ranges 0 to 2, -1 to -1 and
    /// 3 to 4, with a highest draw of 4, so the items come in 3, 0 and 2 of 5 draws. Weights must
    /// not be negative, and a change to them needs another call.
    /// </summary>
    internal void SetRanges()
    {
        var total = -1;
        for (var i = 0; i < data.Length; i++)
        {
            var weight = data[i].probability;
            // Written through the array index because the items are structs; a local copy would
            // lose the range.
            data[i].RangeMin = weight == 0 ? -1 : total + 1;
            total += weight;
            data[i].RangeMax = weight == 0 ? -1 : total;
        }

        RandomDataMaxRange = total;
    }
}

public sealed partial class AudioDatabase
{
    public override void InitInstance()
    {
        foreach (var (_, item) in objects)
        {
            (item as AudioRandomData)?.SetRanges();
        }
    }
}
