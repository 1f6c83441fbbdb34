using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A part of a boss: it does what the actions of its unit say.</summary>
public abstract class BossPartDisplay : DynamicUnitDisplay
{
    public SkeletonAnimation skeletonAnimation;

    protected SpineActionPlayerDisplay actionPlayer;

    /// <summary>It turns in the middle of an action, not only with the next one.</summary>
    protected virtual bool TurnsAtOnce => false;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        actionPlayer = new SpineActionPlayerDisplay(this, skeletonAnimation, "");
        ConnectEvent<PlayActionEvent>(OnPlayAction);
        if (TurnsAtOnce)
        {
            ConnectEvent<FaceDirChanged>(OnFaceDirChanged);
        }
    }

    public override void OnDisplayDeSpawned()
    {
        DisConnectEvent<PlayActionEvent>(OnPlayAction);
        if (TurnsAtOnce)
        {
            DisConnectEvent<FaceDirChanged>(OnFaceDirChanged);
        }

        actionPlayer.DoDestroy();
        actionPlayer = null;
        base.OnDisplayDeSpawned();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        actionPlayer?.OnUpdate();
    }

    private void OnPlayAction(PlayActionEvent e) => actionPlayer.PlayAnimation(e.action, e.loop, Entity.FaceDir, 0);

    private void OnFaceDirChanged(FaceDirChanged e) => actionPlayer.PlayAnimationByDir(e.faceDir, false);
}

public sealed class DUBossFinalBodyDisplay : BossPartDisplay
{
    protected override bool TurnsAtOnce => true;
}

/// <summary>One picture serves for both hands.</summary>
public sealed class DUBossFinalHandDisplay : BossPartDisplay
{
    protected override bool TurnsAtOnce => true;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        actionPlayer.FlipX = ((DUBossFinalHand)Entity).FlipX;
    }
}

public sealed class DUBossFinalShoulderDisplay : BossPartDisplay;

/// <summary>One of the kestrune's young.</summary>
public sealed class DUBossKestruneBabyDisplay : BossPartDisplay;
