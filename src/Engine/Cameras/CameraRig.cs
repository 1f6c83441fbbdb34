using System;
using System.Collections.Generic;
using System.Numerics;

namespace Gravenmoor.Engine;

/// <summary>Something the camera keeps in view.</summary>
public sealed record CameraTarget(Transform Transform);

/// <summary>An area that holds the camera while its target is inside.</summary>
public sealed class CameraRoom
{
    public int Id { get; init; }

    public Rect Area { get; set; }

    /// <summary>The part that is worth looking at; none for all of it.</summary>
    public Rect? Sight { get; init; }

    /// <summary>Seconds of the way into it.</summary>
    public float TransitionDuration { get; set; } = 0.5f;
}

/// <summary>Moves the main camera: follows its targets, stays inside rooms and glides between them.</summary>
public sealed class CameraRig : Component
{
    /// <summary>In units: whoever waits for friends in a door outside the room is seen so far around his feet.</summary>
    private static readonly Vector2 aroundFeet = new(0.45f, 0.4f);

    private readonly List<CameraTarget> targets = [];
    private Vector2 velocity;
    private Vector2 from;
    private float transition = 1;
    private CameraRoom previousRoom;

    public static CameraRig Instance { get; private set; }

    public Camera Camera { get; private set; }

    public List<CameraRoom> Rooms { get; } = [];

    public CameraRoom CurrentRoom { get; private set; }

    /// <summary>Seconds by which it lags behind.</summary>
    public float Smoothness { get; set; } = 0.12f;

    /// <summary>Half the height to see at least, in units, and half the width.</summary>
    public Vector2 HalfView { get; set; } = new(4, 7.1f);

    /// <summary>The shares of the window's height that bars above and controls below cover: what can be seen of a room scrolls out from under them.</summary>
    public float CoveredAbove { get; set; }

    public float CoveredBelow { get; set; }

    /// <summary>A room that is whole in view from no farther than this, by half the height, is seen whole; a larger one scrolls.</summary>
    public float Farthest { get; set; }

    /// <summary>Units by which it looks above its targets, or below them.</summary>
    public float Lean { get; set; }

    /// <summary>2 shows twice as much in each direction.</summary>
    public float Zoom { get; set; } = 1;

    /// <summary>The camera has arrived in a room: the new one's id and the one before, -1 for none.</summary>
    public Action<int, int> OnFinishedTransition { get; set; }

    public Vector2 ScreenSizeInWorldCoordinates => new(2 * Camera.OrthographicSize * Camera.Aspect, 2 * Camera.OrthographicSize);

    /// <summary>The middle of all targets.</summary>
    public Vector2 TargetsMidPoint
    {
        get
        {
            var (sum, count) = (Vector3.Zero, 0);
            foreach (var target in targets)
            {
                if (target.Transform.GameObject.Alive)
                {
                    sum += target.Transform.Position;
                    count++;
                }
            }

            var middle = count > 0 ? sum / count : Transform.Position;
            return new Vector2(middle.X, middle.Y);
        }
    }

    /// <summary>The place for a sign of that width and height, given where its foot would stand: at the picture's edge it moves over, and out from under the bars.</summary>
    public Vector2 KeepInView(Vector2 foot, Vector2 size)
    {
        var (middle, half) = (Transform.Position, ScreenSizeInWorldCoordinates / 2);
        var reach = float.Max(0, half.X - size.X / 2);
        var (bottom, top) = (middle.Y - half.Y * (1 - 2 * CoveredBelow), middle.Y + half.Y * (1 - 2 * CoveredAbove) - size.Y);
        return new Vector2(float.Clamp(foot.X, middle.X - reach, middle.X + reach), float.Max(bottom, float.Min(foot.Y, top)));
    }

    public CameraTarget AddCameraTarget(Transform target)
    {
        var added = new CameraTarget(target);
        targets.Add(added);
        return added;
    }

    /// <summary>The rooms are gone, and others may come to lie where they lay.</summary>
    public void LeaveRooms()
    {
        Rooms.Clear();
        CurrentRoom = previousRoom = null;
        transition = Zoom = 1;
    }

