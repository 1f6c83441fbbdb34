namespace GameLogic;

/// <summary>Beams on all sides of a point that turn together. They end by themselves, whatever becomes of their maker.</summary>
public sealed class LaserFan
{
    private readonly List<Laser> lasers = [];
    private readonly DungeonUnit owner;
    private readonly Func<LSVector2> center;
    private readonly FP turnPerSecond;

    /// <param name="owner">In whose room and on whose side they are; they turn in its frames.</param>
    /// <param name="turnPerSecond">Degrees, counter-clockwise.</param>
    public LaserFan(LaserData data, DungeonUnit owner, LSVector2 first, int number, FP turnPerSecond, TransmitDamageData damage, Func<LSVector2> center)
    {
        (this.owner, this.center, this.turnPerSecond) = (owner, center, turnPerSecond);
        for (var i = 0; i < number; i++)
        {
            var direction = MethodExtension.RotateDirection(first, (FP)360 / number * i);
            lasers.Add(data.CreateLaser(center(), owner.Scene, owner, direction, damage));
        }
    }

    /// <summary>Lets them be seen for a while and burn for the rest of the time.</summary>
    /// <param name="duration">Seconds in all.</param>
    public void Burn(FP prepare, FP duration, Action onEnd)
    {
        lasers.ForEach(static laser => laser.CurrenState = Laser.LaserState.Prepare);
        if (prepare > FP.Zero)
        {
            LogicTimer.Get().Start(prepare.AsFloat(), _ => Attack());
        }
        else
        {
            Attack();
        }

        LogicTimer.Get().Start(duration.AsFloat(), _ =>
        {
            owner.onUpdate -= Turn;
            Drop();
            onEnd?.Invoke();
        });
    }

    private void Drop()
    {
        lasers.ForEach(static laser => laser.DoDestory());
        lasers.Clear();
    }

    private void Attack()
    {
        lasers.ForEach(static laser => laser.CurrenState = Laser.LaserState.Attacking);
        owner.onUpdate += Turn;
    }

    private void Turn(FP deltaTime)
    {
        foreach (var laser in lasers)
        {
            if (laser.Scene != owner.Scene)
            {
                // Out of their room no wall would stop them, and they would burn nobody.
                Drop();
                return;
            }

            laser.SetStartPointAndDirection(center(), MethodExtension.RotateDirection(laser.StartDirection, turnPerSecond * deltaTime));
        }
    }
}
