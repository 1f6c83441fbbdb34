namespace GameLogic;

/// <summary>Carries one hit from a collider that a damage source touched to the unit behind it.</summary>
public partial class Attacker
{
    private readonly Dictionary<IDestructible, FP> attackLastTime = [];
    private int defaultHitEffect;

    public Attacker() { }

    public Attacker(int hitFX, FP interval)
    {
        defaultHitEffect = hitFX;
        AttackInterval = interval;
        ShowDefaultHitFXIfNotSet = true;
    }

    public Attacker(ShowFXData fxData, FP interval)
        : this(fxData.effect, interval) => HitFXData = fxData;

    public ShowFXData HitFXData { get; set; }

    public bool ShowDefaultHitFXIfNotSet { get; set; }

    /// <summary>Least time in seconds between two hits on the same target; 0 hits each target once.</summary>
    public FP AttackInterval { get; set; }

    public void ChangeDefaultHitFx(int fx) => defaultHitEffect = fx;

    public void ClearAttackTargetTimeList() => attackLastTime.Clear();

    public void ClearAttackTargetTimeList(IDestructible target)
    {
        if (target != null)
        {
            attackLastTime.Remove(target);
        }
    }

    public AttackResult Attack(IDestructible target, AttackInfo info)
    {
        info.attacker = this;
        return target.ReceiveDamage(info);
    }

    public static bool IsEnemy(int attackGroupMask, int hurtGroupMask) => (attackGroupMask & hurtGroupMask) == 0;
}
