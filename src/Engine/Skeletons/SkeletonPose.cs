using System;

namespace Gravenmoor.Engine;

/// <summary>
/// Lays the playing animations over the pose at rest. A new animation takes over from the pose last shown, whatever
/// made that one, so that nothing jumps however often animations are exchanged.
/// </summary>
internal sealed class SkeletonPose
{
    private const int Channels = 6;

    private readonly Skeleton skeleton;
    private readonly float[] shown, before, target;
    private float mixTime, mixDuration;
    private bool stale = true;

    public SkeletonPose(Skeleton skeleton)
    {
        this.skeleton = skeleton;
        var size = skeleton.Bones.Length * Channels;
        (shown, before, target) = (new float[size], new float[size], new float[size]);
    }

    /// <summary>The pose shown last is too old to start from.</summary>
    public void Forget() => (stale, mixDuration) = (true, 0);

    public void Apply(AnimationState state, float deltaTime)
    {
        mixTime += deltaTime;
        if (state.PendingMix >= 0)
        {
            shown.CopyTo(before, 0);
            (mixTime, mixDuration) = (0, stale ? 0 : state.PendingMix);
            state.PendingMix = -1;
        }

        stale = false;
        skeleton.SetToRest(state.GetCurrent(0)?.Animation?.View ?? skeleton.View);
        Array.Clear(target);
        for (var i = 0; i < state.TrackCount; i++)
        {
            if (state.GetCurrent(i) is { Animation: not null } entry)
            {
                Add(entry);
            }
        }

        if (mixTime < mixDuration)
        {
            var share = mixTime / mixDuration;
            share *= 2 - share;
            for (var i = 0; i < target.Length; i++)
            {
                // Turns go the short way: a figure that has rolled once round does not roll back.
                var way = target[i] - before[i];
                way = i % Channels == (int)CurveChannel.Rotation ? MathF.IEEERemainder(way, 360) : way;
                target[i] -= way * (1 - share);
            }
        }

        target.CopyTo(shown, 0);
        Write();
    }

    private void Add(TrackEntry entry)
    {
        var time = entry.AnimationTime;
        var curves = entry.Animation.Curves;
        if (entry.TrackIndex > 0)
        {
            foreach (var curve in curves)
            {
                target[curve.Bone * Channels + (int)curve.Channel] = 0;
            }
        }

        foreach (var curve in curves)
        {
            target[curve.Bone * Channels + (int)curve.Channel] += curve.At(time);
        }

        foreach (var key in entry.Animation.Attachments)
        {
            if (key.Time <= time)
            {
                skeleton.Show(skeleton.Slots[key.Slot], key.Name);
            }
        }
    }

    private void Write()
    {
        var bones = skeleton.Bones;
        for (int i = 0, at = 0; i < bones.Length; i++, at += Channels)
        {
            var bone = bones[i];
            bone.X += target[at];
            bone.Y += target[at + 1];
            bone.Rotation += target[at + 2];
            bone.ScaleX += target[at + 3];
            bone.ScaleY += target[at + 4];
            bone.Alpha = Math.Max(0, 1 + target[at + 5]) * (bone.Parent?.Alpha ?? 1);
        }
    }
}
