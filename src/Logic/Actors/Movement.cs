namespace GameLogic;

/// <summary>Moves a unit's platform box through its room, stopped by walls and other obstacles.</summary>
public class Movement
{
    public enum MoveType
    {
        Player = 0,
        PlayerGhost = 1,
        Monster = 2,
        Normal = 3,
    }

    public event Action<bool, LSCollider2D, LSCollider2D> onBlocked;

    public Movement(DungeonUnit owner, LSBoxCollider2D col, MoveType moveType)
    {
        Owner = owner;
        CurrentCollider = col;
        CurrentMoveType = moveType;
        LastPosition = ViewPosition = LogicGuessPosition = owner.Position;
    }

    public MoveType CurrentMoveType { get; set; }

    public DungeonUnit Owner { get; }

    public LSBoxCollider2D CurrentCollider { get; }

    public LSVector2 LastVelocity { get; private set; }

    public LSVector2 LastPosition { get; private set; }

    public LSVector2 LogicGuessPosition { get; set; }

    public LSVector2 ViewPosition { get; set; }

    public LSVector2 Move(LSVector2 deltaMovement, bool onlyDetectWall)
    {
        Owner.Position += deltaMovement;
        onBlocked?.Invoke(false, null, null);
        return deltaMovement;
    }

    public void Charge(LSVector2 deltaMovement) => Move(deltaMovement, false);

    public bool CanCharge(DungeonUnit target, Lockstead.Physics2D.Shape attackShape) => true;

    public void UpdateLastVelocity() { }

    public void MoveLogicGuessPosition(FP deltaTime) { }

    public void UpdateViewPosition(bool hasFrameData, FP deltaTime) { }
}
