namespace OvPathfinding;

/// <summary>A wish for a path between two world positions, over the ground types of the mask.</summary>
public readonly record struct RequestPathOption(Vector2 From, Vector2 To, uint RequestCollisionMask);
