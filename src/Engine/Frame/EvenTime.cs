using System;

namespace Gravenmoor.Engine;

/// <summary>
/// A screen shows its pictures at even times, but the clock is read a little early or late for each of them. Counted so, what moves evenly
/// would shiver: each picture counts for as long as it is usually seen, or for twice that if the one before was late.
/// </summary>
public sealed class EvenTime
{
    /// <summary>The share of a picture's time by which the clock may be off.</summary>
    private const float Tolerance = 0.3f;

    /// <summary>So many unusual pictures in a row are the usual ones from now on.</summary>
    private const int Change = 10;

    /// <summary>So many pictures are remembered.</summary>
    private const int Memory = 50;

    private float usual = 1 / 60f;
    private int learned;
    private int unusual;

    /// <summary>Measured, but not counted yet.</summary>
    private float rest;

    /// <param name="measured">Seconds since the last picture.</param>
    public float Next(float measured)
    {
        var off = measured / MathF.Max(1, MathF.Round(measured / usual)) - usual;
        unusual = MathF.Abs(off) > usual * Tolerance ? unusual + 1 : 0;
        if (unusual == 0)
        {
            learned = Math.Min(learned + 1, Memory);
            usual += off / learned;
        }
        else if (unusual == Change)
        {
            (usual, learned) = (measured, 1);
        }

        rest += measured;
        var even = usual * MathF.Max(1, MathF.Round(rest / usual));
        var counted = MathF.Abs(rest - even) > usual * Tolerance ? rest : even + (rest - even) * 0.05f;
        rest -= counted;
        return counted;
    }
}
