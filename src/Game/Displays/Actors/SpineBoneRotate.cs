/*
 * Adds an aiming turn to chosen bones of a skeleton. SetBonesByUseWeapon picks the bone names,
 * Bind resolves them and subscribes to the skeleton's UpdateLocal, and UpdateAimDir stores facing
 * and aim. The turn itself is applied only in UpdateLocal, whenever the skeleton raises that
 * event. UnBind must follow each Bind, or the handler stays subscribed.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Turns the arms that hold the weapon toward the aim, on top of what the animation does.</summary>
public sealed class SpineBoneRotate : Component
{
    public string[] boneForSingleWeapon = [];
    public string[] boneForTwoHandWeapon = [];

    /// <summary>Farthest turn to either side.</summary>
    public float maxDegree = 45;

    private readonly List<Bone> rotateBones = [];
    private string[] currentBones = [];
    private FaceDirection face = FaceDirection.Up;
    private Vector2 aimDirection;
    private SkeletonAnimation skeletonAnimation;

    /// <param name="reset">Looks the bones up at once.</param>
    public void SetBonesByUseWeapon(bool twoHand, bool reset)
    {
        currentBones = twoHand ? boneForTwoHandWeapon : boneForSingleWeapon;
        if (reset)
        {
            FindFinalRotateBones();
        }
    }

    public void Bind(SkeletonAnimation skeleton)
    {
        skeletonAnimation = skeleton;
        FindFinalRotateBones();
        skeleton.UpdateLocal += UpdateLocal;
    }

    public void UnBind()
    {
        if (skeletonAnimation == null)
        {
            GameObject.ErrorOutGameObjectPathName("SpineBoneRotate UnBind");
            return;
        }

        skeletonAnimation.UpdateLocal -= UpdateLocal;
        skeletonAnimation = null;
        rotateBones.Clear();
    }

    public void UpdateAimDir(FaceDirection newFace, Vector2 direction)
    {
        face = newFace;
        // Zero is kept as it is, because normalizing it would give NaN; UpdateLocal reads it as no
        // aim.
        aimDirection = direction == Vector2.Zero ? Vector2.Zero : Vector2.Normalize(direction);
    }

    public void UpdateLocal(Skeleton skeleton)
    {
        if (aimDirection == Vector2.Zero)
        {
            return;
        }

        var from = face.ToVector().ToVector2();
        // Signed angle from the facing to the aim, from cross and dot product. Facing (1, 0) and
        // aiming at (0, 1) gives Atan2(1, 0), or 90 degrees, which the default limit cuts to 45.
        var angle = MathF.Atan2(from.X * aimDirection.Y - from.Y * aimDirection.X, Vector2.Dot(from, aimDirection)) * (180 / MathF.PI);
        angle = Math.Clamp(angle, -maxDegree, maxDegree);

        // A mirrored figure turns the other way round.
        var sign = skeleton.FlipX ? -1 : 1;
        foreach (var bone in rotateBones)
        {
            bone.Rotation += angle * sign;
        }
    }

    private void FindFinalRotateBones()
    {
        rotateBones.Clear();
        foreach (var name in currentBones)
        {
            // Names that the skeleton lacks are skipped, and without a bound skeleton the list
            // stays empty until Bind fills it.
            if (skeletonAnimation?.Skeleton.FindBone(name) is { } bone)
            {
                rotateBones.Add(bone);
            }
        }
    }
}
