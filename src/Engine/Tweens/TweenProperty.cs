/*
 * Packs each property of an object into a Vector4, so that tweens and clips can blend them all
 * with the same arithmetic. Read and Write must agree on which components a property uses; unused
 * ones are zero when read and ignored when written.
 */
using System.Numerics;

namespace Gravenmoor.Engine;

public enum TweenProperty
{
    /// <summary>Local position.</summary>
    Position,

    /// <summary>Local scale.</summary>
    Scale,

    /// <summary>Degrees, in X.</summary>
    Rotation,

    /// <summary>Opacity, in X.</summary>
    Alpha,
    /// <summary>
    /// Red, green, blue and opacity in X, Y, Z and W.
    /// </summary>
    Color,
}

/// <summary>Has a colour that tweens and animations can change.</summary>
public interface IColored
{
    Color Color { get; set; }
}

internal static class TweenProperties
{
    /// <summary>
    /// An object without an IColored component reads as opaque or white, so a blend still has a
    /// start.
    /// </summary>
    public static Vector4 Read(GameObject obj, TweenProperty property)
    {
        var transform = obj.Transform;
        return property switch
        {
            TweenProperty.Position => new Vector4(transform.LocalPosition, 0),
            TweenProperty.Scale => new Vector4(transform.LocalScale, 0, 0),
            TweenProperty.Rotation => new Vector4(transform.LocalRotation, 0, 0, 0),
            TweenProperty.Alpha => new Vector4(obj.GetComponent<IColored>()?.Color.A ?? 1, 0, 0, 0),
            _ => obj.GetComponent<IColored>()?.Color.AsVector() ?? Vector4.One,
        };
    }

    public static void Write(GameObject obj, TweenProperty property, Vector4 value)
    {
        switch (property)
        {
            case TweenProperty.Position:
                obj.Transform.LocalPosition = new Vector3(value.X, value.Y, value.Z);
                break;
            case TweenProperty.Scale:
                obj.Transform.LocalScale = new Vector2(value.X, value.Y);
                break;
            case TweenProperty.Rotation:
                obj.Transform.LocalRotation = value.X;
                break;
            default:
                // Alpha and Color both land here; without an IColored component the write does
                // nothing.
                if (obj.GetComponent<IColored>() is { } colored)
                {
                    // Alpha keeps the present red, green and blue, so a fade can run beside other
                    // changes of colour.
                    colored.Color = property == TweenProperty.Alpha ? colored.Color.WithAlpha(value.X) : new Color(value.X, value.Y, value.Z, value.W);
                }

                break;
        }
    }
}
