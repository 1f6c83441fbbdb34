/*
 * Moves a blade along a straight way while the unit itself stays put. Awake gives the blade its
 * own transform and, if configured, a hit box with a damage trigger, then lets a tween move that
 * transform. Start switches it off and registers it with the scene. Open and Close set the flag
 * that both Update and TriggerOf check, so motion and damage stop together.
 */
namespace GameLogic;

public class PrefabDataSaw : PrefabData
{
    // From one end of the blade's way to the other.
    public FP moveRelativeX;
    /// <summary>
    /// With a way of (4, 0), 2 seconds and linear easing, the blade is 2 units along after 1
    /// second. At 2.5 seconds a PingPong loop has it on the way back at 3 units, a Restart loop on
    /// a new run at 1 unit.
    /// </summary>
    public FP moveRelativeY;

    /// <summary>Seconds for the whole way.</summary>
    public FP duringTime = 2;

    public TweenMoveRelativeData tweenData;
    public DamageTriggerData damageData;
    public Collider2DData hitBoxData;
    public PlayFmodSoundParam audio;
}

/// <summary>A blade that runs along a slot. The slot is the unit; only the blade moves.</summary>
public class Saw : DungeonUnit<PrefabDataSaw>, ISwitchable
{
    private LSCollider2D hitboxCollider;
    private DamageTrigger damageTrigger;
    private TweenMoveRelative tween;

    /// <summary>It runs and hurts.</summary>
    private bool enable = true;

    /// <summary>Where the blade is.</summary>
    public LSTransform2D hitboxTransform { get; private set; }

    public override int AttackGroupMask => GroupIdentity.Normal | GroupIdentity.Monster;

    public override void Awake()
    {
        base.Awake();
        hitboxTransform = new LSTransform2D { position = Position, rotation = Transform.rotation, scale = Transform.scale };
        // Without a hit box the blade still runs, but damageTrigger stays null and touches do
        // nothing.
        if (Data.hitBoxData != null)
        {
            hitboxCollider = Data.hitBoxData.CreateEntity(this);
            hitboxCollider.lsRigidBody = LSRigidBody2D.Kinematic(hitboxCollider);
            Scene.PhysicsWorld.AddBody(hitboxCollider, true);
            ColliderList.Add(hitboxCollider);
            hitboxTransform.lsColliders.Add(hitboxCollider);
            damageTrigger = new DamageTrigger(Data.damageData, hitboxCollider, this);
        }

        // Way and duration come from this trap's own fields and are written to a copy, so the
        // shared template keeps its values.
        var way = Data.tweenData.Clone();
        (way.moveRelative, way.duration) = (new LSVector(Data.moveRelativeX, Data.moveRelativeY, FP.Zero), Data.duringTime);
        tween = new TweenMoveRelative { Data = way, Collider = hitboxCollider };
        tween.Init(hitboxTransform);
    }

    public override void Start()
    {
        base.Start();
        enable = false;
        Scene.AddSwitchableTrap(this);
    }

    public override void SetPositionOffset(LSVector2 offset)
    {
        base.SetPositionOffset(offset);
        hitboxTransform.position = Position;
        // The tween stored its end points in Awake and would pull the blade back to the old slot.
        // Init fixes them anew and leaves the elapsed time as it is.
        tween?.Init(hitboxTransform);
    }

    /// <summary>Switched off it stops where it is, and goes on from there.</summary>
    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (enable)
        {
            tween.Update(deltaTime);
        }
    }

    protected override DamageTrigger TriggerOf(LSCollision2D touch) => enable && touch.collider.layer == PhysicsLayers.NameToLayer("HurtBox") ? damageTrigger : null;

    public bool CanBeClosedByPlayer() => true;

    public void Open() => Switch(true);

    public void Close() => Switch(false);

    private void Switch(bool on)
    {
        enable = on;
        // Sent on every call, even when the state stays the same.
        InvokeEvent(new CustomEvents.TrapSwitchState { enable = on });
    }
}