    protected internal override void Awake()
    {
        Instance = this;
        Camera = GetComponent<Camera>();
    }

    protected internal override void OnDestroy()
    {
        if (Instance == this)
        {
            Instance = null;
        }
    }

    protected internal override void LateUpdate()
    {
        targets.RemoveAll(static target => !target.Transform.GameObject.Alive);
        if (targets.Count > 0)
        {
            EnterRoomOfTargets();
        }

        FitView();
        if (targets.Count == 0)
        {
            return;
        }

        var middle = TargetsMidPoint;
        var goal = KeepTargets(Confine(middle + new Vector2(0, Lean)), middle);
        if (transition < 1)
        {
            transition += GameTime.Delta / Math.Max(0.01f, CurrentRoom.TransitionDuration);
            SetPosition(Vector2.Lerp(from, goal, Ease.InOutSine.At(transition)));
            if (transition >= 1)
            {
                FinishTransition();
            }

            return;
        }

        var here = Transform.Position;
        SetPosition(Smooth.Damp(new Vector2(here.X, here.Y), goal, ref velocity, Smoothness, GameTime.Delta));
    }

    private void FitView()
    {
        // A wide window shows more at the sides, a narrow one more above and below.
        var half = Math.Max(HalfView.Y, HalfView.X / Math.Max(0.1f, Camera.Aspect));
        var whole = (CurrentRoom?.Sight?.Height ?? 0) / (1 - CoveredAbove - CoveredBelow) / 2;
        Camera.OrthographicSize = Zoom * (whole <= Farthest ? Math.Max(half, whole) : half);
    }

    private void EnterRoomOfTargets()
    {
        var middle = TargetsMidPoint;
        if (CurrentRoom != null && CurrentRoom.Area.Contains(middle))
        {
            return;
        }

        foreach (var room in Rooms)
        {
            if (room != CurrentRoom && room.Area.Contains(middle))
            {
                previousRoom = CurrentRoom;
                CurrentRoom = room;
                var here = Transform.Position;
                from = new Vector2(here.X, here.Y);
                transition = 0;
                return;
            }
        }
    }

    private void FinishTransition()
    {
        transition = 1;
        velocity = Vector2.Zero;
        OnFinishedTransition?.Invoke(CurrentRoom.Id, previousRoom?.Id ?? -1);
    }

    /// <summary>Keeps the view on the room; a room smaller than the view lies in its middle.</summary>
    private Vector2 Confine(Vector2 place)
    {
        if (CurrentRoom == null)
        {
            return place;
        }

        var sight = CurrentRoom.Sight ?? CurrentRoom.Area;
        var (min, max) = (sight.Min, sight.Max);
        var size = ScreenSizeInWorldCoordinates;
        min += size * new Vector2(0.5f, 0.5f - CoveredBelow);
        max -= size * new Vector2(0.5f, 0.5f - CoveredAbove);
        return new Vector2(
            min.X >= max.X ? (min.X + max.X) / 2 : Math.Clamp(place.X, min.X, max.X),
            min.Y >= max.Y ? (min.Y + max.Y) / 2 : Math.Clamp(place.Y, min.Y, max.Y));
    }

    /// <summary>The nearest place from which every target is in view; the middle where they are too far apart for that.</summary>
    private Vector2 KeepTargets(Vector2 place, Vector2 middle)
    {
        var reach = ScreenSizeInWorldCoordinates / 2 - aroundFeet;
        var (lowest, highest) = (middle, middle);
        foreach (var target in targets)
        {
            var at = new Vector2(target.Transform.Position.X, target.Transform.Position.Y);
            (lowest, highest) = (Vector2.Min(lowest, at), Vector2.Max(highest, at));
        }

        return Vector2.Clamp(place, Vector2.Min(highest - reach, middle), Vector2.Max(lowest + reach, middle));
    }

    private void SetPosition(Vector2 place) => Transform.Position = new Vector3(place, Transform.Position.Z);
}
