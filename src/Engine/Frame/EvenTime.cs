using System;

namespace Gravenmoor.Engine;

/// <summary>
/// A screen shows its pictures at even times, but the clock is read a little early or late for each of them. Counted so, what moves evenly
/// would shiver: each picture counts for as long as it is usually seen, or for twice that if the one before was late. Screens of a variable
/// rate show a picture when it is ready; there the clock is right.
/// </summary>
public sealed class EvenTime
{
    /// <summary>The share of a picture's time by which the clock may be off.</summary>
    private const float Tolerance = 0.3f;

    /// <summary>So many unusual pictures in a row are the usual ones from now on.</summary>
    private const int Change = 10;

    /// <summary>So many pictures are remembered.</summary>
    private const int Memory = 50;

    /// <summary>The share of what is wrong that each picture makes good.</summary>
    private const float Correction = 0.05f;

    private float usual = 1 / 60f;
    private int learned;
    private int unusual;

    /// <summary>Measured, but not counted yet.</summary>
    private float rest;

    /// <summary>How far the clock is from where even pictures would have it.</summary>
    private float astray;
    private int sinceAstray;

    /// <summary>So many pictures more count as measured.</summary>
    private int asMeasured;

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

        var even = usual * MathF.Max(1, MathF.Round((measured + astray) / usual));
        astray = (astray + measured - even) * (1 - Correction);
        sinceAstray = Math.Min(sinceAstray + 1, Memory);
        var isEven = asMeasured == 0;
        asMeasured = Math.Max(0, asMeasured - 1);
        if (MathF.Abs(astray) > usual * Tolerance)
        {
            // A single one may have taken long. If it happens again soon, they do not come at even times.
            (isEven, asMeasured) = (false, sinceAstray < Memory ? learned : 0);
            (astray, sinceAstray) = (0, 0);
        }

        var counted = (isEven ? even : measured) + rest * Correction;
        rest += measured - counted;
        return counted;
    }
}
