using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The sign over a monster that is about to strike.</summary>
public sealed class MonsterWarningBar : Component
{
    /// <summary>Seconds for which each picture is shown.</summary>
    public float interval = 0.1f;

    public List<Sprite> sprites = [];

    private SpriteRenderer image;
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

    protected override void Awake() => image = GameObject.GetOrAddComponent<SpriteRenderer>();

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
