using System;
using System.Collections.Generic;
using Common;

namespace Gravenmoor.Engine;

/// <summary>A template on its way; routines can wait for it.</summary>
public sealed class TemplateRequest
{
    public string Path { get; init; }

    public bool IsDone { get; internal set; }

    /// <summary>Null until it is done, and when there is none of that path.</summary>
    public GameObject Template { get; internal set; }

    internal Action<GameObject> Done { get; init; }
}

/// <summary>
/// Objects to copy, by path. A template is built once, on first use, from its XML resource or by the maker that is
/// registered for its path or for a folder above it; it never runs itself.
/// </summary>
public static class Templates
{
    private static readonly Dictionary<string, Func<string, GameObject>> makers = [];
    private static readonly Dictionary<string, GameObject> built = [];
    private static readonly Queue<TemplateRequest> queue = new();
    private static GameObject limbo;

    /// <summary>Where objects without a parent go while a template is being built.</summary>
    internal static Transform BuildRoot { get; private set; }

    /// <summary>Inactive: what hangs here neither wakes nor draws.</summary>
    internal static Transform Limbo
    {
        get
        {
            if (limbo == null)
            {
                var outer = BuildRoot;
                BuildRoot = null;
                limbo = new GameObject("templates");
                limbo.SetActive(false);
                BuildRoot = outer;
            }

            return limbo.Transform;
        }
    }

    public static void Register(string path, Func<GameObject> make) => makers[path] = _ => make();

    /// <summary>Makes every template below the folder that has no maker of its own; gets the whole path.</summary>
    public static void RegisterFolder(string folder, Func<string, GameObject> make) => makers[folder.TrimEnd('/') + "/"] = make;

    /// <summary>The template, or null when nothing makes one of that path. The caller says so.</summary>
    public static GameObject Load(string path)
    {
        if (string.IsNullOrEmpty(path))
        {
            return null;
        }

        if (built.TryGetValue(path, out var template))
        {
            return template;
        }

        var make = FindMaker(path) ?? TemplateReader.Read;
        template = Build(() => make(path), path);
        if (template != null)
        {
            built.Add(path, template);
        }

        return template;
    }

    /// <summary>Builds an object outside the scene, as a template of the caller's own.</summary>
    public static GameObject Build(Func<GameObject> make, string name = null)
    {
        var outer = BuildRoot;
        BuildRoot = Limbo;
        try
        {
            return make();
        }
        catch (Exception e)
        {
            Log.Error($"template {name}: {e.Message}");
            Log.Exception(e);
            return null;
        }
        finally
        {
            BuildRoot = outer;
        }
    }

    /// <summary>Loads in a later frame, one template a frame in the order asked for, and hands over the template or null.</summary>
    public static TemplateRequest LoadAsync(string path, Action<GameObject> done = null)
    {
        var request = new TemplateRequest { Path = path, Done = done };
        queue.Enqueue(request);
        return request;
    }

    internal static void Pump()
    {
        if (queue.TryDequeue(out var next))
        {
            next.Template = Load(next.Path);
            next.IsDone = true;
            next.Done?.Invoke(next.Template);
        }
    }

    internal static void Clear()
    {
        built.Clear();
        queue.Clear();
        limbo = null;
        BuildRoot = null;
    }

    private static Func<string, GameObject> FindMaker(string path)
    {
        if (makers.TryGetValue(path, out var make))
        {
            return make;
        }

        for (var slash = path.LastIndexOf('/'); slash > 0; slash = path.LastIndexOf('/', slash - 1))
        {
            if (makers.TryGetValue(path[..(slash + 1)], out make))
            {
                return make;
            }
        }

        return null;
    }
}
