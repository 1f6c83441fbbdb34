using System;
using System.Linq;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using PewterTools.Localization;
using Raylib_cs;
using Xunit;

namespace Brindlex.Tests;

public sealed class LocalPlayersTests : IDisposable
{
    private readonly Func<(int, int)> progress = ChapterDataManager.Instance.SavedProgress;
    private readonly UILobbyPanel lobby;
    private readonly JoystickController pad;

    public LocalPlayersTests()
    {
        App.Headless(1280, 720);
        GameComponents.Register();
        Layouts.Clear();
        ContentDatabases.LoadContent();
        GameInput.Configure();
        PlayerSaveData.Current = new PlayerSaveData { unlockHeroIndex = [0, 2], lastSelectIndex = 2 };
        pad = InputMap.Connect("pad");
        RewiredInputManager.Instance.Init();
        Steps(8);
        var made = Layouts.Create("Landscape/Local_Players", Canvas.Create("canvas").Transform);
        lobby = made.GetComponent<UILobbyPanel>();
        lobby.window.Show();
        Steps(8);
    }

    public void Dispose() => (PlayerSaveData.Current, ChapterDataManager.Instance.SavedProgress) = (new PlayerSaveData(), progress);

    [Fact]
    public void EachControllerSteersItsOwnSeatAndAllMustBeReady()
    {
        Press(KeyboardKey.Space);
        Press("A");
        Steps(30);
        Assert.Equal(["Hero/Hob.Name", "Hero/Hob.Name"], Heroes());

        // Nobody goes out with an agent who has not joined yet.
        Press("D-Pad Left");
        Press("A");
        Press(KeyboardKey.Enter);
        Assert.Equal(["Hero/Hob.Name", "Hero/Sedge.Name"], Heroes());
        Assert.False(lobby.startHint.ActiveSelf);
        Assert.Equal(Texts.Format("Menu_Seat_Holds", 2), lobby.waitingText.Text);
        Press("A");
        Press("D-Pad Right");
        Press("A");
        Assert.Equal((true, false), (lobby.startHint.ActiveSelf, lobby.waitingText.GameObject.ActiveSelf));

        // A ready player has to think again before he leaves.
        Press(KeyboardKey.Escape);
        Assert.False(lobby.Leave());

        // No menu stands behind the room here, so that the key asks whether to quit. What answers that is no choice.
        Press(KeyboardKey.Escape);
        Assert.Equal(2, Heroes().Length);
        Steps(30);
        Press(KeyboardKey.Escape);
        Assert.Equal(["Hero/Hob.Name"], Heroes());
    }

    [Fact]
    public void NobodyChangesHisMindWhileTheRunBegins()
    {
        Press("A");
        Steps(30);
        UIEvents.KeysWait = true;
        Press("A");
        Assert.False(lobby.SelectCharacter.Players[0].ready);

        UIEvents.KeysWait = false;
        Steps(30);
        Press("A");
        Assert.True(lobby.SelectCharacter.Players[0].ready);
    }

    [Fact]
    public void WhoOpensTheMapWithTheButtonThatChoosesIsReadyAllTheSame()
    {
        Press("A");
        Steps(30);
        InputMap.Player(0).GetMap(ControllerType.Joystick, pad.Id, "Default", "Default").OfAction("ShowMiniMap").First().ElementId = pad.Elements.First(static button => button.Name == "A").Id;
        Press("A");
        Assert.True(lobby.SelectCharacter.Players[0].ready);
    }

    [Fact]
    public void TheFirstPlayerLeadsToEveryPlanetThatHeHasReached()
    {
        ChapterDataManager.Instance.SavedProgress = static () => (2, 1);
        Press(KeyboardKey.Space);
        Press("A");
        Steps(30);
        Press(KeyboardKey.Tab);
        Assert.Equal(2, lobby.SelectCharacter.Chapter);
        Press("Back");
        Assert.Equal(2, lobby.SelectCharacter.Chapter);
        Press(KeyboardKey.Tab);
        Assert.Equal(1, lobby.SelectCharacter.Chapter);
    }

    [Fact]
    public void WhoHasWonTheLastChapterIsLedToNoneBehindIt()
    {
        ChapterDataManager.Instance.SavedProgress = static () => (GameConfig.ChapterCount + 1, 0);
        GameManager.Instance.GameStartPresetDataInstance.PresetChapter = 0;
        lobby.SelectCharacter.Enter();
        Assert.Equal(GameConfig.ChapterCount, lobby.SelectCharacter.Chapter);
        Press(KeyboardKey.Space);
        Steps(30);
        Press(KeyboardKey.Tab);
        Assert.Equal(1, lobby.SelectCharacter.Chapter);
    }

    [Fact]
    public void AgentsAreNamedInTheLanguageThatWasChosenSince()
    {
        (var lookup, Services.Text) = (Services.Text, new GameTextLookup());
        Press("A");
        var before = Heroes();
        LocalizationConfig.SetCurrentLanugae("japanese");
        try
        {
            Steps(2);
            Assert.NotEqual(before, Heroes());
        }
        finally
        {
            LocalizationConfig.SetCurrentLanugae("english");
            Services.Text = lookup;
        }
    }

    private string[] Heroes() => [.. lobby.seats.Where(static seat => seat.playerObj.ActiveSelf).Select(static seat => seat.heroNameText.Text)];

    private static void Press(KeyboardKey key)
    {
        Input.SetKey(key, true);
        Steps(2);
        Input.SetKey(key, false);
        Steps(2);
    }

    private void Press(string button)
    {
        var element = pad.Elements.First(item => item.Name == button).Id;
        pad.Simulate(element, 1);
        Steps(2);
        pad.Simulate(element, 0);
        Steps(2);
    }

    private static void Steps(int count)
    {
        for (var i = 0; i < count; i++)
        {
            App.Step();
        }
    }
}
