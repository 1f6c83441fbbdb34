using System.Collections.Generic;
using System.Numerics;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Reads the finger on the movement area: a pull is a direction, a short touch a tap, a fast stroke a swipe.</summary>
public sealed class CustomMoveController : Component, IPointerDown, IBeginDrag, IDrag, IPointerUp
{
    private const int NoPointer = -1;

    /// <summary>A release sooner than this after the press can be a tap.</summary>
    public static float tapDuration = 0.15f;

    /// <summary>No direction before the finger has once gone this far.</summary>
    public static float minMoveDistance = 30;
    public static float moveDelay = 0;

    /// <summary>No finger goes so far in so short a time: swipes are off until the tuning panel changes it.</summary>
    public static float swipeDistance = 99999;
    public static float swipeDuration = 0.05f;

    private readonly record struct PressingData(float Time, Vector2 DragDelta);

    private readonly List<PressingData> pressingDeltaList = new(300);
    private Vector2 pressStartPoint;
    private double pressStartTime;
    private bool pressing;
    private bool canAutoMove;
    private Vector2 lastDragPoint;
    private Vector2 lastDragDelta;
    private int firstTouchMovePointID = NoPointer;

    private static TouchJoystick Stick => BrindlexTouchManager.Instance.joystick;

    public bool IsFirstTouch(PointerEvent pointer) => pointer.Id < 0 || pointer.Id == firstTouchMovePointID;

    public void OnPointerDown(PointerEvent pointer)
    {
        if (firstTouchMovePointID < 0)
        {
            firstTouchMovePointID = pointer.Id;
        }

        if (!IsFirstTouch(pointer))
        {
            return;
        }

        pressStartPoint = lastDragPoint = Place(pointer);
        pressStartTime = GameTime.Now;
        (pressing, canAutoMove, lastDragDelta) = (true, false, Vector2.Zero);
        pressingDeltaList.Clear();
        BrindlexTouchManager.Pressing = true;
    }

    public void OnBeginDrag(PointerEvent pointer)
    {
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (IsFirstTouch(pointer))
        {
            lastDragPoint = Place(pointer);
            lastDragDelta = pointer.Move;
        }
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        if (IsFirstTouch(pointer))
        {
            BrindlexTouchManager.Pressing = pressing = false;
            BrindlexTouchManager.Tap |= BrindlexTouchManager.EnableTap && GameTime.Now - pressStartTime < tapDuration
                && Vector2.Distance(pressStartPoint, Place(pointer)) < swipeDistance;
            if (BrindlexTouchManager.EnableSwipe)
            {
                FindSwipe();
            }

            pressingDeltaList.Clear();
        }

        if (pointer.Id == firstTouchMovePointID)
        {
            firstTouchMovePointID = NoPointer;
        }
    }

    /// <summary>Forgets what was read. A finger that is still down goes on pulling.</summary>
    public void Clear()
    {
        BrindlexTouchManager.MoveDirection = BrindlexTouchManager.Swiped = Vector2.Zero;
        BrindlexTouchManager.ForceMove = true;
        BrindlexTouchManager.Tap = BrindlexTouchManager.Pressing = false;
    }

    protected override void OnEnable() => firstTouchMovePointID = NoPointer;

    protected override void OnDisable() => pressing = false;

    protected override void Update()
    {
        if (!pressing)
        {
            return;
        }

        if (GameTime.Now - pressStartTime >= moveDelay)
        {
            var pull = lastDragPoint - Stick.Middle;
            var length = pull.Length();
            var felt = length * Stick.Sensitivity;
            canAutoMove |= felt >= minMoveDistance;
            if (canAutoMove)
            {
                BrindlexTouchManager.MoveDirection = length > 0 ? pull / length : Vector2.Zero;
                BrindlexTouchManager.ForceMove = length > 0 && felt <= Stick.StickRange / 2;
            }
        }

        pressingDeltaList.Add(new PressingData(GameTime.Delta, lastDragDelta));
    }

    private void FindSwipe()
    {
        float distance = 0, time = 0;
        for (var i = pressingDeltaList.Count - 1; i >= 0 && (i == pressingDeltaList.Count - 1 || time < swipeDuration); i--)
        {
            distance += pressingDeltaList[i].DragDelta.Length();
            time += pressingDeltaList[i].Time;
            if (distance >= swipeDistance)
            {
                var last = pressingDeltaList[^1].DragDelta;
                BrindlexTouchManager.Swiped = last == Vector2.Zero ? Vector2.Zero : Vector2.Normalize(last);
                Log.Warning($"{time} + 秒内滑动 {distance} 距离，触发翻滚");
                return;
            }
        }
    }

    // In units of the design, so that a small window needs no longer pull than a phone.
    private static Vector2 Place(PointerEvent pointer) => pointer.Canvas.ToCanvas(pointer.Position);
}
