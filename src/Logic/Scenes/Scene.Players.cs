using CustomEvents;

namespace GameLogic;

/// <summary>Players come and go; the first one wakes the room.</summary>
public partial class Scene
{
    /// <summary>Doors nearer than this are the one that a player came through.</summary>
    private static readonly FP nearDoor = 5;

    private static readonly FP pushDistance = 1.5f;

    /// <summary>From every player to what comes up by itself: rooms have places right behind their doors.</summary>
    private static readonly FP clearDistance = 2;

    /// <summary>Share of the rescue that a ghost gains in every room.</summary>
    private static readonly FP rescueShare = 0.1d;

    /// <summary>Kinds of rooms whose traps go on after the fight.</summary>
    private static readonly HashSet<ESpawnerDataType> trapsStayOpen =
    [
        ESpawnerDataType.Chest, ESpawnerDataType.Arcade, ESpawnerDataType.DiamondHeart, ESpawnerDataType.CoinHeist, ESpawnerDataType.BombStock,
        ESpawnerDataType.AddChest, ESpawnerDataType.AddArcade, ESpawnerDataType.ItemStock, ESpawnerDataType.WeaponStock, ESpawnerDataType.Drifter,
        ESpawnerDataType.Misc,
    ];

    /// <summary>Players who came in fallen and have not risen since.</summary>
    private readonly List<Player> fallenGuests = [];

    public bool HasPlayers => players.Count > 0;

    public bool HasLocalPlayer => players.Exists(static player => player.IsLocalPlayer);

    /// <summary>Whoever comes in does not stand in what appears there.</summary>
    public bool IsClearOfPlayers(LSVector2 place) => !players.Exists(player => LSVector2.Distance(place, player.Position) < clearDistance);

    /// <summary>Takes over a player whose position left its room for this one.</summary>
    public void ChangePhysicsWorld(Player player, Scene newScene)
    {
        var position = player.Position;
        player.ReInitPhysics(newScene);
        player.Position = position;
        OnPlayerEnterTrigger(player);
    }

    /// <summary>A player arrives.</summary>
    public void OnPlayerEnterTrigger(Player player)
    {
        if (player == null)
        {
            return;
        }

        var game = GameManager.Instance;
        game.OnPlayerBeginEnterScene(player, this);
        if (currentState == DungeonRoomState.Inactive)
        {
            // Whoever goes on with the run from here finds no room behind him.
            foreach (var loot in (AssetUnit[])[.. player.Scene?.allAssetUnit ?? []])
            {
                loot.ArriveAtOnce();
            }

            game.SaveGameCheckPointData(this);
        }

        var old = player.Scene;
        player.ChangeScene(this);
        if (player.Scene == old)
        {
            return;
        }

        if (!player.IsTeleportByPortal)
        {
            if (old is { CurrentState: DungeonRoomState.Active or DungeonRoomState.Raid } && old.players.Find(static other => other.IsAlive) is { } fighter)
            {
                // He stood in the door as the fight began, and goes back to it: called out to him, all would leave it behind.
                game.RoomFlow?.SetLockedPosition(fighter.Position);
            }

            PushPlayerFirstEnterScene(player);
        }
        else if (game.IsLocalMultiPlay)
        {
            LocalMultiPlayManager.StepApart(player);
        }

        player.CameInAt = player.Position;
        player.IsTeleportByPortal = false;
        player.isInSecretRoom = isSecret;
        if (game.gameMode != GameManager.GameMode.Hall && !player.IsExploredScene(nameKey))
        {
            Services.Statistics.OnExploreRoom(player, this);
        }

        if (player.IsGhost)
        {
            player.Attr.currentResuceHP += LSMath.Round(player.Attr.RescueHP * rescueShare).AsInt();
            player.GotoAlive();
        }

        if (player.LiveState == ActorLiveState.Deading)
        {
            fallenGuests.Add(player);
            return;
        }

        Receive(player);
    }

    /// <summary>A fallen player who came in alone may come back to life here.</summary>
    private void ReceiveRisen()
    {
        for (var i = fallenGuests.Count - 1; i >= 0; i--)
        {
            var player = fallenGuests[i];
            if (player.Scene != this || !player.IsGhost)
            {
                fallenGuests.RemoveAt(i);
                if (player.Scene == this && !player.MarkDestroy)
                {
                    Receive(player);
                }
            }
        }
    }

    /// <summary>The room does what it has for a player who stands.</summary>
    private void Receive(Player player)
    {
        (scenePortal as RelicPortal)?.Fix(player);
        if (scenePortal is BossTrigger { CurrentState: BossTriggerState.Disable } trigger)
        {
            trigger.CurrentState = BossTriggerState.Active;
            trigger.Active(true);
        }

        player.AddToExploredScenes(this);
        if (currentState == DungeonRoomState.Inactive)
        {
            Activate();
        }

        Services.Statistics.OnRoomStart();
    }

