namespace GameLogic;

/// <summary>An animation with its length and timed effects; kept under "{skeleton id}/{name}".</summary>
public class ActionData
{
    public string[] actionNames = [];
    public FP duration;
    public ActionEffect[] effects;
    public string[] fxDisplayPrefix;

    public virtual FinalActionData ToFinalData() => new() { actionNames = actionNames, duration = duration, effects = effects };
}

public struct ActionEffect
{
    public float delay;
    public ActorAnchorType anchor;
    [Ref(typeof(EffectDatabase))] public int fx;
    public CameraEffectType cameraEffect;
}

/// <summary>Everything about one action as it is played: timings, damage, recoil, muzzle and effects. Copied whole.</summary>
public struct FinalActionData
{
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

    public bool IsAttackAction { get; set; }
    public string ActionID { get; set; }
    public bool StopPreAudio { get; set; }

    public readonly LSVector2 GetFireAnchorOffset(UnitFaceType faceType, LSVector2 direction) => LSVector2.zero;
}

public struct SkeletonActionData
{
    public int id;
    public string name;
    public string fileGUID;
    public SkeletonActionDataItem[] actions;
}

public struct SkeletonActionDataItem
{
    public string name;
    public ActionData data;
}

public class ActionDataCollection
{
    public SkeletonActionData[] skeletonDatas = [];
}

/// <summary>The actions of every skeleton.</summary>
public partial class ActionDatabase
{
    public const string resPath = "all_actions";

    public static ActionDatabase Instance { get; private set; }

    public Dictionary<string, ActionData> AllActions { get; } = [];

    public static void Init(ActionDataCollection collection)
    {
        Instance = new ActionDatabase();
        foreach (var skeleton in collection?.skeletonDatas ?? [])
        {
            foreach (var item in skeleton.actions ?? [])
            {
                Instance.AllActions[$"{skeleton.id}/{item.name}"] = item.data;
            }
        }
    }

    public ActionData GetAction(string name) => name == null ? null : AllActions.GetValueOrDefault(name);

    public FinalActionData GetFinalAction(string name)
    {
        var action = GetAction(name);
        if (action == null)
        {
            return default;
        }

        var result = action.ToFinalData();
        result.ActionID = name;
        return result;
    }

    public void ClearSample() { }
}
