/*
 * Turns an XML tree into a tree of game objects. Read works on a copy whose placeholders are
 * filled, and Build then recurses: it makes an inactive node for an element, adds components and
 * scripts, reads the attributes, builds the children, lets LayoutWidgets finish the node and binds
 * the scripts. A LayoutScope travels down with the recursion and collects names and callbacks
 * until the subtree stands, so binding has to come last. A use element swaps in another layout and
 * carries on in the same scope. Unknown widgets, scripts and attributes are logged through Report,
 * and building goes on.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml;
using System.Xml.Linq;
using Common;

namespace Gravenmoor.Engine;

/// <summary>
/// Builds widgets from XML. An element is a widget, its attributes are read by <see cref="LayoutAttributes"/>. A "script"
/// gets the nodes of its scope: those below it that do not lie below another script.
/// </summary>
internal sealed partial class LayoutReader(string path)
{
    // These are read first and in this order, wherever they stand: others build on them.
    private static readonly string[] first = ["anchor", "pivot", "size", "pos", "margin", "clay", "art", "appear"];

    /// <summary>Copied elements forget where they stood.</summary>
    private sealed record LineMark(string File, int Line);

    /// <summary>
    /// Use switches this to the included layout and back. It names an unnamed root and stands in
    /// for nodes that carry no LineMark.
    /// </summary>
    private string file = path;

    public GameObject Read(XElement root, Transform parent)
    {
        var scope = new LayoutScope(null);
        // The empty use element gives no attributes, so a placeholder takes its fallback text or
        // its attribute is dropped. Fill copies, which keeps the tree cached by Layouts unchanged
        // for the next Create.
        var made = Build(Fill(root, file, new XElement("use"), file), parent, scope, true);
        // This outermost scope has no scripts. Callbacks of nodes outside every script end up in
        // it, and Bind reports them.
        scope.Bind(this);
        return made;
    }

    public void Report(XObject where, string problem)
    {
        var mark = MarkOf(where, file);
        Log.Error($"{mark.File}({mark.Line}): {problem}");
    }

    /// <summary>
    /// An attribute without a mark takes its element's line. One that was filled or passed in by a
    /// use element has its own mark, which points to the place that gave the value.
    /// </summary>
    private static LineMark MarkOf(XObject where, string file) =>
        where.Annotation<LineMark>() ?? (where is XAttribute ? MarkOf(where.Parent, file) : new LineMark(file, ((IXmlLineInfo)where).LineNumber));

    private GameObject Build(XElement element, Transform parent, LayoutScope scope, bool isRoot = false)
    {
        if (element.Name == "use")
        {
            return Use(element, parent, scope);
        }

        if (!LayoutWidgets.TryGet(element.Name.LocalName, out var add))
        {
            Report(element, $"there is no widget {element.Name}");
            return null;
        }

        var name = (string)element.Attribute("name");
        // An unnamed root is called after its file: "menu/shop" gives "shop". Without a slash
        // LastIndexOf is -1, and the whole path is taken.
        var obj = new GameObject(name ?? (isRoot ? file[(file.LastIndexOf('/') + 1)..] : element.Name.LocalName), parent);

        // Nothing on it wakes before all of it is in place.
        obj.SetActive(false);
        // Comes before add, since the actions for window, text, the boxes and the grid fetch the
        // UIRect.
        obj.AddComponent<UIRect>();
        add(obj);
        // The names go to the enclosing scope, before AddScripts may open a new one. A script
        // further out can therefore bind this node, while the script on it finds only what lies
        // below.
        scope.AddNode(name, obj);
        foreach (var other in ((string)element.Attribute("as"))?.Split(' ') ?? [])
        {
            scope.AddNode(other, obj);
        }

        // Scripts come before the attributes, which may set their members, and before the
        // children, whose callbacks may look for methods on them.
        var inner = AddScripts(element, obj, scope);
        ReadAttributes(element, obj, inner);
        foreach (var child in element.Elements())
        {
            BuildChild(child, obj, inner);
        }

        // Needs the children, which it looks up by name, and the attributes, whose settings it
        // keeps.
        LayoutWidgets.Finish(obj);
        if (obj.GetComponent<UIRect>() is { AutoWidth: true } or { AutoHeight: true } && obj.GetComponent<IMeasured>() == null)
        {
            Report(element, "only a text, picture, row, column, grid or view knows its size");
        }

        if (inner != scope)
        {
            // Only the element that opened a scope binds it. Inner scopes are bound before outer
            // ones, and fields are filled while the node is still inactive.
            inner.Bind(this);
        }

        obj.SetActive(!IsTrue(element, "template") && !IsFalse(element, "active"));
        return obj;
    }

    private void BuildChild(XElement child, GameObject obj, LayoutScope scope)
    {
        if (child.Name == "tween")
        {
            AddTween(child, obj, scope);
            return;
        }

        if (child.Name == "clip")
        {
            AddClip(child, obj);
            return;
        }

        // With count="3" three siblings share one name, and a list or array field of that name
        // gets three entries. Zero builds none.
        var count = (int?)child.Attribute("count") ?? 1;
        for (var i = 0; i < count; i++)
        {
            Build(child, obj.Transform, scope);
        }
    }

    /// <summary>
    /// Returns the scope for the element's own attributes and its children: the given one where
    /// there is no script attribute, else a new one inside it. A window gets its window script
    /// ahead of the listed ones, so it opens a scope in any case.
    /// </summary>
    private LayoutScope AddScripts(XElement element, GameObject obj, LayoutScope scope)
    {
        var names = (string)element.Attribute("script");
        if (element.Name == "window")
        {
            names = (IsTrue(element, "page") ? "UIWindowPage " : "UIWindow ") + names;
        }

        if (names == null)
        {
            return scope;
        }

        var inner = new LayoutScope(scope) { Element = element, Owner = obj };
        foreach (var name in names.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            if (ComponentTable.Find(name) is { } entry)
            {
                inner.Scripts.Add((entry.Add(obj), entry));
            }
            else
            {
                Report(element, $"there is no script {name}");
            }
        }

        return inner;
    }

    private void ReadAttributes(XElement element, GameObject obj, LayoutScope scope)
    {
        // size has place 2 and pos place 3, so size is set first. Names outside the list share
        // place 8, and as OrderBy is stable they keep their order in the file.
        foreach (var attribute in element.Attributes().OrderBy(static item => Array.IndexOf(first, item.Name.LocalName) is >= 0 and var place ? place : first.Length))
        {
            var name = attribute.Name.LocalName;
            if (name is "name" or "as" or "script" or "count" or "template" or "active" or "page" or "broad")
            {
                continue;
            }

            try
            {
                // The value of a callback is a method name, so callbacks are told apart before
                // anything is parsed. After that a script's member goes ahead of a widget
                // attribute of the same name.
                if (LayoutScope.IsEvent(name) || scope.CallsBack(obj, name))
                {
                    scope.AddCallback(attribute, obj, name, attribute.Value);
                }
                else if (!scope.TrySetMember(obj, name, attribute.Value) && !LayoutAttributes.TrySet(obj, name, attribute.Value))
                {
                    Report(attribute, $"{element.Name} has no {name}");
                }
            }
            catch (Exception e) when (e is FormatException or ArgumentException or OverflowException)
            {
                Report(attribute, $"{name}=\"{attribute.Value}\": {e.Message}");
            }
        }
    }

    /// <summary>
    /// Includes another file. Its root takes the attributes given here; "$name" in the file stands for the attribute of that
    /// name, "$name|text" for the text where none is given.
    /// </summary>
    private GameObject Use(XElement element, Transform parent, LayoutScope scope)
    {
        var name = (string)element.Attribute("file");
        if (name == null || Layouts.Load(name) is not { } source)
        {
            Report(element, $"there is no layout {name}");
            return null;
        }

        var copy = Fill(source, name, element, file);
        // Added after Fill, because placeholders in these nested elements belong to the including
        // file and were filled along with it.
        copy.Add(element.Elements().Select(child => Copy(child, file)));
        var outer = file;
        file = name;
        // The scope is handed on, so a script outside binds nodes of the included layout as if
        // they were written in place.
        var made = Build(copy, parent, scope);
        file = outer;
        return made;
    }

    private static XElement Copy(XElement source, string file)
    {
        var copy = new XElement(source);
        // Both walks run in document order over the same shape, so each element meets its source.
        // A mark already there wins over file, which keeps positions right through nested
        // includes.
        foreach (var (made, from) in copy.DescendantsAndSelf().Zip(source.DescendantsAndSelf()))
        {
            made.AddAnnotation(MarkOf(from, file));
        }

        return copy;
    }

    /// <summary>A copy of the file with its placeholders filled in and the other attributes on its root.</summary>
    private static XElement Fill(XElement source, string file, XElement given, string outer)
    {
        var copy = Copy(source, file);
        // Attributes used up by placeholders are not put on the root as well. With $label in the
        // file, label="Play" pos="0 10" fills the label, and only pos goes to the root, over any
        // pos it had.
        var taken = new HashSet<string> { "file" };
        // Needs the list, since filling can remove an attribute during the walk.
        foreach (var attribute in copy.DescendantsAndSelf().SelectMany(static item => item.Attributes()).ToList())
        {
            Fill(attribute, given, outer, taken);
        }

        foreach (var attribute in given.Attributes())
        {
            if (!taken.Contains(attribute.Name.LocalName))
            {
                copy.SetAttributeValue(attribute.Name, attribute.Value);
                copy.Attribute(attribute.Name).AddAnnotation(MarkOf(attribute, outer));
            }
        }

        return copy;
    }

    /// <summary>
    /// For "$w|40", w="60" gives "60" and no w gives "40". For a bare "$w" without w the whole
    /// attribute is removed, even if its other placeholders were given, so the widget keeps its
    /// default. An empty fallback, "$w|", counts as found.
    /// </summary>
    private static void Fill(XAttribute attribute, XElement given, string outer, HashSet<string> taken)
    {
        if (!attribute.Value.Contains('$'))
        {
            return;
        }

        var missing = false;
        var value = Placeholder().Replace(attribute.Value, match =>
        {
            var name = match.Groups[1].Value;
            taken.Add(name);
            if (given.Attribute(name) is { } from)
            {
                // What is wrong with it is to be mended there.
                attribute.RemoveAnnotations<LineMark>();
                attribute.AddAnnotation(MarkOf(from, outer));
            }

            var found = (string)given.Attribute(name) ?? (match.Groups[2].Success ? match.Groups[2].Value : null);
            missing |= found == null;
            return found;
        });
        if (missing)
        {
            attribute.Remove();
        }
        else
        {
            attribute.Value = value;
        }
    }

    /// <summary>
    /// Each tween element adds a component of its own, so a node can have several. ComponentTable
    /// must know TweenAnimation, as its members are looked up there.
    /// </summary>
    private void AddTween(XElement element, GameObject obj, LayoutScope scope)
    {
        var tween = obj.AddComponent<TweenAnimation>();
        var entry = ComponentTable.Find("TweenAnimation");
        foreach (var attribute in element.Attributes())
        {
            try
            {
                var name = attribute.Name.LocalName;
                if (name == "end")
                {
                    // Bind registers the method under this same text, "end Close" for end="Close",
                    // so tweens on one node can end in different methods.
                    tween.Callback = "end " + attribute.Value;
                    scope.AddCallback(element, obj, "end", attribute.Value);
                }
                else if (entry.Members.TryGetValue(name == "time" ? "Duration" : name, out var member))
                {
                    member.Set(tween, name is "from" or "to" ? LayoutAttributes.ReadVector4(attribute.Value) : ComponentTable.ReadValue(member.Type, attribute.Value));
                }
                else
                {
                    Report(element, $"a tween has no {name}");
                }
            }
            catch (Exception e) when (e is FormatException or ArgumentException or OverflowException)
            {
                Report(element, $"{attribute}: {e.Message}");
            }
        }
    }

    /// <summary>An animation by name, which moves what lies below the object.</summary>
    private void AddClip(XElement element, GameObject obj)
    {
        var clip = new AnimationClip((string)element.Attribute("name")) { Loop = IsTrue(element, "loop") };
        foreach (var track in element.Elements())
        {
            try
            {
                if (track.Name == "event")
                {
                    clip.Event(float.Parse((string)track.Attribute("time") ?? "0", CultureInfo.InvariantCulture), (string)track.Attribute("name"));
                    continue;
                }

                // The tag itself names the property, in any case of letters. An unknown one throws
                // ArgumentException, which drops this track and leaves the others.
                var property = Enum.Parse<TweenProperty>(track.Name.LocalName, true);
                clip.Add((string)track.Attribute("of") ?? "", property, (string)track.Attribute("keys") ?? "");
            }
            catch (Exception e) when (e is FormatException or ArgumentException or OverflowException)
            {
                Report(track, $"a clip moves by keys \"time value ease; ...\": {e.Message}");
            }
        }

        // The first one plays when the object appears.
        var controller = obj.GetOrAddComponent<AnimationController>();
        controller.Unscaled = true;
        controller.DefaultState ??= clip.Name;
        controller.Add(clip);
    }

    private static bool IsTrue(XElement element, string name) => (string)element.Attribute(name) == "true";

    private static bool IsFalse(XElement element, string name) => (string)element.Attribute(name) == "false";

    /// <summary>
    /// The fallback runs to the next $ or the end of the value, blanks included. A $ without a
    /// letter after it is left as it is.
    /// </summary>
    [GeneratedRegex(@"\$([A-Za-z]+)(?:\|([^$]*))?")]
    private static partial Regex Placeholder();
}
