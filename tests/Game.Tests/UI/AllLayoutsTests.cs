using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using Brindlex.UI;
using Common;
using Gravenmoor.Engine;
using Logic.Tests.Support;
using PewterTools.Localization;
using Quillon.General.UI;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Builds everything authored without a window; what is missing in it is listed with file and line.</summary>
public class AllLayoutsTests : IDisposable
{
    private readonly GameLogic.ITextLookup texts = GameLogic.Services.Text;

    public AllLayoutsTests()
    {
        App.Headless(1080, 1920);
        GameInput.Configure();
        GameComponents.Register();
        GameLogic.ContentDatabases.LoadContent();
        Layouts.Clear();

        // Keys would choose in what nobody has filled.
        Input.SetMouseButton(0, true);
        App.Step();
        Input.SetMouseButton(0, false);
        App.Step();
    }

    /// <summary>For whichever test comes next, also after a mistake.</summary>
    public void Dispose()
    {
        // The broad menu makes one.
        OpenHall.Close();
        GameLogic.Services.Text = texts;
        LocalizationConfig.SetCurrentLanugae("english");
    }

    [Fact]
    public void EveryLayoutFindsItsFieldsCallbacksArtSoundsAndTexts()
    {
        var canvas = Canvas.Create("canvas");
        Check("UI", name => Layouts.Create(name, canvas.Transform));
    }

    [Fact]
    public void WhatListensToThePointerCanBeMetByIt()
    {
        var canvas = Canvas.Create("canvas");
        var (listeners, graphics) = (new List<Component>(), new List<Graphic>());
        var deaf = new List<string>();
        Check("UI", name =>
        {
            var made = Layouts.Create(name, canvas.Transform);
            made.GetComponentsInChildren(listeners, true);
            foreach (var listener in listeners.FindAll(static component => component is IPointerEnter or IPointerDown or IPointerClick))
            {
                listener.GameObject.GetComponentsInChildren(graphics, true);
                if (!graphics.Exists(static graphic => graphic.Hits))
                {
                    deaf.Add($"{name} {listener.GameObject.Name} {listener.GetType().Name}");
                }
            }

            return made;
        });
        Assert.Empty(deaf);
    }

    /// <summary>A label or a price on a button is pressed like the button, also where it sticks out.</summary>
    [Theory]
    [InlineData("Portrait_UI_Prefabs", 1080, 1920)]
    [InlineData("Landscape", 1920, 1080)]
    public void WhatIsSeenOnAControlHearsItsClicks(string folder, int width, int height)
    {
        App.Headless(width, height);
        GameInput.Configure();
        var canvas = Canvas.Create("canvas");
        canvas.Design = new Vector2(width, height);
        var (controls, graphics, deaf) = (new List<Selectable>(), new List<Graphic>(), new HashSet<string>());
        Check("UI/" + folder, name =>
        {
            var made = Layouts.Create(folder + "/" + name, canvas.Transform);
            made.GetComponent<UIWindow>()?.Show();
            made.Send<ISampled>(static screen => screen.ShowSample());
            App.Step(1);
            made.GetComponentsInChildren(controls);
            made.GetComponentsInChildren(graphics);
            foreach (var graphic in graphics.Where(static graphic => graphic is ClayPanel or Label { Text: not "" }))
            {
                var area = graphic.Covers(graphic.GetComponent<UIRect>().Rect);
                foreach (var height in new[] { 0.3f, 0.7f })
                {
                    var place = graphic.Transform.TransformPoint(area.Min + area.Size * new Vector2(0.5f, height));
                    var isOnControl = graphic.GetComponentInParent<Selectable>() != null ? !IsScrolledAway(graphic, place) : controls.Exists(control => Covers(control, place) && !IsScrolledAway(control, place) && !ClosesWindow(control));
                    if (isOnControl && UIFinder.ControlAt(Vector2.Transform(place, canvas.ToPixels)) == null)
                    {
                        deaf.Add($"{name}: {graphic.GameObject.Name} {(graphic as Label)?.Text}");
                    }
                }
            }

            return made;
        });
        Assert.True(deaf.Count == 0, string.Join('\n', deaf));

        static bool Covers(Component widget, Vector2 place) => widget.GetComponent<UIRect>().Rect.Contains(widget.Transform.InverseTransformPoint(place));
        static bool IsScrolledAway(Component widget, Vector2 place) => widget.GetComponentInParent<Mask>() is { } view && !Covers(view, place);

        // From behind it.
        static bool ClosesWindow(Selectable control) => control.GetComponent<UIRect>().Rect.Width > 900;
    }

