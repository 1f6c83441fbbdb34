namespace GameLogic;

[DataFor(typeof(UpgradeCardChest))]
public class PrefabDataUpgradeCardChest : PrefabDataChest
{
    /// <summary>Where the find lies, from the chest.</summary>
    public LSVector2 positionOffset;
}

/// <summary>Holds one thing of all that its drop lists give.</summary>
public class UpgradeCardChest : Chest
{
    public new PrefabDataUpgradeCardChest Data => base.Data as PrefabDataUpgradeCardChest;

    public override void DropAssets(Player player)
    {
        var results = new List<DropListGenerateResult>();
        foreach (var id in Data.dropLists ?? [])
        {
            results.AddRange(AssetDropListDatabase.Instance.Get(id)?.Generate(default) ?? []);
        }

        if (results.Count == 0)
        {
            return;
        }

        results[LSRandom.Range(0, results.Count)].CreateUnit(Scene, true, new DropCallbacks
        {
            position = (_, copy) =>
            {
                if (copy is UpgradeCardData card)
                {
                    card.spawnType = EAssetSpawnType.Chest;
                }

                return Position + Data.positionOffset;
            },
        });
    }
}
