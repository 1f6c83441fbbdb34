/*
 * Drives the altar of a boss room through the states of BossTriggerState. Active(true) wakes it
 * while players are in the room; the CurrentState setter then either leaves it waiting for
 * Interacted, which spawns the boss, or, where LeadsOn holds, opens the way out at once. The
 * trigger callbacks keep enteredPlayers and call CheckAndDoTransfer, which switches between
 * ReadyToNextLevel and GotoNextLevel as players come and go. Update lets time run in GotoNextLevel
 * and changes the floor when it is up. Awake and Reset register the altar with the battle, the
 * game and the room.
 */
using CustomEvents;

namespace GameLogic;

/// <summary>
/// The number goes out in StateChanged and the value is the key of the animations, so a change here
/// reaches listeners and prefab data.
/// </summary>
public enum BossTriggerState
{
    Disable = 0,

    /// <summary>The boss can be called.</summary>
    Active = 1,

    BossTriggerred = 2,

    /// <summary>The way to the next floor is open.</summary>
    ReadyToNextLevel = 3,

    /// <summary>Everybody is here; the floor changes soon.</summary>
    GotoNextLevel = 4,
}

public class PrefabDataBossTrigger : PrefabData
{
    /// <summary>
    /// How long everybody must stand here without a break, measured in summed deltaTime.
    /// GoToNextLevelRatio divides by it, so it must not be zero.
    /// </summary>
    public FP transferDuration = 5;
    [Ref(typeof(MonsterDatabase))] public int bossID;

    /// <summary>From the room's origin.</summary>
    public FP bossSpawnPositionX;

    public FP bossSpawnPositionY;

    /// <summary>What is played one after the other in each state.</summary>
    public OptimizedSortedDictionary<BossTriggerState, AnimationData[]> animations = new();

    public Collider2DData triggerBoxData;
}

/// <summary>The altar of a boss room: on a chapter's last floor it calls the boss, on the others it is the exit.</summary>
public class BossTrigger : InteractableDungeonUnit<PrefabDataBossTrigger>, IPortal
{
    private readonly List<Player> enteredPlayers = [];
    private FP gotoNextLevelTimeCount;
    private BossTriggerState currentState;
    /// <summary>
    /// Last value given to Active. It decides about teleporting here and is kept apart from
    /// currentState, which may have moved on.
    /// </summary>
    private bool active;

    /// <summary>The floor's own; the last one made.</summary>
    public static BossTrigger Current
    {
        get => Battle.Current.bossTrigger;
        private set => Battle.Current.bossTrigger = value;
    }

    public static int CurrentLevelBossID
    {
        get => Battle.Current.levelBossID;
        private set => Battle.Current.levelBossID = value;
    }

    public bool MarkSelectTip { get; set; }

    /// <summary>
    /// Runs from 0 to about 1: after 2.5 of a transferDuration of 5 it is 0.5. The last step may
    /// carry it slightly past 1.
    /// </summary>
    public FP GoToNextLevelRatio => gotoNextLevelTimeCount / Data.transferDuration;

    public bool ContainLocalPlayer => GameManager.Instance.IsLocalMultiPlay || enteredPlayers.Exists(player => player.IsLocalPlayer);

    public bool HasUponIt(Player player) => enteredPlayers.Contains(player);

    /// <summary>It calls a boss on the last floor only; the first run ends here without one.</summary>
    private static bool LeadsOn => !LogicSceneChangeManager.Instance.IsEndLevel || GameManager.Instance.gameMode == GameManager.GameMode.Tutorial;

    /// <summary>Somebody whom the room itself brings stands before the way out, which opens when he has fallen.</summary>
    private bool IsGuarded => Scene.CurrentState != DungeonRoomState.Cleaned
        && Array.Exists(Scene.CurrSpawnPoints, static point => point is { type: ESpawnPointType.MonsterByID, spawnTime: ESpawnTime.SceneActived });

