/*
 * Keeps a fixed pool of arrows, made once in Awake, and each frame matches arrow i with monster i
 * of the local player's room. Update restarts a delay when the room changes, limits how many
 * monsters count, and asks InBattle whether one is in view. Place then decides for one pair and
 * also moves the arrow, so an arrow has its spot and picture before it is switched on.
 */
using System;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Arrows at the screen's edge to monsters outside; as long as one is in view, only to those that attack.</summary>
public sealed class UIMonsterIndicator : Component
{
    private const int MaxArrows = 30;

    public UIMonsterIndicatorArrow indicatorTemplate;
    public float indicatorShowDelay = 0.5f;

    private readonly UIMonsterIndicatorArrow[] indicatorList = new UIMonsterIndicatorArrow[MaxArrows];
    private float indicatorShowTimer = 0.5f;
    private Scene currentScene;
    private UIRect canvasRectTransform;

    /// <summary>Some monster of the room is in view.</summary>
    public bool InBattle
    {
        // Goes through the whole room, also the monsters beyond the last arrow, and stops at the
        // first that is seen.
        get
        {
            if (GameLogic.GameManager.Instance.GetLocalPlayer()?.Scene is not { } room || Camera.Main is not { } camera)
            {
                return false;
            }

            foreach (var monster in room.monsters)
            {
                if (!monster.Hidden && ScreenEdge.IsSeen(camera.WorldToViewport(monster.Position.ToVector2())))
                {
                    return true;
                }
            }

            return false;
        }
    }

    protected override void Awake()
    {
        canvasRectTransform = GetComponentInParent<Canvas>().GetComponent<UIRect>();
        for (var i = 0; i < MaxArrows; i++)
        {
            indicatorList[i] = GameObject.Instantiate(indicatorTemplate.GameObject, Transform).GetComponent<UIMonsterIndicatorArrow>();
        }
    }

    protected override void Update()
    {
        var room = GameLogic.GameManager.Instance.GetLocalPlayer()?.Scene;
        if (room != null && room != currentScene)
        {
            // Without a room the old one is kept and the timer runs on, so coming back to the same
            // room starts no new delay.
            currentScene = room;
            indicatorShowTimer = indicatorShowDelay;
        }
        else
        {
            indicatorShowTimer -= GameTime.Delta;
        }

        // Zero hides all arrows in the loop below. With 42 monsters the first 30 of the list are
        // considered.
        var count = room == null || indicatorShowTimer > 0 || Camera.Main == null ? 0 : Math.Min(room.monsters.Count, MaxArrows);
        var someAreSeen = count > 0 && InBattle;
        for (var i = 0; i < MaxArrows; i++)
        {
            var arrow = indicatorList[i].GameObject;
            // The order counts: i < count guards the index and, through count, the camera that
            // Place needs; Place comes last because it moves the arrow.
            var show = i < count && (room.monsters[i].IsInAttackState || !someAreSeen) && Place(indicatorList[i], room.monsters[i]);
            if (arrow.ActiveSelf != show)
            {
                arrow.SetActive(show);
            }
        }
    }

    /// <summary>False when the monster needs no arrow.</summary>
    private bool Place(UIMonsterIndicatorArrow arrow, Monster monster)
    {
        // The body as displayed is projected, so the arrow follows what the player sees.
        var at = Camera.Main.WorldToViewport(DungeonUnitDisplayManager.Instance.GetShownBody(monster));
        if (monster.Hidden || ScreenEdge.IsSeen(at) || !ScreenEdge.TryFind(at, out var edge, out var angle))
        {
            return false;
        }

        arrow.GetComponent<UIRect>().Position = UIMobileBattleHUD.PlaceOfMark(edge, canvasRectTransform.Rect.Size);
        arrow.Transform.LocalRotation = angle;
        if (monster.IsInAttackState)
        {
            arrow.WarningState();
        }
        else
        {
            arrow.NormalState();
        }

        return true;
    }
}
