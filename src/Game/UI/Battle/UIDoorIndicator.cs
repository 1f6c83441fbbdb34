/*
 * Points from the screen's edge to open doors of the local player's room that are out of view.
 * Awake makes a fixed set of marks, and Update pairs door i with mark i once the player has been
 * in the room for a short delay. Show places and fills a mark and returns whether it is to be
 * seen; Update then switches the mark on or off. Show also keeps the countdown on the door's own
 * display up to date.
 */
using System;
using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Marks at the screen's edge for open doors outside, where the players choose each next room: what lies behind, and who wants to go there.</summary>
public sealed class UIDoorIndicator : Component
{
    private const int MaxDoors = 4;
    private const float DelayInNewRoom = 1;

    public UIPollItem indicatorTemplate;

    private readonly UIPollItem[] indicatorList = new UIPollItem[MaxDoors];
    private float indicatorShowTimer = 5;
    private Scene currentScene;
    private UIRect canvasRectTransform;

    public static UIDoorIndicator Instance { get; private set; }

    public UIPollItem[] GetIndicatorList => indicatorList;

    /// <summary>Other floors have one way on, and an arrow to it.</summary>
    public static bool InHide => !Game.IsRoomFlowOption;

    private static GameLogic.GameManager Game => GameLogic.GameManager.Instance;

    protected override void Awake()
    {
        canvasRectTransform = GetComponentInParent<Canvas>().GetComponent<UIRect>();
        for (var i = 0; i < MaxDoors; i++)
        {
            indicatorList[i] = GameObject.Instantiate(indicatorTemplate.GameObject, Transform).GetComponent<UIPollItem>();

            // Whoever waits at the edge for friends at the same device would stand behind it.
            indicatorList[i].offsetCenter.AddComponent<SeenThrough>();
        }

        Instance = this;
    }

    /// <summary>
    /// Clears the reference only if it still points here, so that destroying an older indicator
    /// does not drop a newer one.
    /// </summary>
    protected override void OnDestroy() => Instance = Instance == this ? null : Instance;

    protected override void Update()
    {
        var room = Game.GetLocalPlayer()?.Scene;
        // Both hiding and a change of room set the timer back to the full delay, so it counts down
        // only while the player stays in one room. A missing room does not count as a change.
        if (InHide || room != null && room != currentScene)
        {
            currentScene = InHide ? currentScene : room;
            indicatorShowTimer = DelayInNewRoom;
        }
        else
        {
            indicatorShowTimer -= GameTime.Delta;
        }

        var isReady = room != null && indicatorShowTimer <= 0 && Camera.Main != null;
        for (var i = 0; i < MaxDoors; i++)
        {
            var mark = indicatorList[i].GameObject;
            // Show comes last because it needs the room, the camera and a valid door index, all
            // checked before it. Doors after the fourth get no mark.
            var show = isReady && i < room.doors.Count && room.doors[i].CurrentState == Door.DoorState.Open && Show(indicatorList[i], room.doors[i]);
            if (mark.ActiveSelf != show)
            {
                mark.SetActive(show);
            }
        }
    }

    /// <summary>False when the door can be seen.</summary>
    private bool Show(UIPollItem mark, Door door)
    {
        var vote = LogicVoteManager.Instance;
        // Rounded up, so 2.3 seconds left read as 3, and 0 appears only when the time is up. Minus
        // one means that no countdown runs for this door.
        var seconds = vote.Counting && vote.SelectedDoor == door ? (int)MathF.Ceiling(vote.PollLeftTime) : -1;
        var display = GameManager.Instance.GetDoorDisplay(door.Scene.nameKey, door.Data.direction);
        if (seconds >= 0)
        {
            display?.UpdateCountDown(seconds);
        }
        else
        {
            display?.CloseCountDown();
        }

        var at = Camera.Main.WorldToViewport(door.GetDoorAnchorPosition().ToVector2());
        // This check follows the update of the display, since a door in view needs its countdown
        // too, though no mark.
        if (ScreenEdge.IsSeen(at) || !ScreenEdge.TryFind(at, out var edge, out var angle))
        {
            return false;
        }

        mark.GetComponent<UIRect>().Position = UIMobileBattleHUD.PlaceOfMark(edge, canvasRectTransform.Rect.Size);
        mark.rotationNode.Transform.LocalRotation = angle;
        mark.offsetCenter.Transform.Position = mark.rotationCenter.Transform.Position;
        // The heads are built anew on each call, so that a player who no longer votes for this
        // door loses his.
        mark.ClearAllPlayersHead();
        foreach (var player in door.PlayersPoll)
        {
            mark.AddHead(player.PlayerIndex, TextureManager.Instance.GetSprite(BrindlexConfig.Instance.heroAvatar[player.Data.heroIndex]));
            if (GameManager.Instance.playerDisplays.GetValueOrDefault(player.PlayerIndex) is { projectFoot: { } ring })
            {
                // On each device its own player has the first colour.
                mark.colorMask[player.PlayerIndex].Color = ring.Color;
            }
        }

        mark.SetRoomIcon(display?.RoomIcon);
        if (seconds >= 0)
        {
            mark.UpdateCountDown(seconds);
        }
        else
        {
            mark.CloseCountDown();
        }

        return true;
    }
}
