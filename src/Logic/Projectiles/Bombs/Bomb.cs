/*
 * Takes a dropped bomb from its slide through the fuse to the blast. Init must come before Start,
 * which needs the owner, the attack mask and the move data. Start either leaves the bomb Flying,
 * so that Update slides it until its time is over, or puts it in place at once; both ways lead to
 * StartBoom. That calls Work directly or by timer, and Work runs the DoExplode of the concrete
 * kind and what follows it.
 */
using CustomEvents;

namespace GameLogic;

/// <summary>A bomb that a player dropped: slides, burns its fuse and explodes. Its kind decides what the blast does.</summary>
public abstract class Bomb : DungeonUnit<BombData>
{
    public enum BombState
    {
        Active = 0,
        Waitting = 1,
        Explode = 2,
        Flying = 3,
    }

    private static readonly FireModeData defaultScatter = new FireModeNormalData();
    private static readonly int walls = PhysicsLayers.GetMask("Wall");
    private static readonly int bodies = PhysicsLayers.GetMask("HurtBox");

    /// <summary>What stops shots stands so much higher than what stops feet; who stands at the lower wall would throw out of the room.</summary>
    private static readonly LSVector2 wallHeight = new(FP.Zero, 0.4f);

    protected TimerTask explodeTask;
    private BombState currentState;
    private int attackMask;
    private FP moveTime;
    private LSVector2 startPosition;

    public new Player Owner => base.Owner as Player;

    public override bool CanDisplayRecycle => true;

    public override int AttackGroupMask => attackMask;

    public BombState CurrentState
    {
        get => currentState;
        set
        {
            // Listeners hear of every assignment, even of the same state; the value is stored
            // first, so they already read the new one.
            currentState = value;
            InvokeEvent(new StateChanged { state = (int)value });
        }
    }

    /// <summary>Added to the value of the blast.</summary>
    public int DamageEnhance { get; set; }

    public FP DamageRatio { get; set; }

    public int RangeLevel { get; set; }

    /// <summary>Chance that the explosion drops one more bomb.</summary>
    public FP ExtraDropBombChance { get; set; }

    public BombMoveData MoveData { get; set; }

    public TransmitDamageData SetDamageData { get; set; }

    /// <summary>Monsters that this bomb has killed.</summary>
    public int KillCount { get; set; }

    public void Init(Player owner, int attackGroupMask, TransmitDamageData transmitData, BombMoveData move)
    {
        // Goes through base because the Owner declared here can only be read.
        base.Owner = owner;
        attackMask = attackGroupMask;
        transmitData.bomb = this;
        transmitData.fromItem = false;
        transmitData.fromType = DamageFromType.Bomb;
        SetDamageData = transmitData;
        MoveData = move;
        // The slide is measured from here, so Position has to be set before Init.
        startPosition = Position;
    }

    public override void Start()
    {
        base.Start();
        if (MoveData.Direction != LSVector2.zero)
        {
            if (MoveData.duration != FP.Zero)
            {
                CurrentState = BombState.Flying;
                return;
            }

            // At once, but on this side of the walls.
            var way = Position + MoveData.Direction * MoveData.distance - Owner.Position;
            // Checked from the hero, not from the bomb, so a wall between the two counts as well.
            // With the bomb 1 unit ahead and a distance of 3, the way to check is 4. wallHeight
            // shifts the check alone, not the resulting place.
            Position = Owner.Position + BlockedMove.Shorten(Scene, Owner.Position + wallHeight, way, walls, AttackGroupMask, out _);
        }

        StartBoom();
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (CurrentState != BombState.Flying)
        {
            return;
        }

        // Asked before the time is added, so the fuse starts one update after the step that used
        // up the duration.
        if (moveTime >= MoveData.duration)
        {
            StartBoom();
            return;
        }

        moveTime += deltaTime;
        // The whole way since the start, not a step: with a linear ease, distance 4 and half the
        // duration gone, it is 2.
        var way = EasingFunction.GetEasingFunction(MoveData.easeType)(FP.Zero, MoveData.distance, moveTime / MoveData.duration);
        var free = BlockedMove.Shorten(Scene, startPosition + wallHeight, MoveData.Direction * way, walls, AttackGroupMask, out _);
        // The second check starts from the way that the walls left over, so the nearer obstacle
        // decides, be it wall or body.
        Position = startPosition + BlockedMove.Shorten(Scene, startPosition, free, bodies, AttackGroupMask, out _);
    }

    public override void OnDestroy()
    {
        // A fuse still burning would otherwise call Work on a bomb that is already destroyed.
        explodeTask?.Stop();
        explodeTask = null;
        base.OnDestroy();
    }

    /// <summary>What the blast itself does.</summary>
    protected abstract void DoExplode();

    protected void Work()
    {
        // The owner is told before the blast does anything.
        Owner.OnBombExplode(this);
        DoExplode();
        if (Data.dropProjectile > 0)
        {
            var damage = SetDamageData;
            // With strengthensShots, a value of 10 and a DamageRatio of 0.5 give 15.
            damage.value = Data.strengthensShots ? LSMath.Whole(damage.value * (FP.One + DamageRatio)) : damage.value;
            (Data.fireMode ?? defaultScatter).CreateEntity()
                .Shoot(Data.dropProjectile, BodyPosition, BodyPosition, damage, Scene, AttackGroupMask);
        }

        if (LSRandom.TestRandom(ExtraDropBombChance))
        {
            // The default move has no direction, so the extra bomb does not slide. It takes over
            // the strength of this one below, but ExtraDropBombChance is not handed on here.
            var extra = Data.CreateBomb(Position, Owner.Scene, Owner, Owner.AttackGroupMask, SetDamageData, default);
            extra.DamageEnhance = DamageEnhance;
            extra.DamageRatio = DamageRatio;
            extra.RangeLevel = RangeLevel;
        }
    }

    private void StartBoom()
    {
        // Without a delay the blast happens inside this call, with no effect shown for the fuse
        // and no timer to stop.
        if (Data.delay <= FP.Zero)
        {
            CurrentState = BombState.Active;
            Work();
            return;
        }

        CurrentState = BombState.Waitting;
        GameManager.ShowFX(BodyPosition, Scene, Data.delayFX.AtLevel(RangeLevel), LSVector2.zero, 0);
        // Kept in the field so that OnDestroy can stop it.
        explodeTask = LogicTimer.Get().Start(Data.delay.AsFloat(), _ => Work());
    }
}
