/*
 * Turns layer names into numbers and bit masks for collision tests. A name's position in the list
 * is its layer number and its bit, and the pairs are worked into one mask per layer when the type
 * is first used.
 */
namespace GameLogic;

/// <summary>The named collision layers and which of them meet.</summary>
public static class PhysicsLayers
{
    private static readonly string[] names = ["Default", "HitBox", "HurtBox", "Trigger", "SceneVolume", "MoveBox", "PlatformBox", "Wall", "DoorBlockBox"];

    private static readonly (string a, string b)[] pairs =
    [
        ("HitBox", "HurtBox"), ("HitBox", "Wall"), ("HitBox", "Trigger"),
        ("Trigger", "HurtBox"), ("Trigger", "PlatformBox"), ("Trigger", "MoveBox"), ("Trigger", "Trigger"),
        ("MoveBox", "PlatformBox"), ("MoveBox", "SceneVolume"), ("MoveBox", "MoveBox"), ("MoveBox", "DoorBlockBox"),
    ];

    /// <summary>
    /// Has to stand below names and pairs: static fields are initialized in textual order, and
    /// BuildMasks reads both.
    /// </summary>
    private static readonly int[] masks = BuildMasks();

    public static int NameToLayer(string name) => Array.IndexOf(names, name);

    /// <summary>Bits of the layers that a layer collides with.</summary>
    public static int CollisionMask(int layer) => layer >= 0 && layer < masks.Length ? masks[layer] : 0;

    /// <summary>
    /// HitBox is 1 and Wall is 7, so the two give 2 + 128 = 130.
    /// </summary>
    public static int GetMask(params string[] layerNames)
    {
        var mask = 0;
        foreach (var name in layerNames)
        {
            mask |= 1 << NameToLayer(name);
        }

        return mask;
    }

    private static int[] BuildMasks()
    {
        var result = new int[names.Length];
        foreach (var (a, b) in pairs)
        {
            result[NameToLayer(a)] |= 1 << NameToLayer(b);
            result[NameToLayer(b)] |= 1 << NameToLayer(a);
        }

        return result;
    }
}
