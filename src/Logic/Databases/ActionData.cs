namespace GameLogic;

/// <summary>An animation with its length and timed effects.</summary>
public class ActionData
{
    /// <summary>Animations to play; content leaves out the one of the action's own name.</summary>
    public string[] actionNames = [];

    /// <summary>Content leaves it out where it is the length of the animations.</summary>
    public FP duration;

    public ActionEffect[] effects;
    public string[] fxDisplayPrefix;

    public virtual FinalActionData ToFinalData() => new() { actionNames = actionNames, duration = duration, effects = effects };
}

/// <summary>An effect that appears a while after its action began; delay in seconds.</summary>
public struct ActionEffect
{
    public float delay;
    public ActorAnchorType anchor;
    [Ref(typeof(EffectDatabase))] public int fx;
    public CameraEffectType cameraEffect;
}

/// <summary>An action that fires: when, and where the muzzle is in each facing.</summary>
public class WeaponActionData : ActionData
{
    /// <summary>Content leaves it out where the animation strikes.</summary>
    public FP fireDelay;
    public LSVector2 fireAnchorOffsetLeft;
    public LSVector2 fireAnchorOffsetRight;
    public LSVector2 fireAnchorOffsetUp;
    public LSVector2 fireAnchorOffsetDown;

    public override FinalActionData ToFinalData()
    {
        var result = base.ToFinalData();
        result.fireDelay = fireDelay;
        result.fireAnchorOffsetLeft = fireAnchorOffsetLeft;
        result.fireAnchorOffsetRight = fireAnchorOffsetRight;
        result.fireAnchorOffsetUp = fireAnchorOffsetUp;
        result.fireAnchorOffsetDown = fireAnchorOffsetDown;
        return result;
    }
}

/// <summary>A player's weapon action: when the player may act, walk or turn again, and how it recoils.</summary>
public class PlayerWeaponActionData : WeaponActionData
{
    public FP flipableDuration;
    public FP inputableDelay;
    public FP changeableDelay;
    public FP moveableDelay;
    public FP recoil;
    public FP recoilDelay;
    public FP recoilDuration;

    public override FinalActionData ToFinalData()
    {
        var result = base.ToFinalData();
        result.inputableDelay = inputableDelay;
        result.changeableDelay = changeableDelay;
        result.moveableDelay = moveableDelay;
        result.flipableDuration = flipableDuration;
        result.recoil = recoil;
        result.recoilDelay = recoilDelay;
        result.recoilDuration = recoilDuration;
        return result;
    }
}
