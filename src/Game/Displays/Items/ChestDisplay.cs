/*
 * Dresses a chest when it spawns, with hint, price, map icon and resting pose, then waits for
 * StateChanged to show it opened. OnStateChanged reacts to the Opened state alone: it plays the
 * lid and its sound, and takes price, icon and hint away. SetMiniMapIconByCurrentState repeats the
 * check for Opened, so that a later refresh does not bring the icon back.
 */
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A chest with its price; opens once.</summary>
public sealed class ChestDisplay : InteractableDungeonUnitDisplay<Chest>
{
    [Optional] public GameObject priceTag;
    [Optional] public TextMesh priceText;

    /// <summary>Invites to open it.</summary>
    [Optional] public GameObject openItHint;
    public string openAnimation = "open";
    public PlayFmodSoundParam startAudio;
    public PlayFmodSoundParam openAudio;

    /// <summary>Either moves the lid.</summary>
    [Optional] public SkeletonAnimation figure;
    private SpriteAnimator animator;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        if (openItHint != null)
        {
            openItHint.SetActive(true);
            Tween.RestartAll(openItHint);
        }

        // Without an entity the cost counts as 0, which hides the tag. A cost of 25 shows the tag
        // and writes 25.
        var cost = Entity?.Data.cost ?? 0;
        priceTag?.SetActive(cost > 0);
        if (cost > 0 && priceText != null)
        {
            priceText.Text = StringPool.GetCachedString(cost);
        }

        if (figure != null)
        {
            figure.State.SetAnimation(0, "spawn", false);
            // Queued on the same track, so the loop starts when the spawn animation has ended.
            figure.State.AddAnimation(0, "idle", true, 0);
        }

        ConnectEvent<StateChanged>(OnStateChanged);
        FmodPlayer.PlayEventOneShot(BodyPosition, startAudio);
    }

    public override void SetMiniMapIconByCurrentState()
    {
        if (Entity is { CurrentState: ChestState.Opened })
        {
            miniMapIcon?.SetActive(false);
        }
        else
        {
            base.SetMiniMapIconByCurrentState();
        }
    }

    protected override void Awake()
    {
        base.Awake();
        animator = GetComponentInChildren<SpriteAnimator>(true);
    }

    private void OnStateChanged(StateChanged e)
    {
        if ((ChestState)e.state != ChestState.Opened)
        {
            return;
        }

        animator?.Play(openAnimation, true);
        if (figure != null)
        {
            // Cuts off the idle loop at once. The looping opened pose follows on the same track
            // and keeps the lid up.
            figure.State.SetAnimation(0, openAnimation, false);
            figure.State.AddAnimation(0, "opened", true, 0);
        }

        FmodPlayer.PlayEventOneShot(BodyPosition, openAudio);
        priceTag?.SetActive(false);
        miniMapIcon?.SetActive(false);
        openItHint?.SetActive(false);
    }
}
