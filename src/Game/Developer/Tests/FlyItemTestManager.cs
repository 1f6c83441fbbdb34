using System.Collections.Generic;
using Common;
using Gravenmoor.Engine;
using Raylib_cs;
using Image = Gravenmoor.Engine.Image;

namespace Brindlex.UI;

/// <summary>A picture that was sent on its way has arrived.</summary>
public struct OnFlyItemFinishData
{
    /// <summary>How many fly together.</summary>
    public int Count;
    public int idx;
}

/// <summary>Lets pictures of what was given fly to where it is kept: "--window developer/flights". D sends them again once all have come.</summary>
public sealed class FlyItemTestManager : UIWindowBase, ISampled
{
    /// <summary>Seconds after which it hears who has arrived.</summary>
    private const float MaxFreq = 5;

    public int count = 10;
    public PortraitUIMobileFlyingItem template;
    public Image start;
    public Image target;

    private readonly List<PortraitUIMobileFlyingItem> spawned = [];
    private int refCount = 1;
    private float frequece;
    private bool bOnce = true;

    public void ShowSample() => TestFly();

    protected override void OnEnable()
    {
        base.OnEnable();
        OVEvent.ViewLayerEvent.Connect<OnFlyItemFinishData>(OnFlyItemFinish);
    }

    protected override void OnDisable()
    {
        OVEvent.ViewLayerEvent.DisConnect<OnFlyItemFinishData>(OnFlyItemFinish);
        base.OnDisable();
    }

    protected override void Update()
    {
        base.Update();
        if (bOnce && Input.GetKeyUp(KeyboardKey.D))
        {
            TestFly();
        }

        frequece += GameTime.Delta;
        if (frequece > MaxFreq)
        {
            frequece = 0;
            OVEvent.ViewLayerEvent.Update();
        }
    }

    private void TestFly()
    {
        bOnce = false;
        var (from, to) = (PortraitUIMobileFlyingItem.CenterOf(start.GameObject), PortraitUIMobileFlyingItem.CenterOf(target.GameObject));
        for (var i = 0; i < count; i++)
        {
            if (spawned.Find(static item => !item.GameObject.ActiveSelf) is not { } item)
            {
                item = GameObject.Instantiate(template.GameObject, Transform).GetComponent<PortraitUIMobileFlyingItem>();
                spawned.Add(item);
            }

            item.PlayTest(i, count, to, from);
        }
    }

    private void OnFlyItemFinish(OnFlyItemFinishData e)
    {
        if (refCount == e.Count)
        {
            refCount = 0;
            bOnce = true;
        }

        refCount++;
    }
}
