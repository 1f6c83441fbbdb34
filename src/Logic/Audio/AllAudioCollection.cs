/*
 * Maps content to the sounds it makes, with actions keyed by string and the rest by number. Either
 * Init replaces the one shared Instance as a whole, from stored bytes or from maps already built,
 * so a reference taken earlier keeps showing the old maps. Action sounds are then chosen by skin
 * through SkinActionAudioData.Get.
 */
namespace GameLogic;

public struct ActionAudioData
{
    public PlayFmodSoundParam start;

    /// <summary>At the strike, after the action's fire delay.</summary>
    public PlayFmodSoundParam fire;
}

public class SkinActionAudioData
{
    public ActionAudioData normal;
    /// <summary>
    /// An entry replaces both sounds together: a skin that sets only start does not borrow fire
    /// from the normal ones.
    /// </summary>
    public Dictionary<string, ActionAudioData> skins = [];

    /// <summary>A skin without sounds of its own has the normal ones.</summary>
    public ActionAudioData Get(string skinPrefix) =>
        !string.IsNullOrEmpty(skinPrefix) && skins.TryGetValue(skinPrefix, out var skin) ? skin : normal;
}

public struct ProjectileAudioData
{
    public PlayFmodSoundParam start;
}

public struct EffectAudioData
{
    public PlayFmodSoundParam start;
}

public struct LaserAudioData
{
    public PlayFmodSoundParam startPoint;
    public PlayFmodSoundParam endPoint;
}

public struct DynamicUnitAudioData
{
    public PlayFmodSoundParam start;
}

public struct MonsterAudioData
{
    public PlayFmodSoundParam hurt;
}

/// <summary>The maps of <see cref="AllAudioCollection"/> as they are stored.</summary>
public class AllAudioDataCollection
{
    public Dictionary<string, SkinActionAudioData> action = [];
    public Dictionary<int, ProjectileAudioData> projectile = [];
    public Dictionary<int, EffectAudioData> effect = [];
    public Dictionary<int, LaserAudioData> laser = [];
    public Dictionary<int, DynamicUnitAudioData> dynamicUnit = [];
    public Dictionary<int, MonsterAudioData> monster = [];
}

/// <summary>Which sounds belong to which content, by id.</summary>
public class AllAudioCollection : AllAudioDataCollection
{
    public const string resPath = "all_audios";

    /// <summary>
    /// Starts with empty maps, so lookups before Init find no entries rather than a null
    /// collection.
    /// </summary>
    public static AllAudioCollection Instance { get; set; } = new();

    /// <summary>
    /// Missing content, or content that reads as null, gives an empty collection.
    /// </summary>
    public static void Init(byte[] content) => Instance = content == null ? new() : ContentSerializer.Read<AllAudioCollection>(content, resPath) ?? new();

    /// <summary>
    /// Takes over the dictionaries themselves, not copies, so later changes to them in data show
    /// here too. A map added to the base class must be listed here as well, or it stays empty.
    /// </summary>
    public static void Init(AllAudioDataCollection data) => Instance = new AllAudioCollection
    {
        action = data.action,
        projectile = data.projectile,
        effect = data.effect,
        laser = data.laser,
        dynamicUnit = data.dynamicUnit,
        monster = data.monster,
    };
}
