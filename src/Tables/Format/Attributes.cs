using System;

namespace Brindlex.Table;

/// <summary>
/// Makes a config table of a partial row class: reading and writing, the container (name + Array) and the lookup class
/// (name + Manager) are generated. The keys name the columns that <c>GetItem</c> takes.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class TableAttribute(params string[] keys) : Attribute
{
    public string[] Keys { get; } = keys;
}

/// <summary>A record that is read and written like a row but has no table of its own.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class RecordAttribute : Attribute;

/// <summary>A server message: like a record, but values of 0, false or nothing are left out and keep what the class starts with.</summary>
/// <param name="id">The number by which the logic server knows it.</param>
[AttributeUsage(AttributeTargets.Class)]
public sealed class MessageAttribute(int id = 0) : Attribute
{
    public int Id { get; } = id;
}

/// <summary>Sets a column's field number where the count from the column before does not fit.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class FieldAttribute(int number) : Attribute
{
    public int Number { get; } = number;
}

/// <summary>Keeps a settable member out of the stored columns.</summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class NotColumnAttribute : Attribute;
