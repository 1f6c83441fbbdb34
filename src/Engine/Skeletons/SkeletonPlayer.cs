using System;
using System.Collections.Generic;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>A skeleton with its animations, posed and drawn wherever its owner wants it: in the world or on a screen.</summary>
public sealed class SkeletonPlayer
{
    private readonly SkeletonPose pose;

    public SkeletonPlayer(SkeletonData data)
    {
        Data = data;
        Skeleton = new Skeleton(data);
        State = new AnimationState(data);
        pose = new SkeletonPose(Skeleton);
    }

    public SkeletonData Data { get; }
    public Skeleton Skeleton { get; }
    public AnimationState State { get; }
    public CustomDisplayAttachments Attachments { get; } = new();

    /// <summary>Draws a pale rim round the whole figure.</summary>
    public bool Rim { get; set; }

    /// <summary>Between posing and world transforms: the place to turn bones on top of the animation.</summary>
    public event Action<Skeleton> UpdateLocal;

    /// <summary>Lets time pass; without posing the animations go on but nothing is computed for the eye.</summary>
    public void Update(float deltaTime, bool posing = true)
    {
        State.Update(deltaTime);
        if (!posing)
        {
            pose.Forget();
            return;
        }

        pose.Apply(State, deltaTime);
        UpdateLocal?.Invoke(Skeleton);
        Skeleton.UpdateWorld();
    }

    /// <summary>How far the figure reaches from its root to each side and up, in the pose of now.</summary>
    public Vector2 Measure()
    {
        var reach = Vector2.Zero;
        foreach (var slot in Skeleton.Slots)
        {
            if (slot.Attachment?.Sprite is { } sprite)
            {
                var place = slot.Attachment.Placement * slot.Bone.World;
                reach = Vector2.Max(reach, Vector2.Abs(Vector2.Transform(sprite.Min, place)));
                reach = Vector2.Max(reach, Vector2.Abs(Vector2.Transform(sprite.Max, place)));
            }
        }

        return reach;
    }

    public void Draw(DrawList list, in Matrix3x2 matrix, in Look look)
    {
        if (Rim)
        {
            Draw(list, matrix, look, rim: true);
        }

        Draw(list, matrix, look, rim: false);
    }

    /// <summary>The pictures of which the figure is made now, from the back to the front; light and shadow are none.</summary>
    public void GetPictures(List<(Sprite Sprite, Matrix3x2 Place)> into, in Matrix3x2 matrix)
    {
        foreach (var index in Skeleton.DrawOrder)
        {
            var slot = Skeleton.Slots[index];
            if (slot.Attachment != null && slot.Bone.Alpha > 0 && Attachments.Resolve(slot.Attachment) is { Sprite: { } sprite, Region.Additive: false } attachment
                && !attachment.Region.SpriteName.Contains("shadow", StringComparison.Ordinal))
            {
                into.Add((sprite, attachment.Placement * slot.Bone.World * matrix));
            }
        }
    }

    private void Draw(DrawList list, in Matrix3x2 matrix, in Look look, bool rim)
    {
        foreach (var index in Skeleton.DrawOrder)
        {
            var slot = Skeleton.Slots[index];
            if (slot.Attachment == null || slot.Bone.Alpha <= 0)
            {
                continue;
            }

            var attachment = Attachments.Resolve(slot.Attachment);
            var sprite = rim ? attachment.RimSprite : attachment.Sprite;
            if (sprite != null)
            {
                var tinted = look;
                tinted.Tint *= attachment.Color.WithAlpha(attachment.Color.A * slot.Bone.Alpha);
                tinted.Additive |= attachment.Region.Additive;
                list.Quad(sprite, attachment.Placement * slot.Bone.World * matrix, tinted);
            }
        }
    }
}
