using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Text.RegularExpressions;
using Gravenmoor.Engine;

namespace Brindlex.Tests;

/// <summary>What a player sees of a window: its texts and pictures, and which of its toggles are lit.</summary>
public sealed class SeenPage
{
    /// <summary>Of the smaller one of two texts.</summary>
    private const float Overlap = 0.2f;

    private readonly GameObject root;
    private readonly List<Label> labels = [];

    /// <param name="atOneTime">Countdowns are compared too, all but their clocks. Otherwise they go on.</param>
    public SeenPage(GameObject page, bool atOneTime = false)
    {
        root = page;
        var (pictures, toggles) = (new List<Image>(), new List<Toggle>());
        page.GetComponentsInChildren(labels);
        page.GetComponentsInChildren(pictures);
        page.GetComponentsInChildren(toggles);
        labels.RemoveAll(label => string.IsNullOrWhiteSpace(label.Text) || !IsSeen(label));
        Lit = string.Join(' ', toggles.Where(static toggle => toggle.IsOn).Select(toggle => PathOf(toggle.GameObject, true)));

        Things =
        [
            .. labels.Select(label => $"{PathOf(label.GameObject)} {(atOneTime ? label.Color : null)} \"{Regex.Replace(label.Text, @"\d+(:\d+)+", "a time")}\"").Where(text => atOneTime || (!text.Contains("time", StringComparison.OrdinalIgnoreCase) && !text.Contains("countDown"))),
            .. pictures.Where(picture => picture.Sprite != null && IsSeen(picture)).Select(picture => $"{PathOf(picture.GameObject)} {picture.Sprite.Name}"),
        ];
    }

    public string Lit { get; }

    public List<string> Things { get; }

    /// <summary>What only one of them shows.</summary>
    public string Difference(SeenPage other) => string.Join('\n', Without(Things, other.Things).Select(static thing => "gone: " + thing).Concat(Without(other.Things, Things).Select(static thing => "new: " + thing)).Take(6));

    public IEnumerable<string> TextsOnOnePlace()
    {
        var areas = labels.ConvertAll(AreaOf);
        for (var i = 0; i < areas.Count; i++)
        {
            for (var j = 0; j < i; j++)
            {
                if (SizeOf(Common(areas[i], areas[j])) > Overlap * Math.Min(SizeOf(areas[i]), SizeOf(areas[j])))
                {
                    yield return $"\"{labels[j].Text}\" and \"{labels[i].Text}\" lie on one place ({PathOf(labels[i].GameObject)})";
                }
            }
        }
    }

    private static List<string> Without(List<string> all, List<string> others)
    {
        var left = new List<string>(all);
        others.ForEach(thing => left.Remove(thing));
        return left;
    }

    private static bool IsSeen(Graphic graphic)
    {
        var alpha = graphic.Color.A;
        for (var at = graphic.Transform; at != null; at = at.Parent)
        {
            alpha *= at.GameObject.GetComponent<UIGroup>()?.Alpha ?? 1;
        }

        return alpha > 0.05f;
    }

    private static Rect AreaOf(Label label)
    {
        var area = label.Covers(label.GetComponent<UIRect>().Rect).Transform(label.Transform.WorldMatrix);
        for (var at = label.Transform.Parent; at != null; at = at.Parent)
        {
            area = at.GameObject.GetComponent<Mask>() is { Enabled: true } ? Common(area, at.GameObject.GetComponent<UIRect>().Rect.Transform(at.WorldMatrix)) : area;
        }

        return area;
    }

    private static Rect Common(Rect one, Rect other)
    {
        var corner = Vector2.Max(one.Min, other.Min);
        var size = Vector2.Max(Vector2.Zero, Vector2.Min(one.Max, other.Max) - corner);
        return new Rect(corner.X, corner.Y, size.X, size.Y);
    }

    private static float SizeOf(Rect area) => area.Width * area.Height;

    private string PathOf(GameObject part, bool exactly = false)
    {
        var path = "";
        for (var at = part.Transform; at != null && at.GameObject != root; at = at.Parent)
        {
            path = $"/{at.GameObject.Name}{(exactly ? at.SiblingIndex : "")}{path}";
        }

        return path;
    }
}
