namespace GameLogic;

/// <summary>Something that strengthens one player for the run: a chip, a talent, a mod, a brand or a void artifact.</summary>
public abstract class UpgradeCarrier
{
    public abstract int DataId { get; }

    public virtual void OnEnterScene(Scene oldScene, Scene newScene) { }

    public abstract void EnableEffect();

    public abstract void DisableEffect();
}

/// <summary>What the hall brings into a run: a record's affixes, kept for as long as the player has them.</summary>
/// <typeparam name="TSave">What a checkpoint keeps; an id of 0 means that it begins fresh.</typeparam>
public abstract class AffixCarrier<TSave> : UpgradeCarrier
{
    private readonly AffixList affix = new();

    public abstract void OnStart(Player player, TSave prepare);

    public virtual void OnRemove(Player player) => affix.Clear();

    public abstract TSave Save();

    public abstract void RestoreAfterStart(TSave saveData);

    public override void OnEnterScene(Scene oldScene, Scene newScene) => affix.OnEnterScene(oldScene, newScene);

    public override void EnableEffect() => affix.Enable();

    public override void DisableEffect() => affix.Disable();

    protected void StartAffixes(AffixData[] configs, Player player, int savedId, List<AffixSaveData> saved) =>
        affix.Start(configs, player, savedId > 0 ? saved : null);

    protected List<AffixSaveData> SaveAffixes() => affix.Save();

    protected void RestoreAffixes(List<AffixSaveData> saved) => affix.RestoreAfterStart(saved);
}
