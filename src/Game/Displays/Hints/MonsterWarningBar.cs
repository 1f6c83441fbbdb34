using System.Collections.Generic;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The sign over a monster that is about to strike.</summary>
public sealed class MonsterWarningBar : Component
{
    /// <summary>How far it stands above its place while there are marks below it.</summary>
    private const float RoomForMarks = 0.27f;

    /// <summary>Seconds for which each picture is shown.</summary>
    public float interval = 0.1f;

    public List<Sprite> sprites = [];

    private SpriteRenderer image;
    private ActorBuffBar marks;
    private Vector3 place;
    private float timer;
    private int lastIndex = -1;
    private float autoCloseDelay = float.MaxValue;

    public void ShowTip(ActorShowTipType type, float disappearDelay)
    {
        if (type == ActorShowTipType.Warning)
        {
            (timer, lastIndex, autoCloseDelay) = (0, -1, disappearDelay);
            image.Enabled = true;
        }
    }

    public void CloseTip()
    {
        image.Enabled = false;
        autoCloseDelay = float.MaxValue;
    }

    /// <param name="bar">The marks over the same head, or nothing.</param>
    public void KeepOff(ActorBuffBar bar) => marks = bar;

    protected override void Awake()
    {
        image = GameObject.GetOrAddComponent<SpriteRenderer>();
        place = Transform.LocalPosition;
    }

    protected override void Start()
    {
        (timer, lastIndex) = (0, -1);
        image.Enabled = false;
    }

    protected override void Update()
    {
        if (!image.Enabled || sprites.Count == 0)
        {
            return;
        }

        Transform.LocalPosition = marks is { IsEmpty: false } ? place + new Vector3(0, RoomForMarks, 0) : place;
        timer += GameTime.Delta;
        if (timer > autoCloseDelay)
        {
            CloseTip();
        }

        var index = (int)(timer / interval) % sprites.Count;
        if (index != lastIndex)
        {
            image.Sprite = sprites[index];
            lastIndex = index;
        }
    }
}
