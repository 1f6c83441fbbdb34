using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using GameLogic;

namespace Gravenmoor.Content.Unmet;

/// <summary>
/// What content can say and never does: fields that hold nothing in every record that is met, and that no code sets. A default
/// that is more than nothing is in force wherever its record is, also when nobody changes it.
/// </summary>
public static class IdleFields
{
    /// <summary>As "Class.field", by the class that declares it.</summary>
    public static IEnumerable<IGrouping<string, string>> Of(IEnumerable<object> met, MemberUse use)
    {
        var untouched = new Dictionary<Type, object>();
        var idle = new Dictionary<MemberInfo, bool>();
        foreach (var record in met.Where(static record => Library.IsRecord(record.GetType()) && record is not GameConfig))
        {
            var type = record.GetType();
            if (!untouched.TryGetValue(type, out var fresh))
            {
                untouched.Add(type, fresh = !type.IsValueType && type.GetConstructor(Type.EmptyTypes) == null ? null : Activator.CreateInstance(type));
            }

            if (fresh == null)
            {
                continue;
            }

            foreach (var ((member, value), (_, usual)) in Library.Members(record).Zip(Library.Members(fresh)))
            {
                // A member is the same for all classes that inherit it.
                var declared = member.DeclaringType == type ? member : member.DeclaringType.GetMember(member.Name, BindingFlags.Public | BindingFlags.Instance)[0];
                idle[declared] = idle.GetValueOrDefault(declared, true) && IsNothing(usual) && IsNothing(value);
            }
        }

        return idle.Where(pair => pair.Value && use.IsRead(pair.Key) && !use.IsSet(pair.Key)).Select(static pair => pair.Key)
            .GroupBy(static member => member.DeclaringType.Name, static member => $"{member.DeclaringType.Name}.{member.Name}");
    }

    /// <summary>Switches, off by default, that every record which has them turns on: whoever writes the next one must know to do so too.</summary>
    public static IEnumerable<string> AlwaysOn(IEnumerable<object> met)
    {
        var switches = new Dictionary<(Type, string), bool>();
        foreach (var record in met.Where(static record => Library.IsRecord(record.GetType()) && record is not GameConfig && !record.GetType().IsValueType && record.GetType().GetConstructor(Type.EmptyTypes) != null))
        {
            var fresh = Library.Members(Activator.CreateInstance(record.GetType()));
            foreach (var ((member, value), (_, usual)) in Library.Members(record).Zip(fresh).Where(static pair => pair.Second.Value is false))
            {
                var key = (member.DeclaringType, member.Name);
                switches[key] = switches.GetValueOrDefault(key, true) && value is true;
            }
        }

        return switches.Where(static pair => pair.Value).Select(static pair => $"{pair.Key.Item1.Name}.{pair.Key.Item2}");
    }

    private static bool IsNothing(object value) =>
        value is null || (value is System.Collections.IEnumerable many && !many.Cast<object>().Any()) || (value.GetType().IsValueType && value.Equals(Activator.CreateInstance(value.GetType())));
}
