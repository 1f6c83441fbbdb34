using System.Reflection;

namespace GameLogic;

/// <summary>What of a record is content, for the compiler that reads it from text and for the stored form.</summary>
public static class ContentMembers
{
    /// <summary>
    /// Public fields and the properties that keep a value themselves. A property that works on a field is left out: it
    /// would store the value twice, and its setter would run while the record is read.
    /// </summary>
    public static bool IsStored(MemberInfo member) => !member.IsDefined(typeof(NotAuthoredAttribute), true) && member switch
    {
        FieldInfo field => !field.IsInitOnly && !typeof(Delegate).IsAssignableFrom(field.FieldType),
        PropertyInfo property => property.SetMethod is { IsPublic: true } && FieldOf(property) != null,
        _ => false,
    };

    /// <summary>Where a member has its value; null when a property works it out.</summary>
    public static FieldInfo FieldOf(MemberInfo member) =>
        member as FieldInfo ?? member.DeclaringType.GetField($"<{member.Name}>k__BackingField", BindingFlags.Instance | BindingFlags.NonPublic);
}
