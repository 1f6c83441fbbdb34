/*
 * Turns an action into skeleton animations and sounds. PlayAnimation with an action stores it,
 * picks the animation set of its first name and lets PlayAnimationByDir choose the entry for the
 * facing. When an animation on track 0 completes, OnAniEnd moves on to the action's next name.
 * Start sounds play at once, while the fire sound waits in waitingFire until OnUpdate finds its
 * time reached. Track 1 carries a second animation set with its own loop flag, apart from the main
 * action. After DoDestroy the object must not be used again, since its owner and animator are
 * gone.
 */
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Plays a unit's actions on its skeleton, by facing, with their sounds.</summary>
public sealed class SpineActionPlayerDisplay
{
    private BXAnimationData currentOtherTrackAniCollection = BXAnimationData.Empty;
    private bool currentOtherTrackAniLoop;
    /// <summary>
    /// Index into the current action's names of the animation now playing; OnAniEnd moves it along.
    /// </summary>
    private int nowWeaponActionIndex;
    private FinalActionData currentActionConfig;
    private bool currentActionLoop;
    private FaceDirection lastFace = FaceDirection.Down;
    private SoundInstance startAudio;
    private SoundInstance fireAudio;

    // The fire sound waits for the strike.
    private PlayFmodSoundParam waitingFire;
    /// <summary>
    /// Infinity means that no fire sound is waiting, so the comparison in OnUpdate needs no extra
    /// flag.
    /// </summary>
    private double fireTime = double.PositiveInfinity;

    public SpineActionPlayerDisplay(DungeonUnitDisplay owner, SkeletonAnimation animator, string skinPrefix)
    {
        Owner = owner;
        Animator = animator;
        SkinPreFix = skinPrefix;
        animator.State.Complete += OnAniEnd;
        animator.Loop = false;
        // The figure stays hidden until the first PlayAnimation with an action switches it on.
        animator.GameObject.SetActive(false);
        if (animator.State.GetCurrent(0) is { } playing)
        {
            playing.TrackTime = 0;
        }
    }

    public DungeonUnitDisplay Owner { get; set; }

    public SkeletonAnimation Animator { get; set; }

    /// <summary>The equipped weapon's look, which may have sounds of its own.</summary>
    public string SkinPreFix { get; set; }

    /// <summary>Mirrors every facing once more.</summary>
    public bool FlipX { get; set; }

    public BXAnimationData CurrentAniCollection { get; set; } = BXAnimationData.Empty;

    public void DoDestroy()
    {
        // Must come before Animator is cleared; otherwise the handler would stay attached to a
        // skeleton that can outlive this player.
        Animator.State.Complete -= OnAniEnd;
        StopCurrentAniAudio(true);
        Owner = null;
        Animator = null;
    }

    /// <summary>Once per rendered frame.</summary>
    public void OnUpdate()
    {
        if (GameTime.Now >= fireTime)
        {
            // Reset first, so that one strike sounds once.
            fireTime = double.PositiveInfinity;
            fireAudio = FmodPlayer.PlayEventOnObj(Owner.BodyPosition, Owner.GameObject, waitingFire);
        }
    }

    public void PlayAnimation(FinalActionData action, bool loop, FaceDirection face, int trackIndex)
    {
        Animator.GameObject.SetActive(true);
        var names = action.actionNames;
        // Other tracks only change their own animation set; the main action, its chain and its
        // sounds go on untouched.
        if (trackIndex != 0)
        {
            if (names is { Length: > 0 })
            {
                currentOtherTrackAniCollection = Animator.Data.GetAnimation8DirByName(names[0]);
                currentOtherTrackAniLoop = loop;
                PlayOtherTrackAnimationByDir(face);
            }

            return;
        }

        // A slow picture brings the strike and what follows it at once.
        OnUpdate();
        // currentActionLoop still belongs to the previous action here, so this must run before the
        // fields are overwritten. A looping sound would not end by itself and is therefore
        // stopped; a single one may ring out unless the new action forbids it.
        StopCurrentAniAudio(currentActionLoop || action.StopPreAudio);
        currentActionConfig = action;
        currentActionLoop = loop;
        nowWeaponActionIndex = 0;
        // An action without names still cuts off the old chain and any waiting fire sound, but the
        // picture stays as it is and no new sound starts.
        if (names is not { Length: > 0 })
        {
            return;
        }

        // Several animations are chained when each one ends, so the first must not have ended already.
        Animator.Loop = loop && names.Length == 1;
        if (!Animator.Loop)
        {
            Animator.AnimationName = "";
        }

        lastFace = face;
        PlayAnimation(names[0]);
        if (Animator.State.GetCurrent(0) is { } playing)
        {
            // Maybe it played already, to end with this pass.
            playing.Loop = Animator.Loop;
        }

        PlayCurrentAniAudio();
        Animator.Advance(0);
    }

