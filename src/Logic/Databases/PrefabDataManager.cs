/*
 * Finds unit templates by hash code directly, and by name or path in two steps. Init fills three
 * lookups that each lead to a hash code, and GetPrefaData turns that code into the template. Until
 * Init has run, the lookups give null.
 */
namespace GameLogic;

/// <summary>The index of unit templates, by hash code, name and path.</summary>
public class PrefabDataManager
{
    public const string AuthoringRoot = "Assets/Brindlex/";
    public const string ResourcePath = "BuildPrefabs/prefabs";

    private readonly Dictionary<string, string> nameToHashCodeDic = [];
    private readonly Dictionary<string, string> fullAssetPathToHashCodeDic = [];
    private readonly Dictionary<string, string> assetPathToHashCodeDic = [];
    private AllPrefabData data;

    public static PrefabDataManager Instance { get; } = new();

    /// <summary>Of all templates, as rooms write them.</summary>
    public IEnumerable<string> Paths => assetPathToHashCodeDic.Keys;

    public void Init(AllPrefabData allData)
    {
        data = allData;
        // Where two templates share a name or a path, the later one keeps the entry.
        foreach (var (hash, prefab) in allData.prefabs)
        {
            nameToHashCodeDic[prefab.prefabName] = hash;
            fullAssetPathToHashCodeDic[prefab.originalObjPath] = hash;
            // Cuts by length without comparing the prefix, so a path needs at least 16 characters:
            // "Assets/Brindlex/Units/Bat.prefab" becomes "Units/Bat.prefab".
            assetPathToHashCodeDic[prefab.originalObjPath[AuthoringRoot.Length..]] = hash;
        }
    }

    public PrefabData GetPrefaData(string hashCode) =>
        hashCode != null && data != null && data.prefabs.TryGetValue(hashCode, out var prefab) ? prefab : null;

    public string GetPrefaDataHashCodeByName(string name) => name == null ? null : nameToHashCodeDic.GetValueOrDefault(name);

    /// <summary>
    /// The short path is tried first, then the full one.
    /// </summary>
    public string GetPrefaDataHashCodeByPath(string path) =>
        path == null ? null : assetPathToHashCodeDic.GetValueOrDefault(path) ?? fullAssetPathToHashCodeDic.GetValueOrDefault(path);
}
