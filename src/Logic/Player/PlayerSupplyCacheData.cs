/*
 * Holds the rolled ids by kind: three flat lists, and for affixes a dictionary from slot to list.
 * Null means that nothing is cached, which is not the same as an empty cache. CreatCache opens a
 * kind, AddID fills it, CheckCache compares its size with the count a caller expects, and
 * GetIDArray copies the ids out.
 */
namespace GameLogic;

/// <summary>Ids that random supplies rolled in a run, kept with its checkpoint.</summary>
public class PlayerSupplyCacheData
{
    public enum Type
    {
        Weapon = 0,
        UpgradeCard = 1,
        Item = 2,
        Affix = 3,
    }

    public List<int> weaponIDList;
    public List<int> itemIDList;
    public List<int> upgradeIDList;

    /// <summary>Random affixes of each supply slot.</summary>
    public Dictionary<int, List<int>> affixIDDic;

    public void Clear()
    {
        weaponIDList = null;
        itemIDList = null;
        upgradeIDList = null;
        affixIDDic = null;
    }

    public void CreatCache(Type type)
    {
        if (type == Type.Affix)
        {
            affixIDDic = [];
        }
        else
        {
            SetList(type, []);
        }
    }

    /// <summary>
    /// For affixes, ID is the slot and the dictionary must already exist, through CreatCache or
    /// SaveAffixData. For the other kinds valueList is ignored, and an id whose list is still null
    /// is dropped silently.
    /// </summary>
    public void AddID(Type type, int ID, List<int> valueList)
    {
        if (type == Type.Affix)
        {
            affixIDDic[ID] = valueList;
        }
        else
        {
            ListOf(type)?.Add(ID);
        }
    }

    public void SaveAffixData(int index, IEnumerable<int> affixIdList)
    {
        affixIDDic ??= [];
        affixIDDic[index] = [.. affixIdList];
    }

    /// <summary>
    /// A null cache has a null count, which equals no number: for Item and 0 this is false before
    /// CreatCache and true right after it.
    /// </summary>
    public bool CheckCache(Type type, int count) => (type == Type.Affix ? affixIDDic?.Count : ListOf(type)?.Count) == count;

    /// <summary>
    /// Affixes have no flat list, so asking for them logs an error and gives null, as a kind that
    /// is not cached does.
    /// </summary>
    public int[] GetIDArray(Type type)
    {
        if (type == Type.Affix)
        {
            Log.Error("Can't return AffixID");
        }

        return ListOf(type)?.ToArray();
    }

    public PlayerSupplyCacheData Clone() => new()
    {
        weaponIDList = weaponIDList == null ? null : [.. weaponIDList],
        itemIDList = itemIDList == null ? null : [.. itemIDList],
        upgradeIDList = upgradeIDList == null ? null : [.. upgradeIDList],
        affixIDDic = affixIDDic == null ? null : new Dictionary<int, List<int>>(affixIDDic),
    };

    private List<int> ListOf(Type type) => type switch
    {
        Type.Weapon => weaponIDList,
        Type.UpgradeCard => upgradeIDList,
        Type.Item => itemIDList,
        _ => null,
    };

    private void SetList(Type type, List<int> list)
    {
        switch (type)
        {
            case Type.Weapon:
                weaponIDList = list;
                break;
            case Type.UpgradeCard:
                upgradeIDList = list;
                break;
            case Type.Item:
                itemIDList = list;
                break;
        }
    }
}
