/*
 * Writes a hero's state as sorted pairs of name and text, read by reflection so that new fields
 * need no listing here. Of adds three computed entries, then has Read go through the fields of the
 * hero, his attributes and his weapon. Tell makes the text of a value, and null from it leaves the
 * field out. Joined parts are sorted and text uses the invariant culture, so neither their order
 * nor the device's language changes the result.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Linq;
using System.Reflection;

namespace GameLogic;

/// <summary>All that a hero has, by name: the numbers and switches of himself, his attributes and his weapon, who listens to him, what he carries.</summary>
public static class Belongings
{
    /// <summary>
    /// DeclaredOnly gives the fields of one type alone. FieldsOf climbs the base types itself,
    /// since GetFields on a derived type does not return their private fields.
    /// </summary>
    private const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>
    /// Filled once per type and then reused; several threads may ask at the same time.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, FieldInfo[]> fields = [];

    public static SortedDictionary<string, string> Of(Player hero)
    {
        var found = new SortedDictionary<string, string>(StringComparer.Ordinal)
        {
            ["panel damage"] = Text(hero.PanelDamageInGame),
            ["companions"] = Join(DungeonUnitManager.Units.Values.Where(unit => unit is DynamicUnit { MarkDestroy: false } other && other.Owner == hero).Select(static unit => unit.GetType().Name)),
            ["buffs"] = Join(hero.BuffContainer.GetAllBuff().Select(static buff => $"{buff.ConfigData.DataId} x{buff.StackNum}")),
        };
        Read(hero, "hero.", found);
        Read(hero.Attr, "attributes.", found);
        // Without a weapon there are no weapon entries at all, rather than empty ones.
        if (hero.Weapon is { } weapon)
        {
            found["weapon"] = Text(weapon.CurrentWeaponData.AssetDataID);
            Read(weapon, "weapon.", found);
        }

        return found;
    }

    private static void Read(object from, string path, SortedDictionary<string, string> into)
    {
        foreach (var field in fields.GetOrAdd(from.GetType(), FieldsOf))
        {
            // A null list or listener field still gets an entry with empty text, just as an empty
            // list does; other nulls are left out.
            var value = field.GetValue(from);
            if (field.FieldType == typeof(AttributeEnhance))
            {
                Read(value, $"{path}{field.Name}.", into);
            }
            else if ((value == null && IsKept(field.FieldType) ? "" : Tell(value)) is { } text)
            {
                // The field behind an automatic property, such as "<Speed>k__BackingField", is
                // entered as "hero.Speed".
                into[path + field.Name.Replace(">k__BackingField", "").TrimStart('<')] = text;
            }
        }
    }

    /// <summary>Nothing for what is no possession, such as the room that he is in.</summary>
    private static string Tell(object value) => value switch
    {
        UniqueBool flag => Text(flag.IsTrue),
        Delegate listeners => Join(listeners.GetInvocationList().Select(static one => $"{one.Method.DeclaringType?.Name}.{one.Method.Name}")),
        string or bool or int or long or FP or Enum => Text(value),
        AffixList affixes => Join(Enumerable.Range(0, affixes.Count).Select(place => $"{affixes[place].Data.condition.GetType().Name}: {string.Join(" and ", affixes[place].Effects.Select(static effect => effect.GetType().Name))}")),
        IList list => Join(list.Cast<object>().Select(static item => item is null or string or int or FP or Enum ? Text(item) : NameOf(item))),
        IDictionary map => Join(map.Keys.Cast<object>().Select(key => $"{NameOf(key)} {Tell(map[key])}")),
        _ => null,
    };

    /// <summary>Whether one who has none of it has lost something.</summary>
    private static bool IsKept(Type type) => typeof(Delegate).IsAssignableFrom(type) || typeof(ICollection).IsAssignableFrom(type);

    /// <summary>
    /// The item must not be null here; Tell handles null items of a list before it asks for a name.
    /// </summary>
    private static string NameOf(object item) => item is UpgradeCarrier carrier ? $"{item.GetType().Name} {carrier.DataId}" : item.GetType().IsPrimitive || item is Enum ? Text(item) : item.GetType().Name;

    private static string Text(object value) => Convert.ToString(value, System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>
    /// Duplicates stay, so "Bat", "Ant", "Bat" reads "Ant, Bat, Bat".
    /// </summary>
    private static string Join(IEnumerable<string> parts) => string.Join(", ", parts.Order(StringComparer.Ordinal));

    private static FieldInfo[] FieldsOf(Type type)
    {
        var found = new List<FieldInfo>();
        // Goes from the type itself up to its bases, so where both have a field of the same name,
        // the base's value is written last and stays.
        for (var at = type; at != null && at != typeof(object); at = at.BaseType)
        {
            found.AddRange(at.GetFields(own));
        }

        return [.. found];
    }
}
