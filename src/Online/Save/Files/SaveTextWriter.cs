/*
 * Turns an object graph into JSON bytes in a rented array, of which length bytes are in use. The
 * public Write starts a recursion that writes plain values, lists, maps and records, while met
 * notes where each class record began. When one is met again a "$ref" is written, and at the end
 * NameMetAgain copies the text once more to put the matching "$id" into the first places. The
 * state is not reset, so a writer serves one record, and the span it returns must be used up
 * before Dispose gives the array back.
 */
using System;
using System.Buffers;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text;
using Common;

namespace GameLogic;

/// <summary>Writes one record into memory that is used again: a run is saved at each door, and what it leaves would hold up the fight behind it.</summary>
internal sealed class SaveTextWriter(bool indented) : IDisposable
{
    private const int FirstLength = 1 << 16;

    /// <summary>No number is longer.</summary>
    private const int NumberLength = 64;

    /// <summary>
    /// Compares by reference: two records with equal content are still two, and only the same
    /// object becomes a "$ref".
    /// </summary>
    private readonly Dictionary<object, Place> met = new(ReferenceEqualityComparer.Instance);
    /// <summary>
    /// A record met three times is in here once, since its place is the same.
    /// </summary>
    private readonly HashSet<Place> metAgain = [];

    /// <summary>All of it is ASCII: other characters are written by their numbers.</summary>
    private byte[] text = ArrayPool<byte>.Shared.Rent(FirstLength);
    private int length;
    /// <summary>
    /// Brackets open at this point; Indent writes four spaces for each.
    /// </summary>
    private int depth;

    /// <returns>Its text, until the writer is done with.</returns>
    public ReadOnlySpan<byte> Write(object record)
    {
        // The outermost record is declared as its own type and so gets no "$type". Null is written
        // before the declared type is looked at.
        Write(record, record?.GetType());
        if (metAgain.Count > 0)
        {
            NameMetAgain();
        }

        return text.AsSpan(0, length);
    }

    public void Dispose() => ArrayPool<byte>.Shared.Return(text);

    /// <summary>What is met twice is named at its first place, which has long been written then.</summary>
    private void NameMetAgain()
    {
        // The text so far becomes the source and a fresh array the target, so nothing is moved
        // within one array.
        var (written, end, from) = (text, length, 0);
        (text, length) = (ArrayPool<byte>.Shared.Rent(written.Length), 0);
        // The copy runs from front to back, so the places must come in the order of the text.
        foreach (var place in metAgain.OrderBy(static place => place.Start))
        {
            Add(written.AsSpan(from, place.Start - from));
            (from, depth) = (place.Start, place.Depth);
            // Short form: {"a":1} becomes {"$id":"0","a":1}. The depth was set to that of the
            // place, so that the line is indented like its neighbours.
            Name("$id", true);
            Quote(Number(place.Number));
            // Without members behind it, a comma would break the JSON.
            Add(place.IsEmpty ? "" : indented ? ",\n" : ",");
        }

        Add(written.AsSpan(from, end - from));
        // Not before the last copy, as another renter may overwrite the array from then on.
        ArrayPool<byte>.Shared.Return(written);
    }

