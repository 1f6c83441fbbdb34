/*
 * Copies a tree of objects in two passes. Copy lets CopyTree rebuild the objects and clone their
 * components, noting each original with its copy in a map; Remap then goes over every cloned
 * component and replaces what its fields still share with the original. The second pass must wait
 * for the whole tree, as a component may refer to one that is copied later. PlanOf, FieldOf and
 * KindOf sort a type's fields by reflection to tell Remap what to replace.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Reflection;

namespace Gravenmoor.Engine;

/// <summary>Deep copies of object trees. Which fields of a component need more than a plain copy is worked out once a type.</summary>
internal static class Cloning
{
    /// <summary>
    /// Filled by PlanOf when a type is first copied; later copies skip the reflection over its
    /// fields.
    /// </summary>
    private static readonly Dictionary<Type, Field[]> plans = [];

    private enum Kind
    {
        Reference,
        Delegate,
        Array,
        List,
        Map,
    }

    /// <summary>
    /// HoldsReferences is true only for an array or list whose elements are reference types;
    /// otherwise CopyCollection need not look at them.
    /// </summary>
    private readonly record struct Field(FieldInfo Info, Kind Kind, bool HoldsReferences);

    public static GameObject Copy(GameObject template, Transform parent)
    {
        var map = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var copies = new List<(Component Source, Component Copy)>();

        // Built below an inactive root, so that no component wakes before all references are in place.
        var copy = CopyTree(template, Templates.Limbo, map, copies);
        // OnCloned finds its own component remapped, but components later in the list may still
        // point at the originals.
        foreach (var (source, made) in copies)
        {
            Remap(made, map);
            made.OnCloned(source);
        }

        // Leaving the inactive root refreshes the active state, which wakes the copy if its new
        // place is active. Local values are kept, not the world position.
        copy.Transform.SetParent(parent ?? Templates.BuildRoot, false);
        return copy;
    }

    private static GameObject CopyTree(GameObject source, Transform parent, Dictionary<object, object> map, List<(Component, Component)> copies)
    {
        var copy = new GameObject(source.Name, parent) { Layer = source.Layer };
        copy.SetActive(source.ActiveSelf);
        copy.Transform.CopyLocal(source.Transform);
        map.Add(source, copy);
        map.Add(source.Transform, copy.Transform);
        foreach (var component in source.Components)
        {
            // A component that is taken off but not yet removed gets no copy, so references to it
            // stay with the original.
            if (source.Has(component))
            {
                var made = component.Clone();
                copy.Attach(made);
                map.Add(component, made);
                copies.Add((component, made));
            }
        }

        for (var i = 0; i < source.Transform.ChildCount; i++)
        {
            CopyTree(source.Transform.GetChild(i).GameObject, copy.Transform, map, copies);
        }

        return copy;
    }

    private static void Remap(Component component, Dictionary<object, object> map)
    {
        foreach (var field in PlanOf(component.GetType()))
        {
            var value = field.Info.GetValue(component);
            if (value == null)
            {
                continue;
            }

            // A reference missing from the map leads out of the tree and is kept. Delegates are
            // emptied, or the copy would call the handlers registered with the template.
            field.Info.SetValue(component, field.Kind switch
            {
                Kind.Reference => map.GetValueOrDefault(value, value),
                Kind.Delegate => null,
                _ => CopyCollection(value, field, map),
            });
        }
    }

    private static object CopyCollection(object value, Field field, Dictionary<object, object> map)
    {
        if (field.Kind == Kind.Map)
        {
            // The new container takes over the entries as they are, without looking them up in the
            // map.
            return Activator.CreateInstance(value.GetType(), value);
        }

        var copy = (IList)(field.Kind == Kind.Array ? ((Array)value).Clone() : Activator.CreateInstance(value.GetType(), value));
        for (var i = 0; field.HoldsReferences && i < copy.Count; i++)
        {
            if (copy[i] == null)
            {
                continue;
            }

            // Lists within a list belong to one object as well.
            copy[i] = KindOf(copy[i].GetType()) is Kind.Array or Kind.List or Kind.Map
                ? CopyCollection(copy[i], FieldOf(field.Info, copy[i].GetType()), map)
                : map.GetValueOrDefault(copy[i], copy[i]);
        }

        return copy;
    }

    private static Field[] PlanOf(Type type)
    {
        if (plans.TryGetValue(type, out var plan))
        {
            return plan;
        }

        var fields = new List<Field>();
        // Each level is asked for its own fields, because reflection leaves a base class's private
        // fields out of a derived type's. Component's fields are left to Clone.
        for (var at = type; at != typeof(Component); at = at.BaseType)
        {
            foreach (var field in at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if (KindOf(field.FieldType) != null)
                {
                    fields.Add(FieldOf(field, field.FieldType));
                }
            }
        }

        return plans[type] = fields.ToArray();
    }

    private static Field FieldOf(FieldInfo info, Type type)
    {
        // Value throws for a type that KindOf does not know, so callers test that first. int[]
        // gives an Array without references, List<Transform> a List with them.
        var kind = KindOf(type).Value;
        var element = kind == Kind.Array ? type.GetElementType() : kind == Kind.List ? type.GetGenericArguments()[0] : null;
        return new Field(info, kind, element is { IsValueType: false });
    }

    /// <summary>
    /// Null means that the memberwise copy of the field stands, as for numbers and strings.
    /// </summary>
    private static Kind? KindOf(Type type)
    {
        // Delegates must be tested first: Action<T> is generic too and would end as null below.
        if (typeof(Delegate).IsAssignableFrom(type))
        {
            return Kind.Delegate;
        }

        if (type.IsArray)
        {
            return type.GetArrayRank() == 1 ? Kind.Array : null;
        }

        if (type.IsGenericType)
        {
            var open = type.GetGenericTypeDefinition();
            return open == typeof(List<>) ? Kind.List : open == typeof(Dictionary<,>) || open == typeof(HashSet<>) || open == typeof(Queue<>) ? Kind.Map : null;
        }

        // An interface or object field may hold a component too.
        return typeof(Component).IsAssignableFrom(type) || type == typeof(GameObject) || type == typeof(Transform) || type.IsInterface || type == typeof(object)
            ? Kind.Reference
            : null;
    }
}
