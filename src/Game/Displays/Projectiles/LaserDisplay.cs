/*
 * Draws a beam between two trails, one for each end of the unit, and plays a sound at both.
 * Spawning begins the trails; each update feeds them the entity's points, then AdjustPoint takes
 * the shown ends from Ends and hands them to both lines, of which the entity's state lets at most
 * one show. PlaySounds runs last and starts the sounds once per spawn, after which it only pauses,
 * resumes and moves them.
 */
using System;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A beam: a thin line while it aims, a bright one while it burns, each with something at its ends.</summary>
public sealed class LaserDisplay : DungeonUnitDisplay<Laser>
{
    public LineRenderer prepareLine;
    [Optional] public Transform prepareStartFx;
    [Optional] public Transform prepareEndFx;
    public LineRenderer attackLine;
    [Optional] public LineRenderer attackCore;
    [Optional] public Transform attackStartFx;
    [Optional] public Transform attackEndFx;

    private SoundInstance startAudio;
    private SoundInstance endAudio;
    private bool attackAudioPlayed;

    /// <summary>The device that the beam comes from, if it comes from one.</summary>
    private LaserDeviceDisplay laserdevice;

    private Trail startTrail;
    private Trail endTrail;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        // If the same display spawns again, a flag left set would send PlaySounds into its pausing
        // branch, and no sound would start.
        attackAudioPlayed = false;
        DungeonUnitDisplayManager.Instance.GetDisplayById<ActorDisplay>(Entity.Owner.UnitId)?.AddExternalChild(GameObject);
        // Null for any owner but a LaserDevice; Ends then goes by the trails alone.
        laserdevice = Entity.Owner is LaserDevice device ? DungeonUnitDisplayManager.Instance.GetDisplayById<LaserDeviceDisplay>(device.UnitId) : null;
        // Both trails have to begin before AdjustPoint, which reads through Ends what they show.
        startTrail.Begin(Entity.StartPoint.ToVector2());
        endTrail.Begin(Entity.EndPoint.ToVector2());
        AdjustPoint();
    }

    public override void OnDisplayDeSpawned()
    {
        // PlaySounds only pauses between attacks, so the sounds have to be stopped here.
        startAudio.DetachAndStopAudio();
        endAudio.DetachAndStopAudio();
        base.OnDisplayDeSpawned();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (Entity != null)
        {
            startTrail.Follow(Entity.StartPoint.ToVector2());
            endTrail.Follow(Entity.EndPoint.ToVector2());
            AdjustPoint();
            PlaySounds();
        }
    }

    /// <summary>The beam lies where its ends are, not where the unit was made.</summary>
    public override void FollowDataPos(float deltaTime) { }

    /// <summary>The beam of a device stays at its muzzle.</summary>
    private (Vector2 Start, Vector2 End) Ends()
    {
        var (start, end) = (startTrail.Shown.AsVector2(), endTrail.Shown.AsVector2());
        if (!laserdevice.IsAlive() || laserdevice.Entity is not { } device)
        {
            return (start, end);
        }

        var muzzle = new Vector2(laserdevice.Position.X, laserdevice.Position.Y) + device.Data.shotPosition.ToVector2();
        // Shifts the whole beam and keeps its length and direction: with trails showing (2, 1) to
        // (8, 1) and a muzzle at (2.5, 1.5), it runs from there to (8.5, 1.5).
        return (muzzle, muzzle + end - start);
    }

    private void AdjustPoint()
    {
        var (from, to) = Ends();

        // What lies at its ends points along it.
        Transform.Position = new Vector3(from, 0);
        // In degrees, counted from the x axis: a beam straight up gives 90, one whose ends
        // coincide gives 0.
        Transform.Rotation = float.RadiansToDegrees(MathF.Atan2(to.Y - from.Y, to.X - from.X));
        Show(prepareLine, prepareStartFx, prepareEndFx, Entity.CurrenState == Laser.LaserState.Prepare, from, to);
        Show(attackLine, attackStartFx, attackEndFx, Entity.CurrenState == Laser.LaserState.Attacking, from, to);
        // Comes after the attack line has its new ends. Outside an attack it copies the older
        // ones, since Show returns before it sets them.
        attackCore?.SetPositions(attackLine.From, attackLine.To);
    }

    private static void Show(LineRenderer line, Transform start, Transform end, bool show, Vector2 from, Vector2 to)
    {
        line.GameObject.SetActive(show);
        start?.GameObject.SetActive(show);
        end?.GameObject.SetActive(show);
        if (!show)
        {
            return;
        }

        line.SetPositions(from, to);
        if (start != null)
        {
            start.Position = new Vector3(from, 0);
        }

        if (end != null)
        {
            end.Position = new Vector3(to, 0);
        }
    }

    /// <summary>Begin with the first attack, and rest between one and the next.</summary>
    private void PlaySounds()
    {
        var attacks = Entity.CurrenState == Laser.LaserState.Attacking;
        if (attackAudioPlayed)
        {
            startAudio.SetPaused(!attacks);
            endAudio.SetPaused(!attacks);
            endAudio.SetPosition(Ends().End);
        }
        else if (attacks)
        {
            // Set before the lookup, so a beam whose id has no entry is looked up once and not in
            // each update of the attack.
            attackAudioPlayed = true;
            if (AllAudioCollection.Instance.laser.TryGetValue(Entity.Data.DataId, out var audio))
            {
                startAudio = FmodPlayer.PlayEvent(Entity.StartPoint.ToVector(), audio.startPoint);
                endAudio = FmodPlayer.PlayEvent(Entity.EndPoint.ToVector(), audio.endPoint);
            }
        }
    }
}
