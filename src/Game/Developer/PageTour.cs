using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using PewterTools.Localization;
using Quillon.General.UI;

namespace Brindlex;

/// <summary>
/// A picture of every page of the hall and every window of a run, in each language, with an account that owns everything:
/// "--pages FOLDER". tools/page-sheets lays them side by side for several shapes of window.
/// </summary>
public sealed class PageTour : Component
{
    /// <summary>The account is asked for, and the hall opens anew with it.</summary>
    private const int FramesToSettle = 60;
    private const string Layouts = "UI/Portrait_UI_Prefabs";

    private static readonly string[] languages = ["english", "schinese", "tchinese", "japanese"];

    /// <summary>The bars are on every page, and the others cover all that follows.</summary>
    private static readonly string[] left = ["MP_TopBar", "MP_BottomBar", "Disconnect_Panel"];

    private readonly Queue<(string Language, string Page)> open = [];
    private string folder;
    private int wait;
    private bool isRich;
    private string page;
    private string language;

    /// <param name="only">Languages and parts of pages' names, with commas between; nothing for all.</param>
    public static void Begin(string folder, string only)
    {
        Directory.CreateDirectory(folder);
        var tour = new GameObject("page tour").AddComponent<PageTour>();
        tour.folder = folder;
        var words = only?.Split(',') ?? [];
        var parts = words.Except(languages).ToArray();
        var names = Directory.GetFiles(Path.Combine(((FolderResources)Resources.Source).Root, Layouts)).Select(Path.GetFileNameWithoutExtension).Except(left)
            .Where(name => parts.Length == 0 || parts.Any(name.Contains)).Order(StringComparer.Ordinal).ToArray();
        foreach (var language in languages.Where(language => words.Length == parts.Length || words.Contains(language)))
        {
            Array.ForEach(names, name => tour.open.Enqueue((language, name)));
        }

        Log.MessageReceived += (message, _, type) =>
        {
            if (type is LogType.Error or LogType.Exception)
            {
                Console.WriteLine($"{tour.page} {tour.language}: {message.Split('\n')[0]}");
            }
        };
    }

    protected override void Update()
    {
        if (Scenes.Current != GameScene.Hall || PortailtHallUIManager.instance is not { playerDataGeted: true } hall || --wait > 0)
        {
            return;
        }

        if (!isRich)
        {
            DebugCommands.ToServer("everything");
            (isRich, wait) = (true, FramesToSettle);
        }
        else if (page != null)
        {
            while (hall.SubPageCount > 0)
            {
                hall.Back(false);
            }

            page = null;
            wait = 2;
        }
        else if (!open.TryPeek(out var next))
        {
            App.Quit();
        }
        else if (next.Language != language)
        {
            language = next.Language;
            LocalizationConfig.SetCurrentLanugae(language);
            wait = FramesToSettle;
            Scenes.Open(GameScene.Hall);
        }
        else
        {
            page = open.Dequeue().Page;
            App.TakeShot(Path.Combine(folder, $"{page}_{language}_{App.Width}x{App.Height}.png"), App.FramesBeforeShot);
            wait = App.FramesBeforeShot + 1;
            var window = hall.CreateWindowSync<UIWindowBase>(page, true);
            hall.InternalShow(window);
            if (window.window.windowType == WindowType.SubPage)
            {
                window.GameObject.Send<ISampled>(static screen => screen.ShowSample());
            }
        }
    }
}
