using System.Collections.Generic;
using System.Numerics;
using Gravenmoor.Engine;
using Quillon.General.UI;

namespace Brindlex.UI;

/// <summary>Stands below the rows of its page, and goes when they come down to it: pieces of it would show between them.</summary>
public sealed class BelowRows : Component
{
    /// <summary>Of what stands here.</summary>
    public float height = 420;

    private readonly List<ScrollRect> lists = [];
    private UIGroup look;

    protected override void OnEnable()
    {
        look = GameObject.GetOrAddComponent<UIGroup>();
        GetComponentInParent<UIWindow>()?.GameObject.GetComponentsInChildren(lists, true);
    }

    /// <summary>Lists grow and shrink while their page is open.</summary>
    protected override void LateUpdate() => look.Alpha = lists.Exists(Reaches) ? 0 : 1;

    private bool Reaches(ScrollRect list)
    {
        var top = list.Transform.InverseTransformPoint(Transform.TransformPoint(new Vector2(0, height))).Y;
        return list.GameObject.ActiveInHierarchy && list.GetComponent<UIRect>().Rect.Max.Y - list.Content.Rect.Height < top;
    }
}
