using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using PewterTools.Audio;
using Xunit;

namespace Brindlex.Tests;

public sealed class AudioManagerTests : System.IDisposable
{
    private const string Coin = "event:/items/coin";
    private const string Fire = "event:/machines/fire";

    private static AudioManager Player => AudioManager.Instance;

    public AudioManagerTests() => App.Headless();

    public void Dispose() => Player.StopAllSound();

    [Fact]
    public void AFourthSoundOfAKindEndsTheFirst()
    {
        var sounds = Enumerable.Range(0, 4).Select(static i => Player.PlaySoundFX(new PlaySoundArgs(AudioMixerType.SoundFX, Coin, 1, is3D: i % 2 == 0))).ToArray();
        Assert.Equal([false, true, true, true], sounds.Select(static sound => sound.IsPlaying));

        Pass(2);
        Assert.Equal(0, Player.Playing);
    }

    [Theory]
    [InlineData(11.9f, false, true)]
    [InlineData(12, false, false)]
    [InlineData(12, true, true)]
    public void ASingleSoundOutOfReachIsNotBegun(float away, bool loops, bool plays)
    {
        var args = new PlaySoundArgs(AudioMixerType.Sound, Coin, 1, loops, true, Sound.Listener + new Vector2(away, 0));
        Assert.Equal(plays, Player.PlaySoundFX(args) != null);
    }

    [Fact]
    public void AThingIsHeardAsLongAsItIsThere()
    {
        var thing = new GameObject("oven");
        var fire = Player.PlaySoundFX(new PlaySoundArgs(AudioMixerType.SoundSceneItem, Fire, 1, true, true, followTarget: thing.Transform));
        Pass(9);
        Assert.True(fire.IsPlaying);

        GameObject.Destroy(thing);
        Pass(0.1f);
        Assert.False(fire.IsPlaying);
    }

    [Fact]
    public void AreasFadeIntoEachOther()
    {
        Player.PlayBGSoundByArea("hall");
        Player.PlayBGSoundByArea("hall");
        Assert.Equal(1, Player.Playing);
        Pass(3);

        Player.PlayBGSoundByArea("planet_1");
        Pass(1);
        Assert.Equal(2, Player.Playing);
        Pass(1.1f);
        Assert.Equal(1, Player.Playing);

        Player.PlayBGSoundByArea("nowhere");
        Pass(2.1f);
        Assert.Equal(0, Player.Playing);
    }

    [Fact]
    public void ClipsComeByTheirShares()
    {
        static AudioClipData Clip(string name, int share) => new() { clip = new PlayFmodSoundParam { name = name }, probability = share };
        var sounds = new AudioCollectionData { clips = [Clip("never", 0), Clip("often", 3), Clip("seldom", 1)] };
        var drawn = new Dictionary<string, int> { ["never"] = 0, ["often"] = 0, ["seldom"] = 0 };
        for (var i = 0; i < 4000; i++)
        {
            drawn[AudioManager.Draw(sounds).Clip]++;
        }

        Assert.Equal(0, drawn["never"]);
        Assert.InRange(drawn["often"], 2800, 3200);
        Assert.Null(AudioManager.Draw(new AudioCollectionData { clips = [Clip("never", 0)] }).Clip);
    }

    private static void Pass(float seconds)
    {
        for (var passed = 0f; passed < seconds; passed += 0.1f)
        {
            App.Step(0.1f);
        }
    }
}
