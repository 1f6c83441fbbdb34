namespace GameLogic;

public enum ModType
{
    ModTypeArms = 0,
    ModTypeProtect = 1,
    ModTypeExplore = 2,
}

/// <summary>Template of a hero: "prefab_player" and the number of the hero from 1.</summary>
public class PrefabDataPlayer : PrefabDataActor
{
    public int heroIndex;
    public int heroDisplayOrder;

    // Texts by category and key: "Hero/Wick.Name".
    public string name;
    public string description;
    public string slogan;
    public string unlockInfor;
    public string skillInfo;

    public PlayFmodSoundParam hurtAudio;

    /// <summary>One of them is drawn for a run.</summary>
    [Ref(typeof(AssetDatabase))] public int[] defaultWeapons;

    /// <summary>The first weapon in the choice of the start is the first of these, not a drawn one.</summary>
    public bool offersOwnWeapon;

    [Ref(typeof(UpgradeCardDatabase))] public int[] defaultUpgradeCards;
    [Ref(typeof(AssetDatabase))] public int[] defaultItems;
    [Ref(typeof(TalentDatabase))] public int[] talents;
    public List<ModType> commonUpgradeMod = [];

    public static PrefabDataPlayer GetPlayerData(int heroIndex)
    {
        var prefabs = PrefabDataManager.Instance;
        return prefabs.GetPrefaData(prefabs.GetPrefaDataHashCodeByName($"prefab_player{heroIndex + 1}")) as PrefabDataPlayer;
    }

    public static PlayerAttribute GetPlayerAttribute(int heroIndex) => GetPlayerData(heroIndex)?.attr as PlayerAttribute;

    public static int GetHeroIndexByTalent(int talentId)
    {
        var result = 0;
        for (var hero = 0; hero < GameManager.MAX_HERO_COUNT; hero++)
        {
            if (Array.IndexOf(GetPlayerData(hero)?.talents ?? [], talentId) >= 0)
            {
                result = hero;
            }
        }

        return result;
    }

    /// <summary>All talents of a hero at one level, for trials.</summary>
    public static Dictionary<int, int> GetTalentsAtLevel(int heroIndex, int level)
    {
        var result = new Dictionary<int, int>();
        foreach (var talent in level > 0 ? GetPlayerData(heroIndex)?.talents ?? [] : [])
        {
            result[talent] = level;
        }

        return result;
    }

    /// <summary>Each player has its own attributes.</summary>
    public override DungeonUnitData Clone()
    {
        var copy = (PrefabDataPlayer)base.Clone();
        copy.attr = new PlayerAttribute();
        copy.attr.CloneData(attr);
        return copy;
    }
}
