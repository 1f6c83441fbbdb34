using System;
using System.Numerics;
using Common;
using CustomEvents;
using Gravenmoor.Engine;

namespace Brindlex.UI;

public enum FlyingItemType
{
    Energy = 0,
    Vitality = 1,
    Coin = 2,
}

/// <summary>A picture that flies in a bow to where its kind is counted, and says there that it has come.</summary>
public sealed partial class PortraitUIMobileFlyingItem : Component
{
    public FlyingItemType Type;

    private Vector2 startPoint;
    private GameObject target;
    private float duration;
    private float bow;
    private float timer;

    /// <summary>It flies in a bow; otherwise a sequence moves it.</summary>
    private bool openUpdate;

    /// <summary>Closes a series of energy.</summary>
    private bool isLast;

    public Sprite Sprite { set => GetComponent<Image>().Sprite = value; }

    /// <param name="bow">How far it swings aside: to the right of its way, or below 0 to the left.</param>
    public void Play(Vector2 start, GameObject target, float duration, float bow, bool isLast = false)
    {
        (startPoint, this.target, this.duration, this.bow, this.isLast) = (start, target, duration, bow, isLast);
        timer = 0;
        openUpdate = true;
        GameObject.SetActive(true);
        Place(0);
    }

    /// <summary>From the middle of the widget's canvas, in its units.</summary>
    public static Vector2 CenterOf(GameObject widget) => widget.Transform.TransformPoint(widget.GetComponent<UIRect>().Rect.Center);

    /// <summary>The same for this picture's canvas: on broad screens those of upright windows have other units.</summary>
    public Vector2 PlaceOf(GameObject widget) =>
        GetComponentInParent<Canvas>().ToCanvas(Vector2.Transform(CenterOf(widget), widget.GetComponentInParent<Canvas>().ToPixels));

    protected override void Update()
    {
        if (!openUpdate)
        {
            return;
        }

        timer += GameTime.Delta;
        Place(Math.Clamp(timer / duration, 0, 1));
        if (timer >= duration)
        {
            GameObject.SetActive(false);
            Arrive();
        }
    }

    private void Place(float share)
    {
        var way = PlaceOf(target) - startPoint;
        var aside = way == Vector2.Zero ? default : Vector2.Normalize(new Vector2(way.Y, -way.X));
        GetComponent<UIRect>().Position = startPoint + way * share + aside * bow * MathF.Sin(share * MathF.PI);
    }

    private void Arrive()
    {
        switch (Type)
        {
            case FlyingItemType.Energy:
                if (isLast)
                {
                    OVEvent.ViewLayerEvent.Invoke(default(LastEnergyArrived));
                }

                OVEvent.ViewLayerEvent.Invoke(default(AddOneEnergy));
                break;
            case FlyingItemType.Vitality:
                target.SetActive(true);
                Tween.RestartAll(target);
                break;
        }
    }
}
