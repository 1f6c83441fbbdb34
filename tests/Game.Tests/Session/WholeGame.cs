using System;
using System.Linq;
using System.Numerics;
using System.Threading;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using Logic.Tests.Support;
using pto;
using Xunit;

namespace Brindlex.Tests;

/// <summary>The whole game without a window. A test that fails leaves its run all the same, and says what was logged.</summary>
public abstract class WholeGame : IDisposable
{
    protected readonly HeardErrors errors = new();

    protected WholeGame()
    {
        App.Headless(720, 1280);

        // Tests come in any order. A screen that another one has opened would still be heard of: in a hall it takes the first lesson's place.
        OVEvent.ViewLayerEvent.ClearPendingInvoke();
        SaveManager.StoragePlatform = new Storage_Memory();
        GameManager.Instance.ResetData();

        // Whose battle counts as one of this device does not ask to join another, and who is in the title does not return there.
        (BattleData.playCount, BattleData.Instance.battleMode, Logic.gameMode) = (1, BattleMode.E_NONE, GameLogic.GameManager.GameMode.MainMenu);
        UIMainMenu.LeadsToHall = UIMainMenu.LeadsToSeats = UIMainMenu.IsCompany = false;

        // Other tests may have taken so long that the first frame seems to come after a sleep: who was in a run then finds it at rest.
        SceneChangeManager.Instance.ChangeSceneState(SceneState.InLoadingScene);
        GameInput.Configure();
        GameComponents.Register();
    }

    protected static GameLogic.GameManager Logic => GameLogic.GameManager.Instance;

    public void Dispose()
    {
        GameManager.Instance.ReturnToMainMenu(true);

        // A hall that stays would follow the accounts of all later tests, and take the places of their lessons. Some tests have opened nothing.
        if (Camera.Main != null)
        {
            Scenes.Open(GameScene.None);
            Step();
        }

        // What a run was given stays chosen for the next one.
        var preset = GameManager.Instance.GameStartPresetDataInstance;
        (preset.PresetChapter, preset.SelectedHeroIndex, preset.SelectedWeaponIndex) = (1, 0, 0);
        GameBuild.IsKeyboard = false;

        // Whoever has just put a run aside is not asked in the hall whether it goes on.
        GameManager.Instance.HasLeftForLater = false;
        Leave();
        errors.Dispose();
        errors.AssertNone();
    }

    /// <summary>What a test has made besides its run.</summary>
    protected virtual void Leave()
    {
    }

    protected static void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            App.Step(1 / 60f);
            if (ServiceNetworkManager.Instance.Service.IsWaiting)
            {
                // Frames go by faster than they do for players, who would wait for many seconds before the server counts as lost.
                Thread.Sleep(5);
            }
        }
    }

    protected static void PointAt(UIRect widget)
    {
        Input.SetMouse(Vector2.Transform(Vector2.Transform(widget.Rect.Center, widget.Transform.WorldMatrix), widget.GetComponentInParent<Canvas>().ToPixels));
        Step(2);
    }

    protected static void Click()
    {
        Input.SetMouseButton(0, true);
        Step(4);
        Input.SetMouseButton(0, false);
        Step(4);
    }

    protected static void StepUntil(Func<bool> done, string what)
    {
        var giveUp = DateTime.UtcNow.AddSeconds(ServerSession.Instance != null ? 60 : 0);
        for (var i = 0; (i < 5000 || DateTime.UtcNow < giveUp) && !done(); i++)
        {
            Step();
            if (ServerSession.Instance != null)
            {
                // The servers need time of their own.
                Thread.Sleep(1);
            }
        }

        Assert.True(done(), what + " did not come");
    }

    protected static void BeginRun(string battle)
    {
        Scenes.Begin();
        BattleStart.Run(battle, null);
        StepUntil(static () => !UIManager.Instance.IsShowingLoading, "the loading screen");
    }

    protected static Door OpenFirstDoor()
    {
        Services.BattleLink.Send(new CAwardTrigger { unitID = int.MaxValue });
        StepUntil(static () => Logic.allPlayers[0].Scene.doors.Any(static door => door.CurrentState == Door.DoorState.Open), "the first door");
        return Logic.allPlayers[0].Scene.doors.Find(static door => door.CurrentState == Door.DoorState.Open);
    }

    protected static void WithoutLine(Action doing)
    {
        Services.BattleLink.DisableSendFrame = true;
        doing();
        Step(5);
        Services.BattleLink.DisableSendFrame = false;
        Step(5);
    }
}
