using System.Numerics;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The picture of something that lives: its actions, its aim, its wounds and what clings to its body.</summary>
/// <remarks>Told in parts: what is attached in ActorDisplay.Effects, the white flash in ActorDisplay.Hurt, numbers in ActorDisplay.Numbers, equipment in ActorDisplay.Looks.</remarks>
public partial class ActorDisplay : DungeonUnitDisplay<Actor>
{
    /// <summary>In front of whoever it hangs on, however much is attached.</summary>
    private const int ExternalOrder = 10000;

    public SkeletonAnimation skeletonAnimation;

    /// <summary>Bone that aims the weapon, and the second one of a weapon for both hands.</summary>
    public string rotateBoneNameSingle = "";
    public string rotateBoneNameTwohand = "";

    [Optional] public ActorBuffBar buffBar;

    /// <summary>All that is drawn for the actor; hidden with it.</summary>
    public GameObject allRoot;

    /// <summary>Sorts the figure and what is attached to it.</summary>
    public DynamicRender actorRender;
    public GameObject internalSpawnPoolRoot;

    /// <summary>What other displays hang on this one.</summary>
    [Optional] public GameObject externalSpawnPoolRoot;
    [Optional] public SortingGroup externalSpawnPoolRootSortingGroup;

    /// <summary>Null without one on the skeleton.</summary>
    protected SpineBoneRotate boneRotate;
    protected SpineActionPlayerDisplay actionPlayer;
    private ActorRotateToAimDirectionType currentAniRotateType;
    private ActorShowTipData waitingTip;
    private double tipTime = double.PositiveInfinity;

    public Vector3 HeadPosition => Position + Entity.Data.headPositionOffset.ToVector();

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        boneRotate?.Bind(skeletonAnimation);
        actionPlayer = new SpineActionPlayerDisplay(this, skeletonAnimation, null);
        ConnectEvent<PlayActionEvent>(OnPlayWeaponActionEvent);
        ConnectEvent<ClearActionEvent>(OnClearActionEvent);
        ConnectEvent<FaceDirChanged>(OnFaceDirChanged);
        ConnectEvent<ReceiveAttackInfo>(OnReceiveAttackInfo);
        ConnectEvent<ShowFXOnBody>(OnShowFXOnBody);
        ConnectEvent<UnitHide>(OnActorHide);
        ConnectEvent<ShowHintNum>(OnShowHintNumber);
        ConnectEvent<ShowLineConnect>(OnShowLineConnect);
        ConnectEvent<BuffContainerChanged>(OnBuffContainerChanged);
        ConnectEvent<ShowActorTip>(OnShowActorTip);
        ConnectEvent<StopActionAudio>(OnStopCurrentAniAudio);

        // Who bursts or falls apart has no time to tell that his marks are gone; the display may have been his.
        ShowFigure(!Entity.Hidden);
        buffBar?.RefreshSlots(Entity.BuffContainer);
        CloseTip();
    }

    public override void OnDisplayDeSpawned()
    {
        boneRotate?.UnBind();
        actionPlayer?.DoDestroy();
        actionPlayer = null;
        StopAllTipTask();
        SetHurtWhite(false, DamageElementType.None);
        ReturnAttached();
        base.OnDisplayDeSpawned();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (Entity is not { } actor)
        {
            return;
        }

        if (currentAniRotateType == ActorRotateToAimDirectionType.RotateOnUpdate)
        {
            AimBones(actor.LookDirection.ToVector2());
        }

        bodyFX.Update();
        UpdateLines();
        UpdateNumbers();
        actionPlayer.OnUpdate();
        skeletonAnimation.timeScale = actor.CurrentCrowdControl.pauseAction ? 0 : 1;
        if (GameTime.Now >= tipTime)
        {
            tipTime = double.PositiveInfinity;
            ShowTip(waitingTip);
        }
    }

    public virtual void OnShowActorTip(ShowActorTip e)
    {
        StopAllTipTask();
        if (e.show)
        {
            (waitingTip, tipTime) = (e.data, GameTime.Now + e.data.delay);
        }
        else
        {
            CloseTip();
        }
    }

    public void StopAllTipTask() => tipTime = double.PositiveInfinity;

    protected override void Awake()
    {
        base.Awake();
        bodyFX = new BodyEffects();
        boneRotate = skeletonAnimation.GetComponent<SpineBoneRotate>();
        if (boneRotate != null)
        {
            boneRotate.boneForSingleWeapon = [rotateBoneNameSingle];
            boneRotate.boneForTwoHandWeapon = [rotateBoneNameSingle, rotateBoneNameTwohand];
            boneRotate.SetBonesByUseWeapon(true, false);
        }

        finalHurtBlinkDuration = this is PlayerDisplay ? BrindlexConfig.Instance.playerHurtBlinkDuration : BrindlexConfig.Instance.monsterHurtBlinkDuration;
    }

    /// <summary>Only while the action that plays follows the aim.</summary>
    protected void AimBones(Vector2 direction)
    {
        if (boneRotate != null && currentAniRotateType == ActorRotateToAimDirectionType.RotateOnUpdate && !Entity.CurrentCrowdControl.pauseAction)
        {
            boneRotate.UpdateAimDir(Entity.FaceDir, direction);
        }
    }

    protected virtual void ShowTip(ActorShowTipData tip)
    {
    }

    protected virtual void CloseTip()
    {
    }

    private void OnPlayWeaponActionEvent(PlayActionEvent e)
    {
        var face = Entity.FaceDir;
        actionPlayer.PlayAnimation(e.action, e.loop, face, e.trackIndex);
        if (e.trackIndex != 0)
        {
            return;
        }

        currentAniRotateType = e.rotateType;
        if (boneRotate != null && e.rotateType != ActorRotateToAimDirectionType.KeepOrigin)
        {
            boneRotate.UpdateAimDir(face, (e.rotateType == ActorRotateToAimDirectionType.None ? face.ToVector() : e.dir).ToVector2());
        }
    }

    private void OnClearActionEvent(ClearActionEvent e) => actionPlayer.ClearOtherTrackAnimation(e.trackIndex);

    private void OnStopCurrentAniAudio(StopActionAudio e) => actionPlayer.StopCurrentAniAudio(true);

    private void OnBuffContainerChanged(BuffContainerChanged e) => buffBar?.RefreshSlots(e.container);

    private void OnActorHide(UnitHide e)
    {
        if (e.hide)
        {
            CloseTip();
            LeaveNumbers();
            bodyFX.EndPassing();
        }

        ShowFigure(!e.hide);
    }

    /// <summary>With the marks over its head, which would tell where it is.</summary>
    private void ShowFigure(bool show)
    {
        allRoot.SetActive(show);
        buffBar?.GameObject.SetActive(show);
    }

    private void OnFaceDirChanged(FaceDirChanged e)
    {
        actionPlayer.PlayAnimationByDir(e.faceDir, e.inherit);
        actionPlayer.PlayOtherTrackAnimationByDir(e.faceDir);
        SortExternal();
    }

    /// <summary>What hangs on someone who turns his back lies behind him.</summary>
    private void SortExternal()
    {
        if (externalSpawnPoolRootSortingGroup is not { } external)
        {
            return;
        }

        external.SortingLayer = actorRender.Group.SortingLayer;
        var order = actorRender.Group.SortingOrder;
        external.SortingOrder = Entity.Data.faceType switch
        {
            UnitFaceType.Cross when Entity.FaceDir == FaceDirection.Up => order - 1,
            UnitFaceType.Cross or UnitFaceType.TwoSide => order + ExternalOrder,
            _ => external.SortingOrder,
        };
    }
}
