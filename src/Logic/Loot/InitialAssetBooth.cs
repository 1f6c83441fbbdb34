using CustomEvents;

namespace GameLogic;

public class PrefabDataInitialAssetBooth : PrefabData
{
    /// <summary>From the booth to what it shows.</summary>
    public LSVector2 positionOffset;

    /// <summary>The booth's place among the weapons of the start, from 0.</summary>
    public int index;

    [Ref(typeof(AssetDropListDatabase))] public int dropList;
    public Collider2DData platformBoxData;
}

/// <summary>A stand that offers one of the weapons with which a run starts. One that was not paid for stays empty.</summary>
public class InitialAssetBooth : DungeonUnit<PrefabDataInitialAssetBooth>
{
    private const float delay = 0.25f;

    /// <summary>Behind the numbers of the players, for their first weapons.</summary>
    private const int firstNumber = 10;

    public override void Awake()
    {
        base.Awake();
        AddCollider(Data.platformBoxData, null);
    }

    public override void Start()
    {
        base.Start();
        Scene.RunLater(delay, Offer);
    }

    private void Offer()
    {
        var game = GameManager.Instance;
        var isUsed = Data.index < game.GetInitialSupply(SupplyType.Weapon);
        if (isUsed)
        {
            LogicSceneChangeManager.Instance.DrawForStart(firstNumber + Data.index, Show);
        }

        InvokeEvent(new StateChanged { state = isUsed ? 0 : 1 });
    }

    private void Show()
    {
        var game = GameManager.Instance;
        var good = AssetDropListData.SpawnOneForShop(Position + Data.positionOffset, Data.dropList, Scene, game.initalBoothItems, static copy =>
        {
            if (copy is AssetData asset)
            {
                asset.spawnType = EAssetSpawnType.InitialBooth;
                asset.CannotSell = true;
            }
        });
        if (good is AssetUnit { Data.data: WeaponData weapon } unit)
        {
            Prepare(weapon, unit, game.GetInitialSupply(SupplyType.WeaponMagazine));
        }
    }

    /// <summary>The weapon has a level of its own choice, unless a better one was paid for.</summary>
    private static void Prepare(WeaponData weapon, AssetUnit unit, int level)
    {
        weapon.GenerateRandomAffixAndLevel(unit.Lucky, Math.Max(level, 1), GameConfig.Instance.maxWeaponLevel, level > 0 ? null : unit.WeaponUpgradeData);
        weapon.GenerateRandomSpecialAttack();
    }
}