    public BossTriggerState CurrentState
    {
        get => currentState;
        set
        {
            // A guarded altar refuses Active and keeps its state, so somebody must ask again once
            // the room is Cleaned. Setting the same state twice raises no second event.
            if (value == currentState || (value == BossTriggerState.Active && IsGuarded))
            {
                return;
            }

            // Where no boss is to be called, a request for Active is stored as ReadyToNextLevel,
            // so a caller may read back another state than it set.
            var isExit = value == BossTriggerState.Active && LeadsOn;
            currentState = isExit ? BossTriggerState.ReadyToNextLevel : value;
            InvokeEvent(new StateChanged { state = (int)currentState });
        }
    }

    public override void Awake()
    {
        base.Awake();
        Current = this;
        CurrentLevelBossID = Data.bossID;
        AddCollider(Data.triggerBoxData, null);
        Scene.onBossKilled += OnBossKilled;
        GameManager.Instance.AddPortal(this);
        Scene.scenePortal = this;
    }

    public override void OnDestroy()
    {
        Scene.onBossKilled -= OnBossKilled;
        // A newer altar may have put itself into Current already; its entry and boss ID must
        // outlive this one.
        if (Current == this)
        {
            (Current, CurrentLevelBossID) = (null, 0);
        }

        base.OnDestroy();
    }

    public override void Update(FP deltaTime)
    {
        base.Update(deltaTime);
        // Time starts again from zero when somebody steps off, when nobody is alive or while a
        // choice is pending; a broken wait is not resumed.
        if (currentState != BossTriggerState.GotoNextLevel || !GameManager.Instance.allPlayers.Exists(static player => player.IsAlive)
            || ChoiceProcessManager.Instance.NeedWaitChoiceProcess())
        {
            // What somebody is choosing from would stay behind.
            gotoNextLevelTimeCount = FP.Zero;
            return;
        }

        gotoNextLevelTimeCount += deltaTime;
        if (gotoNextLevelTimeCount >= Data.transferDuration)
        {
            // The first run has no next floor to go to: it reports that the player has left and
            // takes the display down.
            if (GameManager.Instance.gameMode == GameManager.GameMode.Tutorial)
            {
                TutorialManager.eventSystem.Invoke(default(TutorialLeft));
                CurrentState = BossTriggerState.Disable;
                OVEvent.ViewLayerEvent.Invoke(new ShowNextLevelPrepare { bossTrigger = this });
                return;
            }

            LogicSceneChangeManager.Instance.GoNextFloor(false);
            if (GameManager.Instance.GetLocalPlayer() is { } local)
            {
                UnlockManager.Instance.OnToNextLevel(local, LogicSceneChangeManager.Instance.Episode);
            }
            // Leaving GotoNextLevel makes the next Update clear the count, so the floor changes
            // once and not on every further step.
            CurrentState = BossTriggerState.Disable;
        }
    }

    public override void OnTriggerEnter(LSCollision2D collision)
    {
        base.OnTriggerEnter(collision);
        // Each player is listed once, however often he enters; a single Remove on exit is then
        // enough.
        if (collision.gameObject is Player player && !enteredPlayers.Contains(player))
        {
            enteredPlayers.Add(player);
        }

        CheckAndDoTransfer();
    }

    /// <summary>
    /// Checked again while somebody stands here, because the answer can change without a step: a
    /// player loses his connection, or the way opens under those already waiting.
    /// </summary>
    public override void OnTriggerStay(LSCollision2D collision)
    {
        base.OnTriggerStay(collision);
        CheckAndDoTransfer();
    }

    public override void OnTriggerExit(LSCollision2D collision)
    {
        if (collision.gameObject is Player player)
        {
            // He must be off the list before the check, or the transfer would go on counting him.
            enteredPlayers.Remove(player);
        }

        CheckAndDoTransfer();
        base.OnTriggerExit(collision);
    }

    /// <summary>An open way out is only stood on: it must not come between a player and loot or a fallen friend.</summary>
    public override bool CanUse(Player player) => currentState == BossTriggerState.Active;

    public override void ShowTip(Player player, bool show) => player.InvokeEvent(new BossTriggerEvent { player = player, show = show, bossTrigger = this });

