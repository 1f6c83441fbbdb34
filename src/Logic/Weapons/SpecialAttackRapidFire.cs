/*
 * Fires a burst from one press by chaining actions: the end of the wind-up calls FireOnce, and the
 * end of each shot's action calls OnShotEnd, which fires the next or closes the burst. The
 * projectiles go through the weapon's NormalAttackShoot; with any other normal attack the actions
 * play but nothing is shot. Further presses are refused until ResetState sets rapidFireEnd again.
 */
namespace GameLogic;

public class SpecialAttackRapidFireData : SpecialAttackData
{
    /// <summary>The wind-up.</summary>
    [ActionRef] public string preAction;

    /// <summary>Played for every shot.</summary>
    public RangeAttackActionData fireAction;

    public int fireNum = 3;
    [Ref(typeof(ProjectileDatabase))] public int bulletID;

    /// <summary>The weapon's own when there is none.</summary>
    public FireModeData fireMode;
}

/// <summary>A gun fires a burst where it was aimed at the press. Any other action of the hero cuts it off.</summary>
public class SpecialAttackRapidFire : SpecialAttack<SpecialAttackRapidFireData>
{
    /// <summary>With the direction of the burst.</summary>
    public event Action<LSVector2> onRapidFireBegin;

    /// <summary>Not for a burst that was cut off.</summary>
    public event Action<LSVector2> onRapidFireEnd;

    private bool rapidFireEnd = true;
    private int leftFireNum;
    private FireMode fireMode;
    private LSVector2 fireDir;

    public override bool Using => !rapidFireEnd;

    /// <summary>
    /// True only in the wind-up, while the count is still full. With a fireNum of 3 the count is 3
    /// in the wind-up, 2 and 1 in the first two shots, and 0 in the last, where the three
    /// properties below open up.
    /// </summary>
    public override bool CanFlipable => leftFireNum == Data.fireNum && Owner.ActionPlayer.CurrentActionFlipable;

    public override bool CanInputable => leftFireNum < 1 && Owner.ActionPlayer.CurrentActionInputable;

    public override bool CanComboOrIdle => leftFireNum < 1 && Owner.ActionPlayer.CurrentActionChangeable;

    public override bool CanMove => leftFireNum < 1 && Owner.ActionPlayer.CurrentActionMoveable;

    public override void OnStart()
    {
        base.OnStart();
        rapidFireEnd = true;
        fireMode = Data.fireMode?.CreateEntity();
    }

    public override void ResetState()
    {
        base.ResetState();
        rapidFireEnd = true;
    }

    public override void SpecialButtonDown(ActorActivityContext context)
    {
        if (!rapidFireEnd)
        {
            return;
        }

        Owner.OnSpecialAttackWorkBegin(context.ShouldFaceDirection);
        rapidFireEnd = false;
        leftFireNum = Data.fireNum;
        // The normal attack is reset and then given the context of this press, because the later
        // calls of Shoot pass no direction of their own.
        Owner.Weapon.NormalAttack?.ResetState();
        (Owner.Weapon.NormalAttack as NormalAttackShoot)?.StartShoot(context);
        var windUp = Data.preAction.ToFinalAction();
        windUp.fromType = DamageFromType.WeaponSpecial;
        Owner.PlayAction(windUp, false, Owner.Weapon.AimRotateType, context.ShouldFaceDirection, null, _ => FireOnce());
        // Only the two events use this; the shots do not read it.
        fireDir = context.ShootDirection;
        onRapidFireBegin?.Invoke(fireDir);
    }

    private void FireOnce()
    {
        // Lowered before the action plays, so it counts the shots still to come after this one,
        // and OnShotEnd ends the burst when it finds 0.
        leftFireNum--;
        var action = Data.fireAction.ToFinalData();
        action.fromType = DamageFromType.WeaponSpecial;
        Owner.PlayAction(action, false, ActorRotateToAimDirectionType.KeepOrigin, null, OnShotEnd);
        (Owner.Weapon.NormalAttack as NormalAttackShoot)?.Shoot(Data.bulletID, fireMode, false);
    }

    private void OnShotEnd(FinalActionData action)
    {
        if (leftFireNum >= 1)
        {
            FireOnce();
            return;
        }

        onRapidFireEnd?.Invoke(fireDir);
        Owner.Weapon.ResetWeaponState();
    }
}
