/*
 * Shows the parts of the lamp that belong to its state, at spawn and on each change, and sounds
 * once when it prepares. The second component works by itself: it swaps the colour of the line on
 * its own object by a timer, and gives the first colour back when disabled.
 */
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A lamp; parts of it show in one of its states alone.</summary>
public sealed class LaserDeviceDisplay : DungeonUnitDisplay<LaserDevice>
{
    private DeviceStates states;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<StateChanged>(OnStateChanged);
        states.Show(Entity.CurrentState.ToString());
    }

    /// <summary>The beam is there before it is first fired.</summary>
    public override void PreLoadUnitAssets()
    {
        base.PreLoadUnitAssets();
        if (Entity?.Data is { } data)
        {
            var assets = new PreLoadAssetData();
            assets.PreLoad(data);
            ResourceCacheManager.Instance.PreLoadByPreLoadAssetData(assets);
        }
    }

    protected override void Awake()
    {
        base.Awake();
        states = new DeviceStates(GameObject);
    }

    private void OnStateChanged(StateChanged e)
    {
        if ((LaserDevice.LaserDeviceState)e.state == LaserDevice.LaserDeviceState.Prepare)
        {
            FmodPlayer.PlayEventOnObjOneShot(BodyPosition, GameObject, Entity.Data.prepareAudio);
        }

        states.Show(((LaserDevice.LaserDeviceState)e.state).ToString());
    }
}

/// <summary>Lets a line change its colour back and forth, its own first.</summary>
public sealed class LineAutoBlink : Component
{
    public Color blinkColor = Color.White;

    /// <summary>Times a second.</summary>
    public float rate = 1;

    private LineRenderer render;
    private Color originColor;
    private float blinkTimer;

    protected override void Awake() => render = GetComponent<LineRenderer>();

    protected override void OnEnable()
    {
        blinkTimer = 0;
        // Taken at each enabling, so a colour set while this was off becomes the one to return to.
        originColor = render.Color;
        // Seen until the first update; with a rate of zero or less no update changes it, and it
        // stays until disabling.
        render.Color = blinkColor;
    }

    protected override void OnDisable() => render.Color = originColor;

    protected override void Update()
    {
        if (rate > 0)
        {
            blinkTimer = (blinkTimer + GameTime.Delta) % (1 / rate);
            // At a rate of 2 the timer runs round in 0.5 seconds: up to 0.25 the line has its own
            // colour, after that the blink colour.
            render.Color = blinkTimer > 0.5f / rate ? blinkColor : originColor;
        }
    }
}
