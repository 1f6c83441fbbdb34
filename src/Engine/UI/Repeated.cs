namespace Gravenmoor.Engine;

/// <summary>Draws another widget once more in its own place: above what covers it, and in its own shape.</summary>
public sealed class Repeated : Graphic
{
    public GameObject Of { get; set; }

    public override void Draw(UIPainter painter, Rect area)
    {
        if (Of is { Alive: true, ActiveInHierarchy: true })
        {
            painter.Draw(Of);
        }
    }
}
