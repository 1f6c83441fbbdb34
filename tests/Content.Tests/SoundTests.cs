using System;
using System.IO;
using System.Linq;
using Gravenmoor.Content.Sounds;
using Xunit;
using Raylib = Raylib_cs.Raylib;

namespace Gravenmoor.Content.Tests;

public class SoundTests
{
    [Theory]
    [InlineData("sine", 440)]
    [InlineData("pluck", 440)]
    [InlineData("pluck", 987.8)]
    [InlineData("clay", 300)]
    public void NotesAreInTune(string wave, double pitch)
    {
        var part = new PartText { Wave = wave, Pitch = pitch.ToString(System.Globalization.CultureInfo.InvariantCulture), Time = 0.5f };
        var samples = Synthesizer.Render([part], 0, 0);
        Assert.InRange(Pitch(samples, pitch) / pitch, 0.995, 1.005);
    }

    [Fact]
    public void MusicRunsOnIntoItsStart()
    {
        // The last note is held beyond the end.
        var layer = new LayerText { Tracks = { new TrackText { Voice = "sine", Gain = 0.5f, Notes = ". . . . . . . a4" } } };
        var (left, _) = Music.Render(layer, 120, new Music.Form([layer]), 0);
        Assert.Equal(2 * Synthesizer.Rate, left.Length);
        Assert.Contains(left[..2000], sample => Math.Abs(sample) > 0.05f);
        Assert.True(Math.Abs(left[0] - left[^1]) < 0.05f);
    }

    /// <summary>A dull thud, a thin crack and a long chord: whoever writes a sound need not think of how loud it comes out.</summary>
    [Theory]
    [InlineData("sine", "140 > 60", 0.5f, null)]
    [InlineData("noise", "440", 0.06f, "2200")]
    [InlineData("bell", "880", 1.2f, null)]
    public void AllComeOutAlikeLoudAndWhole(string wave, string pitch, float time, string above)
    {
        var samples = Synthesizer.Render([new PartText { Wave = wave, Pitch = pitch, Time = time, Above = above, Gain = 0.2f }], 0, 0);
        Assert.InRange(Loudness.Of(samples) / Loudness.Level, 0.7f, 1.05f);
        Assert.DoesNotContain(samples, sample => Math.Abs(sample) > 0.95f);
    }

    /// <summary>A blow may have depth. In a sound that goes on and on it would cover all else.</summary>
    [Fact]
    public void AHumIsNoLouderThanAHiss()
    {
        var hum = Synthesizer.RenderLoop([new PartText { Pitch = "82", Time = 1, Fade = 0 }], 0, 0);
        var hiss = Synthesizer.RenderLoop([new PartText { Wave = "noise", Above = "900", Time = 1, Fade = 0 }], 0, 0);
        Assert.InRange(hum.Sum(sample => sample * sample) / hiss.Sum(sample => sample * sample), 0.5f, 2);
    }

    /// <summary>Each burst of noise leans to one side; the string must not, or it holds the loudspeaker there.</summary>
    [Theory]
    [InlineData(165)]
    [InlineData(330)]
    [InlineData(880)]
    public void PluckedStringsSwingAboutTheirMiddle(int pitch)
    {
        var samples = Synthesizer.Render([new PartText { Wave = "pluck", Pitch = $"{pitch}", Time = 1 }], 0, 0);
        Assert.InRange(samples.Average() / MathF.Sqrt(samples.Average(sample => sample * sample)), -0.02f, 0.02f);
    }

    [Fact]
    public void WhatLastsHasNoSeam()
    {
        var samples = Synthesizer.RenderLoop([new PartText { Pitch = "220", Time = 1, Fade = 0 }], 0, 0);
        var (step, most) = (Math.Abs(samples[0] - samples[^1]), 0f);
        for (var i = 1; i < samples.Length; i++)
        {
            most = Math.Max(most, Math.Abs(samples[i] - samples[i - 1]));
        }

        Assert.True(step <= most * 1.2f);
    }

