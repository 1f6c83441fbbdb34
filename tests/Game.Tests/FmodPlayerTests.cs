using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using Xunit;

namespace Brindlex.Tests;

public class FmodPlayerTests
{
    private static readonly PlayFmodSoundParam battle = new() { name = "event:/music/battle" };
    private static readonly PlayFmodSoundParam shot = new() { name = "event:/weapon/shot" };
    private static readonly PlayFmodSoundParam blade = new() { name = "event:/weapon/blade" };

    public FmodPlayerTests() => App.Headless();

    [Fact]
    public void TheSameMusicGoesOn()
    {
        FmodPlayer.PlayBGM(battle);
        var first = FmodPlayer.CurrentBGM;
        FmodPlayer.PlayBGM(battle);
        Assert.Equal(first, FmodPlayer.CurrentBGM);
        FmodPlayer.PlayBGM(default);
        Assert.False(FmodPlayer.CurrentBGM.IsValid);
    }

    [Theory]
    [InlineData(1, "music/battle")]
    [InlineData(2, "music/emberwaste")]
    [InlineData(3, "music/pale_rime")]
    [InlineData(4, "music/heartworks")]
    [InlineData(20001, "music/battle")]
    public void EachPlanetHasItsMusic(int chapter, string music)
    {
        ContentDatabases.LoadContent();
        GameLogic.GameManager.Instance.gameMode = GameLogic.GameManager.GameMode.SinglePlayer;
        LogicSceneChangeManager.Instance.Chapter = chapter;
        FmodPlayer.PlayBGMByCurrentLevel();
        Assert.Equal("event:/" + music, FmodPlayer.CurrentBGM.Path);
        FmodPlayer.StopBGM();
        LogicSceneChangeManager.Instance.Chapter = 1;
    }

    /// <summary>Either alone does not do: the hall after a run still has clicks to play. What lasts begins all the same, and ends there without fading into what follows.</summary>
    [Theory]
    [InlineData(false, false, 1)]
    [InlineData(true, false, 1)]
    [InlineData(false, true, 1)]
    [InlineData(true, true, 0)]
    public void NothingRattlesWhileTheBattleCatchesUpBehindTheLoadingScreen(bool chases, bool covered, int heard)
    {
        App.Headless(1080, 1920);
        GameComponents.Register();
        Layouts.Clear();
        ContentDatabases.LoadContent();
        GameLogic.GameManager.Instance.gameMode = GameLogic.GameManager.GameMode.SinglePlayer;
        UIManager.Instance.ShowNormalLoading(covered, null);
        GameLogic.GameManager.Instance.IsChaseFrame = chases;
        FmodPlayer.PlayEventOneShot(Vector3.Zero, shot);
        Assert.Equal(heard, Sound.Playing);
        Assert.Equal(heard == 1, FmodPlayer.PlayEvent(Vector3.Zero, blade).IsValid);
        var before = Sound.Playing;
        var lasting = FmodPlayer.PlayEvent(Vector3.Zero, new PlayFmodSoundParam { name = "event:/traps/flail" });
        Assert.Equal(before + 1, Sound.Playing);
        App.Step();
        lasting.DetachAndStopAudio();
        Assert.Equal(before + (covered ? 0 : 1), Sound.Playing);
        GameLogic.GameManager.Instance.IsChaseFrame = false;
    }

    /// <summary>As a button is; the page that sets it makes no sound.</summary>
    [Fact]
    public void ATappedToggleIsHeard()
    {
        ContentDatabases.LoadContent();
        var page = new GameObject("page");
        var toggle = page.AddComponent<Toggle>();
        Brindlex.UI.UIButtonSound.AttachButtonSound(page, false);
        var before = Sound.Playing;
        toggle.IsOn = true;
        Assert.Equal(before, Sound.Playing);
        page.SendSelf<IPointerClick>(static item => item.OnPointerClick(null));
        Assert.Equal((false, before + 1), (toggle.IsOn, Sound.Playing));
    }

    /// <summary>The blow lets a shot go that sounds like it, or the other way round.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatTwoCausesAskForAtOnceIsHeardOnce(bool blowFirst)
    {
        for (var i = 0; i < 2; i++)
        {
            if (blowFirst == (i == 0))
            {
                FmodPlayer.PlayEvent(Vector3.Zero, shot);
            }
            else
            {
                FmodPlayer.PlayEventOneShot(Vector3.Zero, shot);
            }
        }

        Assert.Equal(1, Sound.Playing);

        // What is begun anew in the frame of its beginning is heard once too.
        var door = FmodPlayer.PlayEvent(Vector3.Zero, blade);
        door.DetachAndStopAudio();
        FmodPlayer.PlayEvent(Vector3.Zero, blade);
        Assert.Equal(2, Sound.Playing);
    }

    [Fact]
    public void AnUnknownSoundIsNone() =>
        Assert.False(FmodPlayer.PlayEvent(Vector3.Zero, new PlayFmodSoundParam { name = "event:/none" }).IsValid);

    [Fact]
    public void MutedMeansBoth()
    {
        FmodPlayer.MuteAll = true;
        FmodPlayer.MuteMusic = false;
        Assert.False(FmodPlayer.MuteAll);
        FmodPlayer.MuteAll = false;
    }
}
