/*
 * Turns tracks written as words, one word to a step, into the left and right samples of a loop. A
 * Form first settles how many steps the piece has, from the layers it is given. Render then lets
 * Play write out each track through Form.Write and strike its words through Strike and Voice into
 * a buffer of its own, which is panned and summed. Held tones that run past the end are added at
 * the start, and the room is laid over the finished sums. An unknown note, drum or part ends in a
 * FormatException.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Gravenmoor.Content.Sounds;

/// <summary>Plays written notes into a loop whose end runs on into its start.</summary>
public static class Music
{
    /// <summary>
    /// Half tones above c, the zero from which Hertz counts.
    /// </summary>
    private static readonly Dictionary<char, int> tones = new() { ['c'] = 0, ['d'] = 2, ['e'] = 4, ['f'] = 5, ['g'] = 7, ['a'] = 9, ['b'] = 11 };

    private static readonly Dictionary<string, PartText[]> drums = new()
    {
        ["k"] = [new() { Wave = "sine", Pitch = "130 > 48", Time = 0.32f, Fade = 2, Gain = 1 }],
        ["s"] =
        [
            new() { Wave = "noise", Time = 0.16f, Fade = 3, Below = "5200", Above = "700", Gain = 0.55f },
            new() { Wave = "clay", Pitch = "210", Time = 0.12f, Fade = 3, Gain = 0.4f },
        ],
        ["h"] = [new() { Wave = "noise", Time = 0.05f, Fade = 4, Above = "6000", Gain = 0.3f }],
        ["t"] = [new() { Wave = "clay", Pitch = "520", Time = 0.14f, Fade = 3, Gain = 0.4f }],
    };

    /// <summary>Left and right samples of one layer.</summary>
    public static (float[] Left, float[] Right) Render(LayerText layer, float tempo, Form form, float room)
    {
        var steps = form.Steps;
        // Seconds in a step, which is half a beat: a tempo of 120 gives 0.25.
        var step = 30 / tempo;
        var length = (int)(steps * step * Synthesizer.Rate);
        var (left, right) = (new float[length], new float[length]);
        foreach (var track in layer.Tracks)
        {
            var samples = new float[length];
            Play(samples, track, form, step);
            // The squares of the two shares add up to 1, so a track keeps its power wherever it
            // stands: Side 0 gives 0.707 to both, 1 gives all to the right. Outside -1 to 1 one of
            // the roots would be NaN.
            var (l, r) = (MathF.Sqrt((1 - track.Side) / 2), MathF.Sqrt((1 + track.Side) / 2));
            for (var i = 0; i < length; i++)
            {
                left[i] += samples[i] * l;
                right[i] += samples[i] * r;
            }
        }

        Room.Add(left, room, true);
        Room.Add(right, room * 0.9f, true);
        return (left, right);
    }

    /// <summary>The parts of a piece in the order in which they come, and how many steps each has.</summary>
    public sealed class Form
    {
        private readonly List<(string Part, int Steps)> parts;

        public Form(IEnumerable<LayerText> layers, string order = null)
        {
            var tracks = layers.SelectMany(layer => layer.Tracks).Select(Parts).ToList();
            // The longest track sets the length of a part: with 8 words in one and 3 in another it
            // has 8 steps. Without an order the only part is "", the words before any heading.
            parts = [.. (order ?? "").Split(' ').Select(part => (part, tracks.Max(track => track.GetValueOrDefault(part)?.Count ?? 0)))];
            Steps = parts.Sum(part => part.Steps);
            if (parts.Exists(part => part.Steps == 0))
            {
                // An empty part would add no time, so a misspelt name in the order would otherwise
                // go unnoticed.
                throw new FormatException($"there is no part \"{parts.Find(part => part.Steps == 0).Part}\"");
            }
        }

        public int Steps { get; }

        /// <summary>A track's words from the first step to the last.</summary>
        public List<string> Write(TrackText track)
        {
            var own = Parts(track);
            var words = new List<string>(Steps);
            foreach (var (part, steps) in parts)
            {
                var here = own.GetValueOrDefault(part);
                // A shorter track begins again within the part, so 3 words over 8 steps come as 1
                // 2 3 1 2 3 1 2. A track that lacks the part rests, which keeps all tracks in
                // step.
                words.AddRange(Enumerable.Range(0, steps).Select(i => here is { Count: > 0 } ? here[i % here.Count] : "."));
            }

            return words;
        }
    }

    private static Dictionary<string, List<string>> Parts(TrackText track)
    {
        var words = new List<string>();
        var parts = new Dictionary<string, List<string>> { [""] = words };
        foreach (var line in track.Notes.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            if (line.Trim() is [.. var name, ':'])
            {
                // Lines that follow go to this part. A heading that comes twice in a track drops
                // the words of the first.
                parts[name] = words = [];
                continue;
            }

            var here = line.Split(' ', StringSplitOptions.RemoveEmptyEntries).Where(word => word != "|").ToList();
            // A last word such as "x4" repeats its line: "c3 - x4" gives eight words.
            var times = here.Count > 0 && here[^1][0] == 'x' ? int.Parse(here[^1].AsSpan(1)) : 0;
            for (var i = 0; i < Math.Max(1, times); i++)
            {
                words.AddRange(times > 0 ? here.SkipLast(1) : here);
            }
        }

        return parts;
    }

    private static void Play(float[] into, TrackText track, Form form, float step)
    {
        var words = form.Write(track);
        // With a fixed seed the same notes sound the same in each run. The draws come in the order
        // of the notes, so one more of them changes all that follow.
        var random = new Random(5);
        var struck = new Dictionary<(string Word, int Held), float[]>();
        for (var i = 0; i < words.Count; i++)
        {
            var word = words[i];
            if (word is "." or "-")
            {
                continue;
            }

            var held = 1;
            // Looks on past the end, so a note on the last step may be held by dashes at the
            // start. The first condition stops it after one round.
            while (held < words.Count && words[(i + held) % words.Count] == "-")
            {
                held++;
            }

            // Off beats a little softer and nothing quite on time: people play this.
            var touch = (i % 2 == 0 ? 1 : 0.8f) * (0.92f + random.NextSingle() * 0.16f);
            var start = (int)((i * step + random.NextSingle() * 0.006f) * Synthesizer.Rate);
            var gain = track.Gain * touch;
            if (track.Voice is "drums" or "pluck")
            {
                // Each stroke has a noise of its own.
                Strike(into, start, track.Voice, word, held * step, gain, random);
                continue;
            }

            // Rendered once at full gain and then only scaled. The steps held belong to the key
            // because Voice shapes a tone by its time.
            if (!struck.TryGetValue((word, held), out var tone))
            {
                // As long as the longest part that Voice makes for these voices, 1.6 times the
                // held time or 0.9 s; if that grows there, this must too.
                tone = new float[(int)(Math.Max(0.9f, held * step * 1.6f) * Synthesizer.Rate) + 1];
                Strike(tone, 0, track.Voice, word, held * step, 1, random);
                struck.Add((word, held), tone);
            }

            for (var at = 0; at < tone.Length; at++)
            {
                into[(start + at) % into.Length] += tone[at] * gain;
            }
        }
    }

    private static void Strike(float[] into, int start, string voice, string word, float time, float gain, Random random)
    {
        // A chord is one word: "c3+e3+g3" strikes three notes at the same start.
        foreach (var part in word.Split('+').SelectMany(note => Voice(voice, note, time)))
        {
            part.Gain *= gain;
            Synthesizer.Add(into, start, part, 1, random, true);
        }
    }

    private static IEnumerable<PartText> Voice(string voice, string note, float time)
    {
        if (voice == "drums")
        {
            // Copied, because Strike multiplies the gain of what it gets: the shared table would
            // change with every stroke. A setting newly used in the table must be copied here too.
            return drums.TryGetValue(note, out var parts)
                ? parts.Select(part => new PartText
                {
                    Wave = part.Wave, Pitch = part.Pitch, Time = part.Time, Fade = part.Fade, Below = part.Below, Above = part.Above, Gain = part.Gain,
                })
                : throw new FormatException($"there is no drum \"{note}\"");
        }

        var pitch = Hertz(note);
        // The pad's two triangles lie 0.3 % below and above the pitch and beat slowly, at 220 Hz
        // about 1.3 times a second. A voice without a case of its own is taken as the name of a
        // wave.
        return voice switch
        {
            "pad" =>
            [
                Held("triangle", pitch * 0.997f), Held("triangle", pitch * 1.003f), Held("sine", pitch * 2, 0.25f),
            ],
            "bass" => [new PartText { Wave = "triangle", Pitch = Text(pitch), Time = time * 1.1f, Fade = 1.2f, Attack = 0.012f, Below = "900 > 300", Gain = 1 }],
            _ => [new PartText { Wave = voice, Pitch = Text(pitch), Time = Math.Max(time * 1.6f, 0.9f), Fade = voice == "pluck" ? 1.2f : 2.6f, Gain = 1, Below = "5000" }],
        };

        PartText Held(string wave, float hertz, float gain = 1) => new()
        {
            Wave = wave, Pitch = Text(hertz), Time = time * 1.35f, Attack = Math.Min(0.7f, time * 0.35f), Fade = 0.9f, Below = "1400", Gain = gain, Waver = "4.5 .002",
        };
    }

    /// <summary>
    /// Pitches are handed on as text, and some cultures would write a comma for the point.
    /// </summary>
    private static string Text(float value) => value.ToString(System.Globalization.CultureInfo.InvariantCulture);

    /// <summary>"a3", "c#4", "eb5".</summary>
    private static float Hertz(string note)
    {
        if (note.Length < 2 || !tones.TryGetValue(note[0], out var tone) || !int.TryParse(note[^1..], out var octave))
        {
            throw new FormatException($"there is no note \"{note}\"");
        }

        tone += note[1] == '#' ? 1 : note.Length > 2 && note[1] == 'b' ? -1 : 0;
        // Counted from a4, which is 440: "eb5" has tone 3, so (3 - 9) / 12 + 1 is half an octave
        // up, about 622 Hz.
        return 440 * MathF.Pow(2, (tone - 9) / 12f + octave - 4);
    }
}