    /// <summary>The game's sound library hears it as it was, to its odd end, and what noise there is lies too high for ears.</summary>
    [Fact]
    public unsafe void PackedMusicIsWhole()
    {
        var samples = new short[2 * 5533];
        for (var i = 0; i < samples.Length; i++)
        {
            samples[i] = (short)(i % 2 == 0 ? 30000 * Math.Sin(i * 0.02) : 9000 * Math.Sin(i * 0.11) + 4000 * Math.Sin(i * 0.3));
        }

        var file = new MemoryStream();
        PackedSound.Write(new BinaryWriter(file), samples, 2, Synthesizer.Rate);
        var heard = Raylib.LoadWaveFromMemory(".qoa", file.ToArray());
        Assert.Equal((5533u, 2u, (uint)Synthesizer.Rate), (heard.SampleCount, heard.Channels, heard.SampleRate));
        double noise = 0, answered = 0;
        for (var i = 2; i < samples.Length; i++)
        {
            double off = ((short*)heard.Data)[i] - samples[i], before = ((short*)heard.Data)[i - 2] - samples[i - 2];
            noise += off * off;
            answered -= off * before;
        }

        Assert.InRange(Math.Sqrt(noise / samples.Length), 0, 200);
        Assert.InRange(answered / noise, 0.3, 1);
        Raylib.UnloadWave(heard);
    }

    /// <summary>What begins in the middle of a hum clicked each time it came round.</summary>
    [Fact]
    public unsafe void PackedMusicHasNoSeam()
    {
        var samples = Enumerable.Range(0, 5250).Select(i => (short)(12000 * Math.Cos(i * 2 * Math.PI / 750))).ToArray();
        var file = new MemoryStream();
        PackedSound.Write(new BinaryWriter(file), samples, 1, Synthesizer.Rate);
        var heard = Raylib.LoadWaveFromMemory(".qoa", file.ToArray());
        Assert.All(Enumerable.Range(0, 40), i => Assert.InRange(((short*)heard.Data)[i] - samples[i], -60, 60));
        Raylib.UnloadWave(heard);
    }

    /// <summary>Who has no notes in a part rests, and who has fewer plays them again.</summary>
    [Fact]
    public void PartsComeInTheirOrder()
    {
        var tune = new TrackText { Notes = "a:\na4 b4\nb:\nc4 - - d4" };
        var beat = new TrackText { Notes = "b:\nk ." };
        var form = new Music.Form([new LayerText { Tracks = { tune, beat } }], "b a b");
        Assert.Equal("c4 - - d4 a4 b4 c4 - - d4", string.Join(' ', form.Write(tune)));
        Assert.Equal("k . k . . . k . k .", string.Join(' ', form.Write(beat)));
        Assert.Throws<FormatException>(() => new Music.Form([new LayerText { Tracks = { tune } }], "a c"));
    }

    [Fact]
    public void UnknownWordsAreNamed()
    {
        var layer = new LayerText { Tracks = { new TrackText { Notes = "a4 h9" } } };
        Assert.Contains("h9", Assert.Throws<FormatException>(() => Music.Render(layer, 120, new Music.Form([layer]), 0)).Message);
    }

    /// <summary>The frequency near the expected one at which the samples repeat best.</summary>
    private static double Pitch(float[] samples, double near)
    {
        var (best, most) = (0.0, double.MinValue);
        for (var pitch = near * 0.97; pitch < near * 1.03; pitch += near * 0.0005)
        {
            // Over several turns, so that a fraction of a sample tells.
            double lag = 8 * Synthesizer.Rate / pitch, sum = 0;
            var whole = (int)lag;
            for (var i = 2000; i < 8000; i++)
            {
                sum += samples[i] * (samples[i + whole] + (samples[i + whole + 1] - samples[i + whole]) * (lag - whole));
            }

            (best, most) = sum > most ? (pitch, sum) : (best, most);
        }

        return best;
    }
}
