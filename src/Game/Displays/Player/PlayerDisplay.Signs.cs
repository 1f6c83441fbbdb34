using System;
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

// Where keys and costs hang over heads.
public sealed partial class PlayerDisplay
{
    /// <summary>Where the sign to rescue somebody hangs over who reads it, and what room it takes.</summary>
    private const float HintHeight = 1.75f;
    private static readonly Vector2 HintSize = new(2.2f, 1);

    /// <summary>The key above the sign, and what room it takes.</summary>
    private const float KeyHeight = 0.75f;
    private static readonly Vector2 KeySize = new(2, 0.55f);

    /// <summary>The number stands above its bar.</summary>
    private static readonly Vector2 CostSize = new(0.7f, 0.4f);

    private Vector3? headHeight;

    /// <summary>Where he reads whom he may rescue; null while there is nobody.</summary>
    public Rect? RescueSign => interactHint is { ActiveInHierarchy: true, Transform.Position: var hand }
        ? new Rect(hand.X - HintSize.X / 2, hand.Y - HintSize.Y / 2, HintSize.X, 1.5f * HintSize.Y)
        : null;

    /// <summary>Where others read what it costs to help him up; null while he stands.</summary>
    public Rect? RescueCost => ghostBar is { GameObject.ActiveInHierarchy: true, Transform.Position: var bar }
        ? new Rect(bar.X - CostSize.X / 2, bar.Y - CostSize.Y / 4, CostSize.X, CostSize.Y)
        : null;

    /// <summary>However small or large he is, signs and words can be read.</summary>
    private void KeepAboveHead(Vector3 figure)
    {
        if (aboveHead is { Transform: var above })
        {
            above.LocalPosition = (headHeight ??= above.LocalPosition) + figure;
            above.LocalScale = Vector2.One / Transform.LocalScale;
        }
    }

    private void KeepHintInView()
    {
        if (CameraRig.Instance is { Camera: not null } rig)
        {
            // Over a small one it hangs no lower, clear of the life of whoever lies beside him.
            var (hint, feet, size) = (interactHint.Transform, skeletonAnimation.Transform.Position, MathF.Max(1, Transform.LocalScale.Y));
            hint.Position = new Vector3(rig.KeepInView(new Vector2(feet.X, feet.Y + HintHeight * size), HintSize), hint.Position.Z);
            if (interactKey != null)
            {
                StackKey(rig, hint.Position + new Vector3(0, KeyHeight, 0));
            }
        }
    }

    /// <summary>Several friends stand close by who has fallen; each reads his own key. Where there is no room above, they stand in a row.</summary>
    private void StackKey(CameraRig rig, Vector3 place)
    {
        var highest = new Vector2(place.X, place.Y + (Entity.PlayerIndex - 0.5f) * KeySize.Y);
        var isRow = rig.KeepInView(highest, KeySize).Y < highest.Y;
        var farthest = place.X + Entity.PlayerIndex * KeySize.X;
        var aside = rig.KeepInView(new Vector2(farthest, place.Y), KeySize).X < farthest ? -KeySize.X : KeySize.X;
        for (var i = 0; i < Entity.PlayerIndex; i++)
        {
            if (GameManager.Instance.playerDisplays.TryGetValue(i, out var friend) && friend.interactKey is { ActiveInHierarchy: true } key
                && MathF.Abs(place.X - key.Transform.Position.X) < KeySize.X && MathF.Abs(place.Y - key.Transform.Position.Y) < KeySize.Y)
            {
                place = isRow ? place with { X = key.Transform.Position.X + aside } : place with { Y = key.Transform.Position.Y + KeySize.Y };
            }
        }

        interactKey.Transform.Position = place;
    }
}
