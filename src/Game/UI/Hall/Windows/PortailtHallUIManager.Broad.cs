using System.Linq;
using Brindlex.Table;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using purchase;
using Quillon.General.UI;

namespace Brindlex;

// On broad screens the pages of UIMainMenu lie below everything, and all windows of the hall open above them, one over the
// other. Those with a layout in content/ui/Landscape fill the screen; the others stand upright in its middle.
public sealed partial class PortailtHallUIManager
{
    private const string BroadFolder = "Landscape/";
    private const int stepWithEmbers = 3;

    private Canvas uprightCanvas;
    private Canvas flightsCanvas;

    /// <summary>The player's data is here.</summary>
    public static PortailtHallUIManager CreateBroad()
    {
        var canvas = Canvas.Create("hall windows", CanvasOrder + 1);
        canvas.Design = GameBuild.Landscape;
        var manager = canvas.GameObject.AddComponent<PortailtHallUIManager>();
        manager.canvasRoot = canvas.GameObject;
        manager.subPageCanvas = AddLayer(canvas, "windows");
        manager.uprightCanvas = Canvas.Create("upright hall windows", CanvasOrder + 1);
        manager.flightsCanvas = Canvas.Create("flights", CanvasOrder + 3);
        manager.flightsCanvas.Design = GameBuild.Landscape;
        Layouts.Create("Hall/flights", manager.flightsCanvas.Transform);
        RedDotManager.ReBuildNodeTree();
        if (ServiceNetworkManager.Instance.HasAccount)
        {
            MissionRequests.RequestMissionData();
        }

        manager.playerDataGeted = true;
        XLuaManager.Create(canvas.GameObject);
        return manager;
    }

    /// <summary>
    /// Upright halls begin with a lesson, which gives what an agent grows on. Here there is none, but after the first run the gift comes
    /// all the same. The lesson is done with then: it would promise the gift again to whoever plays upright later.
    /// </summary>
    public void GiveFirstEmbers()
    {
        var lesson = TutorialConfigData.Instance.P1;
        var hasPlayed = PlayerSaveData.Current.missionFailedTimes > 0 || ChapterDataManager.Instance.GetCurrentChapter() > 1;
        if (BrindlexConfig.Instance.skipIGTutorial || !ServiceNetworkManager.Instance.HasAccount || !hasPlayed || lesson.IsFinished)
        {
            return;
        }

        GameManager.Instance.StartTutorial(StepOf(stepWithEmbers), () => GameManager.Instance.FinishTutorial(StepOf(lesson.stepNum + 1), () =>
        {
            if (this.IsAlive() && GameManager.Instance.TakeStepItems() is { Count: > 0 } items)
            {
                news.Enqueue(() =>
                {
                    ShowAwardCongratulations([.. items.Select(static item => new ItemAttachment(item.Key, item.Value))], null, null, true);
                    UIManager.Instance.commonHint.ShowHint(Texts.Get("Lesson_MainMenu1_3"));
                });
                news.Enqueue(() => ShowAgentDetail(0));
                ShowNextNews();
            }
        }));

        TutorialFinishStep StepOf(int step) => new() { mainStep = (int)lesson.tutorialStepType, subStep = step };
    }

    public void CloseAll()
    {
        while (hallStack.Count > 0)
        {
            CloseTop();
        }
    }

    private static string PathOf(string name) => (IsBroad(name) ? BroadFolder : Folder) + name;

    private static bool IsBroad(string name) => GameBuild.IsKeyboard && Resources.Exists("UI/" + BroadFolder + name);

    private Transform BroadParent(string name) => IsBroad(name) ? subPageCanvas : uprightCanvas.Transform;

    /// <summary>The window opened last lies above, whichever shape it has.</summary>
    private void RaiseCanvas(UIWindow window)
    {
        if (GameBuild.IsKeyboard)
        {
            var isUpright = window.Transform.Parent == uprightCanvas.Transform;
            uprightCanvas.Order = CanvasOrder + (isUpright ? 2 : 1);
            canvasRoot.GetComponent<Canvas>().Order = CanvasOrder + (isUpright ? 1 : 2);
        }
    }

    private static void Focus(UIWindow window)
    {
        if (GameBuild.IsKeyboard)
        {
            UIEvents.SelectFirst(window.GameObject);
        }
    }
}
