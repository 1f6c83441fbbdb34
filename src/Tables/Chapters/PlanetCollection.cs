namespace Brindlex.Table;

/// <summary>The planets in campaign order. Chapters are numbered on from one planet to the next.</summary>
[Table(nameof(Planet))]
public partial class PlanetCollection
{
    public int Planet { get; set; }
    public string PlanetNameKey { get; set; }
    public int ChapterCount { get; set; }
    public string PlanetIconPath { get; set; }
    public string PlanetDescKey { get; set; }
}
