/*
 * Builds the objects that HintNumber drives, one template for each kind of number. Register gives
 * Templates a build function for each entry, and Build nests root, size, body and text so that
 * shrinking, size correction, movement and fading act on separate objects. No tween starts by
 * itself: HintNumber gathers them in Awake, and its Play rewinds and restarts them at each use.
 * The delays are all taken from Stays, so the parts leave together, and the end of the root's
 * tween sends the number back to the pool.
 */
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>How each kind of number looks and moves.</summary>
public static class HintNumberTemplates
{
    /// <summary>
    /// Seconds of the closing phase, shared by shrinking, fading and the lamp. A plain damage
    /// number therefore lives 0.45 + 0.18 = 0.63 seconds.
    /// </summary>
    private const float Fade = 0.18f;
    private const float LampSize = 1.4f;

    /// <param name="Size">Of the letters; 100 are one unit of the world.</param>
    /// <param name="Stays">Seconds until it fades.</param>
    private record Kind(string Name, Color Color, float Size, float Stays = 0.45f, string Icon = null, bool Burst = false);

    /// <summary>
    /// The names must match those in HintNumberManager, which spawns by name; the order here is
    /// free.
    /// </summary>
    private static readonly Kind[] kinds =
    [
        new("damage_number", Palette.Flash, 36),
        new("damage_number_Monster", Palette.Flash, 36),
        new("damage_number_Critcal", Palette.Marigold, 52, 0.6f, Burst: true),
        new("damage_number_Player", Palette.Persimmon, 44, 0.6f),
        new("damage_number_Restore", Palette.Celadon, 42, 0.6f),
        new("damage_number_Shield", Palette.Cobalt, 38, 0.6f, "icons/shield"),
        new("Hint_Number_Bomb", Palette.Bisque, 38, 0.7f, "icons/bomb"),
        new("Hint_Number_Energy", Palette.Marigold, 36, 0.6f, "icons/crystal"),
        new("Hint_Number_Money", Palette.Marigold, 38, 0.7f, "icons/coin"),
        new("Hint_Number_Soul", Palette.Celadon, 38, 0.7f, "icons/tape"),
        new("Hint_Number_Vitality", Palette.Celadon, 38, 0.7f, "icons/bolt"),
        new("Hint_Number_MaxHP", Palette.Persimmon, 38, 0.7f, "icons/heart"),
        new("Hint_Number_WeaponCd", Palette.Fog, 34, 0.6f, "icons/refresh"),
    ];

    public static void Register()
    {
        foreach (var kind in kinds)
        {
            Templates.Register("Displays/pool/" + kind.Name, () => Build(kind));
        }
    }

    private static GameObject Build(Kind kind)
    {
        var root = new GameObject(kind.Name);
        var group = root.AddComponent<SortingGroup>();
        group.SortAtRoot = true;
        var number = root.AddComponent<HintNumber>();
        number.dyRender = root.AddComponent<DynamicRender>();
        number.dyRender.sortingLayer = "Effect";
        number.dyRender.rootTransform = root.Transform;

        // Shrinks at its end; whatever still shows of it goes with that.
        var end = Animate(root, TweenProperty.Scale, Vector4.One, new Vector4(0.6f), Fade, Ease.InQuad, kind.Stays);
        // HintNumber compares the event's name with this same nameof and then recycles itself, so
        // the two have to stay equal.
        end.Callback = nameof(HintNumber.OnAniEnd);

        // An object of its own, because the root's scale is overwritten by the tween above and the
        // body's by the one below.
        number.size = new GameObject("size", root.Transform).Transform;
        var body = new GameObject("body", number.size);
        // OutBack runs a little past full size before it settles, which makes the number pop.
        Animate(body, TweenProperty.Scale, new Vector4(kind.Burst ? 0.2f : 0.4f), Vector4.One, kind.Burst ? 0.22f : 0.16f, Ease.OutBack);
        // Rises during the whole life, fade included, so it does not stand still while it
        // vanishes. A burst rises less, 0.12 instead of 0.38.
        Animate(body, TweenProperty.Position, default, new Vector4(0, kind.Burst ? 0.12f : 0.38f, 0, 0), kind.Stays + Fade, Ease.OutCubic);
        if (kind.Burst)
        {
            var burst = AddPicture(body, "effects/critical", 1.1f, kind.Stays);
            Animate(burst.GameObject, TweenProperty.Rotation, new Vector4(-25, 0, 0, 0), new Vector4(6, 0, 0, 0), 0.3f, Ease.OutBack);
        }

        // Nearer than the burst, also when what it hangs on gives all of it one order.
        var text = new GameObject("text", body.Transform);
        text.Transform.LocalPosition = new Vector3(0, 0, -0.01f);
        var mesh = text.AddComponent<TextMesh>();
        (mesh.FontSize, mesh.Color, mesh.Outline, mesh.SortingOrder) = (kind.Size, kind.Color, 4.5f, 1);
        FadeOut(text, kind.Stays);
        number.textMesh = mesh;
        if (kind.Icon != null)
        {
            // Hangs on the text to move with it. HintNumber.Play sets its place from the text's
            // width and this scale: text 0.5 wide and a picture 1 wide give -(0.25 + 0.04 + 0.2) =
            // -0.49. Kinds without an icon leave the field null, which Play checks.
            number.icon = AddPicture(text, kind.Icon, 0.4f, kind.Stays);
        }

        // Kept in a field because Play sets the layer of the whole tree and then has to put the
        // lamp back on the light layer.
        number.lamp = AddLamp(body, kind.Stays);
        return root;
    }

    /// <summary>By it a number is read in a room without light, too.</summary>
    private static GameObject AddLamp(GameObject parent, float stays)
    {
        var lamp = new GameObject("lamp", parent.Transform);
        var glow = lamp.AddComponent<SpriteRenderer>();
        (glow.Sprite, glow.Additive) = (Sprites.Get("effects/glow"), true);
        lamp.AddComponent<DarkLamp>();
        // Goes out by shrinking to nothing, not by alpha, in the same time as the text fades.
        Animate(lamp, TweenProperty.Scale, new Vector4(LampSize), default, Fade, Ease.Linear, stays);
        return lamp;
    }

    private static SpriteRenderer AddPicture(GameObject parent, string sprite, float scale, float stays)
    {
        var obj = new GameObject(sprite, parent.Transform);
        obj.Transform.LocalScale = new Vector2(scale);
        var picture = obj.AddComponent<SpriteRenderer>();
        picture.Sprite = Sprites.Get(sprite);
        FadeOut(obj, stays);
        return picture;
    }

    /// <summary>
    /// Alpha is carried in X alone, here from 1 to 0; the other components stay zero.
    /// </summary>
    private static void FadeOut(GameObject obj, float after) =>
        Animate(obj, TweenProperty.Alpha, new Vector4(1, 0, 0, 0), default, Fade, Ease.Linear, after);

    /// <summary>
    /// One shape serves scale, position, rotation and alpha, hence the Vector4 ends. AutoPlay is
    /// off so that a pooled number starts only when Play has set its text.
    /// </summary>
    private static TweenAnimation Animate(GameObject obj, TweenProperty property, Vector4 from, Vector4 to, float seconds, Ease ease, float delay = 0)
    {
        var animation = obj.AddComponent<TweenAnimation>();
        (animation.Property, animation.From, animation.To) = (property, from, to);
        (animation.Duration, animation.Ease, animation.Delay, animation.AutoPlay) = (seconds, ease, delay, false);
        return animation;
    }
}
