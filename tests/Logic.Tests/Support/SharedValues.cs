/*
 * Takes a snapshot of the plain values reachable from static fields, so that two snapshots show
 * whether something changed shared records. Gather starts at the static fields of two assemblies,
 * Keep files plain values under their owner and puts new objects on a stack, and Look opens these
 * until none is left. ChangesSince is called on the later snapshot with the earlier one.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Brindlex.Table;
using GameLogic;

namespace Logic.Tests.Support;

/// <summary>The numbers and texts in all records that battles share: databases, templates, tables and the game's config.</summary>
public sealed class SharedValues
{
    /// <summary>
    /// Keyed by identity, so equal records stay apart and the same object is found again in another
    /// snapshot. It also marks what was visited, which ends cycles. Entries are compared by
    /// position up to the shorter list: [1, 2] against [1, 3, 4] reports only that 2 became 3.
    /// </summary>
    private readonly Dictionary<object, List<(string Name, object Value)>> values = new(ReferenceEqualityComparer.Instance);
    private readonly Stack<object> open = new();

    public static SharedValues Gather()
    {
        var found = new SharedValues();
        // Static fields of open generic types cannot be read; those of closed generic bases are
        // reached through FieldsOf.
        foreach (var type in new[] { typeof(Battle), typeof(ChapterCollection) }.SelectMany(static type => type.Assembly.GetTypes()).Where(static type => !type.ContainsGenericParameters && type != typeof(Battle)))
        {
            foreach (var field in FieldsOf(type, BindingFlags.Static).Where(static field => !field.IsLiteral && !field.IsDefined(typeof(ThreadStaticAttribute))))
            {
                // Without an owner a plain value is dropped; only the objects behind static fields
                // are followed.
                found.Keep(null, field.Name, field.GetValue(null));
            }
        }

        while (found.open.TryPop(out var owner))
        {
            found.Look(owner);
        }

        return found;
    }

    /// <summary>What is there in both and differs.</summary>
    public List<string> ChangesSince(SharedValues before) =>
    [
        .. before.values.SelectMany(old => old.Value.Zip(values.GetValueOrDefault(old.Key) ?? [])
            .Where(static pair => !Equals(pair.First, pair.Second))
            .Select(pair => $"{old.Key.GetType().Name}.{pair.First.Name}: {pair.First.Value} became {pair.Second.Value}")).Distinct(),
    ];

    private static IEnumerable<FieldInfo> FieldsOf(Type type, BindingFlags kind)
    {
        // Reflection does not return the private fields of a base from the derived type, so each
        // level is asked for its own.
        for (var at = type; at != null && at != typeof(object); at = at.BaseType)
        {
            foreach (var field in at.GetFields(kind | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                yield return field;
            }
        }
    }

    private void Look(object owner)
    {
        // Library collections are read by their items, not by inner fields such as spare capacity.
        // A type without a namespace passes too, since null is not false.
        if (owner is IEnumerable all && owner.GetType().Namespace?.StartsWith("System", StringComparison.Ordinal) != false)
        {
            var index = 0;
            foreach (var item in all)
            {
                Keep(owner, $"[{index++}]", item);
            }

            return;
        }

        foreach (var field in FieldsOf(owner.GetType(), BindingFlags.Instance))
        {
            Keep(owner, field.Name, field.GetValue(owner));
        }
    }

    private void Keep(object owner, string name, object value)
    {
        // Threads may fill caches of their own kind together.
        var type = value?.GetType();
        if (value is null or Delegate or MemberInfo or Assembly or Pointer || type.Name.StartsWith("Concurrent", StringComparison.Ordinal))
        {
            return;
        }

        // Must come before the struct case: a primitive holds a field of its own type and would be
        // unfolded without end.
        if (value is string || type.IsPrimitive || type.IsEnum)
        {
            if (owner != null)
            {
                values[owner].Add((name, value));
            }
        }
        else if (type.IsValueType)
        {
            // A boxed struct has no lasting identity, so its fields are filed under the owner, as
            // in "size.x".
            foreach (var field in FieldsOf(type, BindingFlags.Instance))
            {
                Keep(owner, $"{name}.{field.Name}", field.GetValue(value));
            }
        }
        else if (values.TryAdd(value, []))
        {
            open.Push(value);
        }
    }
}
