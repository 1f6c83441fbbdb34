/*
 * Turns the time to the next shot into a warning, and the trigger event into the shot itself.
 * OnUpdate watches the time and starts the warning, OnTrapTriggerred plays the shot and lets idle
 * follow it. Both share the warned flag, so that a warning starts once for each shot and not again
 * on every update.
 */
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A head that spits in one direction and draws breath before.</summary>
public sealed class ArrowDeviceDisplay : DungeonUnitDisplay<ArrowDevice>
{
    /// <summary>Plays warn, shoot and idle, seen from where it aims.</summary>
    public SkeletonAnimation figure;

    /// <summary>Seconds of warning; the length of the figure's own.</summary>
    public float warningTime = 0.6f;

    public PlayFmodSoundParam shotAudio;

    private bool warned;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<OnTrapTriggerred>(OnTrapTriggerred);
        warned = false;
        Play("idle", true);
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        var time = Entity?.TimeToShot;
        // The countdown is gone but no shot has cleared the flag, so the figure goes back to idle.
        if (time == null && warned)
        {
            warned = false;
            Play("idle", true);
        }
        else if (time is { } left && !warned && left.AsFloat() <= warningTime)
        {
            warned = true;
            Play("warn", false);
        }
    }

    private void OnTrapTriggerred(OnTrapTriggerred e)
    {
        warned = false;
        // Play returns the name it found for this direction, so the idle that waits behind the
        // shot has the same view and keeps the flip just set.
        figure.State.AddAnimation(0, Play("shoot", false).Replace("shoot", "idle"), true, 0);
        FmodPlayer.PlayEventOneShot(Position, shotAudio);
    }

    private string Play(string collection, bool loop)
    {
        // The face direction's number is the index here, so its values must keep the order of this
        // table.
        var seen = figure.Data.GetAnimation8DirByName(collection)[(int)Facing(Entity.Data.shotDirection)];
        figure.Skeleton.FlipX = seen.flipX;
        figure.State.SetAnimation(0, seen.aniName, loop);
        return seen.aniName;
    }

    private static FaceDirection Facing(Direction direction) => direction switch
    {
        Direction.Up => FaceDirection.Up,
        Direction.Left => FaceDirection.Left,
        Direction.Down => FaceDirection.Down,
        _ => FaceDirection.Right,
    };
}
