/*
 * Shows a bomb that grows through stages and counts down before it bursts. StateChanged picks
 * animation and sound from the unit's data and, once the hits are complete, starts the count;
 * OnUpdate then lowers the number at even intervals. StageChanged switches the stage objects and,
 * on the blast, ends the count and hides the figure. Spawning and despawning both reset the count,
 * since one display can show several bombs in turn.
 */
using System.Collections.Generic;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A bomb that swells with every hit; the last one starts a count-down.</summary>
public sealed class EvilEnergyBombDisplay : DungeonUnitDisplay<EvilEnergyBomb>
{
    private const int CountFrom = 10;

    /// <summary>What shows in each stage, from the first to the one after the blast.</summary>
    public List<GameObject> stageGameobjectBinding = [];

    /// <summary>Holds them one after the other.</summary>
    [Optional] public Transform stages;
    [Optional] public GameObject beforeExplodeFX;
    [Optional] public GameObject explodeCountDownObj;
    [Optional] public TextMesh explodeCountDownText;
    public int explodeCountDown = CountFrom;

    private SpriteAnimator animator;
    private SoundInstance audioInstance;

    /// <summary>Seconds from one number to the next; 0 while nothing is counted.</summary>
    private float countInterval;
    /// <summary>
    /// Seconds left until the number drops; it means something only while countInterval is above 0.
    /// </summary>
    private float untilNextCount;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        beforeExplodeFX?.SetActive(false);
        StopCountDown();
        animator = GetComponentInChildren<SpriteAnimator>(true);
        // The blast of an earlier bomb switched this object off, hence also the search among
        // inactive children.
        animator?.GameObject.SetActive(true);
        UpdateStageGameobject(EvilEnergyBomb.EvilEnergyBombStage.Stage1);
        ConnectEvent<StateChanged>(OnStateChanged);
        ConnectEvent<StageChanged>(OnStageChanged);
    }

    public override void OnDisplayDeSpawned()
    {
        StopCountDown();
        // A looping state sound would otherwise go on after the bomb has left.
        audioInstance.DetachAndStopAudio();
        base.OnDisplayDeSpawned();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        // The time is subtracted last, so it runs only while a count is active and the number is
        // above 0.
        if (countInterval > 0 && explodeCountDown > 0 && (untilNextCount -= GameTime.Delta) <= 0)
        {
            // Adding rather than assigning carries the overshoot over: at an interval of 0.3, a
            // timer at -0.02 becomes 0.28, and the count does not drift.
            untilNextCount += countInterval;
            CountDownExplodeTime();
        }
    }

    public override void PreLoadUnitAssets()
    {
        base.PreLoadUnitAssets();
        if (Entity?.Data is { } data)
        {
            var assets = new PreLoadAssetData();
            assets.PreLoadEffect(data.explodeEffectData.fx.effect);
            ResourceCacheManager.Instance.PreLoadByPreLoadAssetData(assets);
        }
    }

    public void UpdateStageGameobject(EvilEnergyBomb.EvilEnergyBombStage stage)
    {
        for (var i = 0; i < stageGameobjectBinding.Count; i++)
        {
            // The stage's numeric value is the index into the list, so the order of the objects
            // must match the enum. A stage beyond the list hides them all.
            stageGameobjectBinding[i]?.SetActive(i == (int)stage);
        }
    }

    public void CountDownExplodeTime()
    {
        if (explodeCountDownText != null)
        {
            explodeCountDownText.Text = StringPool.GetCachedString(--explodeCountDown);
        }
    }

    protected override void Awake()
    {
        base.Awake();
        explodeCountDownObj?.SetActive(false);
        // Without stages the comparison with null is false and the loop does not run. Children are
        // appended behind whatever the list already holds, which shifts their indexes.
        for (var i = 0; i < stages?.ChildCount; i++)
        {
            stageGameobjectBinding.Add(stages.GetChild(i).GameObject);
        }
    }

    private void OnStateChanged(StateChanged e)
    {
        var stage = (EvilEnergyBomb.EvilEnergyBombStage)e.stage;
        // A stage and state without an entry change nothing: the old animation and sound go on,
        // and no count starts here.
        if (!Entity.Data.stateAnimations.TryGetValue(stage, out var states) || !states.TryGetValue((EvilEnergyBomb.EvilEnergyBombState)e.state, out var look))
        {
            return;
        }

        animator?.Play(look.animation, !look.loop);
        audioInstance.DetachAndStopAudio();
        // Only looping sounds keep a handle, so the field is cleared in case the new look plays a
        // single one.
        audioInstance = default;
        if (look.loop)
        {
            audioInstance = FmodPlayer.PlayEvent(Position, look.audio);
        }
        else
        {
            FmodPlayer.PlayEventOneShot(Position, look.audio);
        }

        if (Entity.CurrentHitTimes == Entity.Data.hitTimes)
        {
            beforeExplodeFX?.SetActive(true);
            if (explodeCountDownObj != null)
            {
                explodeCountDownObj.SetActive(true);
                // The numbers share the length of this state's animation evenly: 3 seconds divided
                // by 10 gives a step every 0.3 seconds.
                countInterval = untilNextCount = look.animationTime.AsFloat() / CountFrom;
            }
        }
    }

    private void OnStageChanged(StageChanged e)
    {
        var stage = (EvilEnergyBomb.EvilEnergyBombStage)e.stage;
        UpdateStageGameobject(stage);
        if (stage == EvilEnergyBomb.EvilEnergyBombStage.Exploded)
        {
            // Ends the count at the blast, even if numbers are left.
            StopCountDown();
            animator?.GameObject.SetActive(false);
            beforeExplodeFX?.SetActive(false);
        }
    }

    /// <summary>The next bomb that this display shows is counted from the start again.</summary>
    private void StopCountDown()
    {
        // Zero is what switches the counting in OnUpdate off.
        countInterval = 0;
        explodeCountDown = CountFrom;
        explodeCountDownObj?.SetActive(false);
    }
}
