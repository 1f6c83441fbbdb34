/*
 * Checks how templates are read from markup or built in code, how copies treat their collections,
 * and how a pool reuses objects. Each test writes its markup into the files dictionary, which
 * Texts serves as the resource source. Resources.Source is shared by the whole process, so the
 * constructor replaces it and Dispose puts the former one back. Probe and Holder are components
 * made to receive links and nested collections.
 */
using System.Collections.Generic;
using System.Numerics;
using System.Text;
using Common;
using Xunit;

namespace Gravenmoor.Engine.Tests;

public sealed class TemplateTests : System.IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor body, so this holds the source that was set
    /// before the exchange.
    /// </summary>
    private readonly IResourceSource before = Resources.Source;
    private readonly Dictionary<string, string> files = [];

    public TemplateTests()
    {
        App.Headless();
        Resources.Source = new Texts(files);
    }

    public void Dispose() => Resources.Source = before;

    [Fact]
    public void WrittenTemplatesBecomeObjectsWithTheirLinks()
    {
        files["Displays/base"] = "<object><SortingGroup SortingLayer='Character' SortingOrder='3'/><object name='bar' at='1 2' scale='2'><LineRenderer Width='0.5'/></object></object>";
        // The door takes over the components and children of the base and adds a Probe. Its Line
        // is found by the child's name, and "." stands for the object itself.
        files["Displays/door"] = "<object like='Displays/base' turn='90'><Probe Line='bar' Tint='#FF0000' Place='.'/></object>";
        // Has to come before the load, which looks up the element name Probe.
        ComponentTable.Register<Probe>();

        var door = GameObject.Instantiate(Templates.Load("Displays/door"));
        var probe = door.GetComponent<Probe>();
        Assert.Equal("door", door.Name);
        Assert.Equal(3, door.GetComponent<SortingGroup>().SortingOrder);
        Assert.Equal(new Vector2(2, 2), door.Transform.Find("bar").LocalScale);
        Assert.Same(door.Transform.Find("bar").GameObject, probe.Line.GameObject);
        Assert.Same(door.Transform, probe.Place);
        Assert.Equal(new Color(1, 0, 0), probe.Tint);
        // Loading a template wakes nothing; only the one instance made above counts. No other test
        // makes a Probe, so the static counter starts at 0.
        Assert.Equal(1, Probe.Awoken);
    }

    [Fact]
    public void MistakesAreReportedWithTheirLineAndLeftOut()
    {
        // Three mistakes give three messages: the element Nothing on the second line, then a Width
        // that is no number and the attribute Length on the third. The LineRenderer itself is
        // kept.
        files["Displays/bad"] = "<object>\n<Nothing/>\n<LineRenderer Width='wide' Length='2'/></object>";
        var messages = new List<string>();
        LogMessageHandler listen = (message, _, _) => messages.Add(message);
        Log.MessageReceived += listen;
        var bad = Templates.Load("Displays/bad");
        Log.MessageReceived -= listen;
        Assert.NotNull(bad.GetComponent<LineRenderer>());
        Assert.Equal(3, messages.Count);
        Assert.StartsWith("Displays/bad(2): ", messages[0]);
        Assert.Null(Templates.Load("Displays/none"));
    }

    [Fact]
    public void CopiesShareNoListsWithTheirTemplate()
    {
        var template = Templates.Build(() => new GameObject("holder").AddComponent<Holder>().GameObject);
        var first = GameObject.Instantiate(template).GetComponent<Holder>();
        // The list refers to its own object, so that the copy made of it at the end can show that
        // such a reference is turned to the copy, even inside a list in an array.
        first.Rows[0].Add(first.GameObject);
        first.Waiting.Enqueue(1);

        var second = GameObject.Instantiate(template).GetComponent<Holder>();
        Assert.Empty(second.Rows[0]);
        Assert.Empty(second.Waiting);

        var copy = GameObject.Instantiate(first.GameObject);
        Assert.Same(copy, copy.GetComponent<Holder>().Rows[0][0]);
    }

    [Fact]
    public void PoolsHandOutWhatCameBack()
    {
        var template = Templates.Build(() => new GameObject("shot"));
        var pool = new ObjectPool("shots");
        var first = pool.Spawn(template, out var isNew);
        Assert.True(isNew && first.ActiveInHierarchy);
        Assert.True(pool.Despawn(first));
        // A second return of the same object is refused, so it cannot lie in the pool twice.
        Assert.False(pool.Despawn(first));
        Assert.Same(first, pool.Spawn(template, out isNew));
        Assert.False(isNew);
        pool.Despawn(first);
        // Destroyed while it lies in the pool: the next spawn has to pass over it and make
        // another.
        GameObject.Destroy(first);
        App.Step();
        Assert.NotSame(first, pool.Spawn(template, out isNew));
        pool.Destroy();
        Assert.False(first.Alive);
    }

    private sealed class Probe : Component
    {
        public static int Awoken;
        public LineRenderer Line { get; set; }

        public Color Tint { get; set; }

        public Transform Place { get; set; }

        protected override void Awake() => Awoken++;
    }

    private sealed class Holder : Component
    {
        public readonly List<GameObject>[] Rows = [[]];

        public readonly Queue<int> Waiting = new();
    }

    private sealed class Texts(Dictionary<string, string> files) : IResourceSource
    {
        public bool Exists(string path) => files.ContainsKey(path);

        /// <summary>
        /// Null tells the reader that there is no such file.
        /// </summary>
        public byte[] ReadBytes(string path) => files.TryGetValue(path, out var text) ? Encoding.UTF8.GetBytes(text) : null;
    }
}
