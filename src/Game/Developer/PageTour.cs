using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Brindlex.UI;
using Common;
using Gravenmoor;
using Gravenmoor.Engine;
using PewterTools.Localization;
using Quillon.General.UI;

namespace Brindlex;

/// <summary>
/// A picture of every page of the hall and every window of a run, in each language, with an account that owns some of everything:
/// "--pages FOLDER". tools/page-sheets lays them side by side for several shapes of window.
/// </summary>
public sealed class PageTour : Component
{
    /// <summary>The account is asked for, and the hall opens anew with it.</summary>
    private const int FramesToSettle = 60;

    /// <summary>Until all of a page has appeared. Only the first and the last of them are drawn.</summary>
    private const int FramesToAppear = 24;
    private const string Layouts = "UI/Portrait_UI_Prefabs";

    private static readonly string[] languages = ["english", "schinese", "tchinese", "japanese"];

    /// <summary>The bars are on every page, the sign of whose turn it is belongs to others, and what is left covers all that follows.</summary>
    private static readonly string[] left = ["MP_TopBar", "MP_BottomBar", "turn", "Disconnect_Panel"];

    /// <summary>Pages that need more than to be shown; those with a sign at the end are further views of one.</summary>
    private static readonly Dictionary<string, Action<PortailtHallUIManager>> openers = new()
    {
        ["Agent_Agent_Detail_New"] = static hall => hall.ShowAgentDetail(0),
        ["Agent_Agent_Detail_New+relics"] = static hall => hall.ShowAgentDetail(1),
        ["Agent_Agent_Detail_New+mods"] = static hall => hall.ShowAgentDetail(2),
        ["Agent_Detail_Lite"] = static hall => hall.ShowAgentDetailLite(1),
        ["Agent_Story"] = static hall => hall.ShowAgentStoryPanel(0),
        ["LevelMap_New"] = static hall => hall.ShowPlaneDetail(new Planet(1)),
        ["Level_Infor_Page"] = static hall => hall.ShowLevelInfoDetail(1, 1),
        ["MP_LevelMap_Page"] = static hall => hall.ShowLevelMap(),
        ["MP_Lab_Page"] = static hall => hall.ShowLab(),
        ["MP_Friend_Page"] = static hall => hall.ShowFriendsPanel(),
        ["MP_Artifact"] = static hall => hall.ShowGachaPanel(),
        ["MP_Shop_Update"] = static hall => hall.ShowShopPanel(),
        ["MP_Shop_Update+cards"] = static hall => hall.ShowShopPanel(static shop => shop.ShowTab(1)),
        ["MP_Shop_Update+diamonds"] = static hall => hall.ShowShopPanel(static shop => shop.JumpToDiamondPos()),
        ["MP_Shop_Update+cassettes"] = static hall => hall.ShowShopPanel(static shop => shop.JumpToCassettePos()),
        ["MP_Tower"] = static hall => hall.ShowTowerPanel(),
        ["MP_Bag"] = static hall => hall.ShowBag(),
    };

    private readonly Queue<(string Language, string Page)> open = [];
    private readonly List<Label> labels = [];
    private string folder;
    private int wait;
    private bool isOpening;
    private string page;
    private string language;

    private string File => Path.Combine(folder, $"{page}_{language}_{App.Width}x{App.Height}.png");

    /// <param name="only">Languages and parts of pages' names, with commas between; nothing for all.</param>
    public static void Begin(string folder, string only)
    {
        Directory.CreateDirectory(folder);
        var tour = new GameObject("page tour").AddComponent<PageTour>();
        tour.folder = folder;
        var words = only?.Split(',') ?? [];
        var parts = words.Except(languages).ToArray();
        var names = Directory.GetFiles(Path.Combine(((FolderResources)Resources.Source).Root, Layouts)).Select(Path.GetFileNameWithoutExtension).Except(left).Union(openers.Keys)
            .Where(name => parts.Length == 0 || parts.Any(name.Contains)).Order(StringComparer.Ordinal).ToArray();
        if (names.Length == 0)
        {
            throw new CommandLineMistake($"--only {only}: no page has such a name");
        }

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

        if (isOpening)
        {
            TellCuts(hall);
            App.TakeShot(File, 1);
            (isOpening, wait) = (false, 3);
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
            // What lies behind the window is drawn now; this picture is replaced.
            page = open.Dequeue().Page;
            App.TakeShot(File);
            (isOpening, wait) = (true, FramesToAppear);
            if (openers.TryGetValue(page, out var opener))
            {
                opener(hall);
                return;
            }

            var window = hall.CreateWindowSync<UIWindowBase>(page, true);
            hall.InternalShow(window);
            if (window.window.windowType == WindowType.SubPage)
            {
                window.GameObject.Send<ISampled>(static screen => screen.ShowSample());
            }
        }
    }

    /// <summary>Texts that have no room are told on the terminal.</summary>
    private void TellCuts(PortailtHallUIManager hall)
    {
        hall.canvasRoot.GetComponentsInChildren(labels);
        foreach (var label in labels)
        {
            if (label.Text.Length > 0 && label.ShownText.Contains('…') && !label.Text.Contains('…'))
            {
                Tell("is cut", label);
            }
            else if (label.Text.Length > 0 && label.Style.Outline == 0 && SticksOut(label))
            {
                Tell("sticks out", label);
            }
        }

        void Tell(string fault, Label label) =>
            Console.WriteLine($"{page} {language} {App.Width}x{App.Height}: {label.GameObject.Name} {fault}: {label.ShownText.Replace('\n', ' ')}");
    }

    /// <summary>Whether a text reaches beyond the clay that it stands on. Letters with a rim may: they are badges.</summary>
    private static bool SticksOut(Label label)
    {
        var text = label.Covers(label.GetComponent<UIRect>().Rect);
        var holder = label.Transform.Parent;
        while (holder != null && holder.GameObject.GetComponent<ClayPanel>() == null)
        {
            holder = holder.Parent;
        }

        if (holder == null)
        {
            return false;
        }

        var clay = holder.GameObject.GetComponent<UIRect>().Rect;
        var middle = holder.InverseTransformPoint(label.Transform.TransformPoint(text.Center));
        return clay.Contains(middle)
            && (holder.InverseTransformPoint(label.Transform.TransformPoint(text.Min)).X < clay.X || holder.InverseTransformPoint(label.Transform.TransformPoint(text.Max)).X > clay.Max.X);
    }
}