    /// <summary>Who shoots with the mouse aims at what stands behind it.</summary>
    [Theory]
    [InlineData("IG_BattlePanel")]
    [InlineData("IG_Pickup_Panel")]
    [InlineData("InGame_Boss_Portal_UI")]
    [InlineData("InGame_Rift_Tip_UI")]
    [InlineData("Tutorial_Menu", "tipRootObj")]
    public void WhatIsToldDuringAFightTakesNoClick(string window, string part = null)
    {
        var canvas = Canvas.Create("canvas");
        var graphics = new List<Graphic>();
        foreach (var folder in new[] { "Portrait_UI_Prefabs/", "Landscape/" })
        {
            var made = Layouts.Create(folder + window, canvas.Transform);
            (part == null ? made : made.Transform.FindDeep(part).GameObject).GetComponentsInChildren(graphics, true);
            Assert.Empty(graphics.FindAll(static graphic => graphic.Hits && TakesClicks(graphic)).Select(graphic => folder + graphic.GameObject.Name));
        }

        static bool TakesClicks(Graphic graphic)
        {
            for (var at = graphic.Transform; at != null; at = at.Parent)
            {
                if (at.GameObject.GetComponent<UIGroup>() is { Hits: false } || at.GameObject.GetComponent<NoOverDrawImage>() is { Clicks: false } || at.GameObject.Components.Any(static component => component is IPointerClick))
                {
                    return false;
                }
            }

            return true;
        }
    }

    /// <summary>On a screen of 1920 x 1080 the upright window is 558 pixels wide, and there whatever one chooses by has to be read.</summary>
    [Theory]
    [InlineData("english")]
    [InlineData("schinese")]
    [InlineData("japanese")]
    public void LettersOfUprightScreensHaveTwelvePixels(string language)
    {
        GameLogic.Services.Text = new GameTextLookup();
        LocalizationConfig.SetCurrentLanugae(language);
        var canvas = Canvas.Create("canvas");
        var small = new HashSet<string>();
        Check("UI/Portrait_UI_Prefabs", name =>
        {
            var made = Layouts.Create("Portrait_UI_Prefabs/" + name, canvas.Transform);
            made.GetComponent<UIWindow>()?.Show();
            made.Send<ISampled>(static screen => screen.ShowSample());
            App.Step(1);
            AddSmall(made, name);
            return made;
        });

        var chip = Layouts.Create("cells/chip_info", canvas.Transform);
        var gift = Layouts.Create("cells/first_gift", canvas.Transform);
        foreach (var id in GameLogic.UpgradeCardDatabase.Instance.objects.Keys.ToList())
        {
            chip.GetComponent<UIMobileChipInfo>().RefreshUI(GameLogic.UpgradeCardDatabase.Instance.Get(id));
            AddSmall(chip, $"chip {id}");
            gift.GetComponent<UIMobileInitialChipSlot>().Show(GameLogic.ObelisCardkSellData.DefaultCard(id, 0), 0, 0, true);
            AddSmall(gift, $"gift {id}");
        }

        Assert.True(small.Count == 0, string.Join('\n', small));

        void AddSmall(GameObject screen, string name)
        {
            var labels = new List<Label>();
            screen.GetComponentsInChildren(labels);
            foreach (var label in labels.Where(static label => label.Enabled && !string.IsNullOrWhiteSpace(label.Text)))
            {
                var unit = Vector2.Distance(label.Transform.TransformPoint(Vector2.Zero), label.Transform.TransformPoint(Vector2.UnitY));
                if (label.SmallestLetters * unit * 558 / Canvas.DesignWidth is < 12 and var pixels)
                {
                    small.Add($"{name} {pixels:0.0}: {label.GameObject.Name} {label.Text}");
                }
            }
        }
    }

    /// <summary>What is counted is seen where it is; a thing that has several reasons wears one badge for them. A place lights only the last badge that it is given.</summary>
    /// <param name="others">Have no door in that hall, or one that counts for itself.</param>
    [Theory]
    [InlineData("Portrait_UI_Prefabs")]
    [InlineData("Landscape", "root.afkaward", "root.mail", "root.friend.reward", "root.map.invite")]
    public void EveryBadgeOfTheHallIsWornBySomething(string folder, params string[] others)
    {
        GameLogic.PlayerSaveData.Current = new GameLogic.PlayerSaveData();
        RedDotManager.ReBuildNodeTree();
        var canvas = Canvas.Create("canvas");
        var places = new HashSet<string>();
        var badges = new List<UIMobileRedDotButton>();
        Check("UI/" + folder, name =>
        {
            var made = Layouts.Create(folder + "/" + name, canvas.Transform);
            made.GetComponent<UIWindowBase>()?.Init();
            App.Step();
            RedDotManager.Update();
            made.GetComponentsInChildren(badges, true);
            foreach (var path in badges.Select(static badge => badge.path).Where(static path => path.Length > 0))
            {
                Assert.True(places.Add(path) || path.Contains('*'), $"{name} takes the badge of {path} from another window");
            }

            return made;
        });
        var bare = RedDotManager.All.Where(place => place.Counts && !IsWorn(place) && (!IsWorn(place.ParentNode) || place.ParentNode.ChildNode.Values.Any(IsWorn)));
        Assert.Equal(others, bare.Select(static place => place.Path));
        RedDotManager.ClearAll();

        // A star stands for any one of its kind.
        bool IsWorn(RedDotNode place) => place.Entity != null || places.Contains(place.Path) || places.Contains(place.Path[..(place.Path.LastIndexOf('.') + 1)] + "*");
    }

