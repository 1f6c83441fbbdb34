using System;
using System.Collections.Generic;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;
using pto;

namespace Brindlex;

/// <summary>How near the camera stands, and what of the window it keeps free, by the shape of the window and what the player holds.</summary>
public sealed class BattleView : Component
{
    /// <summary>The window's shares that the battle's bars and touch controls lie over.</summary>
    private const float CoveredByBars = 0.16f;
    private const float CoveredByControls = 0.19f;
    private const float CoveredByBroadBars = 0.1f;

    /// <summary>Bars and controls are as high as in a window of this shape also where it is longer.</summary>
    private const float Upright = 9 / 16f;

    /// <summary>In windows as broad as that, width by height, the controls lie beside the widest room and cover none.</summary>
    private const float BesideRooms = 1.7f;

    /// <summary>What fingers see between bars and controls: a room of the usual height, with its far wall. Longer phones show it anyway.</summary>
    private const float WholeRoom = 11.5f;

    /// <summary>Below a room there is room for its near wall with the door in it, and upright for the row of signs that keys have.</summary>
    private const float NearWall = 0.08f;

    /// <summary>So far from bars and controls the hero stays when the camera leans to his foes, in units.</summary>
    private const float ClearOfBars = 2;
    private const float SecondsToLean = 0.45f;

    // In units, by half the height: so far the camera goes back to show a room whole.
    private const float Farthest = 9;
    private const float FarthestForFingers = 10;

    // In units, from the middle to the sides and up.
    private static readonly Vector2 halfView = new(4, 7.1f);
    private static readonly Vector2 broadHalfView = new(8, 5.6f);

    /// <summary>What a hero's figure takes around his feet, in units: beside, above and below.</summary>
    private const float Beside = 0.6f;
    private const float Above = 1.2f;
    private const float Below = 0.4f;

    /// <summary>Over the heads of several players stands who is who; the bars leave it free too.</summary>
    private const float Name = 0.4f;

    private float leaning;

    /// <summary>What the battle knows of the picture that several players share, and of them.</summary>
    private (int Width, int Height, int Players) told;

    /// <summary>Every floor has new players, and has to be told anew.</summary>
    private Player teller;

    protected override void Awake() => Update();

    protected override void Update()
    {
        Hands.Update();
        var rig = GetComponent<CameraRig>();
        var length = float.Min(1, App.Width / (Upright * App.Height));
        rig.HalfView = GameBuild.IsKeyboard || App.Width > App.Height ? broadHalfView : halfView;
        rig.CoveredAbove = GameBuild.IsKeyboard ? CoveredByBroadBars : CoveredByBars * length;
        rig.CoveredBelow = Hands.Touch && !GameBuild.IsKeyboard && App.Width < BesideRooms * App.Height ? CoveredByControls * length : NearWall;
        rig.Farthest = GameBuild.IsKeyboard ? 0 : Hands.Touch ? FarthestForFingers : Farthest;
        if (Hands.Touch && !GameBuild.IsKeyboard)
        {
            rig.HalfView = rig.HalfView with { Y = float.Max(rig.HalfView.Y, WholeRoom / (1 - rig.CoveredAbove - rig.CoveredBelow) / 2) };
        }

        if (GameLogic.GameManager.Instance is { IsLocalMultiPlay: true, allPlayers.Count: > 0 } battle)
        {
            Share(rig, battle.allPlayers);
        }

        rig.Lean = Smooth.Damp(rig.Lean, FindFight(rig), ref leaning, SecondsToLean, GameTime.Delta);
    }

    /// <summary>
    /// Players at one device may go wherever the picture shows them whole; the battle has to know how far that is. Should one
    /// be outside all the same, as when the window has become narrower, the camera goes back until he is seen, if that is not too far.
    /// </summary>
    private void Share(CameraRig rig, List<Player> players)
    {
        var aspect = (float)App.Width / App.Height;
        var height = float.Max(rig.HalfView.Y, rig.HalfView.X / aspect);
        rig.CoveredAbove += Name / (2 * height);
        var free = 1 - rig.CoveredAbove - rig.CoveredBelow;
        var view = ((int)(100 * (height * aspect - Beside)), (int)(100 * (height * free - (Above + Below) / 2)), CountPlaying(players));
        if (told != view || players[0] != teller)
        {
            (told, teller) = (view, players[0]);
            Services.BattleLink.Send(new CSharedView { halfWidth = view.Item1, halfHeight = view.Item2, players = view.Item3 }, 0, true);
        }

        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var player in players)
        {
            var place = player.Position.ToVector2();
            (min, max) = (Vector2.Min(min, place), Vector2.Max(max, place));
        }

        var needed = (max - min) / 2 + new Vector2(Beside, (Above + Below) / 2);
        rig.HalfView = Vector2.Clamp(needed with { Y = needed.Y / free }, rig.HalfView, rig.HalfView * 2);
    }

    private static int CountPlaying(List<Player> players)
    {
        var count = 0;
        foreach (var player in players)
        {
            count += RewiredInputManager.Plays(player) ? 1 : 0;
        }

        return count;
    }

    /// <summary>In a room that scrolls the hero and the foes near him stand in the middle of what no bar and no thumb covers.</summary>
    private static float FindFight(CameraRig rig)
    {
        var battle = GameLogic.GameManager.Instance;
        if (battle.GetLocalPlayer() is not { Scene: { } room } hero || rig.Camera == null)
        {
            return 0;
        }

        var half = rig.Camera.OrthographicSize;
        if (battle.IsLocalMultiPlay)
        {
            return half * (rig.CoveredAbove - rig.CoveredBelow) + (Above - Below) / 2;
        }

        var reach = float.Max(0, half * (1 - rig.CoveredAbove - rig.CoveredBelow) - ClearOfBars);
        var (lowest, highest) = (0f, 0f);
        foreach (var monster in room.monsters)
        {
            var way = (monster.Position.y - hero.Position.y).AsFloat();
            if (!monster.Hidden && MathF.Abs(way) < 2 * reach)
            {
                (lowest, highest) = (float.Min(lowest, way), float.Max(highest, way));
            }
        }

        return Math.Clamp((lowest + highest) / 2, -reach, reach) + half * (rig.CoveredAbove - rig.CoveredBelow);
    }
}
