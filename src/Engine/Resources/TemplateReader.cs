/*
 * Builds a tree of game objects from an XML template in two passes. ReadObject walks the elements,
 * creates each object, places it, and adds components through ComponentTable, setting plain values
 * at once. Values that refer to objects or components are collected as links, which Resolve sets
 * once the whole tree stands, so a component may name something further down the document. Guard
 * turns bad values into log lines with path and line number, so that one mistake does not cost the
 * whole template.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using Common;

namespace Gravenmoor.Engine;

/// <summary>
/// Reads an object tree from XML. An "object" is a child with name, at, scale, turn, layer and active; any other element is a
/// component with its values. A value that is a component or object names it by its path from the root.
/// </summary>
public static class TemplateReader
{
    /// <summary>
    /// A reference still to be set. Where is the finished place text for the log, made while the
    /// element is at hand.
    /// </summary>
    private readonly record struct Link(Component Owner, ComponentTable.Member Member, string Path, string Where);

    /// <summary>Null when the resource is missing; what cannot be read in it is reported and left out.</summary>
    public static GameObject Read(string path)
    {
        var bytes = Resources.ReadBytes(path);
        if (bytes == null)
        {
            return null;
        }

        try
        {
            // Without SetLineInfo the elements carry no line numbers, and Where would report 0 for
            // each.
            var root = XDocument.Load(new MemoryStream(bytes), LoadOptions.SetLineInfo).Root;
            return Read(root, path);
        }
        catch (XmlException e)
        {
            // Only malformed XML ends up here and gives up the whole template; wrong values inside
            // well-formed XML are handled by Guard.
            Log.Error($"{path}: {e.Message}");
            return null;
        }
    }

    /// <summary>
    /// The path is not opened here: it serves for log messages and as the source of default names.
    /// The root's own tag is not checked, so it is read as an object whatever it is called.
    /// </summary>
    public static GameObject Read(XElement root, string path)
    {
        var links = new List<Link>();
        var obj = ReadObject(root, null, path, links);
        foreach (var link in links)
        {
            Resolve(link, obj);
        }

        return obj;
    }

    private static GameObject ReadObject(XElement element, Transform parent, string path, List<Link> links)
    {
        // "like" begins with a copy of another template.
        var like = (string)element.Attribute("like");
        // When Templates.Load gives null, the object starts empty and its own attributes and
        // children are still read.
        var template = like == null ? null : Templates.Load(like);
        // Without a name, the last part of the path is used: "ui/shop/card" gives "card", and a
        // path with no slash is taken whole, as LastIndexOf gives -1. Nested objects without a
        // name get this same one.
        var name = (string)element.Attribute("name") ?? path[(path.LastIndexOf('/') + 1)..];
        var obj = template == null ? new GameObject(name, parent) : GameObject.Instantiate(template, parent);
        // Instantiate is not given the name, so a copy has to be named here.
        obj.Name = name;
        // One guard covers all attributes of the object: after a bad one, those before it stay
        // applied and those after it are skipped.
        Guard(element, path, () => Place(obj, element));
        foreach (var child in element.Elements())
        {
            if (child.Name == "object")
            {
                ReadObject(child, obj.Transform, path, links);
            }
            else
            {
                ReadComponent(child, obj, path, links);
            }
        }

        return obj;
    }

    private static void Place(GameObject obj, XElement element)
    {
        var transform = obj.Transform;
        foreach (var attribute in element.Attributes())
        {
            switch (attribute.Name.LocalName)
            {
                case "at":
                    transform.LocalPosition = (Vector3)ComponentTable.ReadValue(typeof(Vector3), attribute.Value);
                    break;
                case "scale":
                    transform.LocalScale = ComponentTable.ReadVector2(attribute.Value);
                    break;
                case "turn":
                    transform.LocalRotation = ComponentTable.Number(attribute.Value);
                    break;
                case "layer":
                    // The child elements have not been read yet, so below this object there is
                    // only what a "like" copy brought along.
                    obj.SetLayerInChildren((int)attribute);
                    break;
                case "active":
                    obj.SetActive((bool)attribute);
                    break;
                // ReadObject has already used these two; they are listed so that they do not count
                // as unknown.
                case "name" or "like":
                    break;
                default:
                    throw new FormatException($"an object has no {attribute.Name}");
            }
        }
    }

    /// <summary>
    /// Only attributes are read; elements nested inside a component element are ignored.
    /// </summary>
    private static void ReadComponent(XElement element, GameObject obj, string path, List<Link> links)
    {
        var entry = ComponentTable.Find(element.Name.LocalName);
        if (entry == null)
        {
            Log.Error($"{Where(element, path)}: there is no component {element.Name}");
            return;
        }

        var component = entry.Add(obj);
        foreach (var attribute in element.Attributes())
        {
            // Each attribute has its own guard, so a bad value leaves that member as it was and
            // the rest are still set.
            Guard(element, path, () =>
            {
                if (!entry.Members.TryGetValue(attribute.Name.LocalName, out var member))
                {
                    throw new FormatException($"{element.Name} has no {attribute.Name}");
                }

                // These types are never read from text: the attribute is a path, and its target
                // may not exist yet.
                if (member.Type == typeof(GameObject) || member.Type == typeof(Transform) || typeof(Component).IsAssignableFrom(member.Type))
                {
                    links.Add(new Link(component, member, attribute.Value, Where(element, path)));
                }
                else
                {
                    member.Set(component, ComponentTable.ReadValue(member.Type, attribute.Value));
                }
            });
        }
    }

    private static void Resolve(Link link, GameObject root)
    {
        // "." is the root itself; other paths start below the root, not at the component that
        // holds the reference.
        var target = link.Path == "." ? root : root.Transform.Find(link.Path)?.GameObject;
        // A missing target passes through as null, so that a wrong path and a missing component
        // are reported by the same message below.
        object found = target == null || link.Member.Type == typeof(GameObject) ? target
            : link.Member.Type == typeof(Transform) ? target.Transform
            : Find(target, link.Member.Type);
        if (found == null)
        {
            Log.Error($"{link.Where}: there is no {link.Member.Type.Name} at \"{link.Path}\"");
        }
        else
        {
            link.Member.Set(link.Owner, found);
        }
    }

    /// <summary>
    /// Takes the first component that is of the type or derives from it, so with several on one
    /// object their order decides.
    /// </summary>
    private static Component Find(GameObject obj, Type type)
    {
        foreach (var component in obj.Components)
        {
            if (type.IsInstanceOfType(component))
            {
                return component;
            }
        }

        return null;
    }

    /// <summary>
    /// ArgumentException is what Enum.Parse throws for an unknown name, and OverflowException comes
    /// from numbers too large for their type. Other exceptions go on to the caller.
    /// </summary>
    private static void Guard(XElement element, string path, Action read)
    {
        try
        {
            read();
        }
        catch (Exception e) when (e is FormatException or ArgumentException or OverflowException)
        {
            Log.Error($"{Where(element, path)}: {e.Message}");
        }
    }

    /// <summary>
    /// Gives the form "ui/card(12)", where 12 is the line on which the element starts.
    /// </summary>
    private static string Where(XElement element, string path) => $"{path}({((IXmlLineInfo)element).LineNumber})";
}
