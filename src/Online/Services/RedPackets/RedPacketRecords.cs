/*
 * Describes a red packet as the calls pass it around: the shares given by its sender, its state,
 * and the records of those who received from it.
 */
namespace pbs;

/// <summary>One share that the sender has laid down.</summary>
public class RedPacketData : IMessage
{
    public int ResId { get; set; }
    public int Amount { get; set; }
    public bool IsLucky { get; set; }
}

/// <summary>Who has received how much.</summary>
public class RedPacketRecord : IMessage
{
    public string Receiver { get; set; }
    [LongJsonConvert] public long Time { get; set; }
    public int Amount { get; set; }
    public bool IsLucky { get; set; }
    public BaseAttrib Attrib { get; set; }
}

public class RedPacketInfo : IMessage
{
    [LongJsonConvert] public long Rid { get; set; }
    public string Sender { get; set; }
    [LongJsonConvert] public long Time { get; set; }
    [LongJsonConvert] public long Exp { get; set; }
    public string Param { get; set; }
    public int ResId { get; set; }
    public int Amount { get; set; }
    /// <summary>
    /// Goes with Amount as RemainNum goes with Num; the two pairs count different things.
    /// </summary>
    public int RemainAmount { get; set; }
    public int Num { get; set; }
    public int RemainNum { get; set; }
    public RedPacketType Type { get; set; }
    public bool TokenRequired { get; set; }
    /// <summary>
    /// A class, so it is null when the answer names nobody; test it before reading Receiver.
    /// </summary>
    public RedPacketRecord LuckyRecord { get; set; }
}

public enum RedPacketType
{
    /// <summary>
    /// The value 0, which a request holds when its Type is left unset.
    /// </summary>
    Average,
    Lucky,
    Preset,
}
