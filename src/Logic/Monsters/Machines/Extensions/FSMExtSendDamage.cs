/*
 * Deals contact damage by making a melee attack with the monster's collider in Update. The shape
 * follows the facing through OnFaceChange, and the attacker's interval spaces out repeated hits on
 * one target. Enable lets other code, such as the release of the magnetic balls, switch the damage
 * off.
 */
using Lockstead.Physics2D;

namespace GameLogic;

public class FSMExtSendDamageData : StateMachineExtensionData
{
    public FP dmgRatio = 1;
    [SetIt("it has no shape")] public Collider2DData collider;

    /// <summary>Seconds until it hurts the same one again.</summary>
    public FP interval = 1;

    /// <summary>It hurts nobody before it has appeared.</summary>
    public bool waitsForSpawn;
}

/// <summary>Hurts whoever touches it.</summary>
public class FSMExtSendDamage : StateMachineExtension<FSMExtSendDamageData>
{
    /// <summary>
    /// Holds a copy of the state's own damage while the contact attack borrows the monster's
    /// CalculatedDamage.
    /// </summary>
    private readonly DamageData blow = new();
    private Shape attackShape;

    public bool Enable { get; set; }

    private Monster Monster => (Monster)Owner.Owner;

    public override void Start()
    {
        base.Start();
        Enable = true;
        // The event reports later changes, so the first shape has to be made by hand.
        OnFaceChange(Monster.FaceDir);
        Monster.onFaceChanged += OnFaceChange;
        Monster.Foot.onBlocked += OnBlock;
    }

    public override void Destroy()
    {
        Monster.Foot.onBlocked -= OnBlock;
        Monster.onFaceChanged -= OnFaceChange;
        base.Destroy();
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (!Enable || Monster.MarkDestroy || Monster.InFreeze || attackShape == null || (Data.waitsForSpawn && Monster.IsInSpawnState))
        {
            return;
        }

        Monster.MeleeAttacker.AttackInterval = Data.interval;
        var action = Monster.ActionPlayer.CurrentAction;
        action.dmgRatio = Data.dmgRatio;
        action.forceType = AttackForceType.None;

        // The blow that its state is about keeps its own strength.
        var acting = Monster.CalculatedDamage;
        blow.CopyFrom(acting);
        Monster.ReCalculateDamage(action, false);
        Monster.MeleeAttack(attackShape);
        // Contents and reference are both put back, which covers a recalculation that writes into
        // the same object as well as one that sets another.
        acting.CopyFrom(blow);
        Monster.CalculatedDamage = acting;
    }

    /// <summary>
    /// Without a collider the shape stays null, and Update then does not attack.
    /// </summary>
    private void OnFaceChange(FaceDirection face) => attackShape = Data.collider?.ToHitShape(face.ToVector());

    private void OnBlock(bool block, LSCollider2D horizontalBlock, LSCollider2D verticalBlock)
    {
        if (block)
        {
            Monster.MeleeAttacker.ClearAttackTargetTimeList();
        }
    }
}
