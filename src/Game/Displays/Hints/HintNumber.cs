using System.Collections.Generic;
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A number that pops up where something was lost or gained; goes back to the pool by itself.</summary>
public sealed class HintNumber : Component, IAnimationListener, IDisplayDeSpawned
{
    private const float IconGap = 0.04f;

    /// <summary>Numbers of one place cover each other in the order in which they came.</summary>
    private static int shown;

    private readonly List<TweenAnimation> aniComp = [];

    public TextMesh textMesh;
    public DynamicRender dyRender;

    /// <summary>Stands before the number, however long it is.</summary>
    public SpriteRenderer icon;
    public GameObject lamp;

    /// <summary>Takes back the size of what it hangs on: over small and large ones alike it is to be read.</summary>
    public Transform size;

    public void Play(int num, bool enableDynamicRender)
    {
        GameObject.SetActive(true);
        size.LocalScale = Vector2.One;
        textMesh.Text = TextOf(num);
        if (icon != null)
        {
            var width = icon.Sprite.Max.X - icon.Sprite.Min.X;
            icon.Transform.LocalPosition = new Vector3(-(textMesh.Size.X / 2 + IconGap + width * icon.Transform.LocalScale.X / 2), 0, 0);
        }

        // The room that it was last shown in may have been hidden with all that hung in it.
        GameObject.SetLayerInChildren(BrindlexConfig.DefaultLayer);
        lamp.Layer = BrindlexConfig.LightLayer;
        dyRender.IsEnable = true;
        dyRender.Enabled = enableDynamicRender;
        dyRender.Group.SortingOrder = ++shown & 0xFFF;
        foreach (var animation in aniComp)
        {
            animation.Rewind();
            animation.Restart();
        }
    }

    public void OnAniEnd() => HintNumberManager.Instance.Recycle(this);

    /// <summary>What it hung on goes; the number of a killing blow stays.</summary>
    public void OnDisplayDeSpawned()
    {
        if (GameObject.ActiveSelf)
        {
            Transform.SetParent(null);
            Transform.LocalScale = size.LocalScale = Vector2.One;
        }
    }

    void IAnimationListener.OnAnimationEvent(string name)
    {
        if (name == nameof(OnAniEnd))
        {
            OnAniEnd();
        }
    }

    /// <summary>It ends also when the figure over which it stands has been hidden meanwhile, which stops what moves it.</summary>
    protected override void Update()
    {
        if (!aniComp.Exists(static animation => animation.IsPlaying))
        {
            OnAniEnd();
        }
    }

    protected override void Awake()
    {
        GameObject.GetComponentsInChildren(aniComp, true);
        textMesh ??= GetComponentInChildren<TextMesh>(true);
    }

    /// <summary>Gains carry a plus; losses are negative already.</summary>
    private static string TextOf(int num) => num >= 1 ? StringPool.GetCachedString(num, "'+'0") : StringPool.GetCachedString(num);
}
