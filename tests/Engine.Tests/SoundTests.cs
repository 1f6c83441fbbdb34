/*
 * Checks which sounds are heard, for how long, and how far loud ones push back the rest. The
 * constructor fills the SoundBank with a few events and serves a silent one-second wave for each
 * sample, so a test knows when a sound must have ended. Time passes only in App.Step. Both the
 * bank and the resource source are shared by the process, so Dispose puts back the source and
 * clears the bank. Sound.Playing and the two Room values are what most tests read.
 */
using System.Collections.Generic;
using System.Numerics;
using Common;
using Xunit;

namespace Gravenmoor.Engine.Tests;

public sealed class SoundTests : System.IDisposable
{
    private readonly IResourceSource before = Resources.Source;

    public SoundTests()
    {
        App.Headless();
        Resources.Source = new OneSecondOfSilence();
        // Each event isolates one rule: shot has a small Voices and a Gap, noise many voices,
        // warning Matters, bang a Distance, and saw and music loop.
        SoundBank.Set(new Dictionary<string, SoundEvent>
        {
            ["event:/shot"] = new() { Bus = "bus:/Sounds/weapon", Samples = ["shot"], Voices = 2, Gap = 0.1f },
            ["event:/noise"] = new() { Bus = "bus:/Sounds/weapon", Samples = ["noise"], Voices = 9, Gap = 0, Volume = 0.5f },
            ["event:/warning"] = new() { Bus = "bus:/Sounds/creeps", Samples = ["warning"], Matters = true },
            ["event:/bang"] = new() { Bus = "bus:/Sounds/weapon", Samples = ["bang"], Distance = 10 },
            ["event:/saw"] = new() { Bus = "bus:/Sounds/traps", Samples = ["saw"], Loop = true },
            ["event:/music"] = new() { Bus = "bus:/Music", Samples = ["music"], Loop = true },
        });
    }

    public void Dispose()
    {
        Resources.Source = before;
        SoundBank.Set(null);
    }

    [Fact]
    public void ABurstOfOneSoundStaysWithinItsVoices()
    {
        Sound.Play("event:/shot");
        // No time has passed since the first, so the Gap of 0.1 refuses it.
        Sound.Play("event:/shot");
        Assert.Equal(1, Sound.Playing);
        for (var i = 0; i < 5; i++)
        {
            // 0.15 is longer than the gap, so the gap refuses none of these. The sounds last a
            // second and would overlap, and only the limit of two voices keeps the count down.
            App.Step(0.15f);
            Sound.Play("event:/shot");
        }

        Assert.Equal(2, Sound.Playing);
        // 1.2 seconds in all, enough for the last one-second sound to end.
        for (var i = 0; i < 6; i++)
        {
            App.Step(0.2f);
        }

        Assert.Equal(0, Sound.Playing);
    }

    [Fact]
    public void OfSeveralAtOnceTheNearestIsHeard()
    {
        Sound.Play("event:/bang", new Vector2(9.9f, 0));
        // The loudest comes between two that are almost out of reach at 9.9 of 10. It has to win
        // whether it is asked for after a faint one or before.
        Sound.Play("event:/bang");
        Sound.Play("event:/bang", new Vector2(9.9f, 0));
        Assert.Equal(1, Sound.Playing);
        App.Step(0.01f);
        App.Step(0.01f);

        // It is loud enough for others to step aside.
        Assert.InRange(Sound.RoomForOthers, 0.7f, 0.95f);
    }

    [Fact]
    public void HandlesTurnInvalidWithTheirSound()
    {
        var music = Sound.Create("event:/music");
        music.Start();
        App.Step(0.2f);
        // A second handle to the same sound, which must notice the end although Stop and Release
        // are called on the other.
        var copy = music;
        music.Stop();
        music.Release();
        // Stop without an argument lets the sound fade, so it is still playing here and gone a
        // second later.
        Assert.True(copy.IsPlaying);
        for (var i = 0; i < 5; i++)
        {
            App.Step(0.2f);
        }

        Assert.False(copy.IsValid);
        Sound.Play("event:/shot");
        // The stale handle must not stop the shot, which may have taken the place of the music.
        copy.Stop(false);
        Assert.Equal(1, Sound.Playing);
        Assert.False(Sound.Create("event:/none").IsValid);
    }

