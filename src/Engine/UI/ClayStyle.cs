using System.Collections.Generic;

namespace Gravenmoor.Engine;

/// <summary>A tile of clay with glaze poured over it.</summary>
/// <param name="Foot">Height of the bare clay below the glaze; 0 for none.</param>
/// <param name="Rim">Width of the ink outline.</param>
/// <param name="Raised">A button: it stands above the ground and sinks when pressed. Its radius and foot are shares of its height.</param>
public readonly record struct ClayStyle(Color Glaze, float Radius, float Foot, float Rim = 5, bool Shine = true, bool Raised = false, Color? Body = null)
{
    /// <summary>How far a button sinks.</summary>
    public const float Press = 6;

    private static readonly Color lockedClay = Color.Hex("#6E6780");

    private static readonly Dictionary<string, ClayStyle> styles = new()
    {
        ["panel"] = new(Palette.Night, 30, 16),
        ["panel-large"] = new(Palette.Night, 40, 20, 6, Shine: false),
        ["panel-boss"] = new(Color.Hex("#4A1030"), 30, 14, 6, Shine: false),
        ["counter"] = new(Palette.Night, 22, 11),
        ["value"] = new(Palette.Night, 22, 11, Shine: false),
        ["speech"] = new(Palette.Bisque, 40, 18, 6, Shine: false),
        ["tile"] = new(Palette.Dusk, 28, 14),
        ["tab-on"] = new(Palette.Celadon, 28, 14, 6),
        ["tab-off"] = new(Palette.Dusk, 28, 14, 6, Shine: false),
        ["slot"] = new(Palette.Deep, 26, 0, 4, Shine: false),
        ["tag-main"] = Tag(Palette.Marigold),
        ["tag-plain"] = Tag(Palette.Bisque),
        ["tag-skill"] = Tag(Palette.Orchid),
        ["tag-time"] = Tag(Palette.Persimmon),
        ["tag-dark"] = Tag(Palette.Night),
        ["main"] = Button(Palette.Marigold),
        ["confirm"] = Button(Palette.Celadon),
        ["second"] = Button(Palette.Dusk),
        ["danger"] = Button(Palette.Persimmon),
        ["info"] = Button(Palette.Cobalt),
        ["locked"] = Button(Color.Hex("#8D84A3")) with { Body = lockedClay },
        ["card-d"] = Card(Palette.Haze),
        ["card-c"] = Card(Palette.CeladonShade),
        ["card-b"] = Card(Palette.CobaltShade),
        ["card-a"] = Card(Palette.OrchidShade),
        ["card-s"] = Card(Color.Hex("#A9481F")),
    };

    public static IReadOnlyCollection<string> Names => styles.Keys;

    public static bool TryGet(string name, out ClayStyle style) => styles.TryGetValue(name ?? "", out style);

    private static ClayStyle Button(Color glaze) => new(glaze, 0.28f, 0.17f, Raised: true);

    private static ClayStyle Card(Color glaze) => new(glaze, 38, 26, 7);

    private static ClayStyle Tag(Color glaze) => new(glaze, 12, 0, 4, Shine: false);
}
