using System;
using System.Collections.Generic;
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

        Assert.True(silent.Count == 0, string.Join(", ", silent));

        void Expect(string what, PlayFmodSoundParam sound)
        {
            if (sound.IsEmpty)
            {
                silent.Add(what);
            }
        }
    }
}
