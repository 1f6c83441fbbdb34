namespace GameLogic;

/// <summary>Plays a weapon's actions in turn: one more with every press, from the first again after a pause or the last.</summary>
public class WeaponComboHelper
{
    private const int idle = -1;

    /// <summary>An item started, in this shoot direction.</summary>
    public event Action<FinalActionData[], int, LSVector2> onComboItemBegin;

    public event Action<FinalActionData[], int> onComboItemShoot;

    /// <summary>An item ended or was cut off by the next.</summary>
    public event Action<FinalActionData[], int> onComboItemEnd;

    public event Action<FinalActionData[]> onAllComboStart;
    public event Action onAllComboEnd;

    private bool preActionEnd;
    private Weapon weapon;
    private FinalActionData[] combos = [];
    private int comboIndex = idle;
    private FP lastComboStartTime;
    private LSVector2 comboStartDir;

    public bool IsUsing => comboIndex >= 0;

    /// <summary>The blows strike down no shots, so that a shield can catch them.</summary>
    public bool SparesProjectiles { get; set; }

    public bool CanFlipable => Player.CurrentActionFlipable;

    public bool CanInputable => Player.CurrentActionInputable;

    public bool CanComboOrIdle => Player.CurrentActionChangeable;

    public bool CanMove => Player.CurrentActionMoveable;

    private SpineActionPlayerLogic Player => weapon.Owner.ActionPlayer;

    public void LoadData(Weapon ownerWeapon, FinalActionData[] items)
    {
        weapon = ownerWeapon;
        combos = items;
    }

    /// <summary>Brings an index into the list, counted from the end when it is negative.</summary>
    public static int RollIndex(int newIndex, int length) => length == 0 ? newIndex : (newIndex % length + length) % length;

    public void Attack(ActorActivityContext context)
    {
        if (combos.Length > 0)
        {
            comboIndex = IsUsing ? RollIndex(comboIndex + 1, combos.Length) : 0;
            DoPlayComboItem(context);
        }
    }

    /// <summary>Gives the combo up once its action is over and no press has followed.</summary>
    public void Update(FP deltaTime)
    {
        if (LogicTimer.Now - lastComboStartTime >= Player.CurrentAction.duration)
        {
            ResetState();
        }
    }

    public void ResetState()
    {
        if (!preActionEnd && comboIndex == combos.Length - 1)
        {
            onAllComboEnd?.Invoke();
        }

        comboIndex = idle;
        lastComboStartTime = FP.Zero;
        preActionEnd = true;
    }

    private void DoPlayComboItem(ActorActivityContext context)
    {
        if (!preActionEnd)
        {
            onComboItemEnd?.Invoke(combos, RollIndex(comboIndex - 1, combos.Length));
            if (comboIndex == 0)
            {
                onAllComboEnd?.Invoke();
            }
        }

        var owner = weapon.Owner;
        comboStartDir = context.ShouldFaceDirection;
        owner.FaceToDirection(comboStartDir);

        // Every cut can hit everybody again.
        owner.MeleeAttacker.ClearAttackTargetTimeList();
        owner.BeginStroke();
        owner.PlayAction(combos[comboIndex], false, weapon.AimRotateType, comboStartDir, DetectMeleeAttackOrShoot, OnComboItemEnd);
        lastComboStartTime = LogicTimer.Now;
        preActionEnd = false;
        onComboItemBegin?.Invoke(combos, comboIndex, context.ShootDirection);
        if (comboIndex == 0)
        {
            onAllComboStart?.Invoke(combos);
        }
    }

    private Action<FinalActionData> DetectMeleeAttackOrShoot => field ??= _ =>
    {
        if (!IsUsing)
        {
            return;
        }

        if (combos[comboIndex].collider?.ToHitShape(comboStartDir) is { } shape)
        {
            weapon.Owner.SparesProjectiles = SparesProjectiles;
            weapon.Owner.MeleeAttack(shape, false, comboStartDir);
            weapon.Owner.SparesProjectiles = false;
        }

        onComboItemShoot?.Invoke(combos, comboIndex);
    };

    private Action<FinalActionData> OnComboItemEnd => field ??= _ =>
    {
        if (!IsUsing)
        {
            return;
        }

        preActionEnd = true;
        onComboItemEnd?.Invoke(combos, comboIndex);
        if (comboIndex == combos.Length - 1)
        {
            onAllComboEnd?.Invoke();
        }
    };
}