    /// <summary>The player's own part of entering, after it has made this its room.</summary>
    public void OnPlayerEnter(Player player, Scene oldScene)
    {
        players.Add(player);
        if (players.Count == 1 && IsTrapRoomNow())
        {
            OpenTraps();
        }

        if (player.IsLocalPlayer)
        {
            OVEvent.ViewLayerEvent.Invoke(new LocalPlayerChangeScene { oldScene = oldScene, newScene = this });
            var boss = sceneData.roomType == RoomType.Boss ? monsters.Find(monster => monster.Data.actorType == ActorType.Boss) : null;
            if (boss != null || sceneData.roomType != RoomType.Boss)
            {
                OVEvent.ViewLayerEvent.Invoke(new BattleBoss { show = boss != null, boss = boss });
            }

            ShowWayOut();
        }

        onSceneEnterPlayer?.Invoke(this, player);
        extensions.ForEach(extension => extension.OnPlayerEnter(player));
        if (player.IsLocalPlayer)
        {
            OVEvent.ViewLayerEvent.Invoke(new ShowSceneExtensionTip { show = extensions.Exists(extension => extension.IsEffect) });
        }
    }

    public void OnPlayerRise(Player player) => extensions.ForEach(extension => extension.OnPlayerRise(player));

    public void OnPlayerExit(Player player, Scene newScene)
    {
        players.Remove(player);

        // He need not leave by the portal: the map leads out of a secret room, and friends call him.
        inOutPortal?.RemoveTargetPTransferedPlayerList(player.PlayerIndex);
        if (players.Count == 0)
        {
            CloseTraps();
        }

        if (player.IsLocalPlayer)
        {
            OVEvent.ViewLayerEvent.Invoke(new ShowGoTip { type = GoTipType.Door });
            OVEvent.ViewLayerEvent.Invoke(new ShowGoTip { type = GoTipType.Chest });
        }

        onSceneExitPlayer?.Invoke(this, player);
        extensions.ForEach(extension => extension.OnPlayerExit(player));
    }

    /// <summary>Takes a player out of the doorway, and calls the others to the same place.</summary>
    public void PushPlayerFirstEnterScene(Player player)
    {
        if (!player.IsFirstEnterScene)
        {
            player.IsFirstEnterScene = true;
            return;
        }

        // Who leads the way calls everybody, whoever came here before him by the map; a body that somebody has left calls nobody.
        if (!GameManager.Instance.IsHostPlayer(player) && players.Exists(other => other != player && !other.HasLeft))
        {
            return;
        }

        if (doors.Find(door => LSVector2.Distance(door.Position, player.Position) < nearDoor) is { } near)
        {
            var way = near.Data.direction.ToVector();
            var distance = pushDistance;
            if (near.CurrentState == Door.DoorState.Close)
            {
                distance += FP.Abs(way * (near.Position - player.Position));
            }

            player.FootMove(way * distance, true);
        }

        if (!isSecret)
        {
            GameManager.Instance.RoomFlow?.SetLockedPosition(player.Position);
        }

        player.InvokeEvent(default(ActorUpdateTransform));
    }

    private bool IsTrapRoomNow() => currentState switch
    {
        DungeonRoomState.Inactive => sceneData.roomType != RoomType.Boss && SpawnerDataType != ESpawnerDataType.Rift,
        DungeonRoomState.Cleaned => trapsStayOpen.Contains(SpawnerDataType),
        _ => true,
    };

    /// <summary>Starts the fight, or opens the room when there is none.</summary>
    private void Activate()
    {
        var game = GameManager.Instance;
        SelectedBattleSpawnerGroup();
        currBattleLineData = game.RoomFlow?.FindBattleLine(this);
        Spawn(ESpawnTime.SceneActived, out var monstersPending);
        onSceneActive?.Invoke(this);
        game.DoEnterFirstScene();
        game.DoEnterBattleScene();
        ChoiceProcessManager.Instance.OpenOwedChips();
        if (monstersPending || game.RoomFlow?.MustCloseDoors(this) == true)
        {
            CurrentState = DungeonRoomState.Active;
            if (game.gameMode != GameManager.GameMode.Tutorial)
            {
                CloseDoor();
            }

            return;
        }

        awardTrigger = sceneIdUnitMap.Values.Find(unit => unit is AwardTrigger) as AwardTrigger;
        CurrentState = DungeonRoomState.Cleaned;
        if (awardTrigger != null || ChoiceProcessManager.Instance.NeedWaitChoiceProcess())
        {
            CloseDoor();
            DoOpenDoor();
        }
        else
        {
            LogicVoteManager.Instance.BeginPoll(this);
            OVEvent.ViewLayerEvent.Invoke(new WaysOutChanged { open = true });
        }
    }
}
