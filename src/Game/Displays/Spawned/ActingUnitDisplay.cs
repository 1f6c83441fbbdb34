/*
 * Plays a unit's actions on its skeleton through an action player that lives from spawn to
 * despawn. Action events start animations with the face that ActionFace gives, and updates drive
 * the player on.
 */
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A unit that does what its actions say.</summary>
public abstract class ActingUnitDisplay : DynamicUnitDisplay
{
    public SkeletonAnimation skeletonAnimation;

    protected SpineActionPlayerDisplay actionPlayer;

    /// <summary>It turns in the middle of an action, not only with the next one.</summary>
    protected virtual bool TurnsAtOnce => false;

    protected virtual FaceDirection ActionFace => Entity.FaceDir;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        actionPlayer = new SpineActionPlayerDisplay(this, skeletonAnimation, "");
        ConnectEvent<PlayActionEvent>(OnPlayAction);
        // Asked once per spawn: a subclass whose answer changes later isn't connected until it
        // spawns again.
        if (TurnsAtOnce)
        {
            ConnectEvent<FaceDirChanged>(OnFaceDirChanged);
        }
    }

    public override void OnDisplayDeSpawned()
    {
        actionPlayer.DoDestroy();
        actionPlayer = null;
        base.OnDisplayDeSpawned();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        // Despawning clears the player, so an update that comes after it does nothing here.
        actionPlayer?.OnUpdate();
    }

    private void OnPlayAction(PlayActionEvent e) => actionPlayer.PlayAnimation(e.action, e.loop, ActionFace, 0);

    private void OnFaceDirChanged(FaceDirChanged e) => actionPlayer.PlayAnimationByDir(e.faceDir, false);
}