    [Fact]
    public void APausedBusHoldsItsSoundsAndTheirTime()
    {
        Sound.Play("event:/shot");
        // The pause is set on the parent bus and holds the shot on the weapon bus below it. Two
        // seconds pass, twice the length of the sound.
        SoundBus.Get("bus:/Sounds").Paused = true;
        for (var i = 0; i < 10; i++)
        {
            App.Step(0.2f);
        }

        Assert.Equal(1, Sound.Playing);
        SoundBus.Get("bus:/Sounds").Paused = false;
        App.Step(0.2f);
        // Still playing after a further 0.2, so its own time stood still during the pause.
        Assert.Equal(1, Sound.Playing);
        SoundBus.Get("bus:/Sounds").StopAll();
        Assert.Equal(0, Sound.Playing);
    }

    [Fact]
    public void MuchAtOnceMakesRoomForWhatMatters()
    {
        Sound.Play("event:/noise");
        App.Step();
        App.Step();
        Assert.Equal(1, Sound.RoomForOthers);
        // With the one above these make nine, the full number of voices for this event.
        for (var i = 0; i < 8; i++)
        {
            Sound.Play("event:/noise");
        }

        App.Step();
        App.Step();
        var full = Sound.RoomForOthers;
        Assert.InRange(full, 0.3f, 0.7f);
        Sound.Play("event:/warning");
        App.Step();
        App.Step();
        Assert.True(Sound.RoomForOthers < full);
        // What matters pushes back other sounds and the music alike.
        Assert.Equal(Sound.RoomForOthers, Sound.RoomForMusic);
        SoundBus.Get("bus:/Sounds").Volume = 0;
        // Silent sounds need no room, and this shows at once, without a step.
        Assert.Equal(1, Sound.RoomForMusic);
        SoundBus.Get("bus:/Sounds").Volume = 1;
        Steps(15);
        Assert.Equal(1, Sound.RoomForOthers);
    }

    /// <summary>Nobody could stop it any more.</summary>
    [Fact]
    public void WhatLastsFadesWhenItsOwnerLetsItGo()
    {
        var saw = Sound.Create("event:/saw");
        saw.Start();
        // Three seconds, well past the end of the one-second sample, so only the loop keeps it
        // going.
        Steps(15);
        Assert.True(saw.IsPlaying);
        saw.Release();
        Steps(5);
        Assert.Equal(0, Sound.Playing);
    }

    /// <summary>A trap that rests, and is left behind so.</summary>
    [Fact]
    public void WhatIsHeldLeavesItsPlaceToOthersAndEndsAtOnce()
    {
        var saw = Sound.Create("event:/saw");
        saw.Start();
        Steps(2);
        Assert.True(Sound.RoomForOthers < 1);
        // A held sound gives its room back but still exists, so the handle can stop it.
        saw.SetPaused(true);
        Steps(4);
        Assert.Equal(1, Sound.RoomForOthers);
        // Nothing can be heard fading here, so the count is 0 without a step, unlike with the
        // music above.
        saw.Stop();
        Assert.Equal(0, Sound.Playing);
    }

    /// <summary>Each a fifth of a second.</summary>
    private static void Steps(int count)
    {
        for (var i = 0; i < count; i++)
        {
            App.Step(0.2f);
        }
    }

    private sealed class OneSecondOfSilence : IResourceSource
    {
        public bool Exists(string path) => true;

        public byte[] ReadBytes(string path)
        {
            var wave = new byte[44 + 1000];
            // In a WAV header the byte rate stands at offset 28. With 1000 bytes a second and 1000
            // bytes after the 44 of the header, the sound lasts one second.
            System.BitConverter.TryWriteBytes(System.MemoryExtensions.AsSpan(wave, 28), 1000);
            return wave;
        }
    }
}