    /// <summary>Calls the boss and locks the room.</summary>
    public override void Interacted(Player player)
    {
        if (currentState != BossTriggerState.Active)
        {
            return;
        }

        // Looked up before anything changes: without a boss the altar stays Active and the room
        // stays open.
        if (MonsterDatabase.Instance.Get(Data.bossID) is not { } boss)
        {
            Log.Error($"room {Scene.nameKey} has no boss {Data.bossID}");
            return;
        }

        TakeTipsDown();
        // Set before the boss is made, so that another use is turned away by the check above.
        CurrentState = BossTriggerState.BossTriggerred;
        SpawnBoss(boss);
        Scene.OpenTraps();
    }

    /// <summary>
    /// Wakes the altar from Disable only, so a call during the fight or the transfer does not set
    /// it back. False closes teleporting but leaves the state as it is.
    /// </summary>
    public void Active(bool value)
    {
        active = value;
        if (value && currentState == BossTriggerState.Disable && Scene.HasPlayers)
        {
            CurrentState = BossTriggerState.Active;
        }
    }

    public bool CanBeTeleport() => active;

    public void Teleport(Player player)
    {
        if (active)
        {
            player.Teleport(Position);
        }
    }

    public LSVector2 GetPosition() => Position;

    /// <summary>The floor is played once more.</summary>
    public void Reset()
    {
        GameManager.Instance.AddPortal(this);
        Scene.scenePortal = this;
        CurrentState = BossTriggerState.Disable;
        active = false;
        enteredPlayers.Clear();
        gotoNextLevelTimeCount = FP.Zero;
        Current = this;
    }

    private void SpawnBoss(MonsterData data)
    {
        var boss = DungeonUnitManager.CreateMonsterByData(Scene.GetSpawnPointPosition(new LSVector2(Data.bossSpawnPositionX, Data.bossSpawnPositionY)), Scene, data);
        Scene.CurrentState = DungeonRoomState.Active;
        if (GameManager.Instance.gameMode != GameManager.GameMode.Tutorial)
        {
            Scene.CloseDoor();
        }

        // The boss display is for the machine whose own player is in this room.
        if (Scene.HasLocalPlayer)
        {
            OVEvent.ViewLayerEvent.Invoke(new BattleBoss { show = true, boss = boss });
        }
    }

    private void OnBossKilled(Scene scene)
    {
        // Only a boss called from here opens the way. The check follows at once, since players may
        // already be standing on the altar.
        if (currentState == BossTriggerState.BossTriggerred && GameManager.Instance.gameMode != GameManager.GameMode.Tutorial)
        {
            CurrentState = BossTriggerState.ReadyToNextLevel;
            CheckAndDoTransfer();
        }
    }

    /// <summary>The floor changes once everybody who is still connected stands here.</summary>
    private void CheckAndDoTransfer()
    {
        // On the last floor outside the first run this ends here: the altar stays ReadyToNextLevel
        // after the boss has fallen, and no transfer starts from it.
        if (currentState is not (BossTriggerState.ReadyToNextLevel or BossTriggerState.GotoNextLevel) || !LeadsOn)
        {
            return;
        }

        var game = GameManager.Instance;
        // Whoever is offline is not waited for. Of three players with one offline, the other two
        // are enough; a dead one who is still connected must be on the list too, and at least one
        // must be alive.
        var connected = game.allPlayers.FindAll(player => !game.allPrePlayerData[player.PlayerIndex].isOffline);
        if (!connected.Exists(player => player.IsAlive))
        {
            return;
        }

        var isComplete = connected.TrueForAll(enteredPlayers.Contains);
        // Also the way back: if one of two steps off, the state returns to ReadyToNextLevel and
        // Update clears the time.
        CurrentState = isComplete ? BossTriggerState.GotoNextLevel : BossTriggerState.ReadyToNextLevel;
        OVEvent.ViewLayerEvent.Invoke(new ShowNextLevelPrepare { show = enteredPlayers.Count > 0, playerCountFull = isComplete, bossTrigger = this });
    }
}
