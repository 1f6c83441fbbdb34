/*
 * Makes a deep copy of a record, so that later changes to the one do not show in the other. Copy
 * returns unchangeable values as they are, rebuilds collections, and passes the rest to
 * CopyRecord, which calls Copy again for each member that SaveMembers lists. An instance remembers
 * the records it has copied, so a later copy of a changed record needs a new instance.
 */
using System;
using System.Collections;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Common;

namespace GameLogic;

/// <summary>Copies one record as its file would give it back: what is not stored is as a new record has it.</summary>
internal sealed class SaveCopier
{
    private static readonly ConcurrentDictionary<Type, bool> whole = new();

    /// <summary>
    /// Compared by reference: a record reached twice becomes one copy, while two equal records stay
    /// two.
    /// </summary>
    private readonly Dictionary<object, object> copies = new(ReferenceEqualityComparer.Instance);

    public object Copy(object value)
    {
        if (value == null || IsWhole(value.GetType()))
        {
            return value;
        }

        var type = value.GetType();
        switch (value)
        {
            case Array array:
                var values = (Array)array.Clone();
                // For an int[] the clone is enough, and the loop ends before its first step.
                for (var i = 0; i < values.Length && !IsWhole(type.GetElementType()); i++)
                {
                    values.SetValue(Copy(values.GetValue(i)), i);
                }

                return values;
            // A Dictionary<int, bool>, for example, is handed to its own copying constructor, with
            // no visit to each entry.
            case IEnumerable when type.GetGenericArguments().All(IsWhole):
                return Activator.CreateInstance(type, value);
            // Asked before the plain IEnumerable, because a dictionary is one too but cannot be
            // filled as an IList.
            case IDictionary map:
                var entries = (IDictionary)Activator.CreateInstance(type);
                foreach (DictionaryEntry entry in map)
                {
                    entries.Add(Copy(entry.Key), Copy(entry.Value));
                }

                return entries;
            case IEnumerable items:
                var list = (IList)Activator.CreateInstance(type);
                foreach (var item in items)
                {
                    list.Add(Copy(item));
                }

                return list;
            default:
                return CopyRecord(value, type);
        }
    }

    private object CopyRecord(object record, Type type)
    {
        if (copies.TryGetValue(record, out var copy))
        {
            return copy;
        }

        copy = Activator.CreateInstance(type);
        if (!type.IsValueType)
        {
            // Noted before its members are copied, so that a record that leads back to itself
            // finds this copy instead of recursing without end.
            copies[record] = copy;
        }

        foreach (var member in SaveMembers.Of(type))
        {
            var value = member.Get(record);
            // Such a map may have no setter, and its Set then does nothing, so the map that the
            // new record made is filled instead.
            if (value is ObservableMap<int, int> levels)
            {
                ((ObservableMap<int, int>)member.Get(copy)).CopyFrom(levels);
            }
            else
            {
                member.Set(copy, Copy(value));
            }
        }

        return copy;
    }

    /// <summary>Nothing in it can change by itself.</summary>
    private static bool IsWhole(Type type) => whole.GetOrAdd(type, static type =>
        type.IsPrimitive || type.IsEnum || type == typeof(string)
        || (type.IsValueType && type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).All(static field => IsWhole(field.FieldType))));
}
