/*
 * Lends a player the configured affixes through an AffixList, to which the buff passes on its
 * start, removal, room changes, saving and restoring.
 */
namespace GameLogic;

public class BuffAffixData : SimpleBuffData
{
    public AffixData[] affixData;
}

/// <summary>A player has certain affixes for as long as it holds the buff.</summary>
public class BuffAffix : SimpleBuff<BuffAffixData>
{
    /// <summary>
    /// Save and RestoreAfterStart share this key; with another name, records already saved would no
    /// longer match.
    /// </summary>
    private const string affixKey = "affix";

    private readonly AffixList affix = new();

    public override void OnStart()
    {
        base.OnStart();
        if (Owner is Player player)
        {
            affix.Start(ConfigData.affixData, player);
        }
    }

    public override void OnRemove()
    {
        affix.Clear();
        base.OnRemove();
    }

    public override void OnEnterScene(Scene oldScene, Scene newScene) => affix.OnEnterScene(oldScene, newScene);

    public override BuffSaveData Save()
    {
        var record = base.Save();
        record.data[affixKey] = affix.Save();
        return record;
    }

    /// <summary>
    /// BuffContainer attaches the buff before it calls this, so a newly added one has already
    /// started its affixes.
    /// </summary>
    public override void RestoreAfterStart(BuffSaveData record)
    {
        List<AffixSaveData> saved = null;
        record.data.Read(affixKey, ref saved);
        affix.RestoreAfterStart(saved);
        base.RestoreAfterStart(record);
    }
}
