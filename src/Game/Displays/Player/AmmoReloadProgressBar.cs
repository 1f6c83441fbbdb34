using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The reload of a weapon. A press while the slider is in the bright stretch finishes it at once.</summary>
public sealed class AmmoReloadProgressBar : Component
{
    public FillBar progressBar;

    /// <summary>The bright stretch.</summary>
    public SpriteRenderer superReloadBar;
    public Transform sliderTransform;
    public Color tintColor = Color.White;

    // Shares of the bar.
    public float startPosition;
    public float length;
    public float value;

    protected override void Update()
    {
        (value, startPosition, length) = (float.Clamp(value, 0, 1), float.Clamp(startPosition, 0, 1), float.Clamp(length, 0, 1));
        progressBar.Current = value;
        progressBar.Color = tintColor;
        var width = progressBar.Size.X;
        sliderTransform.LocalPosition = new Vector3((value - 0.5f) * width, 0, 0);
        superReloadBar.GameObject.SetActive(length > 0);
        superReloadBar.Size = superReloadBar.Size with { X = length * width };
        superReloadBar.Transform.LocalPosition = new Vector3((startPosition + length / 2 - 0.5f) * width, 0, 0);
    }
}
