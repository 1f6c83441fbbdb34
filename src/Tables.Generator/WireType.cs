using Microsoft.CodeAnalysis;

namespace Tables.Generator;

/// <summary>How one value of a type is read and written.</summary>
internal sealed class WireType
{
    private readonly string method;
    private readonly bool isEnum;

    private WireType(string name, string method, uint wire, bool isEnum = false)
    {
        Name = name;
        this.method = method;
        Wire = wire;
        this.isEnum = isEnum;
    }

    /// <summary>The type as code names it.</summary>
    public string Name { get; }

    /// <summary>Wire type, the low three bits of a field's key.</summary>
    public uint Wire { get; }

    public bool IsRecord => method == null;

    /// <summary>Numbers are reset before reading; texts and records stay until the data mentions them.</summary>
    public bool IsNumber => Wire != 2;

    /// <summary>Null for a type that cannot be stored.</summary>
    public static WireType Of(ITypeSymbol type)
    {
        var name = type.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat);
        if (type.TypeKind == TypeKind.Enum)
        {
            return new WireType(name, "Int32", 0, true);
        }

        return type.SpecialType switch
        {
            SpecialType.System_Int32 => new WireType(name, "Int32", 0),
            SpecialType.System_UInt32 => new WireType(name, "UInt32", 0),
            SpecialType.System_Int64 => new WireType(name, "Int64", 0),
            SpecialType.System_UInt64 => new WireType(name, "UInt64", 0),
            SpecialType.System_Boolean => new WireType(name, "Bool", 0),
            SpecialType.System_Single => new WireType(name, "Float", 5),
            SpecialType.System_Double => new WireType(name, "Double", 1),
            SpecialType.System_String => new WireType(name, "String", 2),
            _ when type is IArrayTypeSymbol { ElementType.SpecialType: SpecialType.System_Byte } => new WireType(name, "Bytes", 2),
            _ when IsRecordClass(type) => new WireType(name, null, 2),
            _ => null,
        };
    }

    /// <summary>Code that reads a value; a record is read into <paramref name="target"/>, made first when it is null.</summary>
    public string Read(string target) => IsRecord
        ? $"{{ var end = reader.Begin(); {Name}.ReadFields(ref reader, {target} ??= new()); reader.End(end); }}"
        : $"{target} = {(isEnum ? $"({Name})" : "")}reader.{method}();";

    public string Write(uint field, string value)
    {
        var key = (field << 3) | Wire;
        return IsRecord
            ? $"{{ var start = writer.Begin({key}); {Name}.WriteFields(writer, {value}); writer.End(start); }}"
            : $"writer.{method}({key}, {(isEnum ? "(int)" : "")}{value});";
    }

    private static bool IsRecordClass(ITypeSymbol type)
    {
        foreach (var attribute in type.GetAttributes())
        {
            if (attribute.AttributeClass?.ToDisplayString() is "Brindlex.Table.RecordAttribute" or "Brindlex.Table.MessageAttribute" or "Brindlex.Table.TableAttribute")
            {
                return true;
            }
        }

        return false;
    }
}
