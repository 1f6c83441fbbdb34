/*
 * Adds echoes to samples in place, from four feedback delay lines of unequal length that are
 * averaged and scaled by the share.
 */
namespace Gravenmoor.Content.Sounds;

/// <summary>A small, soft room around a sound.</summary>
internal static class Room
{
    private static readonly int[] walls = [1557, 1617, 1491, 1422];

    public static void Add(float[] samples, float share, bool loops)
    {
        // Kept apart until the end, so that each line is fed the dry samples only.
        var echo = new float[samples.Length];
        foreach (var delay in walls)
        {
            var line = new float[delay];
            var at = 0;
            var dull = 0f;

            // The first round of a loop only fills the room.
            for (var round = loops ? 0 : 1; round < 2; round++)
            {
                for (var i = 0; i < samples.Length; i++)
                {
                    var back = line[at];
                    dull += (back - dull) * 0.45f;
                    // Each pass returns duller and at 0.72 of its strength; from 1 on the echoes
                    // would not die away.
                    line[at] = samples[i] + dull * 0.72f;
                    at = (at + 1) % delay;
                    if (round == 1)
                    {
                        echo[i] += back;
                    }
                }
            }
        }

        for (var i = 0; i < samples.Length; i++)
        {
            samples[i] += echo[i] * share / walls.Length;
        }
    }
}
