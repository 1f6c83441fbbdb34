namespace GameLogic;

public class BlackHoleBombData : NormalBombData
{
    /// <summary>Pull in units a second.</summary>
    public FP force = 2;

    public FP blackHoleRange = 5;
}

/// <summary>Pulls monsters toward itself until it explodes, and hits harder the more it holds.</summary>
public class BlackHoleBomb : NormalBomb<BlackHoleBombData>
{
    private const float ratioPerActor = 0.2f;

    private bool sucking;
    private int lastTimeSuckActorCount;

    protected override FP ExplodeDamageRatio => 1 + ratioPerActor * Math.Max(0, lastTimeSuckActorCount - 1);

    public override void Start()
    {
        sucking = true;
        base.Start();
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (!sucking)
        {
            return;
        }

        lastTimeSuckActorCount = 0;
        foreach (var monster in Scene.monsters)
        {
            if (GravityPull.Reaches(this, monster, Data.blackHoleRange, Data.damage.friendDmgType))
            {
                GravityPull.SuckActor(this, monster, Data.force * deltaTime);
                lastTimeSuckActorCount++;
            }
        }
    }

    protected override void DoExplode()
    {
        base.DoExplode();
        sucking = false;
    }
}

/// <summary>The pull of black holes, of bombs and of projectiles.</summary>
internal static class GravityPull
{
    public static bool Reaches(DungeonUnit puller, Actor target, FP range, FriendDamageType friendDmgType) =>
        !target.MarkDestroy && LSVector2.Distance(puller.BodyPosition, target.BodyPosition) <= range
        && Attacker.IsEnemy(target, friendDmgType, puller.Owner, puller.AttackGroupMask);

    /// <summary>Moves a target by a step toward the puller, never beyond it.</summary>
    public static void SuckActor(DungeonUnit puller, Actor target, FP step)
    {
        if (target is Monster monster)
        {
            step *= LSMath.Clamp01(FP.One - monster.Attr.forceReduceRate);
        }

        if (step > FP.Zero)
        {
            var way = puller.BodyPosition - target.BodyPosition;
            target.FootMove(way.magnitude <= step ? way : way.normalized * step, true);
        }
    }
}
