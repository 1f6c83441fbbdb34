/*
 * Passes the entity's action and facing events on to a player for its skeleton, which OnUpdate
 * moves forward. That player is made anew at each spawn and destroyed at despawn, and both
 * handlers count on it being there.
 */
using CustomEvents;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The weapon's companion.</summary>
public sealed class DUElfinDisplay : DungeonUnitDisplay
{
    public SkeletonAnimation skeletonAnimation;

    private SpineActionPlayerDisplay actionPlayer;

    public override bool DisplayInAllRoom => true;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        actionPlayer = new SpineActionPlayerDisplay(this, skeletonAnimation, "");
        ConnectEvent<PlayActionEvent>(OnPlayAction);
        ConnectEvent<FaceDirChanged>(OnFaceDirChanged);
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
        // There is no player before the first spawn or after a despawn, so an update at such a
        // time passes it by.
        actionPlayer?.OnUpdate();
    }

    private void OnPlayAction(PlayActionEvent e) => actionPlayer.PlayAnimation(e.action, e.loop, Entity.FaceDir, 0);

    private void OnFaceDirChanged(FaceDirChanged e) => actionPlayer.PlayAnimationByDir(e.faceDir, false);
}
