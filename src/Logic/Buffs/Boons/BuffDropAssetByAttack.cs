namespace GameLogic;

public class BuffDropAssetByAttackData : SimpleBuffData
{
    /// <summary>It ends when the owner enters so many rooms; below 1 for never.</summary>
    public int existSceneNum = -1;

    public AssetConfigItem[] assetDropItems = [];

    /// <summary>Pieces for each attack.</summary>
    public int dropNum = 1;

    /// <summary>Seconds after an attack in which no other counts: the pellets of one shot are one.</summary>
    public FP rest;

    public FP range;
    public EffectDropAssetPointType dropPoint;
}

/// <summary>The owner's bodily hits on monsters shake loot out of them, for some rooms.</summary>
public class BuffDropAssetByAttack : SimpleBuff<BuffDropAssetByAttackData>
{
    [Kept] private int newSceneCount;
    private FP restsUntil;

    public override bool IsWhole => base.IsWhole && newSceneCount == 0;

    public override void OnStart()
    {
        base.OnStart();
        Scene.onSceneEnterPlayer += OnSceneEnterPlayer;
        Owner.onBeforeAttackToMonster += OnAttack;
    }

    public override void OnRemove()
    {
        Scene.onSceneEnterPlayer -= OnSceneEnterPlayer;
        Owner.onBeforeAttackToMonster -= OnAttack;
        base.OnRemove();
    }

    private void OnAttack(Monster monster, AttackInfo info)
    {
        if (info.entityAttack && LogicTimer.Now >= restsUntil)
        {
            restsUntil = LogicTimer.Now + ConfigData.rest;
            var point = AffixEffect.GetDropAssetPoint(Owner, ConfigData.dropPoint, monster);
            EffectDropAsset.DropAsset(point, ConfigData.range, Owner.Scene, ConfigData.assetDropItems, ConfigData.dropNum);
        }
    }

    private void OnSceneEnterPlayer(Scene scene, Player player)
    {
        if (player == Owner && ++newSceneCount >= ConfigData.existSceneNum && ConfigData.existSceneNum >= 1)
        {
            RemoveSelf();
        }
    }
}
