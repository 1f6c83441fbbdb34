using System.Numerics;
using Common;

namespace Gravenmoor.Engine;

/// <summary>A panel, button, tag or card of clay and glaze.</summary>
public sealed class ClayPanel : Graphic
{
    private ClayStyle style;
    private string kind;

    public ClayPanel()
    {
        Hits = true;
        Kind = "panel";
    }

    /// <summary>A name of <see cref="ClayStyle"/>.</summary>
    public string Kind
    {
        get => kind;
        set
        {
            kind = value;
            if (!ClayStyle.TryGet(value, out style))
            {
                Log.Error($"there is no clay \"{value}\"");
                ClayStyle.TryGet("panel", out style);
            }
        }
    }

    /// <summary>Replaces the glaze's own colour.</summary>
    public Color? Glaze { get; set; }

    public bool Pressed { get; set; }

    /// <summary>The mouse is on it.</summary>
    public bool Hovered { get; set; }

    /// <summary>Buttons sink when pressed.</summary>
    public bool IsButton => style.Raised;

    // A button's label stands in the middle of its glaze, not of the foot and the shadow below.
    public override Vector2 ContentOffset => !style.Raised ? Vector2.Zero : Pressed ? new Vector2(0, -ClayStyle.Press / 2) : new Vector2(0, ClayStyle.Press);

    public override void Draw(UIPainter painter, Rect area)
    {
        var look = Painted;
        look.Brightness *= Hovered ? 1.08f : 1;
        Clay.Draw(painter, area, Glaze is { } glaze ? style with { Glaze = glaze } : style, Pressed, look);
    }
}
