/*
 * Compiles one animation, already read into nested dictionaries of strings, into a
 * SkeletalAnimation for a single view of a skeleton. Compile walks the bones named in the text,
 * turns their channels into curves through Parse and ParseCurve, gathers attachment changes
 * through Shows, and adds the events last. Unknown views, bones, channels, eases and events end in
 * an exception that names them. No state is kept between calls.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using Gravenmoor.Engine;

namespace Gravenmoor.Content.Art;

/// <summary>Turns the text of one animation into curves for each view.</summary>
public static class AnimationSource
{
    /// <summary>The event by which an action knows when its blow falls.</summary>
    public const string Strike = "strike";

    public static SkeletalAnimation Compile(SkeletonData skeleton, Dictionary<string, object> text, int view, float mix)
    {
        var viewName = skeleton.Views[view].Name;
        var animation = new SkeletalAnimation
        {
            View = view,
            Duration = Number(text["time"]),
            Mix = text.TryGetValue("mix", out var own) ? Number(own) : mix,
        };
        // A later entry for the same bone and channel word replaces the earlier one whole, not key
        // by key. The sorting puts the curves in order of bone index, whatever the order of the
        // text.
        var curves = new SortedDictionary<(int Bone, string Channel), Curve[]>();
        var attachments = new List<AttachmentKey>();

        // What is written for one view only comes last, and so takes the place of what holds for all.
        foreach (var (key, value) in text.OrderBy(x => x.Key.Contains('.')))
        {
            // "hand.side" gives hand and side; a plain "hand" counts as written for the view being
            // compiled, so it is not skipped below.
            var (boneName, ownView) = key.Split('.', 2) is [var before, var after] ? (before, after) : (key, viewName);
            // This stands before the skip, so that a misspelled view fails whichever view is being
            // compiled.
            if (!SkeletonSource.Views.Contains(ownView))
            {
                throw new InvalidDataException($"{key}: a view is {string.Join(", ", SkeletonSource.Views)}");
            }

            if (key is "time" or "mix" or "events" || ownView != viewName)
            {
                continue;
            }

            var bone = skeleton.FindBone(boneName);
            if (bone < 0)
            {
                throw new InvalidDataException($"there is no bone {boneName}");
            }

            foreach (var (channel, keys) in (Dictionary<object, object>)value)
            {
                if ((string)channel == "show")
                {
                    // The slot is looked up by the bone's own name. These keys are gathered, not
                    // replaced: those for all views and those for this one both stay.
                    attachments.AddRange(Shows(skeleton.FindSlot(boneName), (string)keys, viewName));
                }
                else
                {
                    curves[(bone, (string)channel)] = Parse(bone, (string)channel, (string)keys);
                }
            }
        }

        animation.Curves = curves.Values.SelectMany(x => x).ToArray();
        // The sort is stable, so of two keys at the same time the one written for this view only
        // stays behind the general one.
        animation.Attachments = attachments.OrderBy(key => key.Time).ToArray();
        if (text.TryGetValue("events", out var events))
        {
            animation.Events = ((Dictionary<object, object>)events).Select(x => new EventKey { Time = Number(x.Key), Name = (string)x.Value }).OrderBy(x => x.Time).ToArray();
            // With nothing but strikes, or no events at all, FirstOrDefault gives null and the
            // pattern does not match.
            if (animation.Events.Select(static key => key.Name).FirstOrDefault(static name => name != Strike) is { } unknown)
            {
                throw new InvalidDataException($"{unknown} is no event: {Strike} is the only one");
            }
        }

        return animation;
    }

    /// <summary>Authors write design pixels, y down, clockwise; the run time counts units, y up, counter-clockwise.</summary>
    private static Curve[] Parse(int bone, string channel, string keys)
    {
        // One channel word may feed two curves from the same keys: a squash of 0.2 becomes 0.2 in
        // ScaleX and -0.2 in ScaleY. A y of 50 becomes -0.5.
        Curve Put(CurveChannel to, float factor) => ParseCurve(bone, to, keys, factor);
        return channel switch
        {
            "x" => [Put(CurveChannel.X, 0.01f)],
            "y" => [Put(CurveChannel.Y, -0.01f)],
            "turn" => [Put(CurveChannel.Rotation, -1)],
            "sx" => [Put(CurveChannel.ScaleX, 1)],
            "sy" => [Put(CurveChannel.ScaleY, 1)],
            "alpha" => [Put(CurveChannel.Alpha, 1)],
            "size" => [Put(CurveChannel.ScaleX, 1), Put(CurveChannel.ScaleY, 1)],
            "squash" => [Put(CurveChannel.ScaleX, 1), Put(CurveChannel.ScaleY, -1)],
            _ => throw new InvalidDataException($"there is no channel {channel}"),
        };
    }

    /// <summary>
    /// Keys are parted by semicolons, each a time, a value and perhaps an ease. "0 0; 0.4 30 soft"
    /// with factor -1 gives times 0 and 0.4 and values 0 and -30. Keys stay in the order written;
    /// they are not sorted here.
    /// </summary>
    private static Curve ParseCurve(int bone, CurveChannel channel, string text, float factor)
    {
        var keys = text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries)
            .Select(key => key.Split(' ', StringSplitOptions.RemoveEmptyEntries)).ToArray();
        return new Curve
        {
            Bone = bone,
            Channel = channel,
            Times = keys.Select(key => Number(key[0])).ToArray(),
            Values = keys.Select(key => Number(key[1]) * factor).ToArray(),
            Eases = keys.Select(key => key.Length > 2 ? Ease(key[2]) : CurveEase.Soft).ToArray(),
        };
    }

    /// <summary>
    /// In "0 sword_*; 0.5 none" the star becomes the view's name, and none becomes the empty name.
    /// </summary>
    private static IEnumerable<AttachmentKey> Shows(int slot, string text, string view) =>
        text.Split(';', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Select(key => key.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            .Select(key => new AttachmentKey { Time = Number(key[0]), Slot = slot, Name = key[1] == "none" ? "" : key[1].Replace("*", view) });

    private static CurveEase Ease(string text) => Enum.TryParse<CurveEase>(text, ignoreCase: true, out var ease)
        ? ease
        : throw new FormatException($"there is no ease \"{text}\"; there are {string.Join(", ", Enum.GetNames<CurveEase>()).ToLowerInvariant()}");

    /// <summary>
    /// The invariant culture reads "0.5" alike on every machine. The cast demands that numbers
    /// arrive as text, not yet parsed.
    /// </summary>
    private static float Number(object text) => float.Parse((string)text, CultureInfo.InvariantCulture);
}
