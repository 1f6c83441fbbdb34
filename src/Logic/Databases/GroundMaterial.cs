namespace GameLogic;

/// <summary>What a floor is made of, and how a player moves on it.</summary>
public class GroundMaterial : IDatabaseItem
{
    public string name;
    public bool walkable = true;

    /// <summary>Counts only for ground that can be walked on.</summary>
    public bool flyable = true;

    public FP cost;
    public FP acceleration;
    public FP friction;
    public FP speedCut;

    public virtual int DataId { get; set; }
}

public sealed partial class GroundMaterialDatabase
{
    public const int GroundID = 1;
    public const int ObstacleGroundID = 0;

    /// <summary>No ground at all: outside the map, or blocked.</summary>
    public GroundMaterial ObstacleMaterial { get; private set; }

    /// <summary>Bits of the materials that can be walked on, by id.</summary>
    public int GroundMask { get; private set; }

    public int GroundFlyMask { get; private set; }

    public int AllPassMask { get; private set; }

    public override void InitInstance()
    {
        AssignDataID();
        foreach (var (id, material) in objects)
        {
            if (material.walkable)
            {
                GroundMask |= 1 << id;
                GroundFlyMask |= material.flyable ? 1 << id : 0;
            }
        }

        AllPassMask = GroundFlyMask;
        ObstacleMaterial = new GroundMaterial { name = "block", walkable = false, flyable = false, acceleration = 9999, friction = 9999, cost = 99999 };
    }
}
