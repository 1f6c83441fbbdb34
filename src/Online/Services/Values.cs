/*
 * Describes a change to a named value, which is either text or a 64-bit integer, as Type tells.
 */
namespace pbs;

public class Value : IMessage
{
    public ValueType Type { get; set; }
    public string VString { get; set; }
    [LongJsonConvert] public long VInt64 { get; set; }
}

public class ValuePair : IMessage
{
    public string Name { get; set; }
    public Value Value { get; set; }
}

/// <summary>One change of a named value.</summary>
public class ValueOperator : IMessage
{
    public OperatorType Operator { get; set; }
    public ValuePair Pair { get; set; }
}

/// <summary>
/// String is zero, so a Value whose Type is never set reads as text.
/// </summary>
public enum ValueType
{
    String,
    Integer,
}

public enum OperatorType
{
    Assign,
    Inc,
    Unset,
}
