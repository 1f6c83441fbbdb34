/*
 * Moves a growing ball, hurts what its trigger touches and gives it a new heading when a wall
 * stops it. Init prepares the colliders, first heading, end time and damage; Update then grows the
 * ball, moves it and checks for its end. Movement reports walls through onBlocked to OnBlock,
 * which ignores grazing contact and otherwise calls FindNewChargeDir. Running out of time creates
 * an explosion, while losing the owner removes the ball without one.
 */
namespace GameLogic;

public class DURollSnowBallData : DynamicUnitData
{
    public FP moveSpeed = 4;

    /// <summary>Seconds until it bursts; 0 for never.</summary>
    public FP lifeTime = 10;

    public bool destroyIfOwnerDead = true;
    public FP maxScale = 3;
    public FP maxScaleTime = 5;
    public Collider2DData attackCollider;
    public InheritDamage attackDmgInherit = InheritDamage.Default(false);
    public InheritDamage destroyDmgInherit = InheritDamage.Default(false);
    public DamageData attackDmg;
    public BoxCollider2DData moveCollider;
    public ExplodeEffectData destroyEffectData;
}

/// <summary>Rolls about and grows, breaks pillars, turns to a player at every wall, and bursts in the end.</summary>
public class DURollSnowBall : DynamicUnit<DURollSnowBallData>
{
    private const int rightAngle = 90;
    /// <summary>
    /// Degrees by which the heading may differ from an axis and still count as running along it.
    /// </summary>
    private const int alongWall = 5;

    private static readonly FP smallest = 1;

    private Attacker attacker;
    private LSVector2 chargeDir;
    private LSCollider2D attackCollider;
    private Movement foot;
    private FP timeEnd;
    private FP scaleSpeed;
    private DamageData attackDmg;
    private ExplodeEffectData destroyEffectData;

    public override void Init(TransmitDamageData setDmg, int attackGroupMask)
    {
        base.Init(setDmg, attackGroupMask);
        attacker = new Attacker(GameConfig.Instance.defaultHitFX, FP.Zero);
        attackCollider = AddArea(Data.attackCollider, Data.attackCollider?.layer ?? 0, true, true);
        // Without a box collider foot stays null: the ball then keeps its place but still grows,
        // hurts and ends.
        if (AddArea(Data.moveCollider, Data.moveCollider?.layer ?? 0, Data.moveCollider?.isTrigger ?? false, true) is LSBoxCollider2D box)
        {
            foot = new Movement(this, box, Movement.MoveType.Normal);
            foot.onBlocked += OnBlock;
        }

        Transform.Initialize();
        // There is no heading and no wall yet, so this takes the plain reversal in
        // FindNewChargeDir: the ball sets off away from the chosen player. With no living player
        // the heading stays zero.
        FindNewChargeDir(null, null);
        timeEnd = Data.lifeTime <= FP.Zero ? FP.MaxValue : LogicTimer.Now + Data.lifeTime;
        // Growth per second is the full maximum over the time, by default 3 / 5 = 0.6. As the
        // scale is never below 1, the maximum is reached early: from 1 to 3 takes about 3.3
        // seconds.
        scaleSpeed = Data.maxScale / Data.maxScaleTime;
        attackDmg = Data.attackDmgInherit.PreProcess(Data.attackDmg, SetDamageData);
        destroyEffectData = Data.destroyEffectData;
        destroyEffectData.dmg = Data.destroyDmgInherit.PreProcess(destroyEffectData.dmg, SetDamageData);
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        Scale = LSMath.Clamp(nowScale + deltaTime * scaleSpeed, smallest, Data.maxScale);
        foot?.Move(chargeDir * (deltaTime * Data.moveSpeed), true);
        // Tested before the owner, so if both ends fall on the same tick the ball still bursts.
        if (LogicTimer.Now >= timeEnd)
        {
            ExplodeEffectManager.Create(BodyPosition, Scene, destroyEffectData, GameManager.HitboxLayerMask, chargeDir, AttackGroupMask, SetDamageData, null);
            DungeonUnitManager.Destroy(this);
        }
        else if (Data.destroyIfOwnerDead && Owner.MarkDestroy)
        {
            DungeonUnitManager.Destroy(this);
        }
    }

