/*
 * Plays one action whose strike starts a repeating timer, and each tick throws one projectile
 * along a line whose direction is fixed at that strike. The count of throws made so far sets the
 * distance of the next. The action has no end callback: Throw itself stops the timer after the
 * last one and makes the machine think.
 */
namespace GameLogic;

public class MonsterLineThrowAttackStateData : MonsterStateData
{
    public RangeAttackActionData actionData;
    public FireModeThrowData fireMode = new();
    [Ref(typeof(ProjectileDatabase))] public int bulletID;

    /// <summary>Seconds between two throws.</summary>
    [SetIt("without time between them nothing is thrown")]
    public FP interval = FP.Half;

    public int num = 3;

    /// <summary>From one landing point to the next.</summary>
    public FP distance = FP.One;
}

/// <summary>A row of throws from the monster toward where its target stood, each farther than the one before.</summary>
public class MonsterLineThrowAttackState : MonsterAttackState<MonsterLineThrowAttackStateData>
{
    private FireMode fireMode;
    private TimerTask timer;
    private int count;
    private LSVector2 targetPoint;

    public override void OnLoad()
    {
        base.OnLoad();
        fireMode = ConfigData.fireMode.CreateEntity();
    }

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.FaceToDirection(Owner.GetActivityContext(false).ShouldFaceDirection);
        count = 0;
        Owner.PlayAction(ConfigData.actionData.ToFinalData(), false, OnShoot, null);
        // Without a target, a point one unit ahead of the body gives the direction.
        targetPoint = Owner.AimTarget is { } target ? target.Position : Owner.BodyPosition + Owner.FaceDir.ToVector().normalized;
    }

    public override void OnExit()
    {
        // Leaving early ends the row; otherwise the timer would go on throwing.
        timer?.Stop();
        timer = null;
        base.OnExit();
    }

    private Action<FinalActionData> OnShoot => field ??= _ =>
    {
        // Only the direction counts, so the target's distance does not change where the throws
        // land.
        var way = (targetPoint - Owner.AttackAnchor).normalized;
        timer = LogicTimer.Get().Start(0, ConfigData.interval.AsFloat(), _ => Throw(way));
    };

    private void Throw(LSVector2 way)
    {
        // A tick during a freeze is not counted, so the throw is put off and not lost.
        if (Owner.InFreeze)
        {
            return;
        }

        var start = Owner.AttackAnchor;
        var damage = Owner.GetTransmitDamage(true, false);
        // The count starts at 0, so with a distance of 1 and a num of 3 the throws aim 0, 1 and 2
        // units from the anchor.
        fireMode.Shoot(ConfigData.bulletID, start, start + way * count * ConfigData.distance, damage);
        count++;
        if (count >= ConfigData.num)
        {
            timer?.Stop();
            FSM.Think(true);
        }
    }
}
