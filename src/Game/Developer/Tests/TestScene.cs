using System;
using System.Collections.Generic;
using System.IO;
using System.Xml;
using System.Xml.Linq;
using Common;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>
/// Components that drive a battle for developers, and act only while they are placed: by the panel, or with their values by
/// "TestScene.xml" among the player's files, which is written like a display.
/// </summary>
public static class TestScene
{
    private const string FileName = "TestScene.xml";

    private static readonly Dictionary<string, Component> placed = [];

    private static readonly Dictionary<string, Func<GameObject, Component>> kinds = new()
    {
        [nameof(ChangeSceneTest)] = static place => place.AddComponent<ChangeSceneTest>(),
        [nameof(TestSceneManager)] = static place => place.AddComponent<TestSceneManager>(),
        [nameof(SpawnMonsterTest)] = static place => place.AddComponent<SpawnMonsterTest>(),
        [nameof(RoomFlowTest)] = static place => place.AddComponent<RoomFlowTest>(),
    };

    public static IEnumerable<string> Names => kinds.Keys;

    public static void Begin()
    {
        var file = Path.Combine(GameDevConfig.DataFolder, FileName);
        if (!File.Exists(file))
        {
            return;
        }

        try
        {
            foreach (var component in TemplateReader.Read(XDocument.Load(file, LoadOptions.SetLineInfo).Root, file).Components)
            {
                placed[component.GetType().Name] = component;
            }
        }
        catch (Exception e) when (e is XmlException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"{file}: {e.Message}");
        }
    }

    public static bool IsPlaced(string name) => placed.GetValueOrDefault(name).IsAlive();

    public static void Place(string name, bool on)
    {
        if (on == IsPlaced(name))
        {
            return;
        }

        if (on)
        {
            placed[name] = kinds[name](new GameObject(name));
        }
        else
        {
            GameObject.Destroy(placed[name]);
        }
    }
}
