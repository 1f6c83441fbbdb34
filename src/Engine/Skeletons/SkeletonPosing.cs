using System;
using System.Collections.Generic;
using Common;

namespace Gravenmoor.Engine;

/// <summary>Poses every skeleton of the scene once a frame, after all updates.</summary>
internal static class SkeletonPosing
{
    private static readonly Action step = Step;
    private static readonly List<SkeletonAnimation> skeletons = new();
    private static readonly HashSet<SkeletonAnimation> known = new();
    private static bool stepping;

    public static void Add(SkeletonAnimation skeleton)
    {
        if (!stepping)
        {
            // A new run forgets the frame's steps, so that the first skeleton of it has to ask again.
            App.Off(Stage.Posing, step);
            App.On(Stage.Posing, step);
        }

        if (known.Add(skeleton))
        {
            skeletons.Add(skeleton);
        }
    }

    private static void Step()
    {
        stepping = true;
        TrackBinFile.BeginSample();
        try
        {
            var kept = 0;
            for (var i = 0; i < skeletons.Count; i++)
            {
                var skeleton = skeletons[i];
                if (skeleton.Alive && skeleton.IsActiveAndEnabled)
                {
                    skeletons[kept++] = skeleton;
                    skeleton.Advance(GameTime.Delta);
                }
                else
                {
                    known.Remove(skeleton);
                }
            }

            skeletons.RemoveRange(kept, skeletons.Count - kept);
        }
        finally
        {
            stepping = false;
            TrackBinFile.EndSample(TrackSample.SkeletonUpdate);
        }
    }
}
