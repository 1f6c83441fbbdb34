using System;
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Leads the planets past while their list is dragged: the chosen one large in front, its neighbours small at the edges.</summary>
public sealed class PlanetOrbit : Component
{
    /// <summary>Where a neighbour waits, between the doors at the edge and the planet in front, and where those behind it are out of sight.</summary>
    private static readonly Vector2 beside = new(300, -345);
    private static readonly Vector2 hidden = new(1000, -380);

    /// <summary>The planet in front, from the middle of the orbit.</summary>
    private static readonly Vector2 front = new(-13, -14);

    private const float BesideSize = 0.3f;

    public PlanetSlot[] planetSlots;

    private ScrollRect list;

    private int count = 1;

    /// <summary>Planets on the list, each a page of it.</summary>
    public int Count
    {
        get => count;
        set
        {
            count = value;
            var pages = list.Content.Transform;
            for (var i = 0; i < pages.ChildCount; i++)
            {
                pages.GetChild(i).GameObject.SetActive(i < count);
            }
        }
    }

    protected override void Awake() => list = GetComponent<ScrollRect>();

    protected override void LateUpdate()
    {
        var place = list.NormalizedPosition.X * (Count - 1);
        for (var i = 0; i < planetSlots.Length; i++)
        {
            var (way, away) = (i - place, Math.Abs(i - place));
            var shown = i < Count && away < 1.95f;
            planetSlots[i].GameObject.SetActive(shown);
            if (!shown)
            {
                continue;
            }

            var near = Math.Min(away, 1);
            var side = Vector2.Lerp(front, beside, near * near * (3 - 2 * near));
            side = Vector2.Lerp(side, hidden, Math.Max(away - 1, 0));
            planetSlots[i].GetComponent<UIRect>().Position = way < 0 ? side with { X = -side.X + 2 * front.X * (1 - near) } : side;
            planetSlots[i].Transform.LocalScale = new Vector2(1 + (BesideSize - 1) * near);
        }
    }
}
