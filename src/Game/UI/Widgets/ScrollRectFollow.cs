using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Moves along with the scroll view beside it, but not as far, so that it seems to lie behind.</summary>
public sealed class ScrollRectFollow : Component
{
    public float xRatio = 1;
    public float yRatio = 100;

    /// <summary>It rests at the upper left end of the view, not at the lower right one.</summary>
    public bool Reverse;

    private ScrollRect scrollRect;
    private Vector2 vStart;

    protected override void Awake() => vStart = GetComponent<UIRect>().Position;

    protected override void Start()
    {
        scrollRect = Transform.Parent.GameObject.GetComponentInChildren<ScrollRect>(true);
        scrollRect.OnValueChanged += Follow;
    }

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
