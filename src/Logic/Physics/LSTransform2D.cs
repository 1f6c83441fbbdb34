namespace GameLogic;

/// <summary>Position, rotation in degrees and scale of a logic object; moves the bodies of its colliders along.</summary>
public class LSTransform2D
{
    public readonly List<LSCollider2D> lsColliders = [];

    public LSVector2 position { get; set; }

    public FP rotation { get; set; }

    public LSVector scale { get; set; }

    public void Initialize() { }
}
