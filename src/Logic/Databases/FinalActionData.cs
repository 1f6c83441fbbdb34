namespace GameLogic;

/// <summary>Everything about one action as it is played: timings, damage, recoil, muzzle and effects. Copied whole.</summary>
public struct FinalActionData
{
    private static readonly FP halfQuarter = 45;

    public string[] actionNames;
    public FP duration;
    public FP fireDelay;
    public CameraEffectType fireCameraEffect;
    public int fireFX;
    public FP dmgRatio;
    public FP force;
    public int toughnessCut;
    public AttackForceType forceType;
    public FriendDamageType friendDamageType;
    public DamageFromType fromType;
    public FP recoilDelay;

    /// <summary>Distance that the actor is pushed back, or forward when negative.</summary>
    public FP recoil;

    public FP recoilDuration;
    public LSVector2 fireAnchorOffsetLeft;
    public LSVector2 fireAnchorOffsetRight;
    public LSVector2 fireAnchorOffsetUp;
    public LSVector2 fireAnchorOffsetDown;
    public HitColliderData collider;
    public ShowFXData hitFXData;
    public ShowFXData shootEffectData;
    public ActionEffect[] effects;
    public FP inputableDelay;
    public FP changeableDelay;
    public FP moveableDelay;
    public FP flipableDuration;
    public AttackModifierData[] attackModifier;

    /// <summary>The action deals damage; only such actions run modifiers.</summary>
    public bool IsAttackAction { get; set; }

    public string ActionID { get; set; }

    public bool StopPreAudio { get; set; }

    /// <summary>Where the muzzle is while the actor faces a direction.</summary>
    public readonly LSVector2 GetFireAnchorOffset(UnitFaceType faceType, LSVector2 direction)
    {
        if (faceType == UnitFaceType.TwoSide)
        {
            return direction.x >= FP.Zero ? fireAnchorOffsetRight : fireAnchorOffsetLeft;
        }

        if (faceType == UnitFaceType.Star || direction == LSVector2.zero)
        {
            return LSVector2.zero;
        }

        if (LSVector2.Angle(direction, LSVector2.up) <= halfQuarter)
        {
            return fireAnchorOffsetUp;
        }

        if (LSVector2.Angle(direction, LSVector2.down) <= halfQuarter)
        {
            return fireAnchorOffsetDown;
        }

        if (LSVector2.Angle(direction, LSVector2.right) < halfQuarter)
        {
            return fireAnchorOffsetRight;
        }

        return LSVector2.Angle(direction, LSVector2.left) < halfQuarter ? fireAnchorOffsetLeft : LSVector2.zero;
    }

    /// <summary>Takes the animation and its timings from a catalogue action and keeps the rest.</summary>
    public void Copy(in FinalActionData from)
    {
        actionNames = from.actionNames;
        duration = from.duration;
        effects = from.effects;
        fireDelay = from.fireDelay;
        fireAnchorOffsetLeft = from.fireAnchorOffsetLeft;
        fireAnchorOffsetRight = from.fireAnchorOffsetRight;
        fireAnchorOffsetUp = from.fireAnchorOffsetUp;
        fireAnchorOffsetDown = from.fireAnchorOffsetDown;
        inputableDelay = from.inputableDelay;
        changeableDelay = from.changeableDelay;
        moveableDelay = from.moveableDelay;
        flipableDuration = from.flipableDuration;
        recoil = from.recoil;
        recoilDelay = from.recoilDelay;
        recoilDuration = from.recoilDuration;
    }
}
