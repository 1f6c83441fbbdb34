using System.Numerics;
using Brindlex.Table;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Moves along with a scroll view's position.</summary>
public sealed class ScrollRectFollow : Component
{
    public float xRatio = 1;
    public float yRatio = 100;
    public ScrollRect scrollRect;
    public bool Reverse;

    private Vector2 vStart;

    protected override void Awake() => vStart = GetComponent<UIRect>().Position;

    protected override void Start() => scrollRect.OnValueChanged += Follow;

    protected override void OnDestroy()
    {
        if (scrollRect != null)
        {
            scrollRect.OnValueChanged -= Follow;
        }
    }

    private void Follow(Vector2 position)
    {
        var way = Reverse ? Vector2.One - position : position;
        GetComponent<UIRect>().Position = way * new Vector2(xRatio, yRatio) + vStart;
    }
}