    public void PlayAnimation(string collection)
    {
        CurrentAniCollection = Animator.Data.GetAnimation8DirByName(collection);
        PlayAnimationByDir(lastFace, false);
    }

    /// <param name="keepTime">The animation of the new facing goes on where the old one was.</param>
    public void PlayAnimationByDir(FaceDirection face, bool keepTime)
    {
        if (!Animator.IsAlive())
        {
            return;
        }

        var before = Animator.AnimationName;
        var time = Animator.State.GetCurrent(0)?.TrackTime ?? 0;
        var item = CurrentAniCollection[(int)face];
        Animator.AnimationName = item.aniName;
        // Two flips cancel out: an entry that is already mirrored is shown unmirrored when FlipX
        // is set.
        Animator.Skeleton.FlipX = item.flipX ^ FlipX;
        if (keepTime && Animator.AnimationName != before)
        {
            // The new animation begins at zero, so it is advanced by the old track time plus this
            // frame. With the old one at 0.4 and a frame of 0.02, it continues at 0.42.
            Animator.Advance(time + GameTime.Delta);
        }
    }

    public void PlayOtherTrackAnimationByDir(FaceDirection face)
    {
        var name = currentOtherTrackAniCollection[(int)face].aniName;
        // A set without an animation for this facing leaves the track as it is.
        if (!string.IsNullOrEmpty(name))
        {
            Animator.State.SetAnimation(1, name, currentOtherTrackAniLoop);
        }
    }

    public void ClearOtherTrackAnimation(int trackIndex)
    {
        Animator.State.ClearTrack(trackIndex);
        currentOtherTrackAniCollection = BXAnimationData.Empty;
        currentOtherTrackAniLoop = false;
    }

    public void PlayCurrentAniAudio()
    {
        // An action without an ID or without an entry in the collection is silent.
        if (string.IsNullOrEmpty(currentActionConfig.ActionID)
            || !AllAudioCollection.Instance.action.TryGetValue(currentActionConfig.ActionID, out var audio))
        {
            return;
        }

        var sounds = audio.Get(SkinPreFix);
        startAudio = FmodPlayer.PlayEventOnObj(Owner.BodyPosition, Owner.GameObject, sounds.start);
        if (!sounds.fire.IsEmpty)
        {
            (waitingFire, fireTime) = (sounds.fire, GameTime.Now + currentActionConfig.fireDelay.AsFloat());
        }
    }

    /// <param name="stop">Otherwise what sounds already plays to its end.</param>
    public void StopCurrentAniAudio(bool stop)
    {
        if (stop)
        {
            startAudio.DetachAndStopAudio();
            fireAudio.DetachAndStopAudio();
        }
        else
        {
            startAudio.Release();
            fireAudio.Release();
        }

        // Clearing the handles keeps a later call from touching sounds already let go, and the
        // infinite time cancels a fire sound that has not started.
        startAudio = fireAudio = default;
        fireTime = double.PositiveInfinity;
    }

    private void OnAniEnd(TrackEntry entry)
    {
        var names = currentActionConfig.actionNames;
        // With three names the index runs 0, 1, 2; a single pass stops there, while a loop wraps
        // through (2 + 1) % 3 to 0. Actions with one name are left to the animator's own loop
        // flag.
        if (entry.TrackIndex == 0 && names is { Length: > 1 } && (currentActionLoop || nowWeaponActionIndex < names.Length - 1))
        {
            nowWeaponActionIndex = (nowWeaponActionIndex + 1) % names.Length;

            // The next may be the same once more.
            Animator.AnimationName = "";
            PlayAnimation(names[nowWeaponActionIndex]);
        }
    }
}
