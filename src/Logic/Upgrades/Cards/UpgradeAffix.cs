/*
 * Ties an AffixList to the life of its chip: starting, switching, saving and removing the chip do
 * the same to the list. The list's state travels in the chip's save data under one key. Begin and
 * End let subclasses add an effect that follows the same switching.
 */
namespace GameLogic;

public class UpgradeAffixData : UpgradeCardData
{
    public AffixData[] affixData;
}

/// <summary>A chip whose whole effect is a list of affixes.</summary>
public class UpgradeAffix : UpgradeCard<UpgradeAffixData>
{
    private const string affixKey = "affix";

    private readonly AffixList affix = new();

    public override void OnStart(Player player, UpgradeCardSaveData prepare)
    {
        base.OnStart(player, prepare);
        affix.Start(ConfigData.affixData, player, prepare.id > 0 ? AffixesOf(prepare) : null, card: this);
        Begin();
    }

    public override void OnRemove(Player player)
    {
        // End comes first because overrides still need Owner, which the base sets to null.
        End();
        affix.Clear();
        base.OnRemove(player);
    }

    public override void OnEnterScene(Scene oldScene, Scene newScene) => affix.OnEnterScene(oldScene, newScene);

    public override void EnableEffect()
    {
        affix.Enable();
        Begin();
    }

    public override void DisableEffect()
    {
        End();
        affix.Disable();
    }

    public override UpgradeCardSaveData Save()
    {
        var record = base.Save();
        record.saveData[affixKey] = affix.Save();
        return record;
    }

    public override void RestoreAfterStart(UpgradeCardSaveData save)
    {
        affix.RestoreAfterStart(AffixesOf(save));
        base.RestoreAfterStart(save);
    }

    /// <summary>What a kind of chip does beside its affixes, from now on.</summary>
    protected virtual void Begin() { }

    /// <summary>
    /// Runs on disabling and on removal, so a chip removed while disabled gets it twice in a row.
    /// </summary>
    protected virtual void End() { }

    private static List<AffixSaveData> AffixesOf(in UpgradeCardSaveData save) =>
        save.saveData != null && save.saveData.TryGetValue(affixKey, out var saved) ? saved as List<AffixSaveData> : null;
}
