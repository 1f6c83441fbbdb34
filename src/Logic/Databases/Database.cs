using System.Collections.Concurrent;
using System.Reflection;

namespace GameLogic;

/// <summary>A record that a content database keeps under an id.</summary>
public interface IDatabaseItem
{
    int DataId { get; set; }
}

public abstract class Database
{
    /// <summary>Where the compiled collections lie among the resources.</summary>
    public const string ResourceRoot = "BuildDatabase/";

    public abstract string FileName { get; }

    public abstract void ClearSample();
}

/// <summary>
/// Content records of one kind by id. Bulky kinds keep only the ids and load each record on its first use. Battles on
/// several threads may share them.
/// </summary>
public abstract class Database<T> : Database where T : class, IDatabaseItem
{
    private readonly ConcurrentDictionary<int, bool> sampleLoaded = [];

    public OptimizedSortedDictionary<int, T> objects = new();

    /// <summary>Whether every record comes with the collection.</summary>
    public virtual bool LoadSampleAtInit => true;

    public virtual void AssignDataID()
    {
        foreach (var (id, item) in objects)
        {
            if (item != null)
            {
                item.DataId = id;
            }
        }
    }

    /// <summary>Builds the database's own indexes once its records are in place.</summary>
    public virtual void InitInstance() => AssignDataID();

    public virtual T Get(int id)
    {
        if (!objects.TryGetValue(id, out var item))
        {
            return null;
        }

        if (!LoadSampleAtInit)
        {
            LoadOnce(id);

            // Only now: another battle may have loaded it a moment ago.
            item = objects[id];
        }

        if (item != null)
        {
            item.DataId = id;
        }

        return item;
    }

    public bool Contains(int id) => objects.ContainsKey(id);

    public int Count() => objects.Count;

    public bool IsSampleLoad(int id) => LoadSampleAtInit || sampleLoaded.ContainsKey(id);

    public T LoadSample(int id)
    {
        if (LoadSampleAtInit)
        {
            return objects[id];
        }

        var path = $"{ResourceRoot}{FileName}/{id}";
        var bytes = Resources.ReadBytes(path);
        if (bytes == null)
        {
            Log.Error($"can not find build asset by id : {FileName}{id}");
            return null;
        }

        return ContentSerializer.Read<T>(bytes, path);
    }

    private void LoadOnce(int id)
    {
        if (IsSampleLoad(id))
        {
            return;
        }

        lock (sampleLoaded)
        {
            if (!IsSampleLoad(id))
            {
                CopySampleData(id, LoadSample(id));

                // A missing one too, so that it is reported once and not at every look-up.
                sampleLoaded[id] = true;
            }
        }
    }

    public override void ClearSample()
    {
        if (!LoadSampleAtInit)
        {
            ClearSampleInternal();
            sampleLoaded.Clear();
        }
    }

    /// <summary>What the collection holds of a record; the rest comes with its sample.</summary>
    public virtual T LightRecord(T record) => LoadSampleAtInit ? record : null;

    protected virtual void ClearSampleInternal()
    {
        foreach (var id in objects.GetKeys().ToArray())
        {
            objects[id] = null;
        }
    }

    protected virtual void CopySampleData(int id, T record) => objects[id] = record;
}

/// <summary>The name of a database among the content.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class DatabaseFileAttribute(string name) : Attribute
{
    public string Name { get; } = name;
}

/// <summary>A database that everyone reaches by its class: <c>AssetDatabase.Instance</c>.</summary>
public abstract class Database<T, TSelf> : Database<T> where T : class, IDatabaseItem where TSelf : Database<T, TSelf>, new()
{
    public static readonly string resPath = typeof(TSelf).GetCustomAttribute<DatabaseFileAttribute>().Name;

    public static TSelf Instance { get; private set; }

    public override string FileName => resPath;

    public static void Init(DataCollection<T> collection)
    {
        Instance = new TSelf { objects = collection?.objects ?? new() };
        Instance.InitInstance();
    }
}

/// <summary>The serialised collection of one database.</summary>
public class DataCollection<T>
{
    public OptimizedSortedDictionary<int, T> objects = new();
}
