/*
 * Moves a player between rooms and records which rooms have been seen. CheckChangeScene notices
 * that he stands outside his room and hands him to the open room at his position. ReInitPhysics
 * carries his colliders over and takes Scene for the room he leaves, so it has to run before
 * ChangeScene sets the new one. ChangeScene then does the rest in a fixed order: agent,
 * protection, carried things, shield and vitality, and last the two rooms themselves.
 * AddToExploredScenes keeps his own list of rooms beside the lists that the game holds for all
 * players.
 */
using CustomEvents;

namespace GameLogic;

/// <summary>Going from room to room: bodies and agent change worlds, the carried things hear of it, the map fills.</summary>
public partial class Player
{
    private readonly List<LSCollider2D> cacheSubCollider2Ds = [];
    private readonly List<Scene> exploredScenes = [];
    private TimerTask invincibleTask;
    /// <summary>
    /// Means something only while invincibleTask is running.
    /// </summary>
    private FP invincibleEnd;

    /// <summary>The first room is entered as from nowhere.</summary>
    private bool firstSceneIgnore = true;

    public bool isInSecretRoom;
    public bool isFirstKillInScene;

    /// <summary>The next room is entered out of a portal.</summary>
    public bool IsTeleportByPortal { get; set; }

    /// <summary>Set after the player's first room.</summary>
    public bool IsFirstEnterScene { get; set; }

    /// <summary>Where the player came into his room.</summary>
    public LSVector2 CameInAt { get; set; }

    public List<Scene> ExploredScenes => exploredScenes;

    public int ExploredScenesCountNoEecret => exploredScenes.FindAll(static scene => !scene.IsSecretRoom).Count;

    /// <summary>Makes the player a member of the room.</summary>
    public void ChangeScene(Scene newScene)
    {
        // Taking the old room as null the first time also gets past the test for an unchanged room
        // below, so the entry is carried out in full even if Scene already held this room.
        var oldScene = firstSceneIgnore ? null : Scene;
        firstSceneIgnore = false;
        SetScene(newScene);
        if (newScene == oldScene)
        {
            return;
        }

        if (oldScene != null)
        {
            foreach (var monster in oldScene.monsters)
            {
                if (monster.AimTarget == this)
                {
                    // He is out of their room now, so they must not go on aiming at him.
                    monster.AimTarget = null;
                }
            }

            oldScene.pathfindingMap?.RemoveAgent(Agent);
        }

        if (Agent != null)
        {
            newScene.pathfindingMap?.AddAgent(Agent);
        }

        // The word "or" belongs to the pattern, not to the condition: a ghost is left out in both
        // states.
        if (!IsGhost && newScene.CurrentState is DungeonRoomState.Active or DungeonRoomState.Raid)
        {
            SetInvincible(true, true, GameConfig.Instance.invincibleTimeOnEnterNewScene);
        }

        // The carried things hear of the change first, so whatever they do to the attributes is
        // already in force when the shield is filled and the vitality capped.
        TellCarried(oldScene, newScene);
        Attr.SetShield(Attr.ClampMaxShield, false);
        CapVitality();
        oldScene?.OnPlayerExit(this, newScene);
        newScene.OnPlayerEnter(this, oldScene);
        if (newScene.IsSecretRoom)
        {
            newScene.DoSecretRoomBonus();
        }

        OnSceneStateChange();
        isFirstKillInScene = false;
    }

    /// <summary>Moves a player that has left its room into the one that now holds it.</summary>
    public void CheckChangeScene()
    {
        if (Scene == null || Scene.ContainPoint(Position))
        {
            return;
        }

        // Where no open room holds the position, he stays a member of the room he had.
        if (SceneManager.Instance.FindOpenScene(Position) is { } scene)
        {
            scene.ChangePhysicsWorld(this, scene);
        }
    }

    /// <summary>Takes the player's bodies out of its room's physics and into another's.</summary>
    public void ReInitPhysics(Scene newScene)
    {
        var oldWorld = Scene?.PhysicsWorld;
        var newWorld = newScene.PhysicsWorld;
        // The platform collider gets a new kinematic body built on the HurtBox, so the HurtBox is
        // moved first and the platform does not go through MoveBody.
        MoveBody(HurtBox);
        if (PlatformCollider != null)
        {
            oldWorld?.RemoveBody(PlatformCollider);
            PlatformCollider.ResetBody();
            PlatformCollider.lsRigidBody = LSRigidBody2D.Kinematic(HurtBox);
            newWorld.AddBody(PlatformCollider, true);
        }

        // Removing and adding changes the list itself. Shots in the air stay where they are, and so does what stands there for friends; whatever keeps to the player comes along.
        cacheSubCollider2Ds.Clear();
        foreach (var collider in subCollider2Ds)
        {
            // What matches neither pattern comes along, colliders without a unitObject included.
            // Projectiles among them also need their own room changed.
            if (collider.unitObject is not (Projectile { KeepsToOwner: false } or DynamicUnit { DisplayInAllRoom: false }))
            {
                cacheSubCollider2Ds.Add(collider);
                (collider.unitObject as Projectile)?.SetScene(newScene);
            }
        }

        foreach (var collider in cacheSubCollider2Ds)
        {
            oldWorld?.RemoveBody(collider);
        }

        foreach (var collider in cacheSubCollider2Ds)
        {
            collider.ResetBody();
            newWorld.AddBody(collider, true);
        }

        void MoveBody(LSCollider2D collider)
        {
            if (collider != null)
            {
                oldWorld?.RemoveBody(collider);
                collider.ResetBody();
                newWorld.AddBody(collider, true);
            }
        }
    }

