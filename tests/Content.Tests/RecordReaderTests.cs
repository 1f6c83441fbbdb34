using System.IO;
using System.Linq;
using GameLogic;
using Gravenmoor.Content;
using Gravenmoor.Content.Yaml;
using Lockstead;
using Xunit;
using YamlDotNet.RepresentationModel;

namespace Content.Tests;

public class RecordReaderTests
{
    [Fact]
    public void RecordsComeBackFromTheirStoredFormAsTheyWereWritten()
    {
        var (record, problems) = Read<PrefabDataMonster>("""
            attr: !MonsterAttribute { speed: 0.3, criticalRate: 0.29, criticalDamageRatio: 1 }
            hurtBoxData: !Circle { radius: .25, offset: [0, 0.3], layer: HurtBox }
            dropLists: [3, 4]
            vitality: 0
            """);
        Assert.Empty(problems);

        var read = (PrefabDataMonster)ContentSerializer.Read<PrefabData>(ContentSerializer.Write<PrefabData>(record), "test");
        Assert.Equal((FP)0.3m, read.attr.speed);
        Assert.Equal((FP)0.3m, ((CircleCollider2DData)read.hurtBoxData).offset.y);
        Assert.Equal(PhysicsLayers.NameToLayer("HurtBox"), read.hurtBoxData.layer);
        Assert.Equal([3, 4], read.dropLists);
        Assert.Equal(0, read.vitality);
        Assert.Equal(29, (read.attr.criticalRate * 100).AsInt());
    }

    [Theory]
    [InlineData("speeed: 3", "no field")]
    [InlineData("vitality: many", "is no Int32")]
    [InlineData("\nhurtBoxData: { radius: 1 }", "say which")]
    [InlineData("actorType: Dragon", "is no ActorType")]
    public void WhatDoesNotFitIsAnErrorWithItsLine(string yaml, string message)
    {
        var (_, problems) = Read<PrefabDataMonster>(yaml);
        var problem = Assert.Single(problems);
        Assert.Contains(message, problem);
        Assert.StartsWith($"test.yaml({yaml.Count(c => c == '\n') + 1}): error", problem);
    }

    private static (T record, string[] problems) Read<T>(string text)
    {
        var context = new ContentContext("", "");
        var yaml = new YamlStream();
        yaml.Load(new StringReader(text));
        var record = (T)new RecordReader(context, "test.yaml").Read(yaml.Documents[0].RootNode, typeof(T));
        return (record, context.Problems.ToArray());
    }
}
