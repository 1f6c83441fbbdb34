using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A beam: a thin line while it aims, a bright one while it burns, each with something at its ends.</summary>
public sealed class LaserDisplay : DungeonUnitDisplay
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

    public new Laser Entity => base.Entity as Laser;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        attackAudioPlayed = false;
        AdjustPoint();
    }

    public override void OnDisplayDeSpawned()
    {
        startAudio.DetachAndStopAudio();
        endAudio.DetachAndStopAudio();
        base.OnDisplayDeSpawned();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        if (Entity != null)
        {
            AdjustPoint();
            PlaySounds();
        }
    }

    /// <summary>The beam lies where its ends are, not where the unit was made.</summary>
    public override void FollowDataPos(float deltaTime) { }

    private void AdjustPoint()
    {
        Show(prepareLine, prepareStartFx, prepareEndFx, Entity.CurrenState == Laser.LaserState.Prepare);
        Show(attackLine, attackStartFx, attackEndFx, Entity.CurrenState == Laser.LaserState.Attacking);
        attackCore?.SetPositions(attackLine.From, attackLine.To);
    }

    private void Show(LineRenderer line, Transform start, Transform end, bool show)
    {
        line.GameObject.SetActive(show);
        start?.GameObject.SetActive(show);
        end?.GameObject.SetActive(show);
        if (!show)
        {
            return;
        }

        line.SetPositions(Entity.StartPoint.ToVector2(), Entity.EndPoint.ToVector2());
        if (start != null)
        {
            start.Position = Entity.StartPoint.ToVector();
        }

        if (end != null)
        {
            end.Position = Entity.EndPoint.ToVector();
        }
    }

    /// <summary>Once in its life, and not when the battle only catches up.</summary>
    private void PlaySounds()
    {
        if (attackAudioPlayed || Entity.CurrenState != Laser.LaserState.Attacking)
        {
            return;
        }

        attackAudioPlayed = true;
        if (!GameLogic.GameManager.Instance.IsChaseFrame && AllAudioCollection.Instance.laser.TryGetValue(Entity.Data.DataId, out var audio))
        {
            startAudio = FmodPlayer.PlayEvent(Entity.StartPoint.ToVector(), audio.startPoint);
            endAudio = FmodPlayer.PlayEvent(Entity.EndPoint.ToVector(), audio.endPoint);
        }
    }
}
