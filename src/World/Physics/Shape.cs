namespace Lockstead.Physics2D;

/// <summary>A convex shape in its own frame.</summary>
public abstract class Shape;
