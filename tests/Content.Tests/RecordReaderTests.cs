/*
 * Tests how YAML becomes typed records: the round trip through the serializer, the exactness of
 * fractions and the errors for what does not fit. The private Read parses a text in memory and
 * hands its first document to a RecordReader, whose faults gather in the context and come back
 * beside the record.
 */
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

        // Written and read as the base type PrefabData, so the stored form must tell which kind of
        // record it holds for the cast to work.
        var read = (PrefabDataMonster)ContentSerializer.Read<PrefabData>(ContentSerializer.Write<PrefabData>(record), "test");
        Assert.Equal(0.3f, read.attr.speed.AsFloat());
        // The same 0.3, once a speed and once a coordinate, must give the very same stored number.
        Assert.Equal(read.attr.speed, ((CircleCollider2DData)read.hurtBoxData).offset.y);
        Assert.Equal(PhysicsLayers.NameToLayer("HurtBox"), read.hurtBoxData.layer);
        Assert.Equal([3, 4], read.dropLists);
        // A zero that is written must come back as zero.
        Assert.Equal(0, read.vitality);
    }

    /// <summary>Every product of a share that should be whole is, whether it is given, taken away or compared.</summary>
    [Fact]
    public void SharesOfWholeNumbersAreWhole()
    {
        for (var percent = 1; percent < 100; percent++)
        {
            // The two fields merely carry a share and its negative. The format 00 keeps the
            // leading zero, so that 7 becomes 0.07 and not 0.7.
            var (record, _) = Read<PrefabDataMonster>($"attr: !MonsterAttribute {{ criticalRate: 0.{percent:00}, speed: -0.{percent:00} }}");
            var (share, less) = (record.attr.criticalRate, record.attr.speed);
            for (var all = 1; all <= 1000; all++)
            {
                // Only whole products are tested, such as 29% of 100. A share stored slightly off
                // could turn that 29 into 28 or 30 when it is made an integer.
                if (all * percent % 100 == 0)
                {
                    var part = all * percent / 100;
                    Assert.Equal((part, -part, all + part, all - part), ((all * share).AsInt(), (all * less).AsInt(), (all * (1 + share)).AsInt(), (all * (1 + less)).AsInt()));
                    Assert.Equal((part, all - part), (LSMath.WholeUp(all * share), LSMath.Whole(all * (1 - share))));
                    // The way back must be exact too: 29 of 100 gives the same stored share as the
                    // written 0.29.
                    Assert.Equal(share, LSMath.Share(part, all));
                }
            }
        }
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
        // The empty paths suffice because the text is given directly, and the name test.yaml
        // serves only to place the errors.
        var context = new ContentContext("", "");
        var yaml = new YamlStream();
        yaml.Load(new StringReader(text));
        var record = (T)new RecordReader(context, "test.yaml").Read(yaml.Documents[0].RootNode, typeof(T));
        return (record, context.Problems.ToArray());
    }
}
