using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using CommonUtility;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>
/// What lies in the dark beside a room: the rest of the house, as one would guess it on this planet. It stands in rows like
/// storeys, as faint as masonry, and fainter the farther it is from the room.
/// </summary>
public sealed class Surroundings : Renderer
{
    /// <summary>In units to each side, for the widest window.</summary>
    public const float Reach = 40;

    /// <summary>No window is so high that more is seen above and below a room.</summary>
    private const float ReachUp = 12;

    private const float RowHeight = 2.9f;

    // How far things reach from the height of their row.
    private const float MostAbove = 2.3f;
    private const float MostBelow = 1.3f;

    /// <summary>Pictures that each planet has for it. The first ones stand on something that goes on to the next, or to the room.</summary>
    private const int Pictures = 12;
    private const int Standing = 8;
    private const float GoesOn = 0.85f;

    /// <summary>The picture whose last copy is farthest away comes next, give or take so many units.</summary>
    private const float Disorder = 4;

    private const float FadeLength = 11;
    private const float Faintest = 0.3f;

    private static readonly List<Surroundings> all = [];
    private static int changes;

    private readonly List<Thing> things = [];
    private readonly List<Thing> shown = [];
    private Rect[] room = [];
    private Vector2 seenAt;
    private int seenChanges = -1;

    public override Rect Bounds => new Rect(-Reach, -Reach, 2 * Reach, 2 * Reach).Transform(Transform.WorldMatrix);

    /// <summary>Chosen by the room's name, so that all players see the same.</summary>
    public void Fill(string roomName, RoomView view)
    {
        var folder = $"surroundings/{view.Theme}/";
        var link = Sprites.Get(folder + "link");
        var pictures = Enumerable.Range(1, Pictures).Select(number => Sprites.Get(folder + number)).ToArray();
        var chance = new Random((int)Crc32.Compute(roomName));
        room = [.. view.Floor.Select(area => new Rect(area.X, area.Y, area.Width, area.Height + view.CellSize))];
        var (lowest, highest) = (room.Min(static area => area.Y) - ReachUp, room.Max(static area => area.Max.Y) + ReachUp);
        for (var y = lowest + RowHeight * chance.NextSingle(); y < highest; y += RowHeight * Between(0.92f, 1.12f))
        {
            var beside = Array.FindAll(room, area => area.Y < y + MostAbove && area.Max.Y > y - MostBelow);
            var walls = Array.FindAll(beside, area => area.Y < y && area.Max.Y > y);
            FillRow(y, -1, beside.Min(static area => (float?)area.X), walls.Min(static area => (float?)area.X));
            FillRow(y, 1, beside.Max(static area => (float?)area.Max.X), walls.Max(static area => (float?)area.Max.X));
        }

        // From the room outwards, or from the middle.
        void FillRow(float y, int side, float? start, float? wall)
        {
            var end = start == wall ? wall : null;
            for (var x = (start ?? 0) + side * Gap(); MathF.Abs(x) < Reach; x += side * Gap())
            {
                var index = Choose(new Vector2(x, y));
                var (picture, facing) = (pictures[index], chance.Next(2) == 0 ? 1 : -1);
                var width = picture.Max.X - picture.Min.X;
                var area = new Rect(side > 0 ? x : x - width, y + picture.Min.Y, width, picture.Max.Y - picture.Min.Y);
                var look = Look.Tinted(Color.White.WithAlpha(float.Clamp(1.15f - DistanceTo(area.Center) / FadeLength, Faintest, 1)));
                if (index < Standing && end is { } from && chance.NextSingle() < GoesOn)
                {
                    things.Add(new Thing(link, new Matrix3x2(x - from, 0, 0, 1, from, y), look, area));
                }

                things.Add(new Thing(picture, new Matrix3x2(facing, 0, 0, 1, area.Center.X - facing * (picture.Min.X + picture.Max.X) / 2, y), look, area));
                x += side * width;
                end = index < Standing ? x : null;
            }
        }

        int Choose(Vector2 at)
        {
            Span<float> ways = stackalloc float[Pictures];
            ways.Fill(Reach);
            foreach (var thing in things)
            {
                if (Array.IndexOf(pictures, thing.Sprite) is >= 0 and var index)
                {
                    ways[index] = MathF.Min(ways[index], Vector2.Distance(thing.Area.Center, at));
                }
            }

            var best = 0;
            for (var i = 0; i < Pictures; i++)
            {
                ways[i] += Disorder * chance.NextSingle();
                best = ways[i] > ways[best] ? i : best;
            }

            return best;
        }

        float Gap() => Between(0.5f, 1.7f);

        float Between(float least, float most) => float.Lerp(least, most, chance.NextSingle());
    }

    public override void Draw(DrawList list)
    {
        var world = Transform.WorldMatrix;
        if (world.Translation != seenAt)
        {
            seenAt = world.Translation;
            changes++;
        }

        if (seenChanges != changes)
        {
            seenChanges = changes;
            LeaveToOthers();
        }

        foreach (var thing in shown)
        {
            list.Quad(thing.Sprite, thing.Place * world, thing.Look);
        }
    }

    protected override void OnEnable()
    {
        all.Add(this);
        changes++;
    }

    protected override void OnDisable()
    {
        all.Remove(this);
        changes++;
    }

    /// <summary>Several rooms may be seen together; what is nearer to another one is the other's.</summary>
    private void LeaveToOthers()
    {
        shown.Clear();
        shown.EnsureCapacity(things.Count);
        foreach (var thing in things)
        {
            if (!IsOfAnother(thing.Area))
            {
                shown.Add(thing);
            }
        }
    }

    /// <summary>Asked for each thing: a condition for the list would be an object each time.</summary>
    private bool IsOfAnother(Rect area)
    {
        foreach (var other in all)
        {
            if (other != this && (other.IsNearer(this, area.Min) || other.IsNearer(this, area.Max)))
            {
                return true;
            }
        }

        return false;
    }

    private bool IsNearer(Surroundings owner, Vector2 at) => DistanceTo(at + owner.Transform.WorldMatrix.Translation - Transform.WorldMatrix.Translation) <= owner.DistanceTo(at);

    private float DistanceTo(Vector2 at)
    {
        var least = float.MaxValue;
        foreach (var area in room)
        {
            least = MathF.Min(least, Vector2.Distance(at, Vector2.Clamp(at, area.Min, area.Max)));
        }

        return least;
    }

    /// <param name="Area">Of the picture; a link has that of the thing which it leads to.</param>
    private readonly record struct Thing(Sprite Sprite, Matrix3x2 Place, Look Look, Rect Area);
}
