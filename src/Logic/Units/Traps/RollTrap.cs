/*
 * Turns a ring of hit boxes around a centre and hurts what they touch. Awake builds the arms, and
 * AddArm gives each its own transform, collider, damage trigger and tween, kept in parallel lists.
 * Start switches the trap off and registers it with the scene; from then on Open and Close decide
 * whether Update steps the triggers and tweens and whether a touch finds a trigger.
 */
namespace GameLogic;

public class PrefabDataRollTrap : PrefabData
{
    /// <summary>Degrees that an arm turns in one loop.</summary>
    public FP rotateRelative;

    /// <summary>How many arms stand around it.</summary>
    public int number = 1;

    /// <summary>What the arms turn around, from the unit's position.</summary>
    public LSVector2 center;

    /// <summary>
    /// Serves as a template for the timing, looping and easing; its own rotateRelative is replaced
    /// by the one above.
    /// </summary>
    public TweenRotateRelativeData tweenData;
    public DamageTriggerData damageData;
    public Collider2DData platformBoxData;
    public Collider2DData hitBoxData;
    public Collider2DData wallBoxData;
    public PlayFmodSoundParam audio;
}

/// <summary>A post with arms that go round and hurt.</summary>
public class RollTrap : DungeonUnit<PrefabDataRollTrap>, ISwitchable
{
    public readonly List<LSCollider2D> hitboxColliders = [];
    public readonly List<LSTransform2D> hitboxTransforms = [];

    /// <summary>One for each arm.</summary>
    private readonly List<DamageTrigger> damageTriggers = [];

    private readonly List<TweenRotateRelative> tweens = [];

    /// <summary>It turns and hurts.</summary>
    private bool enable = true;

    public override int AttackGroupMask => GroupIdentity.Normal | GroupIdentity.Monster;

    public override void Awake()
    {
        base.Awake();
        // Without a hit box, or with a number of 0, no arm is built and the division below is not
        // reached.
        for (var i = 0; i < Data.number && Data.hitBoxData != null; i++)
        {
            // Spreads the arms evenly over the circle: 4 arms stand at 0, 90, 180 and 270 degrees.
            AddArm((FP)(360f / Data.number * i));
        }

        AddCollider(Data.platformBoxData, null);
        AddCollider(Data.wallBoxData, null);
    }

    public override void SetPositionOffset(LSVector2 offset)
    {
        base.SetPositionOffset(offset);
        // The arms have transforms of their own that don't follow the unit. The tweens need no new
        // Init, because they read the transform's position at every step and keep just the angles
        // from the start.
        hitboxTransforms.ForEach(transform => transform.position = Position + Data.center);
    }

    public override void Start()
    {
        base.Start();
        enable = false;
        Scene.AddSwitchableTrap(this);
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        // The tweens get no time while it is off, so the arms go on from the angle at which they
        // stopped.
        if (!enable)
        {
            return;
        }

        foreach (var trigger in damageTriggers)
        {
            trigger.Update();
        }

        foreach (var tween in tweens)
        {
            tween.Update(deltaTime);
        }
    }

    /// <summary>All arms hit as one: whoever touches two of them is hurt once.</summary>
    protected override DamageTrigger TriggerOf(LSCollision2D touch) =>
        enable && damageTriggers.Count > 0 && touch.collider.layer == PhysicsLayers.NameToLayer("HurtBox") ? damageTriggers[0] : null;

    public bool CanBeClosedByPlayer() => true;

    public void Open()
    {
        // Opening it again while it runs sends no second event.
        if (!enable)
        {
            enable = true;
            InvokeEvent(new CustomEvents.TrapSwitchState { enable = true });
        }
    }

    public void Close()
    {
        enable = false;
        InvokeEvent(new CustomEvents.TrapSwitchState { enable = false });
    }

    private void AddArm(FP angle)
    {
        var arm = new LSTransform2D { position = Position + Data.center };
        var hitBox = Data.hitBoxData.CreateEntity(this);
        hitBox.lsRigidBody = LSRigidBody2D.Kinematic(hitBox);
        Scene.PhysicsWorld.AddBody(hitBox, true);
        ColliderList.Add(hitBox);
        arm.lsColliders.Add(hitBox);
        arm.scale = Transform.scale;
        // Has to be set before the tween's Init below, which takes this angle as the start of the
        // turn.
        arm.rotation = Transform.rotation + angle;
        hitboxTransforms.Add(arm);
        hitboxColliders.Add(hitBox);

        var trigger = new DamageTrigger(Data.damageData, hitBox, this);
        trigger.Start();
        damageTriggers.Add(trigger);

        // The config record is shared, so the angle is written to a copy. With 90 degrees, a
        // duration of 2 and linear easing, the arm has turned 45 degrees after 1 second.
        var turn = Data.tweenData.Clone();
        turn.rotateRelative = Data.rotateRelative;
        // The tween places this collider's body itself, turning its centre around the arm's
        // position, so it can't do without it.
        var tween = new TweenRotateRelative { Data = turn, Collider = hitBox };
        tween.Init(arm);
        tweens.Add(tween);
    }
}