    /// <summary>Invincible for a while; of two such times the one that ends later counts.</summary>
    public void SetInvincible(bool open, bool changeDisplay, FP duration)
    {
        const string reason = "set_invincible";
        var end = LogicTimer.Now + duration;
        // If 3 seconds begin at time 10, they end at 13. A call at 11 for 1 second would end at 12
        // and is ignored; one for 2 seconds also ends at 13 and replaces the timer. Closing skips
        // this test and takes effect at once, whatever the duration.
        if (open && (duration <= FP.Zero || (invincibleTask != null && end < invincibleEnd)))
        {
            return;
        }

        invincibleEnd = end;

        // A timer left running would end the new, longer time at the old moment.
        invincibleTask?.Stop();
        invincibleTask = null;
        invincible.SetValue(reason, open);
        if (changeDisplay)
        {
            InvokeEvent(new ActorInvincible { invincible = open });
        }

        if (open)
        {
            invincibleTask = LogicTimer.Get().Start(duration.AsFloat(), _ =>
            {
                invincibleTask = null;
                invincible.SetValue(reason, false);
                if (changeDisplay)
                {
                    InvokeEvent(new ActorInvincible { invincible = false });
                }
            });
        }
    }

    public void OnSceneStateChange() => InvokeEvent(new PlayerSceneStateChange { state = Scene.CurrentState });

    public void AddToExploredScenes(Scene scene)
    {
        var game = GameManager.Instance;
        if (game.gameMode == GameManager.GameMode.Hall)
        {
            return;
        }

        // Stands before the test of the list, so it is also called for rooms that the player
        // already knows.
        onEnterUnExplodeScene?.Invoke(scene);
        if (!exploredScenes.Contains(scene))
        {
            exploredScenes.Add(scene);
            if (scene.IsQuestionRoom)
            {
                Services.Statistics.Count(this, "stat_OneGameQuestionRoomNum", 1);
            }
        }

        if (!game.allExploredScenes.Contains(scene))
        {
            // The game's lists are common to all players, so the first to explore a room does it
            // for everybody. The room leaves the discovered list, and connected rooms that can be
            // found and are not yet in that list are added and announced.
            game.allExploredScenes.Add(scene);
            game.allDiscoveriedScenes.Remove(scene);
            foreach (var name in scene.connectedScenes)
            {
                if (SceneManager.Instance.GetScene(name) is { } neighbour && !game.allDiscoveriedScenes.Contains(neighbour))
                {
                    game.allDiscoveriedScenes.Add(neighbour);
                    OVEvent.ViewLayerEvent.Invoke(new SceneDiscoveried { scene = neighbour });
                }
            }
        }

        OVEvent.ViewLayerEvent.Invoke(new SceneExplored { scene = scene });
    }

    public bool IsExploredScene(string name) => exploredScenes.Exists(scene => scene.nameKey == name);

    /// <summary>Whether the minimap shows the room as seen.</summary>
    public bool IsViewScene(string name) => GameManager.Instance.IsRoomFlowOption ? Scene?.nameKey == name : IsExploredScene(name);

    public void Teleport(LSVector2 targetPoint)
    {
        // Read before the state changes, so that it is the room he starts from. The state built
        // from FSM.Data.teleport has to be a PlayerTeleportState, or the cast throws.
        var from = Scene;
        FSM.ChangeStateTo(FSM.Data.teleport, true, state =>
        {
            var way = (PlayerTeleportState)state;
            (way.From, way.AimPoint) = (from, targetPoint);
        });
    }

    private void TellCarried(Scene oldScene, Scene newScene)
    {
        Weapon?.OnEnterScene(oldScene, newScene);
        // Counting by index lets a card change this list while it is told. The lists given to Tell
        // are walked with foreach, which throws if one of them changes on the way.
        for (var i = 0; i < upgradeCards.Count; i++)
        {
            upgradeCards[i].OnEnterScene(oldScene, newScene);
        }

        Tell(VoidArtifacts);
        Tell(talents);
        Tell(Mods);
        Tell(Brands);
        BuffContainer.OnEnterScene(oldScene, newScene);

        void Tell<T>(List<T> carriers) where T : UpgradeCarrier
        {
            foreach (var carrier in carriers)
            {
                carrier.OnEnterScene(oldScene, newScene);
            }
        }
    }

    /// <summary>Only so much vitality comes along into another room.</summary>
    private void CapVitality()
    {
        var config = GameConfig.Instance;
        // With a maximum of 200, ratios that add up to 0.5 and flat amounts that add up to 10, the
        // limit is 100 + 10 = 110: a vitality of 150 drops to 110, and 80 stays 80.
        var share = (FP)Attr.ClampMaxVitality * (Attr.VitalityRetainRatio + config.defaultVitalityRetainRatio);
        var limit = Attr.VitalityRetain + config.defaultVitalityRetain + LSMath.Whole(share);
        // A negative limit is raised to zero first, so that the lower bound never lies above the
        // upper one.
        Attr.SetVitality(LSMath.Clamp(Attr.Vitality, 0, LSMath.Max(limit, 0)), false);
    }
}
