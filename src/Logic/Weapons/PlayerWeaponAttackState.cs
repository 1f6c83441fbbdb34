/*
 * Turns the player to where it aims, passes the press on to the weapon, as normal or special
 * attack by its config, and stays until the weapon is no longer in use. The attack itself runs in
 * the weapon; this state only starts it and watches for its end.
 */
namespace GameLogic;

[DataFor(typeof(PlayerWeaponAttackState))]
public partial class PlayerWeaponAttackStateData : PlayerStateData
{
    public bool isSpecialAttack;

    /// <summary>Factor on the speed of a player that walks while it attacks.</summary>
    public FP moveSpeedRatio = 0.3f;
}

/// <summary>The player attacks with its weapon.</summary>
public partial class PlayerWeaponAttackState : PlayerState
{
    public new PlayerWeaponAttackStateData ConfigData => (PlayerWeaponAttackStateData)base.ConfigData;

    public override bool CanEnter(bool forceRestart) =>
        base.CanEnter(forceRestart) && Owner.Weapon != null && Owner.CurrentCrowdControl.canUseWeapon && !Owner.disableUseWeapon.IsTrue;

    public override void OnEnter()
    {
        base.OnEnter();
        var context = Owner.GetActivityContext(true);
        Owner.FaceToDirection(context.ShouldFaceDirection);
        if (ConfigData.isSpecialAttack)
        {
            Owner.Weapon?.SpecialButtonDown(context);
        }
        else
        {
            Owner.Weapon?.NormalButtonDown(context);
        }
    }

    public override void OnUpdate(FP deltaTime)
    {
        base.OnUpdate(deltaTime);
        // A missing weapon counts as not in use, so the state also ends when the weapon is gone.
        if (Owner.Weapon is not { IsUsing: true })
        {
            FSM.ChangeToIdle();
        }
    }

    /// <summary>
    /// Chooses nothing, as OnUpdate decides when to leave.
    /// </summary>
    protected override void Think() { }
}
