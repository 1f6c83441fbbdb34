using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Common;
using Gravenmoor.Engine;
using Quillon.General.UI;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Builds everything authored without a window; what is missing in it is listed with file and line.</summary>
public class AllLayoutsTests
{
    private readonly List<string> problems = [];

    public AllLayoutsTests()
    {
        App.Headless(1080, 1920);
        GameInput.Configure();
        GameComponents.Register();
        GameLogic.ContentDatabases.LoadContent();
        Layouts.Clear();
    }

    [Fact]
    public void EveryLayoutFindsItsFieldsCallbacksArtSoundsAndTexts()
    {
        var canvas = Canvas.Create("canvas");
        Check("UI", name => Layouts.Create(name, canvas.Transform));
    }

    [Fact]
    public void EveryDisplayTemplateCanBeBuilt() => Check("Displays", static name => Templates.Load("Displays/" + name));

    private void Check(string folder, Func<string, GameObject> build)
    {
        var root = Path.Combine(((FolderResources)Resources.Source).Root, folder);
        var files = Directory.GetFiles(root, "*.bytes", SearchOption.AllDirectories);
        Assert.NotEmpty(files);
        Log.MessageReceived += Listen;
        try
        {
            foreach (var file in files.Order())
            {
                var made = build(Path.ChangeExtension(Path.GetRelativePath(root, file), null).Replace('\\', '/'));
                if (made != null)
                {
                    made.GetComponent<UIWindow>()?.Show();
                    made.Send<ISampled>(static screen => screen.ShowSample());
                }

                App.Step();
                GameObject.Destroy(made);
            }
        }
        finally
        {
            Log.MessageReceived -= Listen;
            GameLogic.PlayerSaveData.Current = new GameLogic.PlayerSaveData();
        }

        Assert.True(problems.Count == 0, string.Join("\n", problems));
    }

    private void Listen(string message, string stack, LogType type)
    {
        if (type is not (LogType.Log or LogType.Warning))
        {
            problems.Add(type == LogType.Exception ? message + stack : message);
        }
    }
}