    public override void OnTriggerEnter(LSCollision2D collision)
    {
        base.OnTriggerEnter(collision);
        // A pillar is broken outright and the contact ends here, without going through the damage
        // code below.
        if (collision.collider.GetInParent<DUDropPillar>() is { MarkDestroy: false } pillar)
        {
            pillar.DoDestroy();
            return;
        }

        // Null attackDmg makes the ball harmless to touch. The attacker also remembers whom it
        // hit, and OnBlock wipes that memory.
        if (attackDmg == null || collision.collider.GetInParent<IDestructible>() is not { } target
            || !Attacker.IsEnemy(target, attackDmg.friendDmgType, Owner, AttackGroupMask) || !attacker.IsAttackTargetIntervalEnd(target))
        {
            return;
        }

        var info = AttackInfo.Default(SetDamageData);
        info.damage = attackDmg.CreateEntity(Owner, this);
        // A ball without a heading pushes its target straight away from its own centre.
        info.direction = chargeDir == LSVector2.zero ? (target.BodyPosition - BodyPosition).normalized : chargeDir;
        info.attacker = attacker;
        // Receivers that treat projectiles differently, such as DUTimePause, take this hit for
        // one.
        info.isProjectile = true;
        AttackResult result = default;
        // Blocking is tried first, and damage is dealt only when nothing blocked the hit.
        if (!Attacker.ChenckAndDoBlock(target, info, BodyPosition, attackCollider.GetBound(), GameManager.HitboxLayerMask, ref result, Owner.Scene))
        {
            attacker.Attack(target, info);
        }
    }

    public override void OnDestroy()
    {
        if (foot != null)
        {
            foot.onBlocked -= OnBlock;
            foot = null;
        }

        base.OnDestroy();
    }

    /// <summary>Turns to the player nearest to its owner, mirrored at what was hit when it would not turn far enough.</summary>
    public void FindNewChargeDir(LSCollider2D horizontal, LSCollider2D vertical)
    {
        // Nearness is measured from the owner, not from the ball, and on a tie the first player
        // found is kept.
        Player target = null;
        foreach (var player in Scene.AllAlivePlayers)
        {
            if (target == null || LSVector2.Distance(player.Position, Owner.Position) < LSVector2.Distance(target.Position, Owner.Position))
            {
                target = player;
            }
        }

        if (target == null)
        {
            chargeDir = -chargeDir;
            return;
        }

        var way = (target.BodyPosition - BodyPosition).normalized;
        // Under a right angle the player lies roughly ahead, where the wall is, so going straight
        // at him would run into it again. Example: heading (0, 1), way (0.6, 0.8) and only a
        // vertical collider give (0.6, -0.8). With both colliders or neither, the way is reversed.
        if (chargeDir == LSVector2.zero || LSVector2.Angle(way, chargeDir) < rightAngle)
        {
            way = (horizontal, vertical) switch
            {
                (null, not null) => new LSVector2(way.x, -way.y),
                (not null, null) => new LSVector2(-way.x, way.y),
                _ => -way,
            };
        }

        chargeDir = way;
    }

    public void OnBlock(bool block, LSCollider2D horizontal, LSCollider2D vertical)
    {
        // Touching a wall while rolling along it must not turn the ball. A heading 3 degrees off
        // the x axis with only a vertical collider goes on; at 10 degrees it turns.
        if (!block
            || (horizontal == null && vertical != null && IsAlong(LSVector2.right))
            || (horizontal != null && vertical == null && IsAlong(LSVector2.up)))
        {
            return;
        }

        // Each new leg may hit the same targets again.
        attacker.ClearAttackTargetTimeList();
        FindNewChargeDir(horizontal, vertical);
    }

    /// <summary>
    /// Both directions of the line are tried, since a heading at 178 degrees to it is only 2
    /// degrees off its opposite.
    /// </summary>
    private bool IsAlong(LSVector2 line) => LSVector2.Angle(chargeDir, line) <= alongWall || LSVector2.Angle(chargeDir, -line) <= alongWall;
}
