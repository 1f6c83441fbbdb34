/*
 * Plays an altar's animations and sounds for each state of its unit and switches two optional
 * objects along with them. Spawning shows the current state, and each later StateChanged event
 * goes through the same Show. The event handler alone also reports statistics, so an altar that
 * spawns in a late state is not counted.
 */
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex;

/// <summary>The altar that calls a boss, and the way on to the next floor.</summary>
public sealed class BossTriggerDisplay : DungeonUnitDisplay<BossTrigger>
{
    private DeviceAnimations animations;

    /// <summary>Shows while the way is open.</summary>
    [Optional] public GameObject readyToNextFX;

    /// <summary>Shows while nothing can be done with it.</summary>
    [Optional] public GameObject lid;

    public override Rect? MustBeSeen => Foot;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        Show(Entity?.CurrentState ?? BossTriggerState.Disable);
        ConnectEvent<StateChanged>(OnStateChanged);
    }

    public override void OnDisplayDeSpawned()
    {
        // The start and loop sounds belong to the animations object, which outlives the spawn, so
        // they are stopped here.
        animations.StopSounds();
        base.OnDisplayDeSpawned();
    }

    public void OnStateChanged(StateChanged e)
    {
        var state = (BossTriggerState)e.state;
        Show(state);
        if (state == BossTriggerState.BossTriggerred)
        {
            Count(ActivityHelper.Stat_Challenge_BOSS);
        }
        else if (state == BossTriggerState.ReadyToNextLevel && GameLogic.GameManager.Instance.IsOnlineMultiPlayer)
        {
            Count(ActivityHelper.Stat_Defeat_BOSS_In_OnlineGame);
        }
    }

    private static void Count(int stat)
    {
        // Watching a replay must not add to the player's statistics.
        if (!GameLogic.BattleData.Instance.isReplay)
        {
            ServiceNetworkManager.Instance.Service?.SetStatAsync(new PlayerRequestSetStat { statId = stat, value = 1 });
        }
    }

    private void Show(BossTriggerState state)
    {
        // Stays null without an entity or a row for the state; Play then only stops the sounds and
        // leaves the skeletons as they are.
        AnimationData[] row = null;
        Entity?.Data.animations.TryGetValue(state, out row);
        animations.Play(row, this);
        readyToNextFX?.SetActive(state is BossTriggerState.ReadyToNextLevel or BossTriggerState.GotoNextLevel);
        lid?.SetActive(state is BossTriggerState.Disable or BossTriggerState.BossTriggerred);
    }

    protected override void Awake()
    {
        base.Awake();
        animations = new DeviceAnimations(GameObject);
    }
}
