/*
 * Delivers a hit and remembers when each target was last struck, so that one attacker does not hit
 * the same unit too often. Attack asks CanBeAttack, then the interval, passes the info to
 * ReceiveDamage, notes the time and has ShowHitEffect raise the effect on OVEvent.ViewLayerEvent.
 * SetTargetAttacked is also called for a target whose shield took the hit.
 */
using CustomEvents;

namespace GameLogic;

/// <summary>Carries one hit from a collider that a damage source touched to the unit behind it.</summary>
public partial class Attacker
{
    /// <summary>
    /// Logic time of the last hit by target; with an interval of 0 the mere presence of a key bars
    /// the target.
    /// </summary>
    private readonly Dictionary<IDestructible, FP> attackLastTime = [];
    private int defaultHitEffect;

    public Attacker() { }

    public Attacker(int hitFX, FP interval)
    {
        defaultHitEffect = hitFX;
        AttackInterval = interval;
        ShowDefaultHitFXIfNotSet = true;
    }

    /// <summary>
    /// The fallback and HitFXData.effect start out equal. A later ChangeDefaultHitFx shows only
    /// where HitFXData.effect is 0, since HitEffect asks that first.
    /// </summary>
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

    public bool IsAttackTargetIntervalEnd(IDestructible target)
    {
        if (target == null)
        {
            return false;
        }

        // With an interval of 0.5 and a last hit at 10, the answer is no at 10.4 and yes at 10.5.
        // With 0 it stays no until the entry is cleared.
        return !attackLastTime.TryGetValue(target, out var last) || (AttackInterval > FP.Zero && LogicTimer.Now - last >= AttackInterval);
    }

    public void SetTargetAttacked(IDestructible target)
    {
        if (target == null)
        {
            return;
        }

        // Only a new key makes the dictionary grow, so only then is it searched for units that are
        // gone.
        if (!attackLastTime.ContainsKey(target))
        {
            ForgetDestroyed();
        }

        attackLastTime[target] = LogicTimer.Now;
    }

    public AttackResult Attack(IDestructible target, AttackInfo info)
    {
        info.attacker = this;
        AttackResult result = default;
        if (!target.CanBeAttack(info))
        {
            // No time is noted here, so the next contact may try again at once.
            result.dodge = true;
        }
        else if (IsAttackTargetIntervalEnd(target))
        {
            result = target.ReceiveDamage(info);
            // Noted whatever the receiver answered: a dodge reported by ReceiveDamage uses up the
            // interval, unlike the one above.
            SetTargetAttacked(target);
        }

        if (info.entityAttack && !result.soft && !result.dodge && !info.isHeal && !info.isRecoverShield)
        {
            ShowHitEffect(target, info);
        }

        return result;
    }

    /// <summary>Walls and chunks have no body to show the effect on: it appears where the projectile struck.</summary>
    public static bool EffectAsWall(IDestructible target) => target is null or Wall or Chunk;

    public void ShowHitEffect(IDestructible target, AttackInfo info)
    {
        var payload = new ShowFX { scene = (target as DungeonUnit)?.Scene };
        var placed = true;
        if (!EffectAsWall(target))
        {
            (payload.position, payload.on) = (target.BodyPosition, target as DungeonUnit);
        }
        else if (info.isProjectile && info.damage?.Current is Projectile projectile)
        {
            payload.position = projectile.Collider.GetBound().Center;
        }
        else
        {
            placed = false;
        }

        if (placed)
        {
            payload.fxData.effect = HitEffect(info.damage);
        }

        // ReactOnDevice has to stand first, because it also fills the payload: tested after
        // placed, it would be skipped for players, who do have a place.
        if (!ReactOnDevice(target, ref payload) && !placed)
        {
            return;
        }

        OVEvent.ViewLayerEvent.Invoke(payload);
    }

    /// <summary>
    /// The first source that is not 0 wins: the damage's forced effect, HitFXData, the fallback,
    /// then the game's default if allowed. With 0, 0 and a fallback of 7 the effect is 7.
    /// </summary>
    private int HitEffect(Damage damage)
    {
        var effect = damage is { ForceHitEffect: > 0 } ? damage.ForceHitEffect : HitFXData.effect;
        effect = effect == 0 ? defaultHitEffect : effect;
        return effect == 0 && ShowDefaultHitFXIfNotSet ? GameConfig.Instance.defaultHitFX : effect;
    }

    /// <summary>Players on this device feel their hits: the camera shakes and the gamepad rumbles.</summary>
    private bool ReactOnDevice(IDestructible target, ref ShowFX payload)
    {
        if (target is not Player player)
        {
            return false;
        }

        // The camera shakes for the local player alone. Others rumble only when several play on
        // this device; in any other case they add nothing to the payload.
        if (player == GameManager.Instance.GetLocalPlayer())
        {
            payload.fxData.cameraEffect = HitFXData.cameraEffect == CameraEffectType.NoEffect ? CameraEffectType.Shake1 : HitFXData.cameraEffect;
        }
        else if (!GameManager.Instance.IsLocalMultiPlay)
        {
            return false;
        }

        payload.player = player;
        payload.fxData.joystickEffect = HitFXData.joystickEffect == JoystickEffectType.NoEffect ? JoystickEffectType.Short : HitFXData.joystickEffect;
        payload.fxData.handheldVibrate = HitFXData.handheldVibrate;
        return true;
    }

    /// <summary>Units that are gone can never be hit again; without this a long-lived attacker would keep them all.</summary>
    private void ForgetDestroyed()
    {
        // Modern .NET allows Remove during a dictionary's own foreach; adding a key here would
        // make the loop throw.
        foreach (var (target, _) in attackLastTime)
        {
            if (target is DungeonUnit { lifeState: DungeonUnitLifeState.Destroyed })
            {
                attackLastTime.Remove(target);
            }
        }
    }
}
