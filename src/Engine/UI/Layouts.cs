using System;
using System.Collections.Generic;
using System.IO;
using System.Xml;
using System.Xml.Linq;
using Common;

namespace Gravenmoor.Engine;

/// <summary>A field that layouts bind although it is not public.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class BindAttribute : Attribute;

/// <summary>A field that a layout may leave out.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class OptionalAttribute : Attribute;

/// <summary>A public field that the code itself fills.</summary>
[AttributeUsage(AttributeTargets.Field)]
public sealed class UnboundAttribute : Attribute;

/// <summary>Screens and their parts written as XML. What is wrong in one is logged with its file and line.</summary>
public static class Layouts
{
    private static readonly Dictionary<string, XElement> files = [];

    /// <summary>Builds the layout below the parent; null when there is none of that name.</summary>
    public static GameObject Create(string name, Transform parent = null)
    {
        var root = Load(name);
        if (root == null)
        {
            Log.Error($"there is no layout {name}");
            return null;
        }

        return new LayoutReader(name).Read(root, parent);
    }

    /// <summary>Lets <see cref="Templates"/> build all of the folder's layouts, under their own paths.</summary>
    public static void RegisterFolder(string folder) => Templates.RegisterFolder(folder, static path => Create(path));

    public static void Clear() => files.Clear();

    internal static XElement Load(string name)
    {
        if (files.TryGetValue(name, out var root))
        {
            return root;
        }

        if (Resources.ReadBytes("UI/" + name) is { } bytes)
        {
            try
            {
                root = XDocument.Load(new MemoryStream(bytes), LoadOptions.SetLineInfo).Root;
            }
            catch (XmlException e)
            {
                Log.Error($"{name}: {e.Message}");
            }
        }

        files.Add(name, root);
        return root;
    }
}
