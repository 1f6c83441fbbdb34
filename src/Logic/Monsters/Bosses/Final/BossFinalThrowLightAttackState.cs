namespace GameLogic;

public class BossFinalThrowLightAttackStateData : MonsterStateData
{
    /// <summary>Where the first light lands, from the middle of the room, like the next one.</summary>
    public LSVector2 startPoint;

    /// <summary>The rows go toward it.</summary>
    public LSVector2 roomCenterOffset;

    /// <summary>Seconds between two rows.</summary>
    [SetIt("only the first light falls")] public FP interval;

    /// <summary>Rows widen until they have so many lights.</summary>
    public FP maxNum;

    /// <summary>From one row to the next.</summary>
    public FP dirOffset;

    /// <summary>From one light of a row to the next.</summary>
    public FP verticalOffset;

    [Ref(typeof(ProjectileDatabase))] public int light;
    public RangeAttackActionData actionData;
}

/// <summary>Lights fall row by row in a diamond across the room, also while the boss does something else by then.</summary>
public class BossFinalThrowLightAttackState : MonsterState<BossFinalThrowLightAttackStateData>
{
    private static readonly FP quarter = 90;

    private TimerTask shootTask;
    private FireMode fireMode;
    private LSVector2 startPoint;
    private LSVector2 direction;
    private LSVector2 verticalDir;

    public override void OnEnter()
    {
        base.OnEnter();
        Owner.PlayAction(ConfigData.actionData.ToFinalData(), false, OnShoot, Finish);
        Owner.FaceToDirection(Owner.GetActivityContext(false).ShouldFaceDirection);
        startPoint = Owner.Scene.WorldOffset + ConfigData.startPoint;
        fireMode = new FireModeThrowData { fallThrough = true }.CreateEntity();
        direction = (ConfigData.roomCenterOffset - ConfigData.startPoint).normalized;
        verticalDir = MethodExtension.RotateDirection(direction, quarter);
    }

    public override void OnDestroy()
    {
        base.OnDestroy();
        shootTask?.Stop();
        shootTask = null;
    }

    private void OnShoot(FinalActionData action)
    {
        var damage = Owner.GetTransmitDamage(true, false);
        Throw(startPoint, damage);
        var (row, side) = (0, 0);
        shootTask = LogicTimer.Get().Start(ConfigData.interval.AsFloat(), ConfigData.interval.AsFloat(), task =>
        {
            row++;
            var width = 2 * row + 1;
            side += width < ConfigData.maxNum ? 1 : -1;
            ThrowRow(startPoint + direction * ConfigData.dirOffset * row, side, damage);
            if (width > ConfigData.maxNum && side <= 0)
            {
                task.Stop();
            }
        });
    }

    private void ThrowRow(LSVector2 middle, int side, in TransmitDamageData damage)
    {
        Throw(middle, damage);
        for (var i = 1; i <= side; i++)
        {
            var step = verticalDir * ConfigData.verticalOffset * i;
            Throw(middle + step, damage);
            Throw(middle - step, damage);
        }
    }

    private void Throw(LSVector2 place, in TransmitDamageData damage) => fireMode.Shoot(ConfigData.light, Owner.AttackAnchor, place, damage);
}
