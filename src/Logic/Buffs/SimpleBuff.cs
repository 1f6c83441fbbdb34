namespace GameLogic;

[DataFor(typeof(SimpleBuff))]
public partial class SimpleBuffData : BuffData
{
    public string name;
    public BuffType type;
    public BuffClearLevel clearLevel;
    [SetIt("the buff never runs out; write 0 to mean it")] public FP duration;

    public override List<SimpleBuffData> GetSimpleBuff() => [this];

    public override bool ContainBuffID(int id) => id == DataId;
}

/// <summary>One buff that an actor holds.</summary>
public partial class SimpleBuff : Buff
{
    public new SimpleBuffData ConfigData => (SimpleBuffData)base.ConfigData;

    public int StackNum { get; protected set; }
}