    private void Write(object value, Type declared)
    {
        if (value == null)
        {
            Add("null");
            return;
        }

        var type = value.GetType();
        // A mark is needed only where the reader could not tell the type from the declaration: an
        // int in an int? needs none, an int in an object member does.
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

    /// <summary>
    /// IConvertible covers numbers, bool, enums and DateTime. What is left, structs included, is
    /// written member by member.
    /// </summary>
    private static bool IsRecord(object value) => value is not (string or IEnumerable or IConvertible);

    private void WriteRecord(object value, Type type, string mark)
    {
        // Structs are left out: they are boxed anew at each reading of a member, so their
        // reference says nothing.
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
            // Noted before the members are written, so a record that contains itself ends in a
            // "$ref" instead of endless recursion. The start lies just behind the bracket, and
            // numbers count from 0.
            met[value] = new Place(met.Count, length, depth, mark == null && members.Length == 0);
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
        // The order matters: float, double and DateTime would also match the case for numbers
        // below, and a map would also pass as a list.
        switch (value)
        {
            case string words:
                Quote(words);
                break;
            case bool flag:
                Add(flag ? "true" : "false");
                break;
            case Enum:
                // Combined flags lose the blank, "A, B" becoming "A,B"; Enum.TryParse in the
                // reader takes them either way.
                Quote(value.ToString().Replace(", ", ","));
                break;
            case float number:
                // Seven digits would turn the largest float into 3.402823E+38, which is another
                // number, so both extremes are written in full.
                Real(number is float.MaxValue or float.MinValue ? number.ToString(CultureInfo.InvariantCulture) : number.ToString("G7", CultureInfo.InvariantCulture));
                break;
            case double number:
                Real(number.ToString(CultureInfo.InvariantCulture));
                break;
            case DateTime time:
                Quote(time.ToString("o", CultureInfo.InvariantCulture));
                break;
            case IConvertible and IUtf8SpanFormattable number:
                Add(number, "");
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
        // With int keys, 1 to 5 becomes [{"Key":1,"Value":5}]. An empty map counts as named and
        // becomes an object, which the reader accepts for any key type.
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
            // The bracket waits for the first value, so that an empty list stays a plain []
            // without line breaks.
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
            Add("[]");
        }
        else
        {
            Close(']');
        }
    }

    private void Open(char bracket)
    {
        Add(bracket);
        depth++;
        if (indented)
        {
            Add('\n');
        }
    }

    private void Close(char bracket)
    {
        depth--;
        if (indented)
        {
            Add('\n');
            Indent();
        }

        Add(bracket);
    }

    /// <summary>
    /// Must come before each name or list item: it ends the one before and indents the new line.
    /// </summary>
    private void Next(bool first)
    {
        if (!first)
        {
            Add(indented ? ",\n" : ",");
        }

        if (indented)
        {
            Indent();
        }
    }

    private void Indent()
    {
        var width = depth * 4;
        // Reserve returns all the free space, hence the cut to the width.
        Reserve(width)[..width].Fill((byte)' ');
        length += width;
    }

    private void Name(string name, bool first)
    {
        Next(first);
        Quote(name);
        Add(indented ? ": " : ":");
    }

    /// <summary>A whole number still shows that it is a real one; what is no number at all is left to the reader's default.</summary>
    private void Real(string number)
    {
        // "NaN" and "Infinity" end in a letter and become null. 5 becomes 5.0, while 1E+20 stays
        // as it is.
        var isNumber = char.IsAsciiDigit(number[^1]);
        Add(isNumber ? number : "null");
        Add(isNumber && number.AsSpan().IndexOfAny('.', 'e', 'E') < 0 ? ".0" : "");
    }

    private static string Number(int number) => number.ToString(CultureInfo.InvariantCulture);

    private void Quote(string words)
    {
        Add('"');
        foreach (var c in words)
        {
            if (c is >= ' ' and <= '\x7f')
            {
                if (c is '"' or '\\')
                {
                    Add('\\');
                }

                Add(c);
            }
            else if ("\a\b\t\n\f\r\0".IndexOf(c) is >= 0 and var named)
            {
                Add('\\');
                // Both strings run in step: a line feed is at index 3 in the first, and index 3
                // here is n. SaveText turns \a and \0 into usual escapes before it parses.
                Add("abtnfr0"[named]);
            }
            else
            {
                Add(@"\u");
                Add((int)c, "x4");
            }
        }

        Add('"');
    }

    private void Add(char c)
    {
        // Reserve does not move length; whoever writes adds what was used. The cast holds for
        // ASCII alone.
        Reserve(1)[0] = (byte)c;
        length++;
    }

    private void Add(string words) => length += Encoding.UTF8.GetBytes(words, Reserve(Encoding.UTF8.GetMaxByteCount(words.Length)));

    private void Add(ReadOnlySpan<byte> written)
    {
        written.CopyTo(Reserve(written.Length));
        length += written.Length;
    }

    private void Add<T>(T number, string format) where T : IUtf8SpanFormattable
    {
        number.TryFormat(Reserve(NumberLength), out var count, format, CultureInfo.InvariantCulture);
        length += count;
    }

    /// <returns>All that is free, and no less than asked for.</returns>
    private Span<byte> Reserve(int count)
    {
        if (text.Length - length < count)
        {
            // At least doubles: with 65536 bytes, 65530 in use and 10 wanted, 131072 are asked
            // for. The second figure serves a single piece longer than that. Spans from earlier
            // calls point into the returned array and must not be used after this.
            var longer = ArrayPool<byte>.Shared.Rent(Math.Max(2 * text.Length, length + count));
            text.AsSpan(0, length).CopyTo(longer);
            ArrayPool<byte>.Shared.Return(text);
            text = longer;
        }

        return text.AsSpan(length);
    }

    /// <summary>Where the content of a record begins.</summary>
    private sealed record Place(int Number, int Start, int Depth, bool IsEmpty);
}
