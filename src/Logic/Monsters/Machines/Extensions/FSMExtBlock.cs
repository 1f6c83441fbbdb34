/*
 * Turns away hits on the guarded sides of a monster by answering its receiveDmgAgent event, from
 * Start until Destroy. OnDoHurt compares the direction in which a hit travels with the way the
 * monster faces, finds the side it strikes and lets Block decide. Block reports beBlock and shows
 * the effect when that side is guarded and not disabled. The state extension below opens sides by
 * setting the shield's public disable flags on entry and clearing them on exit.
 */
namespace GameLogic;

public class FSMExtBlockData : StateMachineExtensionData
{
    public bool left;
    public bool right;
    public bool front;
    public bool back;

    /// <summary>Shown for every hit that it turns away.</summary>
    [Ref(typeof(EffectDatabase))] public int effect;
}

/// <summary>A shield on some sides of a monster: hits from there do nothing.</summary>
public class FSMExtBlock : StateMachineExtension<FSMExtBlockData>
{
    private static readonly FP quarter = 90;
    /// <summary>
    /// A side reaches 45 degrees to either hand of its axis, so four sides make up the full circle.
    /// </summary>
    private static readonly FP halfQuarter = 45;

    // Sides that are open for now.
    public UniqueBool leftDisable = UniqueBool.Default;
    public UniqueBool rightDisable = UniqueBool.Default;
    public UniqueBool frontDisable = UniqueBool.Default;
    public UniqueBool backDisable = UniqueBool.Default;

    private Monster Monster => (Monster)Owner.Owner;

    public override void Start()
    {
        base.Start();
        Monster.receiveDmgAgent += OnDoHurt;
    }

    public override void Destroy()
    {
        Monster.receiveDmgAgent -= OnDoHurt;
        base.Destroy();
    }

    public AttackResult OnDoHurt(AttackInfo info)
    {
        var way = info.direction;
        // A hit without direction strikes no side, so no shield can stop it.
        if (way == LSVector2.zero)
        {
            return default;
        }

        var front = Monster.FaceDir.ToVector();
        var left = MethodExtension.RotateDirection(front, quarter);
        // The direction is that of travel, so a hit that moves the way the monster faces lands on
        // its back. Facing (1, 0), a hit going (1, 0) has angle 0 and tests the back; one going
        // (-1, 0) tests the front.
        if (LSVector2.Angle(front, way) <= halfQuarter)
        {
            return Block(Data.back && !backDisable.IsTrue, -front, way);
        }

        if (LSVector2.Angle(-front, way) <= halfQuarter)
        {
            return Block(Data.front && !frontDisable.IsTrue, front, way);
        }

        // Front and back have taken their share, exact diagonals included, so what does not travel
        // away from the left side must have come from the right.
        return LSVector2.Angle(-left, way) < halfQuarter
            ? Block(Data.left && !leftDisable.IsTrue, left, way)
            : Block(Data.right && !rightDisable.IsTrue, -left, way);
    }

    private AttackResult Block(bool isGuarded, LSVector2 blockDir, LSVector2 atkDir)
    {
        // blockDir points outward from the side, and a hit that strikes it travels against that:
        // (-1, 0) on a front of (1, 0) gives -1.
        if (!isGuarded || LSVector2.Dot(atkDir, blockDir) >= FP.Zero)
        {
            return default;
        }

        GameManager.ShowFX(Monster.BodyPosition, Monster.Scene, new ShowFXData { effect = Data.effect }, blockDir);
        return new AttackResult { beBlock = true };
    }
}

public class SEDisableFSMExtBlockData : StateExtensionData
{
    public bool left;
    public bool right;
    public bool front;
    public bool back;
}

/// <summary>Sides of the monster's shield are open as long as a state lasts.</summary>
public class SEDisableFSMExtBlock : StateExtension<SEDisableFSMExtBlockData>
{
    /// <summary>
    /// Entry and exit must use the same key, or the side would not be released by the state that
    /// opened it.
    /// </summary>
    private const string key = "se_disable";

    protected override void OnEnterInternal()
    {
        base.OnEnterInternal();
        SetOpen(true);
    }

    protected override void OnExitInternal()
    {
        SetOpen(false);
        base.OnExitInternal();
    }

    protected override void DoWork() { }

    private void SetOpen(bool open)
    {
        foreach (var extension in Owner.FSM.Extension)
        {
            if (extension is FSMExtBlock shield)
            {
                Set(Data.left, ref shield.leftDisable);
                Set(Data.right, ref shield.rightDisable);
                Set(Data.front, ref shield.frontDisable);
                Set(Data.back, ref shield.backDisable);
            }
        }

        // Takes the flag by ref so that SetValue works on the shield's own field and not on a
        // copy.
        void Set(bool isMeant, ref UniqueBool side)
        {
            if (isMeant)
            {
                side.SetValue(key, open);
            }
        }
    }
}
