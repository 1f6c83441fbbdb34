#pragma warning disable RS0030 // Content is read on several threads before any battle.
using System.IO;
using System.Threading.Tasks;

namespace GameLogic;

/// <summary>All content databases: loads them from the compiled resources and drops what a battle loaded.</summary>
public static class ContentDatabases
{
    private static LoadingDatabase[] begun;

    /// <summary>Begins to read them on other threads, for a program that has something else to do until it loads them.</summary>
    public static void Begin()
    {
        begun = BeginLoading();
        Task.Run(static () => DataFactory.RuntimeType(typeof(GameConfig)));
    }

    /// <summary>Loads the databases, the unit templates and the global config; called once, before any battle.</summary>
    public static void LoadContent()
    {
        var all = begun ?? BeginLoading();
        begun = null;
        foreach (var database in all)
        {
            database.SetUp();
        }

        LoadConfig();
    }

    /// <summary>The same while frames go by: each step sets up at most one database and tells how much is done, from 0 to 1. Ends at a file that is missing.</summary>
    /// <param name="wait">Each step sets up one, however long that takes.</param>
    public static IEnumerable<float> LoadStepwise(bool wait)
    {
        var all = BeginLoading();
        if (Array.Find([GameConfig.RES_PATH, AllAudioCollection.resPath, .. Array.ConvertAll(all, static database => database.Path)], static path => !Resources.Exists(path)) is { } missing)
        {
            throw new FileNotFoundException(missing + " is missing");
        }

        for (var done = 0; done < all.Length;)
        {
            if (wait || all[done].Read.IsCompleted)
            {
                all[done++].SetUp();
            }

            yield return (float)done / all.Length;
        }

        LoadConfig();
    }

    /// <summary>Drops the records that battles load on first use; not while other battles may be using them.</summary>
    public static void ClearSamples()
    {
        if (!Battle.IsOnlyOne)
        {
            return;
        }

        EffectDatabase.Instance?.ClearSample();
        FSMDatabase.Instance?.ClearSample();
        ProjectileDatabase.Instance?.ClearSample();
        UpgradeCardDatabase.Instance?.ClearSample();
        ActionDatabase.Instance?.ClearSample();
    }

    private static void LoadConfig()
    {
        GameConfig.Init(Resources.ReadBytes(GameConfig.RES_PATH));
        Log.Info(GameConfig.RES_PATH + " Loaded");
    }

    private static LoadingDatabase[] BeginLoading()
    {
        // Reading takes the time, so all are read at once; they are set up one after the other.
        return
        [
            Load<AchievementUnlockData>(AchievementUnlockDatabase.resPath, AchievementUnlockDatabase.Init),
            Load<AffixEffectData>(AffixEffectDatabase.resPath, AffixEffectDatabase.Init),
            Load<AssetData>(AssetDatabase.resPath, AssetDatabase.Init),
            Load<AssetDropListData>(AssetDropListDatabase.resPath, AssetDropListDatabase.Init),
            Load<AssetTagData>(AssetTagDatabase.resPath, AssetTagDatabase.Init),
            Load<AudioData>(AudioDatabase.resPath, AudioDatabase.Init),
            Load<BattleGroupData>(BattleGroupDatabase.resPath, BattleGroupDatabase.Init),
            Load<BombData>(BombDatabase.resPath, BombDatabase.Init),
            Load<BrandData>(BrandDatabase.resPath, BrandDatabase.Init),
            Load<BuffData>(BuffDatabase.resPath, BuffDatabase.Init),
            Load<ChestData>(ChestDatabase.resPath, ChestDatabase.Init),
            Load<CommonUpgradeData>(CommonUpgradeDatabase.resPath, CommonUpgradeDatabase.Init),
            Load<DynamicUnitData>(DynamicUnitDatabase.resPath, DynamicUnitDatabase.Init),
            Load<EffectData>(EffectDatabase.resPath, EffectDatabase.Init),
            Load<ActorStateMachineData>(FSMDatabase.resPath, FSMDatabase.Init),
            Load<GroundMaterial>(GroundMaterialDatabase.resPath, GroundMaterialDatabase.Init),
            Load<HitColliderData>(HitColliderDatabase.resPath, HitColliderDatabase.Init),
            Load<LaserData>(LaserDatabase.resPath, LaserDatabase.Init),
            Load<ModData>(ModDatabase.resPath, ModDatabase.Init),
            Load<MonsterData>(MonsterDatabase.resPath, MonsterDatabase.Init),
            Load<MonsterGroupData>(MonsterGroupDatabase.resPath, MonsterGroupDatabase.Init),
            Load<ProjectileData>(ProjectileDatabase.resPath, ProjectileDatabase.Init),
            Load<SceneAssembledData>(SceneAssembledDatabase.resPath, SceneAssembledDatabase.Init),
            Load<SceneClassifyData>(SceneClassifyDatabase.resPath, SceneClassifyDatabase.Init),
            Load<SceneExtensionData>(SceneExtensionDatabase.resPath, SceneExtensionDatabase.Init),
            Load<SceneFlowData>(SceneFlowDatabase.resPath, SceneFlowDatabase.Init),
            Load<TalentData>(TalentDatabase.resPath, TalentDatabase.Init),
            Load<TrapData>(TrapDatabase.resPath, TrapDatabase.Init),
            Load<UnlockEventData>(UnlockEventDatabase.resPath, UnlockEventDatabase.Init),
            Load<UpgradeCardData>(UpgradeCardDatabase.resPath, UpgradeCardDatabase.Init),
            Load<VoidArtifactData>(VoidArtifactDatabase.resPath, VoidArtifactDatabase.Init),
            Load<WeaponAffixData>(WeaponAffixDatabase.resPath, WeaponAffixDatabase.Init),
            Load<WeaponSkillData>(WeaponSkillDatabase.resPath, WeaponSkillDatabase.Init),
            Begin<ActionDataCollection>(Database.ResourceRoot + ActionDatabase.resPath, ActionDatabase.Init),
            Begin<AllPrefabData>(PrefabDataManager.ResourcePath, static data => PrefabDataManager.Instance.Init(data ?? new AllPrefabData())),
        ];
    }

    private static LoadingDatabase Load<T>(string name, Action<DataCollection<T>> init) =>
        Begin(Database.ResourceRoot + name, init);

    private static LoadingDatabase Begin<T>(string path, Action<T> init)
    {
        var records = Task.Run(() => ContentSerializer.ReadResource<T>(path));
        return new LoadingDatabase(path, records, () =>
        {
            init(records.GetAwaiter().GetResult());
            Log.Info(path + " Loaded");
        });
    }

    private readonly record struct LoadingDatabase(string Path, Task Read, Action SetUp);
}
