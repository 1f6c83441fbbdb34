namespace GameLogic;

/// <summary>The ground decides how fast a hero picks up speed and how far it glides.</summary>
public partial class Player
{
    private GroundMaterial currentGroundMaterial;
    private bool showSlowDownFX;

    /// <summary>Units a second.</summary>
    public LSVector2 Velocity { get; set; }

    /// <summary>Where the player wants to go: a unit vector, or zero.</summary>
    public LSVector2 MoveDirection { get; set; }

    /// <summary>Factor on the hero's speed while it moves.</summary>
    public FP MoveRatio { get; set; } = 1;

    /// <summary>How far the stick is pushed. Only walking reads it: who attacks before his first step has none yet, and moves all the same.</summary>
    public FP MoveScale { get; set; } = 1;

    public GroundMaterial CurrentGroundMaterial
    {
        get => ignoreSpecialGround.IsTrue
            ? GroundMaterialDatabase.Instance.Get(GroundMaterialDatabase.GroundID)
            : PoolGround ?? currentGroundMaterial;
        set => currentGroundMaterial = value;
    }

    public bool ShowSlowFX
    {
        get => showSlowDownFX;
        set
        {
            if (showSlowDownFX != value)
            {
                showSlowDownFX = value;
                ShowFXOnBody(GameConfig.Instance.slowDownFX, value, LSVector2.zero, null, true);
            }
        }
    }

    public override void UpdateLogicGuessPosition(bool hasFrameData, FP deltaTime)
    {
        if (!hasFrameData)
        {
            // The guess is for the eye alone: running into a wall in it must not stop the hero.
            var velocity = Velocity;
            Foot.MoveLogicGuessPosition(deltaTime);
            Velocity = velocity;
        }

        Foot.UpdateViewPosition(hasFrameData, deltaTime);
    }

    public void OnFootMoveBlock(bool block, LSCollider2D horizonalBlock, LSCollider2D verticalCollider)
    {
        if (block)
        {
            Velocity = new LSVector2(horizonalBlock != null ? FP.Zero : Velocity.x, verticalCollider != null ? FP.Zero : Velocity.y);
        }
    }

    private void Move(FP deltaTime)
    {
        if (blockMove.IsTrue)
        {
            return;
        }

        var ground = FindGround();
        ShowSlowFX = InSlowDown || ground.speedCut > FP.Zero;
        var free = Attr.GetFinalSpeed(!IsGhost);
        if (MoveDirection == LSVector2.zero)
        {
            var cap = LSMath.Min(LSMath.Max(Attr.ClampSpeed - ground.speedCut, FP.Zero), free);
            Velocity = Velocity.normalized * LSMath.Clamp(Velocity.magnitude - deltaTime * ground.friction, FP.Zero, cap);
        }
        else
        {
            var cap = LSMath.Min(LSMath.Max(Attr.ClampSpeed * MoveScale - ground.speedCut, FP.Zero), free * MoveRatio);
            var wanted = Velocity + MoveDirection * (ground.acceleration * deltaTime);
            Velocity = wanted.normalized * LSMath.Clamp(wanted.magnitude, FP.Zero, cap);
        }

        FootMove(Velocity * deltaTime, false);
    }

    private GroundMaterial FindGround()
    {
        var grounds = GroundMaterialDatabase.Instance;
        currentGroundMaterial = grounds.Get(Scene.GetGridId(Position));
        return CurrentGroundMaterial ?? (currentGroundMaterial = grounds.ObstacleMaterial);
    }
}
