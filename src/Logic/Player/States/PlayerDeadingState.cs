/*
 * Lets a downed hero crawl by input and spawn a configured unit as a strike, once per interval.
 * Each update runs the cooldown down first, then moves, then tries the strike through Think.
 * Invincibility lasts from entry to exit.
 */
namespace GameLogic;

public class PlayerDeadingStateData : PlayerStateData
{
    [ActionRef] public string actionData;
    [Ref(typeof(DynamicUnitDatabase))] public int dynamicUnit;
}

/// <summary>Down and crawling; now and then the hero can still strike.</summary>
public class PlayerDeadingState : PlayerState<PlayerDeadingStateData>
{
    private static readonly FP attackInterval = 10;

    private FP attackCoolDownTime = attackInterval;

    public override ActorLiveState LiveStateType => ActorLiveState.Deading;

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.ResetCrowdControl(false, true);
        // Every entry starts a full interval, so the first strike comes after 10 units of time at
        // the earliest, however long ago the last one was.
        attackCoolDownTime = attackInterval;
        Owner.invincible.SetValue("player_deading", true);
        Play(ConfigData.actionData, true);
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        attackCoolDownTime = LSMath.Max(attackCoolDownTime - deltaTime, FP.Zero);
        // While someone is rescuing him he neither crawls nor strikes, but the cooldown above has
        // already run on.
        if (Owner.Rescuer != null)
        {
            return;
        }

        // A negative degree means no direction is held; 0 is a real direction.
        if (Owner.inputData.moveDegree >= FP.Zero)
        {
            var direction = Player.MoveDegreeToDir(Owner.inputData.moveDegree);
            Owner.FaceToDirection(direction);
            Owner.Foot.Move(direction * (deltaTime * Owner.Attr.GetFinalSpeed(false)), true);
        }

        Think();
    }

    public override void OnExit()
    {
        Owner.invincible.SetValue("player_deading", false);
        Owner.ShowProgressBar(false, FP.One, 1, 1, 1, 1);
        Owner.ShowAmmoProgressBar(false, FP.One);
        base.OnExit();
    }

    protected override void Think()
    {
        if (Owner.CanFire1 && attackCoolDownTime <= FP.Zero)
        {
            attackCoolDownTime = attackInterval;
            Owner.SpawnDynamicUnit(ConfigData.dynamicUnit);
        }
    }
}
