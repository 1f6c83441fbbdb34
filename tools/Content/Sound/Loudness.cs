using System;

namespace Gravenmoor.Content.Sounds;

/// <summary>How loud samples are to the ear, and bringing them all to the same.</summary>
public static class Loudness
{
    /// <summary>What every sound is brought to; its volume says how far it stays below.</summary>
    public const float Level = 0.17f;

    // A peak may stand this far above full scale before it is bent back.
    private const float Drive = 1.5f;

    // Neither the ear nor small speakers make much of the depth in a blow. A hum that lasts covers the music with it.
    private const int DepthOfBlows = 200;
    private const int DepthOfHums = 40;

    /// <summary>The loudest tenth of a second, without the depth that does not count.</summary>
    public static float Of(ReadOnlySpan<float> samples, bool lasts = false)
    {
        const int window = Synthesizer.Rate / 10;
        var ease = 1 - MathF.Exp(-MathF.Tau * (lasts ? DepthOfHums : DepthOfBlows) / Synthesizer.Rate);
        float deep = 0, deeper = 0, most = 0;
        var heard = new float[samples.Length];
        var sum = 0.0;
        for (var i = 0; i < samples.Length; i++)
        {
            deep += (samples[i] - deep) * ease;
            var value = samples[i] - deep;
            deeper += (value - deeper) * ease;
            value -= deeper;
            heard[i] = value * value;
            sum += heard[i] - (i >= window ? heard[i - window] : 0);
            most = Math.Max(most, (float)sum);
        }

        return MathF.Sqrt(most / window);
    }

    /// <summary>Brings them to the common loudness; what would stand out beyond full scale is bent, never cut.</summary>
    public static void Even(float[] samples, bool lasts = false)
    {
        var peak = 0.0001f;
        foreach (var sample in samples)
        {
            peak = Math.Max(peak, Math.Abs(sample));
        }

        var gain = Math.Min(Level / Math.Max(0.0001f, Of(samples, lasts)), Drive / peak);
        for (var i = 0; i < samples.Length; i++)
        {
            samples[i] = MathF.Tanh(samples[i] * gain);
        }
    }
}
