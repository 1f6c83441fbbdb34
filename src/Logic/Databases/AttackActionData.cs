/*
 * Turns the attack, shot and heal entries of content into the FinalActionData that is played. Each
 * ToFinalData first fills in what the entry itself says, then lets ActionDatabase.CopyAction add
 * the animation and timings of the catalogue action that it names. ActionDatabase.Init must
 * therefore have run before any of them is called.
 */
namespace GameLogic;

/// <summary>The field names an action of the action catalogue, "{skeleton id}/{name}".</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class ActionRefAttribute : Attribute;

/// <summary>An action that strikes.</summary>
public struct AttackActionData
{
    [ActionRef] public string action;
    public FP dmgRatio;
    public FP force;
    public int toughnessCut;
    public AttackForceType forceType;
    public FriendDamageType friendDamageType;

    /// <summary>As what the blow counts; as an ordinary one of the weapon where nothing is said.</summary>
    public DamageFromType fromType;

    /// <summary>
    /// Zero keeps the recoil of the catalogue action; any other value replaces it and makes it
    /// start at the action's fireDelay.
    /// </summary>
    public FP recoil;
    [Ref(typeof(EffectDatabase))] public int fireFX;
    public CameraEffectType fireCameraEffect;
    public AttackModifierData[] attackModifier;
    [Ref(typeof(HitColliderDatabase))] public int collider;
    public ShowFXData hitFXData;
    public ShowFXData shootEffectData;

    public readonly FinalActionData ToFinalData()
    {
        var result = new FinalActionData
        {
            dmgRatio = dmgRatio,
            force = force,
            toughnessCut = toughnessCut,
            forceType = forceType,
            friendDamageType = friendDamageType,
            hitFXData = hitFXData,
            shootEffectData = shootEffectData,
            attackModifier = attackModifier,
            fireFX = fireFX,
            fireCameraEffect = fireCameraEffect,
            IsAttackAction = true,
            ActionID = action,
            fromType = fromType == DamageFromType.Default ? DamageFromType.WeaponNormal : fromType,
        };
        ActionDatabase.Instance.CopyAction(ref result, action, recoil);
        // Null when the id is not in the database or no database has been set up, so users of the
        // result must expect an attack without a collider.
        result.collider = HitColliderDatabase.Instance?.Get(collider);
        return result;
    }
}

/// <summary>An action that shoots.</summary>
public struct RangeAttackActionData
{
    [ActionRef] public string action;
    public FP dmgRatio;
    public FP recoil;
    [Ref(typeof(EffectDatabase))] public int fireFX;
    public CameraEffectType fireCameraEffect;
    public AttackModifierData[] attackModifier;

    public readonly FinalActionData ToFinalData()
    {
        // Unlike AttackActionData, this sets no fromType, so Default is not turned into
        // WeaponNormal here; nor does it set a force, a collider or a hit effect.
        var result = new FinalActionData
        {
            dmgRatio = dmgRatio,
            attackModifier = attackModifier,
            fireFX = fireFX,
            fireCameraEffect = fireCameraEffect,
            IsAttackAction = true,
            ActionID = action,
        };
        ActionDatabase.Instance.CopyAction(ref result, action, recoil);
        return result;
    }
}

public struct HealActionData
{
    [ActionRef] public string action;
    [Ref(typeof(EffectDatabase))] public int fireFX;
    public CameraEffectType fireCameraEffect;
    public FP dmgRatio;

    public readonly FinalActionData ToFinalData()
    {
        var result = new FinalActionData { dmgRatio = dmgRatio, fireFX = fireFX, fireCameraEffect = fireCameraEffect, ActionID = action };
        // Passing zero leaves the recoil to the catalogue action. IsAttackAction is not set above,
        // unlike for the two attacks.
        ActionDatabase.Instance.CopyAction(ref result, action, FP.Zero);
        return result;
    }
}
