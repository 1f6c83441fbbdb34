namespace Lockstead.Physics2D;

public static class Settings
{
    public static readonly FP Epsilon = 1.1920929e-07f;

    /// <summary>Skin around polygons and chains: shapes this close count as touching.</summary>
    public static readonly FP PolygonRadius = (FP)2 * (FP)0.005f;

    /// <summary>How far a body moves before the search tree hears of it.</summary>
    public static readonly FP AABBExtension = 0.01f;

    public const int MaxPolygonVertices = 64;

    internal static readonly FP TouchTolerance = (FP)10 * Epsilon;
}
