using System.Collections.Generic;

namespace OvPathfinding;

/// <summary>A cost group: walkable cells that cost the same to enter. Its key in the map is their ground type.</summary>
public readonly record struct CoordsCanPass(float cost, List<Coordinate> coords);
