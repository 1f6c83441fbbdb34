using System.Collections.Generic;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using Xunit;

namespace Brindlex.Tests;

public class FmodPlayerTests
{
    private static readonly PlayFmodSoundParam battle = new() { name = "event:/music/battle" };
    private static readonly PlayFmodSoundParam shot = new() { name = "event:/weapon/shot" };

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

    [Fact]
    public void NothingRattlesWhileTheBattleCatchesUp()
    {
        FmodPlayer.SkipOneShots = true;
        FmodPlayer.PlayEventOneShot(Vector3.Zero, shot);
        Assert.Equal(0, Sound.Playing);
        Assert.True(FmodPlayer.PlayEvent(Vector3.Zero, shot).IsPlaying);
        FmodPlayer.SkipOneShots = false;
        Assert.False(FmodPlayer.PlayEvent(Vector3.Zero, new PlayFmodSoundParam { name = "event:/none" }).IsValid);
    }

    [Fact]
    public void MutedMeansBoth()
    {
        FmodPlayer.MuteAll = true;
        FmodPlayer.MuteMusic = false;
        Assert.False(FmodPlayer.MuteAll);
        FmodPlayer.MuteAll = false;
    }
}
