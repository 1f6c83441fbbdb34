namespace Lockstead.Physics2D;

/// <summary>A placed set of shapes.</summary>
public class Body
{
    public LSVector2 Position { get; set; }
}
