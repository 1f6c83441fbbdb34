using System;
using System.Collections.Generic;
using System.Numerics;
using Common;
using Gravenmoor.Engine;

namespace Brindlex.UI;

// Things given in the hall first fall apart a little, rest, and then fly on one after the other.
public sealed partial class PortraitUIMobileFlyingItem
{
    /// <summary>Half the width of the place over which they fall, in units.</summary>
    public float radius = 110;

    /// <summary>That place lies lower than the start by so many times its half width.</summary>
    public float centeroffset = 0.6f;

    /// <summary>Seconds between one and the next.</summary>
    public float frequnce = 0.05f;
    public float duringStep1 = 0.4f;
    public float duringStep2 = 0.2f;

    /// <summary>Units a second on the way to the target.</summary>
    public float speed = 2600;

    /// <param name="idx">Its place among those that fly together.</param>
    public void Play(Sprite sprite, int idx, Vector2 start, GameObject target)
    {
        Sprite = sprite;
        Begin(idx, start, () => PlaceOf(target), () => Tween.Scale(target, Vector2.One, 0.25f, Ease.OutBack).From = new Vector4(1.18f, 1.18f, 0, 0));
    }

    /// <summary>For trying the flight: an event tells of its end.</summary>
    public void PlayTest(int idx, int count, Vector2 target, Vector2 start) =>
        Begin(idx, start, () => target, () => OVEvent.ViewLayerEvent.Invoke(new OnFlyItemFinishData { Count = count, idx = idx }));

    private void Begin(int idx, Vector2 start, Func<Vector2> target, Action arrive)
    {
        openUpdate = false;
        GameObject.SetActive(true);
        GetComponent<UIRect>().Position = start;
        StartRoutine(PlaySequnce(idx, start, target, arrive));
    }

    private IEnumerator<Wait> PlaySequnce(int idx, Vector2 start, Func<Vector2> target, Action arrive)
    {
        var scattered = start + radius * new Vector2(GameRandom.Range(-1f, 1f), GameRandom.Range(-1f, 1f) - centeroffset);
        yield return Wait.RealSeconds(frequnce * idx);
        Fly(start, scattered, duringStep1, Ease.OutCubic);
        yield return Wait.RealSeconds(duringStep1 + duringStep2);
        var end = target();
        var seconds = Vector2.Distance(scattered, end) / speed;
        Fly(scattered, end, seconds, Ease.InOutQuad);
        yield return Wait.RealSeconds(seconds);
        arrive();
        GameObject.SetActive(false);
    }

    private void Fly(Vector2 from, Vector2 to, float seconds, Ease ease) =>
        Tween.Value(0, 1, seconds, share => GetComponent<UIRect>().Position = Vector2.Lerp(from, to, share), ease, GameObject).Unscaled = true;
}
