/*
 * Keeps a portal as the return point of its room and decides when players may be sent to it. It
 * starts out Broken; a living player's touch calls Fix, whose timer in Relic ends in OnFixed, and
 * that opens the portal unless the room is closed. From then on Active opens and shuts it, and
 * Teleport asks CanBeTeleport before it moves anybody. Reset only raises a flag, on which the next
 * Update acts.
 */
using CustomEvents;

namespace GameLogic;

public class PrefabDataRelicPortal : PrefabDataRelicUseable
{
    /// <summary>What it plays while players can come here, and while they cannot.</summary>
    public string activeAnimation;

    public string inactiveAnimation;
}

/// <summary>Whoever has touched it can come back here from the map, unless there is a fight.</summary>
public class RelicPortal : UseableRelic<PrefabDataRelicPortal>, IPortal
{
    /// <summary>The floor is played once more; seen to in the next step.</summary>
    private bool shouldBeReset;

    private bool active;

    public bool MarkSelectTip { get; set; }

    public override void Awake()
    {
        base.Awake();
        GameManager.Instance.AddPortal(this);
    }

    public override void Start()
    {
        base.Start();
        Scene.scenePortal = this;
        // A record with isFixed has already made it Fixed in Awake; this takes it back to Broken,
        // so that it still has to be touched.
        SwitchOff();
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        if (!shouldBeReset)
        {
            return;
        }

        shouldBeReset = false;
        GameManager.Instance.AddPortal(this);
        Scene.scenePortal = this;
        if (Scene.players.Count > 0)
        {
            Fix(Scene.players[0]);
        }
        else
        {
            SwitchOff();
        }
    }

    public override void OnTriggerEnter(LSCollision2D collision)
    {
        base.OnTriggerEnter(collision);
        if (collision.gameObject is Player { LiveState: ActorLiveState.Alive } player)
        {
            // Fix returns at once unless the state is Broken, so further touches do not start the
            // timer again.
            Fix(player);
        }
    }

    public override void OnFixed(Player player)
    {
        if (Scene != null)
        {
            Active(!Scene.isClosed);
        }
    }

    public override bool CanUse(Player player) => false;

    public override void Interacted(Player player) { }

    public void Active(bool value)
    {
        active = value;
        InvokeEvent(new RelicPortalStatus { active = value });
    }

    /// <summary>
    /// The tutorial does without the active flag, but the portal must be Fixed there too.
    /// </summary>
    public bool CanBeTeleport() => CurrentState == RelicState.Fixed && (active || GameManager.Instance.gameMode == GameManager.GameMode.Tutorial);

    public void Teleport(Player player)
    {
        if (CanBeTeleport())
        {
            player.Teleport(Position);
        }
    }

    public void Reset() => shouldBeReset = true;

    public LSVector2 GetPosition() => Position;

    private void SwitchOff()
    {
        CurrentState = RelicState.Broken;
        Active(false);
    }
}
