/*
 * Builds the smallest skeleton that the tests of this namespace need, in memory and without a
 * file. Skeleton takes the animations that Turn makes, so a test can work out each expected angle
 * by hand.
 */
using System.Linq;

namespace Gravenmoor.Engine.Tests.Skeletons;

/// <summary>A root with one arm that shows a picture; its animations turn the arm evenly to an angle.</summary>
internal static class Sample
{
    public static SkeletonData Skeleton(params SkeletalAnimation[] animations)
    {
        var data = new SkeletonData
        {
            Name = "sample",
            BoneNames = ["root", "arm"],
            BoneParents = [-1, 0],
            SlotNames = ["arm"],
            SlotBones = [1],
            Views = [new SkeletonView { Name = "front", Bones = [default, new BonePlace { Y = 1 }], Attachments = ["hand"], DrawOrder = [0] }],
        };
        var skin = new Skin("default");
        // The key "hand" has to equal the attachment name in the view, and 0 is the index of the
        // only slot.
        skin.AddAttachment(0, "hand", new Attachment("base/hand", new AtlasRegion { Name = "base/hand", SpriteName = "" }));
        data.Skins.Add(skin);
        data.Animations.AddRange(animations);
        data.ReloadCustomData();
        return data;
    }

    /// <summary>
    /// The angle runs in a straight line from 0: 90 degrees in 1 second are 45 at 0.5. Each number
    /// after the mix becomes an event named "e" at that time.
    /// </summary>
    public static SkeletalAnimation Turn(string name, float duration, float degrees, float mix = 0, params float[] events) => new()
    {
        Name = name,
        Duration = duration,
        Mix = mix,
        Curves = [new Curve { Bone = 1, Channel = CurveChannel.Rotation, Times = [0, duration], Values = [0, degrees], Eases = [CurveEase.Line, CurveEase.Line] }],
        Events = events.Select(time => new EventKey { Time = time, Name = "e" }).ToArray(),
    };
}
