/*
 * Collects what one scripted element and its subtree offer for binding, then joins it to the
 * scripts by reflection. While LayoutReader builds, it adds scripts, named nodes and callbacks
 * here and asks whether an attribute belongs to a script. Once the subtree is complete it calls
 * Bind, which fills widget fields from nodes of the same name and resolves callback names to
 * methods. Fields see only the nodes of their own scope, but methods are also sought in the outer
 * scopes. The fields found for a type are cached in a static dictionary shared by all scopes.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Reflection;
using System.Xml.Linq;

namespace Gravenmoor.Engine;

/// <summary>The nodes that a script's fields and callbacks are bound to.</summary>
internal sealed class LayoutScope(LayoutScope outer)
{
    private static readonly Dictionary<Type, List<FieldInfo>> fieldsOf = [];
    private static readonly HashSet<string> events = ["click", "change", "enter", "show", "hide"];

    /// <summary>
    /// A list, as names may repeat. A node is added before its children, so entries stand in
    /// document order, and bound arrays and lists keep that order.
    /// </summary>
    private readonly List<(string Name, GameObject Node)> nodes = [];
    private readonly List<(XObject Where, GameObject Node, string Event, string Method)> callbacks = [];

    /// <summary>
    /// Where an unbound field is reported. The outermost scope leaves it null, which does no harm
    /// as it has no scripts to bind.
    /// </summary>
    public XElement Element { get; init; }

    public GameObject Owner { get; init; }

    public List<(Component Script, ComponentTable.Entry Entry)> Scripts { get; } = [];

    public static bool IsEvent(string attribute) => events.Contains(attribute);

    public void AddNode(string name, GameObject node)
    {
        if (name != null)
        {
            nodes.Add((name, node));
        }
    }

    public void AddCallback(XObject where, GameObject node, string name, string method) => callbacks.Add((where, node, name, method));

    /// <summary>Sets a value of a script, or of a component of the widget itself, on that node.</summary>
    public bool TrySetMember(GameObject node, string name, string value)
    {
        // Elements without scripts share this scope, so scripts sitting on other nodes are passed
        // over. Where two scripts on the node have the member, the one listed first gets it. A
        // value that cannot be parsed throws, and ReadAttributes reports it.
        foreach (var (script, entry) in Scripts)
        {
            if (script.GameObject == node && entry.Members.TryGetValue(name, out var member))
            {
                member.Set(script, LayoutAttributes.ReadValue(member.Type, value));
                return true;
            }
        }

        return false;
    }

    /// <summary>A script on that node calls what the layout names there.</summary>
    public bool CallsBack(GameObject node, string name) =>
        Scripts.Exists(script => script.Script.GameObject == node && script.Entry.Members.TryGetValue(name, out var member) && typeof(Delegate).IsAssignableFrom(member.Type));

    /// <summary>
    /// Runs once, after the subtree is built. Scripts of outer scopes are already on their nodes by
    /// then, though their own fields are not bound yet.
    /// </summary>
    public void Bind(LayoutReader reader)
    {
        foreach (var (script, _) in Scripts)
        {
            foreach (var field in FieldsOf(script.GetType()))
            {
                BindField(reader, script, field);
            }
        }

        foreach (var (where, node, name, method) in callbacks)
        {
            if (FindMethod(method, out var target) is { } found)
            {
                // Tween ends carry their method in the key, to match the Callback that AddTween
                // sets.
                node.GetOrAddComponent<LayoutCallbacks>().Add(name == "end" ? "end " + method : name, target, found);
            }
            else
            {
                reader.Report(where, $"no script has a method {method}");
            }
        }
    }

    private void BindField(LayoutReader reader, Component script, FieldInfo field)
    {
        var type = field.FieldType;
        // The type looked for on each node: Label for a Label[], a List<Label> or a plain Label
        // field.
        var element = type.IsArray ? type.GetElementType() : type.IsGenericType ? type.GetGenericArguments()[0] : type;
        var found = new List<object>();
        foreach (var (name, node) in nodes)
        {
            // A node with the right name but without the wanted component does not count, so it
            // can leave the field unbound.
            if (name == field.Name && As(node, element) is { } part)
            {
                found.Add(part);
            }
        }

        if (found.Count == 0)
        {
            // A field that already holds something, such as a value from its initializer, is not
            // reported.
            if (field.GetCustomAttribute<OptionalAttribute>() == null && field.GetValue(script) is null or ICollection { Count: 0 })
            {
                reader.Report(Element, $"{script.GetType().Name}.{field.Name} is bound to nothing: there is no {element.Name} named so");
            }

            if (type.IsArray && field.GetValue(script) == null)
            {
                // Leaves an empty array instead of null, so the script can loop over it without a
                // check.
                field.SetValue(script, Array.CreateInstance(element, 0));
            }
        }
        else if (type.IsArray)
        {
            var array = Array.CreateInstance(element, found.Count);
            for (var i = 0; i < found.Count; i++)
            {
                array.SetValue(found[i], i);
            }

            field.SetValue(script, array);
        }
        else if (type.IsGenericType)
        {
            var list = (IList)Activator.CreateInstance(type);
            found.ForEach(item => list.Add(item));
            field.SetValue(script, list);
        }
        else
        {
            // With several nodes of that name, a single field takes the first in document order.
            field.SetValue(script, found[0]);
        }
    }

    private static object As(GameObject node, Type type)
    {
        if (type == typeof(GameObject))
        {
            return node;
        }

        return type == typeof(Transform) ? node.Transform : FindComponent(node, type);
    }

    /// <summary>On the node itself, else on the first one below: a label may be a button's.</summary>
    private static Component FindComponent(GameObject node, Type type)
    {
        // Goes depth first and accepts derived types. It follows the transforms and not the scope,
        // so it also enters nodes that lie below another script.
        foreach (var component in node.Components)
        {
            if (type.IsInstanceOfType(component))
            {
                return component;
            }
        }

        for (var i = 0; i < node.Transform.ChildCount; i++)
        {
            if (FindComponent(node.Transform.GetChild(i).GameObject, type) is { } found)
            {
                return found;
            }
        }

        return null;
    }

    /// <summary>
    /// The nearest scope wins, then the script listed first, then the most derived class. Methods
    /// with two or more parameters are skipped. The out target is the script to call, which may sit
    /// on a node far above the one with the callback.
    /// </summary>
    private MethodInfo FindMethod(string name, out Component target)
    {
        for (var scope = this; scope != null; scope = scope.Outer)
        {
            foreach (var (script, _) in scope.Scripts)
            {
                // Climbs class by class, because reflection on a derived type does not return the
                // private methods of its bases.
                for (var type = script.GetType(); type != typeof(Component); type = type.BaseType)
                {
                    foreach (var method in type.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                    {
                        if (method.Name == name && method.GetParameters().Length <= 1)
                        {
                            target = script;
                            return method;
                        }
                    }
                }
            }
        }

        target = null;
        return null;
    }

    private LayoutScope Outer => outer;

    /// <summary>Fields that hold widgets: public ones, and others that ask for it.</summary>
    private static List<FieldInfo> FieldsOf(Type type)
    {
        if (fieldsOf.TryGetValue(type, out var fields))
        {
            return fields;
        }

        fields = [];
        // Walks the bases for the same reason: their private fields marked with Bind would
        // otherwise be missed.
        for (var at = type; at != null && at != typeof(Component); at = at.BaseType)
        {
            foreach (var field in at.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                if ((field.IsPublic || field.GetCustomAttribute<BindAttribute>() != null) && !field.IsInitOnly && HoldsWidgets(field.FieldType) && field.GetCustomAttribute<UnboundAttribute>() == null)
                {
                    fields.Add(field);
                }
            }
        }

        return fieldsOf[type] = fields;
    }

    /// <summary>
    /// Only a List&lt;&gt; is unwrapped here; a Dictionary is tested as it stands and turned down.
    /// BindField relies on this when it casts the new collection to IList.
    /// </summary>
    private static bool HoldsWidgets(Type type)
    {
        type = type.IsArray ? type.GetElementType() : type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GetGenericArguments()[0] : type;
        return type == typeof(GameObject) || type == typeof(Transform) || typeof(Component).IsAssignableFrom(type);
    }
}
