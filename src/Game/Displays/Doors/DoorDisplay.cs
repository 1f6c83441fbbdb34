using System;
using System.Numerics;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A door between two rooms: a gate in the far wall, a passage through the others. Where it leads nowhere the wall is seen.</summary>
public sealed class DoorDisplay : DungeonUnitDisplay<Door>
{
    /// <summary>The gate in the far wall.</summary>
    [Optional] public SkeletonAnimation gate;

    /// <summary>The doorway in the near wall, seen from behind, or in one at the side.</summary>
    [Optional] public SpriteRenderer lowDoor;

    public PlayFmodSoundParam openAudio;
    public PlayFmodSoundParam closeAudio;

    /// <summary>Of a room's doors only one needs the plate: best that in the far wall, even where it leads nowhere, since a wall can be hung with things.</summary>
    private static readonly Direction[] plateOrder = [Direction.Down, Direction.Right, Direction.Left, Direction.Up];

    /// <summary>On the map, how far behind the door the sign of its room stands, in units, and how large it is.</summary>
    private const float SignDistance = 2.2f;
    private const float SignScale = 6;

    /// <summary>The frame in which a door was heard: those of a room move together.</summary>
    private static int heardFrame = -1;

    private string theme;
    private DoorSign sign;
    private DoorReward reward;
    private int lastTime = -1;

    /// <summary>Of the room behind the door; none where it is not told.</summary>
    public Sprite RoomIcon => reward?.icon.Sprite;

    /// <summary>Where that is told; nowhere while the door is closed.</summary>
    public Vector2? RewardPlace => reward is { GameObject.ActiveInHierarchy: true } ? new Vector2(reward.Transform.Position.X, reward.Transform.Position.Y) : null;

    public override Rect? MustBeSeen => Entity.CurrentState == Door.DoorState.Open ? Foot : null;

    private bool IsHere => GameLogic.GameManager.Instance.GetLocalPlayer()?.Scene == Entity.Scene;

    public override void OnDisplaySpawned()
    {
        base.OnDisplaySpawned();
        ConnectEvent<StateChanged>(OnStateChanged);
        ConnectEvent<ShowRewardTypeIcon>(OnShowRewardTypeIcon);
        theme = RoomView.ThemeOf(Entity.Scene.name);
        GameManager.Instance.AddDoorDisplay(Entity.Scene.nameKey, this);
        if (gate != null)
        {
            gate.SetSkin(theme);
        }

        if (GameLogic.GameManager.Instance.IsRoomFlowOption)
        {
            reward ??= DoorReward.Create(Transform, Entity.Data.direction);
        }

        ShowState();
        ShowProgress();
        CloseCountDown();
    }

    /// <summary>Shows the door as it stands, without a movement. A door that leads nowhere stays shut.</summary>
    public void ShowState()
    {
        if (theme == null)
        {
            // It shows itself when it comes to life.
            return;
        }

        var open = Entity.CurrentState == Door.DoorState.Open;
        if (gate != null)
        {
            gate.State.SetAnimation(0, open ? "opened" : "closed", true);
            gate.Enabled = Entity.CurrentState != Door.DoorState.Disappear;
        }

        ShowLowDoor(open);
        ShowReward(open);
    }

    /// <summary>The seconds left of the vote for this door.</summary>
    public void UpdateCountDown(int time)
    {
        if (time != lastTime && sign != null)
        {
            lastTime = time;
            sign.ShowCountDown(time);
        }
    }

    public void CloseCountDown()
    {
        lastTime = -1;
        sign?.HideCountDown();
    }

    /// <summary>How far the run has come, and whether something special lies behind the door.</summary>
    public void UpdateDoorTip(int index, int episode)
    {
        var carries = CarriesPlate();
        sign?.GameObject.SetActive(carries);
        if (!carries)
        {
            return;
        }

        sign ??= DoorSign.Create(Transform, Entity.Data.direction, GameLogic.GameManager.Instance.IsRoomFlowOption);
        var next = GameLogic.GameManager.Instance.RoomFlow?.GetCurrConnectedRoomDatas() ?? [];
        var behind = next.Count == 1 ? RoomFlowCommon.GetSpawnerDataType(next[0].sceneKeyName) : ESpawnerDataType.Invalid;
        var changes = LogicSceneChangeManager.Instance;
        sign.ShowProgress(changes.GetRoomNumber(index), changes.GetCurrChapterMaxRoom, episode, changes.GetCurrMaxLevel);
        sign.ShowHint(next.Count > 1 ? DoorHint.Choice : behind switch
        {
            ESpawnerDataType.Boss => DoorHint.Boss,
            ESpawnerDataType.Rift => DoorHint.Rift,
            _ => DoorHint.None,
        });
    }

