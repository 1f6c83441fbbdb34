/*
 * Shows the progress through a floor in one of two ways, chosen by the kind of room flow. For a
 * route, InitMap turns its rooms into a row of points, and UpdateStatus fills the bar and marks
 * the points up to the current room. On an explored floor there are no points: ShowExplored counts
 * the rooms, and Update has the minimap camera film into a texture and places the player on it.
 * The list of points, their spacing and the route last laid out are shared, so a layout has to
 * come before any progress is shown.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using DungeonCookEx;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The rooms of the floor as a row of points: where the players are, and how far it is to the boss. On a floor that is explored, a small map of what lies around them.</summary>
public sealed class UIMapRoute : Component, ISampled
{
    private const int interval = 70;
    private const int height = 64;

    /// <summary>As high as what the bars above leave free of the room.</summary>
    private static readonly Vector2 mapSize = new(230, 80);

    /// <summary>Long floors stand closer together.</summary>
    private const int widest = 840;

    public ValueBar energyBar;
    public GameObject challengeTemplate;
    public GameObject normalTemplate;
    public GameObject boss;

    /// <summary>Instead of the points.</summary>
    public GameObject explored;
    public Label exploredRooms;
    public Image smallMap;
    public UIRect playerOnMap;

    private readonly List<RoutePointWrap> routePointWraps = [];
    /// <summary>
    /// The route list that was last laid out, compared by reference: the same list is not built
    /// twice, and another one replaces the points.
    /// </summary>
    private object shown;
    private int step;

    /// <summary>Lays the points out, once for each floor.</summary>
    public void InitMap()
    {
        var isExplored = GameLogic.GameManager.Instance.IsRoomFlowFixed;
        explored.SetActive(isExplored);
        energyBar.GameObject.SetActive(!isExplored);
        switch (GameLogic.GameManager.Instance.RoomFlow)
        {
            case RoomFlowVertical flow when shown != flow.Route:
                shown = flow.Route;
                Build(flow.Route.ConvertAll(static step => (TypeOf(step.curr), step.nextList.ConvertAll(TypeOf))));
                break;
            case RoomFlowOption flow when shown != flow.Route.allRoomData:
                shown = flow.Route.allRoomData;
                Build(flow.Route.allRoomData.ConvertAll(static step => (step.curr.sceneType, step.nextList.ConvertAll(static room => room.sceneType))));
                break;
            // Catches a route that is already laid out, which would otherwise fall into the
            // default case and lose its points.
            case RoomFlowVertical or RoomFlowOption:
                break;
            default:
                // Only ever hides: an explored floor leaves the object as it was, and a flow
                // without route or map switches it off.
                GameObject.SetActive(isExplored && GameObject.ActiveSelf);
                ShowExplored();
                break;
        }

        // Build asks only whether a room is a boss or a rift, so Challenge here just means neither
        // of them.
        static SceneType TypeOf(RoomSimpleData room) => RoomFlowCommon.GetSpawnerDataType(room.sceneKeyName) switch
        {
            ESpawnerDataType.Boss => SceneType.Boss,
            ESpawnerDataType.Rift => SceneType.Rift,
            _ => SceneType.Challenge,
        };
    }

    public void UpdateStatus()
    {
        // Lays the points out first if the route is new, because ShowProgress needs both the
        // points and their spacing.
        InitMap();
        switch (GameLogic.GameManager.Instance.RoomFlow)
        {
            case RoomFlowVertical flow:
                ShowProgress(flow.RouteIndex);
                break;
            case RoomFlowOption flow:
                // The depth counts from one and the points from zero, so depth 1 is point 0.
                ShowProgress(flow.Route.currDepth - 1);
                break;
        }
    }

    public void ShowSample()
    {
        Clear();
        AddNormalPoint();
        AddNormalPoint();
        AddNormalPoint();
        AddChallengePoint();
        AddBossPoint();
        SetupPointsUI();
        ShowProgress(2);
        exploredRooms.Text = StringPool.ConcatTwoInt(3, 12);
    }

    protected override void OnDisable() => MiniMapCamera.Instance?.FilmSmall(null);

    protected override void OnDestroy()
    {
        // The texture is a temporary one that Update took, so it has to be given back when the map
        // goes.
        if (smallMap.Texture is RenderTexture film)
        {
            RenderTexture.ReleaseTemporary(film);
        }
    }

    protected override void Update()
    {
        if (!explored.ActiveSelf || MiniMapCamera.Instance is not { currMiniMapMode: MiniMapMode.MiniMapSmall } filming || GameLogic.GameManager.Instance.GetLocalPlayer() is not { } player)
        {
            return;
        }

        var size = smallMap.GetComponent<UIRect>().Rect.Size;
        // Taken once, at the size that the image has on the first frame of filming, and kept from
        // then on.
        smallMap.Texture ??= RenderTexture.GetTemporary((int)size.X, (int)size.Y);
        filming.FilmSmall((RenderTexture)smallMap.Texture);
        // The viewport runs from 0 to 1, so taking off a half measures from the centre: at (0.75,
        // 0.5) on a map 200 wide, the player stands 50 to the right of the middle.
        playerOnMap.Position = (filming.miniMapCamera.WorldToViewport(player.Position.ToVector2()) - new Vector2(0.5f)) * size;
    }

    /// <summary>A touch opens the map.</summary>
    private void OnOpenMap() => InGameUIManager.instance?.ShowMiniMap(true);

    /// <param name="rooms">Each with those that it leads to.</param>
    private void Build(List<(SceneType Type, List<SceneType> Next)> rooms)
    {
        Clear();
        var isChallenge = false;
        foreach (var (type, next) in rooms)
        {
            if (type == SceneType.Boss)
            {
                AddBossPoint();
                continue;
            }

            if (isChallenge)
            {
                AddChallengePoint();
            }
            else
            {
                AddNormalPoint();
            }

            // Decides the look of the next point, not of this one. If the second of three rooms
            // leads only to a rift, the points are normal, normal, challenge. A room with several
            // ways on does not count, even if a rift is among them.
            isChallenge = next is [SceneType.Rift];
        }

        SetupPointsUI();
    }

    private void ShowExplored()
    {
        // Forgets the route, so that its points are built again if it comes back after this floor.
        shown = null;
        Clear();
        var own = GetComponent<UIRect>();
        own.Size = mapSize;
        var rooms = SceneManager.Instance.Scenes.FindAll(static scene => !scene.IsSecretRoom);
        // Secret rooms are left out before counting, so finding one changes neither number.
        exploredRooms.Text = StringPool.ConcatTwoInt(rooms.FindAll(static scene => GameLogic.GameManager.Instance.allExploredScenes.Contains(scene)).Count, rooms.Count);
    }

    private void AddNormalPoint() => AddCopy(normalTemplate, PointTypeUI.Normal);

    private void AddChallengePoint() => AddCopy(challengeTemplate, PointTypeUI.Challenge);

    private void AddBossPoint()
    {
        // The boss point is a single object that is switched on and off, not copied like the
        // others; Clear must therefore not destroy it.
        boss.SetActive(true);
        routePointWraps.Add(new RoutePointWrap(boss, PointTypeUI.Boss));
    }

    private void AddCopy(GameObject template, PointTypeUI type)
    {
        var point = GameObject.Instantiate(template, template.Transform.Parent);
        point.SetActive(true);
        routePointWraps.Add(new RoutePointWrap(point, type));
    }

    private void SetupPointsUI()
    {
        if (routePointWraps.Count == 0)
        {
            return;
        }

        // Ten points keep the full 70 and are 630 wide; sixteen would be too wide, so they get 840
        // / 15 = 56. The Max avoids a division by zero for a single point.
        step = Math.Min(interval, widest / Math.Max(1, routePointWraps.Count - 1));
        var width = (routePointWraps.Count - 1) * step;
        var own = GetComponent<UIRect>();
        own.Size = new Vector2(width, height);
        energyBar.Max = width;
        for (var i = 0; i < routePointWraps.Count; i++)
        {
            // Centres the row: five points are 280 wide and stand from -140 to 140.
            routePointWraps[i].root.GetComponent<UIRect>().Position = new Vector2(i * step - width / 2f, 0);
        }
    }

    /// <summary>Rooms behind the players are done, theirs stands out.</summary>
    private void ShowProgress(int index)
    {
        // The bar's maximum is the width of the row, so its value is a distance: index 2 of five
        // points gives 140 of 280, which ends at the third point.
        energyBar.Value = index * step;
        for (var i = 0; i < routePointWraps.Count; i++)
        {
            var point = routePointWraps[i];
            if (i < index)
            {
                point.SetDoneStatus();
            }
            else if (i == index)
            {
                point.SetHightLightStatus();
            }
            else
            {
                point.SetNormalStatus();
            }
        }
    }

    private void Clear()
    {
        foreach (var point in routePointWraps)
        {
            if (point.pointType != PointTypeUI.Boss)
            {
                GameObject.Destroy(point.root);
            }
        }

        // The list is emptied together with its objects, since ShowProgress would otherwise style
        // points that are already destroyed.
        routePointWraps.Clear();
        boss.SetActive(false);
    }
}
