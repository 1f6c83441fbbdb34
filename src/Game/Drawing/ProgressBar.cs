/*
 * Each Update scales the bar by value, tints it and moves the mark along; until both references
 * are set it does nothing.
 */
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A bar that grows with its value, and a mark at its end.</summary>
public sealed class ProgressBar : Component
{
    public SpriteRenderer progressBar;
    public Transform sliderTransform;
    public Color tintColor = Color.White;
    public float value;

    protected override void Update()
    {
        if (progressBar == null || sliderTransform == null)
        {
            return;
        }

        value = float.Clamp(value, 0, 1);
        var bar = progressBar.Transform;
        bar.LocalScale = new Vector2(value, 1);
        progressBar.Color = tintColor;
        var width = progressBar.Sprite == null ? 0 : progressBar.Sprite.Max.X - progressBar.Sprite.Min.X;
        // A sprite 2 units wide, with the bar at X 1 and value 0.25, puts the mark at 1.5.
        sliderTransform.LocalPosition = new Vector3(bar.LocalPosition.X + width * value, 0, 0);
    }
}
