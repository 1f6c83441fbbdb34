using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Runtime.InteropServices;
using System.Text.RegularExpressions;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Over all content: what acts is heard.</summary>
public class SoundsOfContentTests
{
    [Fact]
    public void WhoeverActsIsHeard()
    {
        App.Headless();
        ContentDatabases.LoadContent();
        AllAudioCollection.Init(Resources.ReadBytes(AllAudioCollection.resPath));
        var audio = AllAudioCollection.Instance;
        var silent = new List<string>();
        foreach (var id in MonsterDatabase.Instance.objects.Keys)
        {
            Expect($"monster {id}", audio.monster.GetValueOrDefault(id).hurt);
        }

        foreach (var id in LaserDatabase.Instance.objects.Keys)
        {
            Expect($"laser {id}", audio.laser.GetValueOrDefault(id).startPoint);
        }

        foreach (var id in ProjectileDatabase.Instance.objects.Keys)
        {
            // What has no picture is only a burst, and its effect speaks.
            if (ProjectileDatabase.Instance.Get(id).displayPath?.EndsWith("/none", StringComparison.Ordinal) == false)
            {
                Expect($"shot {id}", audio.projectile.GetValueOrDefault(id).start);
            }
        }

        foreach (var template in ContentSerializer.Read<AllPrefabData>(Resources.ReadBytes(PrefabDataManager.ResourcePath), "").prefabs.Values)
        {
            // Common monsters bring no music with them.
            foreach (var field in template.GetType().GetFields().Where(field => field.FieldType == typeof(PlayFmodSoundParam) && field.Name != "bgm"))
            {
                Expect($"{template.prefabName}, {field.Name}", (PlayFmodSoundParam)field.GetValue(template));
            }
        }

        Assert.True(silent.Count == 0, string.Join(", ", silent));

        void Expect(string what, PlayFmodSoundParam sound)
        {
            if (sound.IsEmpty)
            {
                silent.Add(what);
            }
        }
    }

    /// <summary>Nothing lies in content/sounds that no one hears: content or the game's own defaults name it.</summary>
    [Fact]
    public void EverySoundIsPlayedBySomething()
    {
        var root = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(root, "content", "sounds")))
        {
            root = Path.GetDirectoryName(root);
        }

        var sounds = Path.Combine(root, "content", "sounds");
        var named = new HashSet<string>();
        foreach (var file in Directory.EnumerateFiles(Path.Combine(root, "content"), "*.*", SearchOption.AllDirectories)
            .Concat(Directory.EnumerateFiles(Path.Combine(root, "src", "Game"), "*.cs", SearchOption.AllDirectories)))
        {
            if (!file.StartsWith(sounds, StringComparison.Ordinal) && Path.GetExtension(file) is ".yaml" or ".xml" or ".cs")
            {
                named.UnionWith(Regex.Matches(File.ReadAllText(file), "[a-z_]+/[a-z_0-9]+").Select(match => match.Value));
            }
        }

        // The last number of a row may be counted in code.
        Assert.DoesNotContain(
            Directory.EnumerateFiles(sounds, "*.yaml", SearchOption.AllDirectories).Select(file => Path.GetRelativePath(sounds, Path.ChangeExtension(file, null)).Replace('\\', '/')),
            sound => !named.Contains(sound) && !named.Contains(sound.TrimEnd([.. "0123456789"])));
    }

    /// <summary>With the eyes shut one can tell what threatens from what is won, and both from the buttons: by how bright it sounds, in Hertz.</summary>
    [Theory]
    [InlineData(0, 520, "creeps/warn", "boss/roar", "player/hurt", "machines/calls", "traps/dark_bomb_last")]
    [InlineData(560, 960, "ui/button", "ui/back", "ui/window", "ui/tick")]
    [InlineData(960, 4000, "ui/reward", "ui/upgrade", "ui/level_up", "items/coin", "items/pick_up", "player/heal")]
    public void DangerButtonsAndGainSoundApart(float from, float to, params string[] sounds)
    {
        foreach (var sound in sounds)
        {
            var samples = MemoryMarshal.Cast<byte, short>(Resources.ReadBytes($"Sounds/{sound}_1.wav").AsSpan(44));
            double all = 0, changes = 0;
            for (var i = 1; i < samples.Length; i++)
            {
                all += (double)samples[i] * samples[i];
                changes += Math.Pow(samples[i] - samples[i - 1], 2);
            }

            Assert.InRange(Math.Sqrt(changes / all) * 44100 / Math.Tau, from, to);
        }
    }
}
