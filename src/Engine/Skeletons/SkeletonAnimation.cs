using System;
using System.Collections.Generic;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>A skeleton in the world.</summary>
public sealed partial class SkeletonAnimation : Renderer
{
    private SkeletonData data;
    private SkeletonPlayer player;

    // Half the width, and the height, of the area in which the figure counts as seen; 0 until it is measured.
    private Vector2 reach;
    private string animationName = "";
    private string initialSkinName = "";

    public float timeScale = 1;
    public Color tintColor = Color.White;

    public SkeletonData Data
    {
        get => data;
        set
        {
            data = value;
            player = null;
            reach = default;
        }
    }

    public SkeletonPlayer Player => player ??= CreatePlayer();
    public Skeleton Skeleton => Player.Skeleton;
    public AnimationState State => Player.State;
    public PropertyBlock PropBlock { get; private set; } = new();
    public CustomDisplayAttachments customDisplayAttachments => Player.Attachments;

    /// <summary>Between posing and world transforms.</summary>
    public event Action<Skeleton> UpdateLocal
    {
        add => Player.UpdateLocal += value;
        remove => Player.UpdateLocal -= value;
    }

    /// <summary>Hidden: time goes on, but nothing is posed or drawn.</summary>
    public bool InPerformanceMode { get; set; }

    public string InitialSkinName
    {
        get => initialSkinName;
        set
        {
            initialSkinName = value ?? "";
            if (player != null)
            {
                SetSkin(initialSkinName);
            }
        }
    }

    /// <summary>Does the next animation that is set repeat?</summary>
    public bool Loop { get; set; }

    /// <summary>The animation of track 0. It starts anew only when the name changes; an empty name clears the track.</summary>
    public string AnimationName
    {
        get => animationName;
        set
        {
            value ??= "";
            if (value == animationName)
            {
                return;
            }

            animationName = value;
            if (player != null)
            {
                Play(value, Loop);
            }
        }
    }

    public override Rect Bounds
    {
        get
        {
            if (reach.X == 0)
            {
                // Leaps and blows reach beyond the pose at rest.
                reach = Player.Measure() * 1.5f + new Vector2(0.6f);
            }

            return Rect.FromCorners(new Vector2(-reach.X, -reach.X / 2), reach).Transform(Transform.WorldMatrix);
        }
    }

    public void SetSkin(string name) => Skeleton.Skin = Data.FindSkin(name);

    /// <summary>Starts the animation even when it already plays.</summary>
    public void ForceSetAnimation(string name, bool looping)
    {
        Loop = looping;
        Play(name, looping);
    }

    /// <summary>Lets time pass and poses at once, as every frame does.</summary>
    public void Advance(float deltaTime) => Player.Update(deltaTime * timeScale, !InPerformanceMode);

    /// <summary>The pictures that it is made of, with their places in the world.</summary>
    public void GetPictures(List<(Sprite Sprite, Matrix3x2 Place)> into) => Player.GetPictures(into, Transform.WorldMatrix);

    public override void Draw(DrawList list)
    {
        if (InPerformanceMode || Data == null)
        {
            return;
        }

        PropBlock.SetColor("_Color", tintColor);
        Common.TrackBinFile.BeginSample();
        Player.Draw(list, Transform.WorldMatrix, PropBlock.Apply(Look));
        Common.TrackBinFile.EndSample(Common.TrackSample.SkeletonDraw);
    }

    protected internal override void OnEnable() => SkeletonPosing.Add(this);

    protected internal override void OnCloned(Component source)
    {
        var other = (SkeletonAnimation)source;
        PropBlock = new PropertyBlock();
        player = null;
        if (other.player != null)
        {
            other.player.Attachments.CopyTo(Player.Attachments);
        }
    }

    private void Play(string name, bool looping)
    {
        if (string.IsNullOrEmpty(name))
        {
            State.ClearTrack(0);
        }
        else
        {
            State.SetAnimation(0, name, looping);
        }
    }

    private SkeletonPlayer CreatePlayer()
    {
        var made = new SkeletonPlayer(Data ?? SkeletonData.Nothing);
        made.Skeleton.Skin = made.Data.FindSkin(initialSkinName);
        if (animationName.Length > 0)
        {
            made.State.SetAnimation(0, animationName, Loop);
        }

        return made;
    }
}
