/*
 * Places rectangles on a page of fixed size by tracking the upper outline of what is already
 * there. TryPlace tries the left edge of each step through Fits, takes the lowest spot, and has
 * Raise lift the outline over it.
 */
using System.Collections.Generic;

namespace Gravenmoor.Content.Art;

/// <summary>Packs rectangles into one page, each as low as the ones already there allow.</summary>
public sealed class Skyline
{
    private readonly int width, height;
    /// <summary>
    /// Ordered by X and without gaps from 0 to the page width; Y is the height taken so far.
    /// </summary>
    private readonly List<(int X, int Y, int Width)> steps = new();

    public int UsedHeight { get; private set; }

    public Skyline(int width, int height)
    {
        (this.width, this.height) = (width, height);
        steps.Add((0, 0, width));
    }

    public bool TryPlace(int w, int h, out int x, out int y)
    {
        var best = -1;
        (x, y) = (0, int.MaxValue);
        for (var i = 0; i < steps.Count; i++)
        {
            // Ties go to the leftmost step, as only a smaller top replaces the best.
            if (Fits(i, w, h, out var top) && top < y)
            {
                (best, x, y) = (i, steps[i].X, top);
            }
        }

        if (best < 0)
        {
            return false;
        }

        Raise(best, x, y + h, w);
        UsedHeight = y + h > UsedHeight ? y + h : UsedHeight;
        return true;
    }

    private bool Fits(int index, int w, int h, out int top)
    {
        top = 0;
        if (steps[index].X + w > width)
        {
            return false;
        }

        // The rectangle rests on the highest step below it. The width check above keeps this loop
        // inside the list.
        for (int left = w, i = index; left > 0; i++)
        {
            top = steps[i].Y > top ? steps[i].Y : top;
            left -= steps[i].Width;
        }

        return top + h <= height;
    }

    /// <summary>
    /// Steps under the new one are removed, and the last is cut if it reaches further. On a page 10
    /// wide, placing 4 by 3 turns (0, 0, 10) into (0, 3, 4) and (4, 0, 6).
    /// </summary>
    private void Raise(int index, int x, int y, int w)
    {
        steps.Insert(index, (x, y, w));
        var end = x + w;
        while (index + 1 < steps.Count && steps[index + 1].X < end)
        {
            var next = steps[index + 1];
            steps.RemoveAt(index + 1);
            if (next.X + next.Width > end)
            {
                steps.Insert(index + 1, (end, next.Y, next.X + next.Width - end));
                break;
            }
        }
    }
}
