/*
 * Checks the signs that lead the player: marks at the screen's edge, door indicators, the arrow
 * that says where to go, the route panel and the arrows towards monsters. BattleScreens supplies a
 * battle with its windows; the constructor adds a camera and opens the battle panel, and Dispose
 * releases it after each case. Tests place doors, monsters or heroes in that battle, run it for a
 * while and read the signs from the HUD. Several of them put a hero display at index 1 of
 * GameManager's playerDisplays and take it out again, because that table is reached through a
 * singleton.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Brindlex.UI;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using Xunit;

namespace Brindlex.Tests;

/// <summary>What points to things outside the screen, and the way through a floor.</summary>
public sealed class WayMarksTests : IDisposable
{
    /// <summary>
    /// The field is initialised before the constructor body runs, so the battle and its windows
    /// exist when the camera is made and the panel is shown.
    /// </summary>
    private readonly BattleScreens screens = new();

    public WayMarksTests()
    {
        Camera.Main = new GameObject("camera").AddComponent<Camera>();
        screens.Windows.ShowBattlePanel(true);
        screens.Run(1);
    }

    public void Dispose() => screens.Dispose();

    /// <summary>
    /// The screen runs from 0 to 1 on both axes with its middle at 0.5. The point (1.5, 0.5) lies
    /// beyond the right side, so the mark stands at (1, 0.5) and is turned by -90 degrees; a turn
    /// of 0 belongs to a point beyond the upper end of y.
    /// </summary>
    [Theory]
    [InlineData(1.5f, 0.5f, 1, 0.5f, -90)]
    [InlineData(0.5f, 2, 0.5f, 1, 0)]
    [InlineData(-1, 0.5f, 0, 0.5f, 90)]
    [InlineData(0.5f, -3, 0.5f, 0, 180)]
    public void MarksStandWhereTheWayLeavesTheScreen(float x, float y, float edgeX, float edgeY, float angle)
    {
        Assert.True(ScreenEdge.TryFind(new Vector2(x, y), out var edge, out var turn));
        Assert.Equal(edgeX, edge.X, 0.001f);
        Assert.Equal(edgeY, edge.Y, 0.001f);
        // Half a turn may come out as 180 or -180, which is the same direction, so both are read
        // as 180 before comparing.
        Assert.Equal(angle, MathF.Abs(turn) > 179.9f ? 180 : turn, 0.1f);
    }

    /// <summary>On a floor of choices it tells what waits there.</summary>
    [Fact]
    public void WhatPointsToADoorAboveLiesBelowThePanelsThere()
    {
        OpenDoorAbove();
        var route = screens.Windows.GetWindow<UIMobileBattleHUD>().mapRoute;
        route.GameObject.SetActive(true);
        screens.Run(7);
        var mark = UIDoorIndicator.Instance.GetIndicatorList[0];
        var (sign, panel) = (mark.roomIcon.GetComponent<UIRect>(), route.GetComponent<UIRect>());
        Assert.True(mark.GameObject.ActiveSelf);
        // World y grows upwards here: the top of the sign, its position plus Max.Y, must stay
        // under the bottom of the panel, its position plus Min.Y.
        Assert.True(sign.Transform.Position.Y + sign.Rect.Max.Y < panel.Transform.Position.Y + panel.Rect.Min.Y);

        // Of several at one device somebody may stand at the edge: he is seen all the same.
        Assert.True(AlphaOverAHero(mark.offsetCenter) < 0.5f);
    }

    /// <summary>It lies on its side here, and a figure is upright.</summary>
    [Fact]
    public void WhoStandsBehindTheArrowIsSeenThroughIt()
    {
        OVEvent.ViewLayerEvent.Invoke(new ShowGoTip { type = GoTipType.Door, targetPosition = new LSVector2(100, 0), show = true });
        screens.Run(1);
        var arrow = screens.Windows.GetWindow<UIMobileBattleHUD>().goHintObj.GetComponentInChildren<SeenThrough>().GameObject;
        // The hero's feet are set 100 below the middle of the arrow, so that his body, which rises
        // from them, is what stands behind it.
        Assert.True(AlphaOverAHero(arrow, 100) < 0.5f);
    }

    /// <summary>Its plate is longer than the row of points.</summary>
    [Fact]
    public void WhoStandsBehindTheEndOfTheRouteIsSeenThroughIt()
    {
        var route = screens.Windows.GetWindow<UIMobileBattleHUD>().mapRoute;
        route.GameObject.SetActive(true);
        // The hero stands 45 beyond the right end of the route's own rectangle, where the plate
        // still reaches; testing against the rectangle alone would miss him.
        Assert.True(AlphaOverAHero(route.GameObject, beside: route.GetComponent<UIRect>().Rect.Max.X + 45) < 0.5f);
    }

    /// <summary>It swings to and fro over whoever waits beside it.</summary>
    [Fact]
    public void TheArrowDoesNotFlickerWhereItOnlyPassesOverAHero()
    {
        OVEvent.ViewLayerEvent.Invoke(new ShowGoTip { type = GoTipType.Door, targetPosition = new LSVector2(100, 0), show = true });
        screens.Run(1);
        var sign = screens.Windows.GetWindow<UIMobileBattleHUD>().goHintObj;
        var arrow = sign.GetComponentInChildren<SeenThrough>().GetComponent<UIGroup>();
        // The place is read once, before the loop, so the hero's positions are measured from a
        // fixed point while the arrow swings.
        var (place, canvas) = (sign.Transform.Position, sign.GetComponentInParent<Canvas>());
        var hero = new GameObject("hero").AddComponent<PlayerDisplay>();
        hero.SetEntity(screens.Player);
        GameManager.Instance.playerDisplays[1] = hero;
        hero.Enabled = false;
        var covered = 0;
        // Thirty places are tried, from 0 to -290 in steps of 10. At each one the fade gets 1.2
        // seconds to settle, and then twelve samples over another 1.2 seconds must show exactly
        // the same alpha.
        for (var beside = 0; beside > -300; beside -= 10)
        {
            hero.Transform.Position = new Vector3(Camera.Main.ScreenToWorld(Vector2.Transform(new Vector2(place.X + beside, place.Y), canvas.ToPixels)), 0);
            screens.Run(1.2f);
            var alpha = arrow.Alpha;
            for (var i = 0; i < 12; i++)
            {
                screens.Run(0.1f);
                Assert.Equal(alpha, arrow.Alpha);
            }

            covered += alpha < 1 ? 1 : 0;
        }

        GameManager.Instance.playerDisplays.Remove(1);
        // Guards against an empty success: an arrow that stays opaque would give 0 and one that
        // stays faded would give 30, and both would pass the check for flicker.
        Assert.InRange(covered, 5, 25);
    }

    [Fact]
    public void WhoWaitsAtADoorHasTheColourOfHisRingThere()
    {
        OpenDoorAbove();
        // The hero waits one unit short of the door at (0, 40). His display, his head at the door
        // and its colour mask share the index 1, and the expected colour is the one given to
        // projectFoot.
        screens.Battle.AddHero(new LSVector2(0, 39), 1);
        var friend = new GameObject("friend").AddComponent<PlayerDisplay>();
        friend.Enabled = false;
        friend.projectFoot = friend.GameObject.AddComponent<SpriteRenderer>();
        friend.projectFoot.Color = Palette.Celadon;
        GameManager.Instance.playerDisplays[1] = friend;
        screens.Run(7);
        GameManager.Instance.playerDisplays.Remove(1);
        var mark = UIDoorIndicator.Instance.GetIndicatorList[0];
        Assert.Equal((true, Palette.Celadon), (mark.playersHead[1].GameObject.ActiveInHierarchy, mark.colorMask[1].Color));
    }

    [Fact]
    public void WhileAMonsterIsInViewOnlyAttackersOutsideGetArrows()
    {
        // Both monsters start out of view, at 40 and -40, and both get an arrow. With the idle one
        // moved into view, the attacker alone keeps his; once he stops attacking, none is left.
        var idle = screens.Battle.AddDummy(new LSVector2(40, 0));
        var attacker = screens.Battle.AddDummy(new LSVector2(-40, 0));
        attacker.IsInAttackState = true;
        screens.Run(1);
        Assert.Equal(2, Arrows());

        idle.Position = new LSVector2(1, 0);
        screens.Run();
        Assert.Equal(1, Arrows());

        attacker.IsInAttackState = false;
        screens.Run();
        Assert.Equal(0, Arrows());

        int Arrows()
        {
            var shown = new List<UIMonsterIndicatorArrow>();
            screens.Windows.GetWindow<UIMobileBattleHUD>().GameObject.GetComponentsInChildren(shown);
            return shown.Count;
        }
    }

    /// <param name="below">Where his feet are, from the middle of the sign.</param>
    private float AlphaOverAHero(GameObject sign, float below = 0, float beside = 0)
    {
        var hero = new GameObject("hero").AddComponent<PlayerDisplay>();
        GameManager.Instance.playerDisplays[1] = hero;
        // The display is disabled so that it stays where it is put instead of being moved by its
        // own update.
        hero.Enabled = false;
        var (place, canvas) = (sign.Transform.Position, sign.GetComponentInParent<Canvas>());
        hero.Transform.Position = new Vector3(Camera.Main.ScreenToWorld(Vector2.Transform(new Vector2(place.X + beside, place.Y - below), canvas.ToPixels)), 0);
        screens.Run(1);
        GameManager.Instance.playerDisplays.Remove(1);
        return sign.GetComponent<UIGroup>().Alpha;
    }

    /// <summary>
    /// Sets up what the door indicator needs: a room flow, and an open door at (0, 40) that is
    /// listed among the room's doors.
    /// </summary>
    private void OpenDoorAbove()
    {
        GameLogic.GameManager.Instance.RoomFlow = new RoomFlowOption();
        var room = screens.Battle.Room;
        var door = DungeonUnitManager.CreateUnitByName<Door>(new LSVector2(0, 40), room, "gate_down");
        room.doors.Add(door);
        door.CurrentState = Door.DoorState.Open;
    }
}
