/*
 * Plays a warning over an actor's head and hides it when its time is up. ShowTip starts the
 * animation and the clock, Update counts while the animator's object is active, and CloseTip can
 * end it early.
 */
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A sign that moves over an actor's head for a while.</summary>
public sealed class ActorTipBar : Component
{
    public SpriteAnimator animator;

    /// <summary>Animation and seconds of the warning.</summary>
    public string warningAnimation = "warning";
    public float warningDuration = 1;

    private float duration;
    private float showElapseTime;

    public void ShowTip(ActorShowTipType type, float disappearDelay)
    {
        if (type == ActorShowTipType.Warning && !string.IsNullOrEmpty(warningAnimation))
        {
            animator.GameObject.SetActive(true);
            animator.Play(warningAnimation);
            showElapseTime = 0;
            // A delay of 0 or less falls back on warningDuration; a new warning during an old one
            // starts the time over.
            duration = disappearDelay > 0 ? disappearDelay : warningDuration;
        }
    }

    public void CloseTip()
    {
        animator.GameObject.SetActive(false);
        showElapseTime = 0;
    }

    protected override void Awake() => animator.GameObject.SetActive(false);

    protected override void Update()
    {
        // The active check comes first, so no time is added while the sign is hidden.
        if (animator.GameObject.ActiveSelf && (showElapseTime += GameTime.Delta) >= duration)
        {
            CloseTip();
        }
    }
}
