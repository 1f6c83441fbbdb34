/*
 * Plays a totem's actions on its skeleton and keeps the effects that are shown on its body. The
 * effects holder is made once in Awake and emptied at each despawn, while the action player is
 * made anew at each spawn.
 */
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A totem: rises, stands, breaks.</summary>
public sealed class DUTotemDisplay : DynamicUnitDisplay<DUTotem>
{
    [Optional] public SkeletonAnimation skeletonAnimation;

    private BodyEffects bodyFX;
    private SpineActionPlayerDisplay actionPlayer;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        // A totem without a skeleton gets no player, and for it every later call on the player
        // does nothing.
        if (skeletonAnimation != null)
        {
            actionPlayer = new SpineActionPlayerDisplay(this, skeletonAnimation, "");
        }

        ConnectEvent<PlayActionEvent>(OnPlayAction);
        ConnectEvent<ShowFXOnBody>(OnShowFXOnBody);
    }

    public override void OnDisplayDeSpawned()
    {
        actionPlayer?.DoDestroy();
        actionPlayer = null;
        bodyFX.Clear();
        base.OnDisplayDeSpawned();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        actionPlayer?.OnUpdate();
        bodyFX.Update();
    }

    protected override void Awake()
    {
        base.Awake();
        bodyFX = new BodyEffects();
    }

    private void OnPlayAction(PlayActionEvent e) => actionPlayer?.PlayAnimation(e.action, e.loop, Entity.FaceDir, 0);

    private void OnShowFXOnBody(ShowFXOnBody e)
    {
        // Show may give nothing; only an effect that came to be is kept.
        if (bodyFX.Show(e, Position) is { } shown)
        {
            bodyFX.Add(e, shown);
        }
    }
}