    /// <summary>Rooms beside the player's need none: they can be seen through their doors.</summary>
    private bool CarriesPlate()
    {
        if (!IsHere)
        {
            return false;
        }

        foreach (var direction in plateOrder)
        {
            if (Entity.Scene.doors.Find(door => door.Data.direction == direction && (direction == Direction.Down || door.CurrentState != Door.DoorState.Disappear)) is { } door)
            {
                return door == Entity;
            }
        }

        return false;
    }

    public override void SetMiniMapIconByCurrentState()
    {
        miniMapIcon?.SetActive(false);
        var game = GameLogic.GameManager.Instance;
        if (miniMapIcon != null && game.IsViewScene(Entity.Scene.nameKey) && game.RoomFlow?.GetConnectedScene(Entity.Scene, Entity) is { } behind && Entity.CurrentState != Door.DoorState.Disappear)
        {
            miniMapIcon.SetActive(!game.IsExploredScene(behind.nameKey));
            ShowBehind(behind, game.RoomFlow.GetCurrConnectedRoomDatas().Count > 1);
        }
    }

    /// <summary>On the map a door tells of a special room, or points on. Nobody knows what a room that plays differently holds.</summary>
    /// <param name="isOneOfSeveral">The players have yet to choose what lies there.</param>
    private void ShowBehind(Scene room, bool isOneOfSeveral)
    {
        var special = room.SpawnerDataType switch
        {
            _ when isOneOfSeveral => null,
            not ESpawnerDataType.Rift when room.IsQuestionRoom => "icons/question",
            ESpawnerDataType.Boss or ESpawnerDataType.PortalChallenge => "icons/flame",
            ESpawnerDataType.Rift => "icons/orbit",
            ESpawnerDataType.Shop or ESpawnerDataType.BlackMarket => "icons/purse",
            ESpawnerDataType.Chest or ESpawnerDataType.AddChest or ESpawnerDataType.PortalChest => "icons/gift",
            ESpawnerDataType.Portal => "icons/flag",
            ESpawnerDataType.Arcade or ESpawnerDataType.AddArcade => "icons/gear",
            ESpawnerDataType.Drifter => "icons/jug",
            _ => null,
        };
        miniMapIcon.GetComponent<SpriteRenderer>().Sprite = Sprites.Get(special ?? miniMapSprite);
        var way = -Entity.Data.direction.ToVector().ToVector2();
        miniMapIcon.Transform.Rotation = special != null ? 0 : float.RadiansToDegrees(MathF.Atan2(way.Y, way.X));

        // Where the room will be: on the passage it would not be seen.
        miniMapIcon.Transform.LocalPosition = new Vector3(way * SignDistance * MiniMapCamera.Widening, 0);
        miniMapIcon.Transform.LocalScale = new Vector2(SignScale * MiniMapCamera.Widening);
    }

    public override void OnSceneExplored(SceneExplored evt)
    {
        ShowProgress();
        SetMiniMapIconByCurrentState();

        // A way back that is shut for good has a sign as well.
        ShowReward(Entity.CurrentState == Door.DoorState.Open || RewardPlace != null);
    }

    /// <summary>A bonfire makes the rooms behind the doors unknown again, though not the player's own.</summary>
    public override void OnSceneLevelUp(SceneLevelUp evt)
    {
        ShowProgress();
        SetMiniMapIconByCurrentState();
    }

    private void ShowProgress()
    {
        if (GameLogic.GameManager.Instance.RoomFlow is { } flow)
        {
            UpdateDoorTip(flow.RoomIndex, LogicSceneChangeManager.Instance.Episode);
        }
    }

    private void OnStateChanged(StateChanged e)
    {
        var state = (Door.DoorState)e.state;
        if (state == Door.DoorState.Disappear)
        {
            return;
        }

        var open = state == Door.DoorState.Open;
        if (gate != null)
        {
            gate.State.SetAnimation(0, open ? "open" : "close", false);
            gate.State.AddAnimation(0, open ? "opened" : "closed", true, 0);
        }

        if (heardFrame != GameTime.Frame && IsHere)
        {
            heardFrame = GameTime.Frame;
            FmodPlayer.PlayEventOneShot(BodyPosition, open ? openAudio : closeAudio);
        }

        ShowLowDoor(open);
        ShowReward(open);
    }

    private void OnShowRewardTypeIcon(ShowRewardTypeIcon e) => ShowReward(e.show);

    private void ShowReward(bool show)
    {
        if (GameLogic.GameManager.Instance.RoomFlow is RoomFlowOption flow)
        {
            reward?.Show(show ? flow.GetConnectedSceneIcon(Entity.Scene, Entity) : null);
        }
    }

    private void ShowLowDoor(bool open)
    {
        if (lowDoor != null)
        {
            lowDoor.Sprite = Sprites.Get($"tiles/{theme}/low_door_{(open ? "open" : "closed")}");
            lowDoor.Enabled = Entity.CurrentState != Door.DoorState.Disappear;
        }
    }
}
