/*
 * Explodes a bomb as a single circular blow. DoExplode marks the state, shows the effect, strikes
 * what stands within the radius and then destroys the bomb; the range level picks both effect and
 * radius. SendAttack filters the colliders found, and Hit builds the damage for each target from
 * the thrower's damage and the bomb's own bonuses.
 */
namespace GameLogic;

public class NormalBombData : BombData
{
    /// <summary>Radius by range level.</summary>
    public FP[] range;

    /// <summary>Share of the thrower's damage.</summary>
    public FP inheritDamageRatio = FP.One;

    public DamageData damage = new();
    public ShowBombFXData boomFX;

    /// <summary>
    /// A level past the end of the list takes the last radius; without a list the radius is 0.
    /// </summary>
    public FP GetRange(int level) => range.AtLevel(level);
}

/// <summary>One blow all around.</summary>
public class NormalBomb : Bomb, IConfiguredBy<NormalBombData>
{
    private static readonly int hurtBox = PhysicsLayers.NameToLayer("HurtBox");
    private readonly List<LSCollider2D> reached = [];

    private readonly Attacker attacker = new(0, FP.Zero);

    public new NormalBombData Data => (NormalBombData)base.Data;

    /// <summary>
    /// Scales the whole sum in Hit, DamageEnhance included.
    /// </summary>
    protected virtual FP ExplodeDamageRatio => FP.One;

    protected override void DoExplode()
    {
        CurrentState = BombState.Explode;
        GameManager.ShowFX(BodyPosition, Scene, Data.boomFX.ToFXData(RangeLevel), LSVector2.zero);
        SendAttack(Data.GetRange(RangeLevel));
        DungeonUnitManager.Destroy(this);
    }

    private void SendAttack(FP range)
    {
        foreach (var collider in Scene.PhysicsWorld.OverlapCircleAll(BodyPosition, range, GameManager.HitboxLayerMask, reached))
        {
            // A target may own several colliders in the circle, so the attacker is asked last
            // whether this one may be hit again.
            if (collider.layer == hurtBox && collider.GetInParent<IDestructible>(true) is { } target
                && Attacker.IsEnemy(target, Data.damage.friendDmgType, Owner, AttackGroupMask) && attacker.IsAttackTargetIntervalEnd(target))
            {
                Hit(target);
            }
        }
    }

    private void Hit(IDestructible target)
    {
        var damage = Data.damage.CreateEntity(Owner, this);
        // A thrower's damage of 10 at a share of 0.5 with a DamageEnhance of 3 gives 5 + 3 = 8;
        // the share does not touch the bonus.
        damage.value = LSMath.Whole(SetDamageData.value * Data.inheritDamageRatio) + DamageEnhance;
        damage.value = LSMath.Whole(damage.value * ExplodeDamageRatio);
        damage.DamageRatio += DamageRatio;
        damage.FromType = DamageFromType.Bomb;
        damage.BreakChunk = true;
        var info = AttackInfo.Default(SetDamageData);
        info.damage = damage;
        info.direction = (target.BodyPosition - BodyPosition).normalized;
        attacker.Attack(target, info);
    }
}

/// <summary>The same with a record of its own.</summary>
public abstract class NormalBomb<TData> : NormalBomb, IConfiguredBy<TData> where TData : NormalBombData
{
    public new TData Data => (TData)base.Data;
}
