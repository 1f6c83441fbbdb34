/*
 * Declares the content databases and ties each to its resource through the DatabaseFile name. The
 * base class reads that name by reflection into resPath, so a class without the attribute fails as
 * soon as resPath is needed. ContentDatabases reads the collection at "BuildDatabase/" plus the
 * name and hands it to Init, which creates the Instance. A new kind therefore needs an entry in
 * ContentDatabases.BeginLoading as well as a class here, or its Instance stays null.
 */
namespace GameLogic;

// One class for each kind of content. A kind with queries or indexes of its own has them in a class beside its records.

[DatabaseFile("all_achievement")]
public sealed partial class AchievementUnlockDatabase : Database<AchievementUnlockData, AchievementUnlockDatabase>;

/// <summary>
/// Keeps the default LoadSampleAtInit, so whole records come with the collection: Get only looks
/// them up and sets their DataId, and ClearSample does nothing.
/// </summary>
[DatabaseFile("all_affix_effect")]
public sealed class AffixEffectDatabase : Database<AffixEffectData, AffixEffectDatabase>;

[DatabaseFile("all_assets")]
public sealed partial class AssetDatabase : Database<AssetData, AssetDatabase>;

[DatabaseFile("all_asset_drop_list")]
public sealed partial class AssetDropListDatabase : Database<AssetDropListData, AssetDropListDatabase>;

[DatabaseFile("all_asset_tags")]
public sealed class AssetTagDatabase : Database<AssetTagData, AssetTagDatabase>;

[DatabaseFile("all_audio")]
public sealed partial class AudioDatabase : Database<AudioData, AudioDatabase>;

[DatabaseFile("all_battle_group")]
public sealed partial class BattleGroupDatabase : Database<BattleGroupData, BattleGroupDatabase>;

[DatabaseFile("all_bombs")]
public sealed class BombDatabase : Database<BombData, BombDatabase>;

[DatabaseFile("all_brand")]
public sealed partial class BrandDatabase : Database<BrandData, BrandDatabase>;

[DatabaseFile("all_buff")]
public sealed class BuffDatabase : Database<BuffData, BuffDatabase>;

[DatabaseFile("all_chests")]
public sealed partial class ChestDatabase : Database<ChestData, ChestDatabase>;

[DatabaseFile("all_commonupgrade")]
public sealed partial class CommonUpgradeDatabase : Database<CommonUpgradeData, CommonUpgradeDatabase>;

[DatabaseFile("all_dynamic_unit")]
public sealed class DynamicUnitDatabase : Database<DynamicUnitData, DynamicUnitDatabase>;

[DatabaseFile("all_effect")]
public sealed partial class EffectDatabase : Database<EffectData, EffectDatabase>
{
    /// <summary>
    /// ContentDatabases.ClearSamples names the kinds that load on first use one by one. Another
    /// kind that answers false here needs a line there too, or its records stay in memory between
    /// battles.
    /// </summary>
    public override bool LoadSampleAtInit => false;
}

[DatabaseFile("all_fsm")]
public sealed class FSMDatabase : Database<ActorStateMachineData, FSMDatabase>
{
    /// <summary>
    /// The collection brings only ids. Get(12) reads "BuildDatabase/all_fsm/12" the first time and
    /// keeps the result; if that resource is missing, the error is logged once and Get returns null
    /// until the samples are cleared.
    /// </summary>
    public override bool LoadSampleAtInit => false;
}

[DatabaseFile("all_ground_material")]
public sealed partial class GroundMaterialDatabase : Database<GroundMaterial, GroundMaterialDatabase>;

/// <summary>
/// AttackActionData.ToFinalData finds its collider here by id; Get returns null for an id that the
/// collection lacks.
/// </summary>
[DatabaseFile("all_hit_colliders")]
public sealed class HitColliderDatabase : Database<HitColliderData, HitColliderDatabase>;

[DatabaseFile("all_lasers")]
public sealed class LaserDatabase : Database<LaserData, LaserDatabase>;

[DatabaseFile("all_mod")]
public sealed class ModDatabase : Database<ModData, ModDatabase>;

[DatabaseFile("all_monster")]
public sealed partial class MonsterDatabase : Database<MonsterData, MonsterDatabase>;

[DatabaseFile("all_monster_group")]
public sealed class MonsterGroupDatabase : Database<MonsterGroupData, MonsterGroupDatabase>;

[DatabaseFile("all_projectiles")]
public sealed class ProjectileDatabase : Database<ProjectileData, ProjectileDatabase>
{
    /// <summary>
    /// Clearing the samples nulls the records but keeps their ids, so Contains and Count answer the
    /// same before and after. A later Get reads a new object, not the one that an earlier caller
    /// may still hold.
    /// </summary>
    public override bool LoadSampleAtInit => false;
}

[DatabaseFile("all_scene_assembled")]
public sealed partial class SceneAssembledDatabase : Database<SceneAssembledData, SceneAssembledDatabase>;

[DatabaseFile("all_scene_classify")]
public sealed class SceneClassifyDatabase : Database<SceneClassifyData, SceneClassifyDatabase>;

[DatabaseFile("all_scene_extension")]
public sealed class SceneExtensionDatabase : Database<SceneExtensionData, SceneExtensionDatabase>;

[DatabaseFile("all_scene_flow")]
public sealed class SceneFlowDatabase : Database<SceneFlowData, SceneFlowDatabase>;

[DatabaseFile("all_talent")]
public sealed partial class TalentDatabase : Database<TalentData, TalentDatabase>;

[DatabaseFile("all_traps")]
public sealed partial class TrapDatabase : Database<TrapData, TrapDatabase>;

[DatabaseFile("all_unlockevent")]
public sealed class UnlockEventDatabase : Database<UnlockEventData, UnlockEventDatabase>;

[DatabaseFile("all_upgrade_card")]
public sealed partial class UpgradeCardDatabase : Database<UpgradeCardData, UpgradeCardDatabase>
{
    /// <summary>
    /// Until a card has been asked for by id, its entry in objects may be null, so code that walks
    /// over objects has to allow for that or go through Get.
    /// </summary>
    public override bool LoadSampleAtInit => false;
}

[DatabaseFile("all_void_artifact")]
public sealed partial class VoidArtifactDatabase : Database<VoidArtifactData, VoidArtifactDatabase>;

[DatabaseFile("all_weapon_affix_effect")]
public sealed partial class WeaponAffixDatabase : Database<WeaponAffixData, WeaponAffixDatabase>;

[DatabaseFile("all_weapon_skill")]
public sealed partial class WeaponSkillDatabase : Database<WeaponSkillData, WeaponSkillDatabase>;