    /// <summary>A function that the player is told of later has a door that is shut until then.</summary>
    [Fact]
    public void EveryFunctionThatOpensLaterHasItsDoor()
    {
        var canvas = Canvas.Create("canvas");
        var doors = new List<PortraitUIMoblieFunctionButton>();
        var found = new HashSet<Table.UnlockFunction>();
        Check("UI/Portrait_UI_Prefabs", name =>
        {
            var made = Layouts.Create("Portrait_UI_Prefabs/" + name, canvas.Transform);
            made.GetComponentsInChildren(doors, true);
            found.UnionWith(doors.ConvertAll(static door => door.function));
            return made;
        });
        // Whichever test came before.
        LocalizationConfig.SetCurrentLanugae("english");
        var functions = Table.FunctionUnlockManager.Instance.GetAllItem();
        Assert.Empty(functions.ConvertAll(static row => row.Type).Except(found));
        Assert.All(functions.FindAll(static row => row.Episode > 0), static row => Assert.Contains($"floor {row.Episode} of chapter {row.Chapter}", Table.TableLocalization.GetByLanguage(row.TipsKey, "english")));
    }

    [Fact]
    public void EveryStepOfALessonHasItsWords()
    {
        string[] onlyPointedAt = ["Lesson_Gacha_3", "Lesson_Gacha_4", "Lesson_Tower_2"];
        var lessons = TutorialConfigData.Instance.All.Where(static lesson => lesson.force != TutorialForce.P3).ToList();
        var words = lessons.SelectMany(static lesson => Enumerable.Range(1, lesson.stepNum).Select(step => $"Lesson_{lesson.tutorialStepType}_{step}")).Except(onlyPointedAt)
            .Concat(lessons.Where(static lesson => lesson.isDeath).Select(static lesson => "Death_Guide_" + lesson.deathType));
        Assert.All(words, static key => Assert.NotEqual(key, Texts.Get(key)));
    }

    /// <summary>A step that cannot be shown ends its lesson half-way.</summary>
    [Fact]
    public void EveryStepOfALessonCanBeShown()
    {
        var canvas = Canvas.Create("canvas");
        var steps = new List<PortraitMainMenuTutorialStep>();
        var lost = new List<string>();
        Check("UI/Portrait_UI_Prefabs", name =>
        {
            var made = Layouts.Create("Portrait_UI_Prefabs/" + name, canvas.Transform);
            made.GetComponentsInChildren(steps, true);
            foreach (var step in steps)
            {
                for (var node = step.Transform; node != canvas.Transform; node = node.Parent)
                {
                    node.GameObject.SetActive(true);
                }
            }

            App.Step();
            lost.AddRange(steps.SelectMany(static step => step.references.DefaultIfEmpty(step.tutorialReference)).Where(static step => !step.IsValid).Select(step => $"{name}: {step.stepType} {step.tutorialIndex}"));
            return made;
        });
        Assert.Empty(lost);
    }

    [Fact]
    public void EveryDisplayTemplateCanBeBuilt() => Check("Displays", static name => Templates.Load("Displays/" + name));

    private void Check(string folder, Func<string, GameObject> build)
    {
        var root = Path.Combine(((FolderResources)Resources.Source).Root, folder);
        var files = Directory.GetFiles(root, "*.bytes", SearchOption.AllDirectories);
        Assert.NotEmpty(files);
        using var problems = new HeardErrors();
        try
        {
            foreach (var file in files.Order())
            {
                var name = Path.ChangeExtension(Path.GetRelativePath(root, file), null).Replace('\\', '/');

                // "--window" opens it by itself, without what an earlier one has filled.
                GameLogic.PlayerSaveData.Current = new GameLogic.PlayerSaveData();
                var made = build(name);
                try
                {
                    made?.GetComponent<UIWindow>()?.Show();
                    made?.Send<ISampled>(static screen => screen.ShowSample());
                }
                catch (Exception e)
                {
                    // Often for want of what a mistake in the layout, told before, has left out.
                    Common.Log.Error($"{name}: {e.Message}");
                }

                App.Step();
                GameObject.Destroy(made);
            }
        }
        finally
        {
            GameLogic.PlayerSaveData.Current = new GameLogic.PlayerSaveData();
        }

        problems.AssertNone();
    }
}
