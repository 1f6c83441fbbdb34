namespace GameLogic;

/// <summary>All content databases: loads them from the compiled resources and drops what a battle loaded.</summary>
public static class ContentDatabases
{
    /// <summary>Loads every database; called once, before any battle.</summary>
    public static void LoadAll()
    {
        AchievementUnlockDatabase.Init(Read<AchievementUnlockData>(AchievementUnlockDatabase.resPath));
        AffixEffectDatabase.Init(Read<AffixEffectData>(AffixEffectDatabase.resPath));
        AssetDatabase.Init(Read<AssetData>(AssetDatabase.resPath));
        AssetDropListDatabase.Init(Read<AssetDropListData>(AssetDropListDatabase.resPath));
        AssetTagDatabase.Init(Read<AssetTagData>(AssetTagDatabase.resPath));
        AudioDatabase.Init(Read<AudioData>(AudioDatabase.resPath));
        BattleGroupDatabase.Init(Read<BattleGroupData>(BattleGroupDatabase.resPath));
        BombDatabase.Init(Read<BombData>(BombDatabase.resPath));
        BrandDatabase.Init(Read<BrandData>(BrandDatabase.resPath));
        BuffDatabase.Init(Read<BuffData>(BuffDatabase.resPath));
        ChestDatabase.Init(Read<ChestData>(ChestDatabase.resPath));
        CommonUpgradeDatabase.Init(Read<CommonUpgradeData>(CommonUpgradeDatabase.resPath));
        DynamicUnitDatabase.Init(Read<DynamicUnitData>(DynamicUnitDatabase.resPath));
        EffectDatabase.Init(Read<EffectData>(EffectDatabase.resPath));
        FSMDatabase.Init(Read<ActorStateMachineData>(FSMDatabase.resPath));
        GroundMaterialDatabase.Init(Read<GroundMaterial>(GroundMaterialDatabase.resPath));
        HitColliderDatabase.Init(Read<HitColliderData>(HitColliderDatabase.resPath));
        LaserDatabase.Init(Read<LaserData>(LaserDatabase.resPath));
        ModDatabase.Init(Read<ModData>(ModDatabase.resPath));
        MonsterDatabase.Init(Read<MonsterData>(MonsterDatabase.resPath));
        MonsterGroupDatabase.Init(Read<MonsterGroupData>(MonsterGroupDatabase.resPath));
        ProjectileDatabase.Init(Read<ProjectileData>(ProjectileDatabase.resPath));
        SceneAssembledDatabase.Init(Read<SceneAssembledData>(SceneAssembledDatabase.resPath));
        SceneClassifyDatabase.Init(Read<SceneClassifyData>(SceneClassifyDatabase.resPath));
        SceneExtensionDatabase.Init(Read<SceneExtensionData>(SceneExtensionDatabase.resPath));
        SceneFlowDatabase.Init(Read<SceneFlowData>(SceneFlowDatabase.resPath));
        TalentDatabase.Init(Read<TalentData>(TalentDatabase.resPath));
        TrapDatabase.Init(Read<TrapData>(TrapDatabase.resPath));
        UnlockEventDatabase.Init(Read<UnlockEventData>(UnlockEventDatabase.resPath));
        UpgradeCardDatabase.Init(Read<UpgradeCardData>(UpgradeCardDatabase.resPath));
        VoidArtifactDatabase.Init(Read<VoidArtifactData>(VoidArtifactDatabase.resPath));
        WeaponAffixDatabase.Init(Read<WeaponAffixData>(WeaponAffixDatabase.resPath));
        WeaponSkillDatabase.Init(Read<WeaponSkillData>(WeaponSkillDatabase.resPath));
        ActionDatabase.Init(ContentSerializer.ReadResource<ActionDataCollection>(Database.ResourceRoot + ActionDatabase.resPath));
    }

    /// <summary>Loads the databases, the unit templates and the global config.</summary>
    public static void LoadContent()
    {
        LoadAll();
        PrefabDataManager.Instance.Init(ContentSerializer.ReadResource<AllPrefabData>(PrefabDataManager.ResourcePath) ?? new AllPrefabData());
        GameConfig.Init(Resources.ReadBytes(GameConfig.RES_PATH));
    }

    /// <summary>Drops the records that battles load on first use.</summary>
    public static void ClearSamples()
    {
        EffectDatabase.Instance?.ClearSample();
        FSMDatabase.Instance?.ClearSample();
        ProjectileDatabase.Instance?.ClearSample();
        UpgradeCardDatabase.Instance?.ClearSample();
        ActionDatabase.Instance?.ClearSample();
    }

    private static DataCollection<T> Read<T>(string name) => ContentSerializer.ReadResource<DataCollection<T>>(Database.ResourceRoot + name);
}
