/*
 * Reads and writes a table file as one protocol-buffer record: the keys, then the rows as nested
 * records, then the hash text. TableManager pairs Keys and Items by index, so both lists must keep
 * the same length and order.
 */
using System.Collections.Generic;

namespace Brindlex.Table;

/// <summary>A whole table file: the key of every row, the rows and the digest of the columns they were written for.</summary>
public abstract class TableArray<TSelf, TRow> : WireRecord<TSelf>, IWireRecord<TSelf>
    where TSelf : TableArray<TSelf, TRow>, new()
    where TRow : WireRecord<TRow>, IWireRecord<TRow>, new()
{
    /// <summary>
    /// A field number times 8 plus its wire type: 0x08 is field 1 as a varint, 0x12 and 0x1A are
    /// fields 2 and 3 with a byte count.
    /// </summary>
    private const uint KeysField = 0x08;
    private const uint ItemsField = 0x12;
    private const uint HashField = 0x1A;

    public List<long> Keys { get; set; }

    public List<TRow> Items { get; set; }

    public string TableHash { get; set; }

    public static void ReadFields(ref WireReader reader, TSelf record)
    {
        // Lists that exist already are appended to; a file without rows leaves empty lists, not
        // null.
        var keys = record.Keys ??= [];
        var items = record.Items ??= [];
        for (var field = reader.Next(); field != 0; field = reader.Next())
        {
            switch (field)
            {
                case KeysField:
                    keys.Add(reader.Int64());
                    break;
                case ItemsField:
                    var row = new TRow();
                    // Narrows the reader to this row, so that the row's own loop stops at its end
                    // and not at the file's.
                    var outer = reader.Begin();
                    TRow.ReadFields(ref reader, row);
                    reader.End(outer);
                    items.Add(row);
                    break;
                case HashField:
                    record.TableHash = reader.String();
                    break;
                default:
                    reader.Skip(field);
                    break;
            }
        }
    }

    public static void WriteFields(WireWriter writer, TSelf record)
    {
        foreach (var key in record.Keys ?? [])
        {
            writer.Int64(KeysField, key);
        }

        foreach (var row in record.Items ?? [])
        {
            var start = writer.Begin(ItemsField);
            TRow.WriteFields(writer, row);
            writer.End(start);
        }

        writer.String(HashField, record.TableHash);
    }
}
