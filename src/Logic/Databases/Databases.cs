namespace GameLogic;

// One class for each kind of content. A kind with queries or indexes of its own has them in a partial class beside its records.

public sealed partial class AchievementUnlockDatabase : Database<AchievementUnlockData>
{
    public const string resPath = "all_achievement";

    public static AchievementUnlockDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<AchievementUnlockData> collection)
    {
        Instance = new AchievementUnlockDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class AffixEffectDatabase : Database<AffixEffectData>
{
    public const string resPath = "all_affix_effect";

    public static AffixEffectDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<AffixEffectData> collection)
    {
        Instance = new AffixEffectDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class AssetDatabase : Database<AssetData>
{
    public const string resPath = "all_assets";

    public static AssetDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<AssetData> collection)
    {
        Instance = new AssetDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class AssetDropListDatabase : Database<AssetDropListData>
{
    public const string resPath = "all_asset_drop_list";

    public static AssetDropListDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<AssetDropListData> collection)
    {
        Instance = new AssetDropListDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class AssetTagDatabase : Database<AssetTagData>
{
    public const string resPath = "all_asset_tags";

    public static AssetTagDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<AssetTagData> collection)
    {
        Instance = new AssetTagDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class AudioDatabase : Database<AudioData>
{
    public const string resPath = "all_audio";

    public static AudioDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<AudioData> collection)
    {
        Instance = new AudioDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class BattleGroupDatabase : Database<BattleGroupData>
{
    public const string resPath = "all_battle_group";

    public static BattleGroupDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<BattleGroupData> collection)
    {
        Instance = new BattleGroupDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class BombDatabase : Database<BombData>
{
    public const string resPath = "all_bombs";

    public static BombDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<BombData> collection)
    {
        Instance = new BombDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class BrandDatabase : Database<BrandData>
{
    public const string resPath = "all_brand";

    public static BrandDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<BrandData> collection)
    {
        Instance = new BrandDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class BuffDatabase : Database<BuffData>
{
    public const string resPath = "all_buff";

    public static BuffDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<BuffData> collection)
    {
        Instance = new BuffDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class ChestDatabase : Database<ChestData>
{
    public const string resPath = "all_chests";

    public static ChestDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<ChestData> collection)
    {
        Instance = new ChestDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class CommonUpgradeDatabase : Database<CommonUpgradeData>
{
    public const string resPath = "all_commonupgrade";

    public static CommonUpgradeDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<CommonUpgradeData> collection)
    {
        Instance = new CommonUpgradeDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class DynamicUnitDatabase : Database<DynamicUnitData>
{
    public const string resPath = "all_dynamic_unit";

    public static DynamicUnitDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<DynamicUnitData> collection)
    {
        Instance = new DynamicUnitDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class EffectDatabase : Database<EffectData>
{
    public const string resPath = "all_effect";

    public static EffectDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public override bool LoadSampleAtInit => false;

    public static void Init(DataCollection<EffectData> collection)
    {
        Instance = new EffectDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class FSMDatabase : Database<ActorStateMachineData>
{
    public const string resPath = "all_fsm";

    public static FSMDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public override bool LoadSampleAtInit => false;

    public static void Init(DataCollection<ActorStateMachineData> collection)
    {
        Instance = new FSMDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class GroundMaterialDatabase : Database<GroundMaterial>
{
    public const string resPath = "all_ground_material";

    public static GroundMaterialDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<GroundMaterial> collection)
    {
        Instance = new GroundMaterialDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class HitColliderDatabase : Database<HitColliderData>
{
    public const string resPath = "all_hit_colliders";

    public static HitColliderDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<HitColliderData> collection)
    {
        Instance = new HitColliderDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class LaserDatabase : Database<LaserData>
{
    public const string resPath = "all_lasers";

    public static LaserDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<LaserData> collection)
    {
        Instance = new LaserDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class ModDatabase : Database<ModData>
{
    public const string resPath = "all_mod";

    public static ModDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<ModData> collection)
    {
        Instance = new ModDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class MonsterDatabase : Database<MonsterData>
{
    public const string resPath = "all_monster";

    public static MonsterDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<MonsterData> collection)
    {
        Instance = new MonsterDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class MonsterGroupDatabase : Database<MonsterGroupData>
{
    public const string resPath = "all_monster_group";

    public static MonsterGroupDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<MonsterGroupData> collection)
    {
        Instance = new MonsterGroupDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class ProjectileDatabase : Database<ProjectileData>
{
    public const string resPath = "all_projectiles";

    public static ProjectileDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public override bool LoadSampleAtInit => false;

    public static void Init(DataCollection<ProjectileData> collection)
    {
        Instance = new ProjectileDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class SceneAssembledDatabase : Database<SceneAssembledData>
{
    public const string resPath = "all_scene_assembled";

    public static SceneAssembledDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<SceneAssembledData> collection)
    {
        Instance = new SceneAssembledDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class SceneClassifyDatabase : Database<SceneClassifyData>
{
    public const string resPath = "all_scene_classify";

    public static SceneClassifyDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<SceneClassifyData> collection)
    {
        Instance = new SceneClassifyDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class SceneExtensionDatabase : Database<SceneExtensionData>
{
    public const string resPath = "all_scene_extension";

    public static SceneExtensionDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<SceneExtensionData> collection)
    {
        Instance = new SceneExtensionDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class SceneFlowDatabase : Database<SceneFlowData>
{
    public const string resPath = "all_scene_flow";

    public static SceneFlowDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<SceneFlowData> collection)
    {
        Instance = new SceneFlowDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class TalentDatabase : Database<TalentData>
{
    public const string resPath = "all_talent";

    public static TalentDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<TalentData> collection)
    {
        Instance = new TalentDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class TrapDatabase : Database<TrapData>
{
    public const string resPath = "all_traps";

    public static TrapDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<TrapData> collection)
    {
        Instance = new TrapDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class UnlockEventDatabase : Database<UnlockEventData>
{
    public const string resPath = "all_unlockevent";

    public static UnlockEventDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<UnlockEventData> collection)
    {
        Instance = new UnlockEventDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class UpgradeCardDatabase : Database<UpgradeCardData>
{
    public const string resPath = "all_upgrade_card";

    public static UpgradeCardDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public override bool LoadSampleAtInit => false;

    public static void Init(DataCollection<UpgradeCardData> collection)
    {
        Instance = new UpgradeCardDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class VoidArtifactDatabase : Database<VoidArtifactData>
{
    public const string resPath = "all_void_artifact";

    public static VoidArtifactDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<VoidArtifactData> collection)
    {
        Instance = new VoidArtifactDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class WeaponAffixDatabase : Database<WeaponAffixData>
{
    public const string resPath = "all_weapon_affix_effect";

    public static WeaponAffixDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<WeaponAffixData> collection)
    {
        Instance = new WeaponAffixDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

public sealed partial class WeaponSkillDatabase : Database<WeaponSkillData>
{
    public const string resPath = "all_weapon_skill";

    public static WeaponSkillDatabase Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<WeaponSkillData> collection)
    {
        Instance = new WeaponSkillDatabase { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}
