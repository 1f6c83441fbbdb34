using System;
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A broken planet: the pieces that are mended hold together, the others drift round its glowing core.</summary>
public sealed class PlanetView : Graphic
{
    public const int Pieces = 6;

    /// <summary>Width of a whole planet in its pictures.</summary>
    private const float Diameter = 566;
    private const float LooseScale = 0.93f;
    private const float GlowSize = 460;

    /// <summary>Where each loose piece lies round the middle, y up, and by how many degrees it is turned.</summary>
    private static readonly (Vector2 Place, float Turn)[] loose =
    [
        (new Vector2(8, 83), -3), (new Vector2(77, 31), 6), (new Vector2(68, -49), -5),
        (new Vector2(4, -83), 4), (new Vector2(-72, -42), -3), (new Vector2(-68, 48), 6),
    ];

    private readonly Sprite[] pieces = new Sprite[Pieces];
    private readonly Sprite[] mended = new Sprite[Pieces];
    private Sprite core;
    private Sprite glow;
    private string art;
    private float shown = -1;

    /// <summary>Folder of its pictures.</summary>
    public string Art
    {
        get => art;
        set
        {
            if (art == value)
            {
                return;
            }

            art = value;
            core = Sprites.Get("planets/core");
            glow = Sprites.Get("effects/glow");
            for (var i = 0; i < Pieces; i++)
            {
                pieces[i] = Sprites.Get($"{art}/piece_{i + 1}");
                mended[i] = Sprites.Get($"{art}/mended_{i + 1}");
            }
        }
    }

    /// <summary>How many of the six pieces hold together.</summary>
    public int Mended { get; set; }

    public override void Draw(UIPainter painter, Rect area)
    {
        if (core == null)
        {
            return;
        }

        // A piece that was just mended glides into its place.
        shown = shown < 0 ? Mended : shown + (Mended - shown) * Math.Min(1, GameTime.UnscaledDelta * 1.5f);
        shown = MathF.Abs(Mended - shown) < 0.01f ? Mended : shown;
        var whole = (int)shown;
        var toArea = Matrix3x2.CreateScale(Math.Min(area.Width, area.Height) / Diameter) * Matrix3x2.CreateTranslation(area.Center) * painter.Matrix;
        var look = Painted;
        look.Tint = look.Tint.WithAlpha(look.Tint.A * painter.Alpha);
        if (whole < Pieces)
        {
            Part(core, Matrix3x2.CreateScale(1.02f + 0.02f * Wave(1.7f, 0)));
        }

        for (var i = Pieces - 1; i >= whole; i--)
        {
            // The next one to mend is half home already.
            var away = i == whole ? 0.5f * (1 - (shown - whole)) : 1;
            var (place, turn) = loose[i];
            var floating = new Vector2(Wave(0.6f, i), Wave(0.8f, i * 2)) * 5;
            Part(pieces[i], Matrix3x2.CreateScale(1 + (LooseScale - 1) * away)
                * Matrix3x2.CreateRotation((turn + Wave(0.5f, i * 3)) * away * MathF.PI / 180)
                * Matrix3x2.CreateTranslation((place + floating) * away));
        }

        if (whole > 0)
        {
            Part(mended[whole - 1], Matrix3x2.Identity);
        }

        if (whole < Pieces)
        {
            look = (look with { Additive = true }).Tinted(Palette.Marigold.WithAlpha(0.55f + 0.1f * Wave(1.7f, 0)));
            Part(glow, Matrix3x2.CreateScale(GlowSize / glow.Size.X));
        }

        void Part(Sprite sprite, in Matrix3x2 place) => painter.List.Quad(sprite, Matrix3x2.CreateScale(100) * place * toArea, look);
    }

    protected override void OnDisable() => shown = -1;

    private static float Wave(float speed, float phase) => MathF.Sin((float)GameTime.UnscaledNow * speed + phase);
}
