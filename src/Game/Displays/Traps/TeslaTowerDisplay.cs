/*
 * Draws each strike as its own copy of a hidden line, from the tower to the player struck.
 * OnAttack makes the copy and enters it in attackLine, OnUpdate moves its far end with the player,
 * and a routine takes it away again. Apart from that, the state events choose the parts shown, the
 * warning and its sound.
 */
using System.Collections.Generic;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A tower whose lightning follows those it strikes.</summary>
public sealed class TeslaTowerDisplay : DungeonUnitDisplay<TeslaTower>
{
    /// <summary>
    /// Seconds that a strike's line stays.
    /// </summary>
    private const float lineTime = 0.5f;

    /// <summary>Every strike shows a copy of it.</summary>
    public LineRenderer teslaLineRender;

    /// <summary>Shows while somebody is near enough to be struck.</summary>
    [Optional] public GameObject warning;

    /// <summary>
    /// Keyed by the line and not the player, so one who is struck again before the first line has
    /// gone simply has two.
    /// </summary>
    private readonly Dictionary<LineRenderer, Player> attackLine = [];
    private DeviceStates states;
    private SoundInstance warningAudioInstance;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<TeslaTowerAttack>(OnAttack);
        ConnectEvent<StateChanged>(OnStateChanged);
        // Only the pattern for the copies; it is never shown itself.
        teslaLineRender.GameObject.SetActive(false);
        warning?.SetActive(false);
        states.Show(Entity.CurrentState.ToString());
    }

    public override void OnDisplayDeSpawned()
    {
        warningAudioInstance.DetachAndStopAudio();
        base.OnDisplayDeSpawned();
    }

    public override void OnUpdate()
    {
        base.OnUpdate();
        foreach (var (line, player) in attackLine)
        {
            // Only the far end follows; the near one stays where the strike set it.
            line.To = DungeonUnitDisplayManager.Instance.GetShownBody(player);
        }
    }

    protected override void Awake()
    {
        base.Awake();
        states = new DeviceStates(GameObject);
    }

    private void OnStateChanged(StateChanged e)
    {
        states.Show(Entity.CurrentState.ToString());
        var active = (TeslaTower.TeslaTowerState)e.state == TeslaTower.TeslaTowerState.Active;
        warning?.SetActive(active);
        warningAudioInstance.DetachAndStopAudio();
        if (active)
        {
            warningAudioInstance = FmodPlayer.PlayEvent(Position, Entity.Data.warningAudio);
        }
    }

    private void OnAttack(TeslaTowerAttack e)
    {
        var obj = GameObject.Instantiate(teslaLineRender.GameObject, Transform);
        obj.Transform.ResetLocal();
        // The pattern is switched off, and so is a fresh copy of it.
        obj.SetActive(true);
        var line = obj.GetComponent<LineRenderer>();
        line.SetPositions((Entity.Position + Entity.Data.shotPosition).ToVector2(), DungeonUnitDisplayManager.Instance.GetShownBody(e.player));
        attackLine.Add(line, e.player);
        FmodPlayer.PlayEventOneShot(Position, Entity.Data.attackAudio);
        StartRoutine(Remove(line));
    }

    private IEnumerator<Wait> Remove(LineRenderer line)
    {
        yield return Wait.Seconds(lineTime);
        // Out of the table before it is destroyed, or OnUpdate would go on moving a line that is
        // gone.
        attackLine.Remove(line);
        GameObject.Destroy(line.GameObject);
    }
}
