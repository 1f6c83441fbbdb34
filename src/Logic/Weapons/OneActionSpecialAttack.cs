namespace GameLogic;

/// <summary>The base of special attacks that are one action, at whose moment something happens.</summary>
public abstract class OneActionSpecialAttack<TData> : SpecialAttack<TData> where TData : SpecialAttackData
{
    private bool acting;

    public override bool Using => acting;

    protected abstract string Action { get; }

    /// <summary>The action as it is played.</summary>
    protected virtual FinalActionData FinalAction => Action.ToFinalAction();

    /// <summary>Where the hero faced when he began.</summary>
    protected LSVector2 Facing { get; private set; }

    public override void ResetState()
    {
        base.ResetState();
        acting = false;
    }

    public override void SpecialButtonDown(ActorActivityContext context)
    {
        if (!acting)
        {
            acting = true;
            Facing = context.ShouldFaceDirection;
            Owner.OnSpecialAttackWorkBegin(Facing);
            Owner.PlayAction(FinalAction, false, OnShoot, OnActionEnd);
        }
    }

    protected abstract void OnShoot(FinalActionData action);

    private void OnActionEnd(FinalActionData action) => acting = false;
}
