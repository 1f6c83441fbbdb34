using System;
using System.Collections.Generic;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A panel over the fight: heroes, what they say and stand at, what doors pay and all displays that must be seen are seen through it.</summary>
public sealed class SeenThrough : Component
{
    private const float OverFigures = 0.3f;

    /// <summary>Who buys wants to read his purse too.</summary>
    private const float OverOthers = 0.6f;
    private const float FadeSpeed = 5;

    // What a figure takes around its feet, in units of the screen.
    private const float Beside = 36;
    private const float Above = 110;

    /// <summary>So much farther they have to go before it is whole again: the arrow swings, and nobody stands quite still.</summary>
    private const float Slack = 34;

    /// <summary>Half the name and the key over a thing.</summary>
    private const float BesideName = 120;

    /// <summary>It points to the way out, and pales for no door.</summary>
    public bool isPointer;

    /// <summary>It goes by itself, and is to be read until then: foes, doors and signs beneath it can wait.</summary>
    public bool isBrief;

    /// <summary>What lies behind its parts, where that is larger than they are.</summary>
    [Optional] public UIRect plate;

    private UIRect own;
    private UIGroup group;
    private Canvas canvas;
    private Player reader;
    private bool isRead;
    private float fitting = 1;

    /// <summary>Its place on the screen, upright as the figures are, whichever way it is turned.</summary>
    private Rect cover;

    /// <summary>A card with words: only others at the same device are seen through it and what somebody says, and no goods. It makes way for its reader; where it has none, it stays in its place.</summary>
    public void ReadBy(Player player) => (reader, isRead) = (player, true);

    protected override void Update()
    {
        own ??= plate ?? GetComponent<UIRect>();
        group ??= GameObject.GetOrAddComponent<UIGroup>();
        canvas ??= GetComponentInParent<Canvas>();
        cover = own.Rect.Transform(own.Transform.WorldMatrix);
        fitting = FittingAlpha();
        group.Alpha += Math.Clamp(fitting - group.Alpha, -FadeSpeed * GameTime.Delta, FadeSpeed * GameTime.Delta);
    }

    private float FittingAlpha()
    {
        if (Camera.Main is not { } camera || canvas == null)
        {
            return 1;
        }

        foreach (var hero in GameManager.Instance.playerDisplays.Values)
        {
            if (hero.IsAlive() && (!isRead || IsOther(hero.Entity)) && Hides(camera, new Vector2(hero.Transform.Position.X, hero.Transform.Position.Y)))
            {
                return isRead ? OverOthers : OverFigures;
            }

            // Over it stands what it is, and with which key he uses it.
            if (hero.IsAlive() && !isRead && hero.Entity.InteractItem is { MarkDestroy: false } thing and not AssetUnit and not UpgradeCardUnit && Hides(camera, thing.Position.ToVector2(), BesideName))
            {
                return OverFigures;
            }

            // It is gone in a moment. At the picture's edge it stands away from who says it.
            if (hero.Sentence is { } sentence && Hides(camera, sentence.Place))
            {
                return OverFigures;
            }
        }

        if (isRead || isPointer || isBrief || GameLogic.GameManager.Instance.GetLocalPlayer()?.Scene is not { } room)
        {
            return 1;
        }

        if (CoversSign(camera, room.doors))
        {
            return OverFigures;
        }

        var paled = 1f;
        foreach (var display in DungeonUnitDisplayManager.Instance.All)
        {
            if (display.Entity is { MarkDestroy: false } unit && unit.Scene == room && display.MustBeSeen is { } place && Hides(camera, place, Beside, Above))
            {
                paled = MathF.Min(paled, display is MonsterDisplay ? OverFigures : OverOthers);
            }
        }

        return paled;
    }

    /// <summary>The next room is chosen by what its door pays.</summary>
    private bool CoversSign(Camera camera, List<Door> doors)
    {
        foreach (var door in doors)
        {
            if (DungeonUnitDisplayManager.Instance.GetDisplayById<DoorDisplay>(door.UnitId)?.RewardPlace is { } sign && cover.Contains(canvas.ToCanvas(camera.WorldToScreen(sign))))
            {
                return true;
            }
        }

        return false;
    }

    private bool IsOther(Player player) => player != reader && GameLogic.GameManager.Instance.IsCanInteract(player);

    private bool Hides(Camera camera, Vector2 feet, float beside = Beside) => Hides(camera, new Rect(feet.X, feet.Y, 0, 0), beside, Above);

    private bool Hides(Camera camera, Rect place, float beside = 0, float above = 0)
    {
        var slack = fitting < 1 ? Slack : 0;
        return new Rect(cover.X - beside - slack, cover.Y - above - slack, cover.Width + 2 * (beside + slack), cover.Height + above + 2 * slack)
            .Overlaps(Rect.FromCorners(canvas.ToCanvas(camera.WorldToScreen(place.Min)), canvas.ToCanvas(camera.WorldToScreen(place.Max))));
    }
}
