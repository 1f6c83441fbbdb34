namespace GameLogic;

public class SpecialAttackParryData : SpecialAttackData
{
    [ActionRef] public string parryAction;

    /// <summary>Seconds from the press for which the shield is up.</summary>
    public FP parryDuration = 0.2f;

    /// <summary>For every attack that it takes.</summary>
    public ShowFXData blockFX;
}

/// <summary>A shield before the hero for a moment; it blocks what comes against the hero's facing.</summary>
public class SpecialAttackParry : SpecialAttack<SpecialAttackParryData>
{
    /// <summary>It has blocked something. Shields come and go with the weapon in hand; the attack stays.</summary>
    public event Action<AttackInfo> onBlock;

    private static readonly FP sizeRatio = 1.1f;

    /// <summary>How far the shield stands before the body: what comes must meet it first.</summary>
    private static readonly FP ahead = 0.2f;

    private bool shieldEnd = true;
    private LSVector2 direction;

    public Shield Shield { get; private set; }

    public override bool Using => !shieldEnd;

    private LSVector2 ShieldPosition => Owner.Position + direction * ahead;

    public override void OnStart()
    {
        base.OnStart();
        Shield = CreateShield();
        Shield.heldByHand = true;
        Shield.onBlockAttack += OnShieldBlock;
        shieldEnd = true;
    }

    public override void OnDestroy()
    {
        Shield.onBlockAttack -= OnShieldBlock;
        Shield.DoDestroy();
        Shield = null;
        base.OnDestroy();
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        if (Shield.IsEnable)
        {
            Shield.UpdatePosition(ShieldPosition, Owner.Scale);
        }
    }

    public override void ResetState()
    {
        base.ResetState();
        EnableShield(false);
        shieldEnd = true;
    }

    public override void SpecialButtonDown(ActorActivityContext context)
    {
        if (!shieldEnd)
        {
            return;
        }

        direction = context.ShouldFaceDirection;
        Owner.OnSpecialAttackWorkBegin(direction);
        shieldEnd = false;
        var action = Data.parryAction.ToFinalAction();
        action.fireDelay = Data.parryDuration;
        Owner.PlayAction(action, false, ActorRotateToAimDirectionType.RotateOnStart, direction, _ => EnableShield(false), _ => shieldEnd = true);
        Owner.FaceToDirection(direction);
        EnableShield(true);
    }

    public override void OnAttackerClearOwner(Attacker attacker) => attacker.ClearAttackTargetTimeList(Shield);

    private void EnableShield(bool enable) => Shield.SetEnable(enable, ShieldPosition, Owner.FaceDir, Owner.Scale);

    /// <summary>A little larger than the hurt box. A hero's first weapon is there before its body, so the record tells the size.</summary>
    private Shield CreateShield() => Owner.Data.hurtBoxData switch
    {
        BoxCollider2DData box => Shield.CreateShield(Owner, box.offset, box.size * sizeRatio),
        CircleCollider2DData circle => Shield.CreateShield(Owner, circle.offset, circle.radius * sizeRatio),
        _ => Shield.CreateShield(Owner, LSVector2.zero, FP.One),
    };

    private void OnShieldBlock(bool success, Shield shield, AttackInfo info)
    {
        if (success)
        {
            GameManager.ShowFX(Owner.BodyPosition, Owner.Scene, Data.blockFX, Owner.FaceDir.ToVector());
            onBlock?.Invoke(info);
        }
    }
}
