/*
 * Turns the raw values of controller elements into amounts for named actions, and keeps these
 * bindings as XML. A player's poll goes through his enabled maps, calls Read on each binding and
 * adds the result to the value at its ActionId. Bind, FromXml and Clone all fill a map through
 * Add, which sets the link back to the map. Names are looked up in InputMap, so its actions must
 * be known before Bind or FromXml runs.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Xml;
using System.Xml.Linq;

namespace Gravenmoor.Engine;

public enum InputActionType
{
    Axis = 0,
    Button = 1,
}

/// <summary>Something the game asks for by name, whatever device it comes from.</summary>
public sealed record InputAction(int Id, string Name, InputActionType Type, string DescriptiveName = null, int CategoryId = 0, int BehaviorId = 0);

public enum AxisRange
{
    Full = 0,
    Positive = 1,
    Negative = 2,
}

/// <summary>Ties one element of a controller to an action.</summary>
public sealed class ActionElementMap
{
    /// <summary>
    /// Shared by all maps and counted up for each new binding. The XML leaves it out, so a loaded
    /// or cloned binding gets a new id.
    /// </summary>
    private static int lastId;

    public int Id { get; } = ++lastId;

    public int ActionId { get; init; }

    public int ElementId { get; set; }

    /// <summary>The part of the element's way that counts; buttons have only the positive one.</summary>
    public AxisRange Range { get; set; } = AxisRange.Positive;

    /// <summary>Drives the action's axis down instead of up.</summary>
    public bool Negative { get; init; }

    public ControllerMap Map { get; internal set; }

    public InputAction Action => InputMap.GetAction(ActionId);

    /// <summary>
    /// Needs Map, so it works only once the binding has been added to one.
    /// </summary>
    public string ElementName => InputMap.ElementName(Map.ControllerType, ElementId);

    internal float Read(Controller controller)
    {
        var value = controller.GetValue(ElementId);
        // With the element at -0.8, Negative gives 0.8, Positive gives 0 and Full keeps -0.8. The
        // Negative flag then turns the sign, so 0.8 drives the action to -0.8.
        value = Range switch
        {
            AxisRange.Positive => MathF.Max(0, value),
            AxisRange.Negative => MathF.Max(0, -value),
            _ => value,
        };
        return Negative ? -value : value;
    }
}

/// <summary>The bindings of one controller in a category and layout. Players keep their changed ones as XML text.</summary>
public sealed class ControllerMap
{
    private readonly List<ActionElementMap> bindings = [];

    public ControllerMap(ControllerType type, string category, string layout)
    {
        ControllerType = type;
        Category = category;
        Layout = layout;
    }

    public ControllerType ControllerType { get; }

    /// <summary>
    /// Set when a player takes the map. It is not in the XML, so a map from FromXml has 0 until
    /// then.
    /// </summary>
    public int ControllerId { get; internal set; }

    public string Category { get; }

    public string Layout { get; }

    public bool Enabled { get; set; } = true;

    public IReadOnlyList<ActionElementMap> Bindings => bindings;

    /// <summary>Reads the text of <see cref="ToXml"/>; null when it is no map of that kind of controller.</summary>
    public static ControllerMap FromXml(ControllerType type, string text)
    {
        try
        {
            var root = XElement.Parse(text);
            if (root.Name != type + "Map")
            {
                return null;
            }

            var map = new ControllerMap(type, (string)root.Attribute("category"), (string)root.Attribute("layout"));
            foreach (var element in root.Elements("Binding"))
            {
                // An unknown action or range costs only this binding, while an element that is
                // missing or no number throws and makes the whole result null.
                var action = InputMap.GetAction((string)element.Attribute("action"));
                if (action != null && Enum.TryParse<AxisRange>((string)element.Attribute("range"), out var range))
                {
                    map.Add(new ActionElementMap
                    {
                        ActionId = action.Id,
                        ElementId = (int)element.Attribute("element"),
                        Range = range,
                        Negative = (string)element.Attribute("negative") == "true",
                    });
                }
            }

            return map.Category == null || map.Layout == null ? null : map;
        }
        catch (Exception e) when (e is XmlException or FormatException or OverflowException or ArgumentException)
        {
            return null;
        }
    }

    public string ToXml()
    {
        var root = new XElement(ControllerType + "Map", new XAttribute("category", Category), new XAttribute("layout", Layout));
        foreach (var binding in bindings)
        {
            // The action goes in by name, because its id is only its place in the configuration's
            // list. The null for a positive binding adds no attribute.
            root.Add(new XElement(
                "Binding",
                new XAttribute("action", binding.Action.Name),
                new XAttribute("element", binding.ElementId.ToString(CultureInfo.InvariantCulture)),
                new XAttribute("range", binding.Range),
                binding.Negative ? new XAttribute("negative", "true") : null));
        }

        return root.ToString(SaveOptions.DisableFormatting);
    }

    /// <summary>
    /// A binding belongs to one map, since this overwrites its link. Nothing here looks for
    /// duplicates.
    /// </summary>
    public ActionElementMap Add(ActionElementMap binding)
    {
        binding.Map = this;
        bindings.Add(binding);
        return binding;
    }

    /// <summary>Binds an element by its name, as configurations write it.</summary>
    public ControllerMap Bind(string action, string element, AxisRange range = AxisRange.Positive, bool negative = false)
    {
        // Unlike FromXml, an unknown action or element name throws here.
        Add(new ActionElementMap
        {
            ActionId = InputMap.GetAction(action)?.Id ?? throw new ArgumentException($"no action {action}"),
            ElementId = InputMap.ElementId(ControllerType, element),
            Range = range,
            Negative = negative,
        });
        return this;
    }

    public void Remove(ActionElementMap binding) => bindings.Remove(binding);

    public ActionElementMap Get(int bindingId) => bindings.Find(binding => binding.Id == bindingId);

    /// <summary>
    /// Runs lazily over the live list, so adding or removing bindings during the loop makes it
    /// throw.
    /// </summary>
    public IEnumerable<ActionElementMap> OfAction(string action)
    {
        foreach (var binding in bindings)
        {
            if (binding.Action.Name == action)
            {
                yield return binding;
            }
        }
    }

    /// <summary>
    /// Copies each binding too, so that rebinding a player's map leaves the defaults as they were.
    /// </summary>
    public ControllerMap Clone()
    {
        var copy = new ControllerMap(ControllerType, Category, Layout) { ControllerId = ControllerId, Enabled = Enabled };
        foreach (var binding in bindings)
        {
            copy.Add(new ActionElementMap { ActionId = binding.ActionId, ElementId = binding.ElementId, Range = binding.Range, Negative = binding.Negative });
        }

        return copy;
    }
}
