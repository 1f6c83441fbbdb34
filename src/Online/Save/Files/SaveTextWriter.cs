using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text;
using Common;

namespace GameLogic;

/// <summary>Writes one record.</summary>
internal sealed class SaveTextWriter(bool indented)
{
    private readonly StringBuilder text = new();
    private readonly Dictionary<object, Place> met = new(ReferenceEqualityComparer.Instance);
    private readonly HashSet<Place> metAgain = [];
    private int depth;

    public string Write(object record)
    {
        Write(record, record?.GetType());
        return metAgain.Count == 0 ? text.ToString() : NameMetAgain();
    }

    /// <summary>What is met twice is named at its first place, which has long been written then.</summary>
    private string NameMetAgain()
    {
        var written = text.ToString();
        var from = 0;
        text.Clear();
        foreach (var place in metAgain.OrderBy(static place => place.Start))
        {
            text.Append(written, from, place.Start - from);
            (from, depth) = (place.Start, place.Depth);
            Name("$id", true);
            Quote(Number(place.Number));
            text.Append(place.IsEmpty ? "" : indented ? ",\n" : ",");
        }

        return text.Append(written, from, written.Length - from).ToString();
    }

    private void Write(object value, Type declared)
    {
        if (value == null)
        {
            text.Append("null");
            return;
        }

        var type = value.GetType();
        var mark = type == (Nullable.GetUnderlyingType(declared) ?? declared) ? null : SaveMembers.NameOf(type);
        if (IsRecord(value))
        {
            WriteRecord(value, type, mark);
        }
        else if (mark == null)
        {
            WriteContent(value);
        }
        else
        {
            Open('{');
            Name("$type", true);
            Quote(mark);
            Name("$content", false);
            WriteContent(value);
            Close('}');
        }
    }

    private static bool IsRecord(object value) => value is not (string or IEnumerable or IConvertible);

    private void WriteRecord(object value, Type type, string mark)
    {
        if (!type.IsValueType && met.TryGetValue(value, out var place))
        {
            metAgain.Add(place);
            Open('{');
            Name("$ref", true);
            Quote(Number(place.Number));
            Close('}');
            return;
        }

        var members = SaveMembers.Of(type);
        Open('{');
        if (!type.IsValueType)
        {
            met[value] = new Place(met.Count, text.Length, depth, mark == null && members.Length == 0);
        }

        var first = true;
        if (mark != null)
        {
            Name("$type", first);
            Quote(mark);
            first = false;
        }

        foreach (var member in members)
        {
            Name(member.Name, first);
            Write(member.Get(value), member.Type);
            first = false;
        }

        Close('}');
    }

    private void WriteContent(object value)
    {
        switch (value)
        {
            case string words:
                Quote(words);
                break;
            case bool flag:
                text.Append(flag ? "true" : "false");
                break;
            case Enum:
                Quote(value.ToString().Replace(", ", ","));
                break;
            case float number:
                Real(number is float.MaxValue or float.MinValue ? number.ToString(CultureInfo.InvariantCulture) : number.ToString("G7", CultureInfo.InvariantCulture));
                break;
            case double number:
                Real(number.ToString(CultureInfo.InvariantCulture));
                break;
            case DateTime time:
                Quote(time.ToString("o", CultureInfo.InvariantCulture));
                break;
            case IConvertible number:
                text.Append(number.ToString(CultureInfo.InvariantCulture));
                break;
            case ObservableMap<int, int> levels:
                WriteMap(new Dictionary<int, int>(levels));
                break;
            case IDictionary map:
                WriteMap(map);
                break;
            default:
                WriteList((IEnumerable)value);
                break;
        }
    }

    /// <summary>Keys that are words name their values; others stand beside them.</summary>
    private void WriteMap(IDictionary map)
    {
        var types = map.GetType().GetGenericArguments();
        var named = map.Count == 0 || types[0] == typeof(string) || types[0].IsEnum;
        Open(named ? '{' : '[');
        var first = true;
        foreach (DictionaryEntry entry in map)
        {
            if (named)
            {
                Name(entry.Key.ToString(), first);
                Write(entry.Value, types[1]);
            }
            else
            {
                Next(first);
                Open('{');
                Name("Key", true);
                Write(entry.Key, types[0]);
                Name("Value", false);
                Write(entry.Value, types[1]);
                Close('}');
            }

            first = false;
        }

        Close(named ? '}' : ']');
    }

    private void WriteList(IEnumerable list)
    {
        var type = list.GetType();
        var element = type.GetElementType() ?? type.GetGenericArguments()[0];
        var first = true;
        foreach (var value in list)
        {
            if (first)
            {
                Open('[');
            }

            Next(first);
            Write(value, element);
            first = false;
        }

        if (first)
        {
            text.Append("[]");
        }
        else
        {
            Close(']');
        }
    }

    private void Open(char bracket)
    {
        text.Append(bracket);
        depth++;
        if (indented)
        {
            text.Append('\n');
        }
    }

    private void Close(char bracket)
    {
        depth--;
        if (indented)
        {
            text.Append('\n').Append(' ', depth * 4);
        }

        text.Append(bracket);
    }

    private void Next(bool first)
    {
        if (!first)
        {
            text.Append(indented ? ",\n" : ",");
        }

        if (indented)
        {
            text.Append(' ', depth * 4);
        }
    }

    private void Name(string name, bool first)
    {
        Next(first);
        Quote(name);
        text.Append(indented ? ": " : ":");
    }

    /// <summary>A whole number still shows that it is a real one; what is no number at all is left to the reader's default.</summary>
    private void Real(string number)
    {
        var isNumber = char.IsAsciiDigit(number[^1]);
        text.Append(isNumber ? number : "null").Append(isNumber && number.AsSpan().IndexOfAny('.', 'e', 'E') < 0 ? ".0" : "");
    }

    private static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);

    private void Quote(string words)
    {
        text.Append('"');
        foreach (var c in words)
        {
            _ = c switch
            {
                '"' or '\\' => text.Append('\\').Append(c),
                '\a' => text.Append(@"\a"),
                '\b' => text.Append(@"\b"),
                '\t' => text.Append(@"\t"),
                '\n' => text.Append(@"\n"),
                '\f' => text.Append(@"\f"),
                '\r' => text.Append(@"\r"),
                '\0' => text.Append(@"\0"),
                < ' ' or > '\x7f' => text.Append(CultureInfo.InvariantCulture, $"\\u{(int)c:x4}"),
                _ => text.Append(c),
            };
        }

        text.Append('"');
    }

    /// <summary>Where the content of a record begins.</summary>
    private sealed record Place(int Number, int Start, int Depth, bool IsEmpty);
}
