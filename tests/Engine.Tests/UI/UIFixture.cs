/*
 * Gives UI tests a headless app, an empty canvas and resources held in memory. The constructor
 * installs the fixture as the global resource source and clears the static layouts and texts, so
 * the latest fixture made is the one in force. Build stores XML, creates it under the canvas and
 * steps one frame, so positions can be read at once.
 */
using System.Collections.Generic;
using System.Numerics;
using System.Text;
using Common;

namespace Gravenmoor.Engine.Tests;

/// <summary>A canvas of 1080 x 1920 pixels and layouts given as text.</summary>
internal sealed class UIFixture : IResourceSource
{
    private readonly Dictionary<string, byte[]> resources = [];

    public UIFixture(int width = 1080, int height = 1920)
    {
        App.Headless(width, height);
        Resources.Source = this;
        Layouts.Clear();
        Texts.Clear();
        var texts = new TextTable();
        texts.Languages.AddRange(["english", "schinese"]);
        // Texts follow the order of Languages: "Yes" is "Yes" in english and "是" in schinese.
        texts.Categories.Add(TextTable.Terms, [("Yes", ["Yes", "是"]), ("Long", ["Indeed, yes", "是"])]);
        resources.Add(TextTable.Path, texts.Write());
        resources.Add(AtlasIndex.Path, new AtlasIndex().Write());
        Canvas = Canvas.Create("canvas");
        // Taken last, so errors logged during setup do not count against the test.
        Errors = Log.ErrorCount;
    }

    public Canvas Canvas { get; }

    /// <summary>Errors logged before the test.</summary>
    public int Errors { get; }

    public GameObject Build(string xml, string name = "test")
    {
        Add(name, xml);
        var made = Layouts.Create(name, Canvas.Transform);
        App.Step();
        return made;
    }

    /// <summary>
    /// Replaces an earlier entry of the same name.
    /// </summary>
    public void Add(string name, string xml) => resources["UI/" + name] = Encoding.UTF8.GetBytes(xml);

    /// <summary>The area in window pixels, y down.</summary>
    public Rect PixelsOf(GameObject obj) => obj.GetComponent<UIRect>().Rect.Transform(obj.Transform.WorldMatrix).Transform(Canvas.ToPixels);

    public void Press(GameObject obj) => Press(PixelsOf(obj).Center);

    /// <summary>
    /// The button stays down until Release. Each of the two steps a frame, so press and release
    /// fall in separate frames.
    /// </summary>
    public static void Press(Vector2 at)
    {
        Input.SetMouse(at);
        Input.SetMouseButton(0, true);
        App.Step();
    }

    public static void Release()
    {
        Input.SetMouseButton(0, false);
        App.Step();
    }

    public void Click(GameObject obj)
    {
        Press(obj);
        Release();
    }

    public bool Exists(string path) => resources.ContainsKey(path);

    /// <summary>
    /// Gives null for an unknown path.
    /// </summary>
    public byte[] ReadBytes(string path) => resources.GetValueOrDefault(path);
}
