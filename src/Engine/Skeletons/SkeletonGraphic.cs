using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>A skeleton on a screen, standing on the lower edge of its area. It moves on while the game is paused.</summary>
public sealed class SkeletonGraphic : Graphic
{
    private SkeletonPlayer player;
    private SkeletonData data;

    /// <summary>The name or resource path of its data.</summary>
    public string Skeleton
    {
        set => Data = SkeletonData.Load(value);
    }

    public SkeletonData Data
    {
        get => data;
        set
        {
            data = value;
            Initialize();
        }
    }

    /// <summary>The skin after the next start; the skeleton's first one when it has none of that name.</summary>
    public string InitialSkinName { get; set; } = "";

    /// <summary>What it plays after the next start.</summary>
    public string StartingAnimation { get; set; } = "";

    /// <summary>Do animations repeat?</summary>
    public bool StartingLoop { get; set; } = true;

    /// <summary>Times its size in the battle.</summary>
    public float Zoom { get; set; } = 1;

    public SkeletonPlayer Player => player ??= CreatePlayer();

    /// <summary>Begins anew with its data, skin and starting animation. What listened to the old state is forgotten.</summary>
    public void Initialize() => player = null;

    public void PlayAnimation(string name) => Player?.State.SetAnimation(0, name, StartingLoop);

    public override void Draw(UIPainter painter, Rect area)
    {
        if (Player == null)
        {
            return;
        }

        var look = Painted;
        look.Tint = look.Tint.WithAlpha(look.Tint.A * painter.Alpha);
        var scale = 100 * Zoom;
        Player.Draw(painter.List, new Matrix3x2(scale, 0, 0, scale, area.Center.X, area.Y) * painter.Matrix, look);
    }

    protected internal override void OnCloned(Component source) => Initialize();

    protected internal override void Update() => Player?.Update(GameTime.UnscaledDelta);

    private SkeletonPlayer CreatePlayer()
    {
        if (data == null)
        {
            return null;
        }

        var made = new SkeletonPlayer(data);
        made.Skeleton.Skin = data.FindSkin(InitialSkinName);
        if (StartingAnimation.Length > 0)
        {
            made.State.SetAnimation(0, StartingAnimation, StartingLoop);
        }

        return made;
    }
}
