namespace Gravenmoor.Engine;

/// <summary>Boards of clay on which the rows of a list stand; empty ones fill the rest of the view.</summary>
public sealed class Shelves : Graphic
{
    private const float Thickness = 22;
    private const float Rim = 4;

    private ScrollList list;

    public override void Draw(UIPainter painter, Rect area)
    {
        list ??= GetComponentInParent<ScrollList>();
        var (first, end, step, foot) = list.RowsSeen;
        var top = area.Y + area.Height;
        for (var row = first; row < end; row++)
        {
            var y = top - foot - row * step;
            Board(painter, area, y - Thickness, Thickness, Palette.Ink);
            Board(painter, area, y - Thickness + Rim, Thickness - 2 * Rim, Palette.Clay);
            Board(painter, area, y - 2 * Rim, Rim, Palette.Bisque);
        }
    }

    private void Board(UIPainter painter, Rect area, float y, float height, Color color) =>
        painter.Fill(new Rect(area.X, y, area.Width, height), Look.Tinted(color));
}
