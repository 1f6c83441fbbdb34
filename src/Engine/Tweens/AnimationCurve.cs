/*
 * Blends between the two keys round the time as a cubic Hermite curve; before the first key and
 * after the last their values hold. Keys must come in ascending time, as the scan stops at the
 * first later one.
 */
namespace Gravenmoor.Engine;

/// <summary>A value over time through keys, each with its slope on both sides.</summary>
public sealed class AnimationCurve(params (float Time, float Value, float In, float Out)[] keys)
{
    public float Evaluate(float time)
    {
        if (keys.Length == 0)
        {
            return 0;
        }

        var next = 0;
        // A key at exactly this time counts as passed, so length below is above zero.
        while (next < keys.Length && keys[next].Time <= time)
        {
            next++;
        }

        if (next == 0 || next == keys.Length)
        {
            return next == 0 ? keys[0].Value : keys[^1].Value;
        }

        var (from, to) = (keys[next - 1], keys[next]);
        var length = to.Time - from.Time;
        var t = (time - from.Time) / length;
        var (t2, t3) = (t * t, t * t * t);
        return (2 * t3 - 3 * t2 + 1) * from.Value + (t3 - 2 * t2 + t) * length * from.Out + (3 * t2 - 2 * t3) * to.Value + (t3 - t2) * length * to.In;
    }
}
