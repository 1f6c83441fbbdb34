namespace GameLogic;

public class SimpleBuffData : BuffData, IHasTexts
{
    public string name;

    /// <summary>Start of its text keys; without one no window lists it.</summary>
    public string identifyName;

    public BuffType type;
    public BuffClearLevel clearLevel;
    public BuffStackType stackType = BuffStackType.RefreshPrevious;
    public BuffUniqueType uniqueType;

    /// <summary>0 for no limit.</summary>
    public int maxStackNum;

    [SetIt("the buff never runs out; write 0 to mean it")] public FP duration;
    public bool showOnUI = true;

    /// <summary>Effects that pass buffs on may pass it on.</summary>
    public bool canBeShared = true;

    [Picture] public string hudImagePath;
    [Ref(typeof(EffectDatabase))] public int bodyEffect;
    [Ref(typeof(EffectDatabase))] public int footEffect;

    // Shown when it ends
    [Ref(typeof(EffectDatabase))] public int removeBodyEffect;
    [Ref(typeof(EffectDatabase))] public int removeFootEffect;

    /// <summary>Seconds before its end at which the warnings appear.</summary>
    public FP removeTipTime = FP.One;

    [Ref(typeof(EffectDatabase))] public int removeTipBodyEffect;
    [Ref(typeof(EffectDatabase))] public int removeTipFootEffect;

    /// <summary>At so many stacks it gives way to another buff; below 1 for never.</summary>
    public int maxStackNumToSwitch = -1;

    [Ref(typeof(BuffDatabase))] public int switchBuff;

    public string LocalizationCategory => "Buff";

    public string[] LocalizationKeys => identifyName == null ? [] : [identifyName + ".Name", identifyName + ".Description"];

    public string LocalizedName() => Localization.Get($"{LocalizationCategory}/{LocalizationKeys[0]}");

    public string LocalizedDescription() => Localization.Get($"{LocalizationCategory}/{LocalizationKeys[1]}");

    public override List<SimpleBuffData> GetSimpleBuff() => [this];

    public override bool ContainBuffID(int id) => id == DataId;
}
