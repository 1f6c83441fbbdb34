/*
 * Plays heroes with the loaded game content to see that chips, talents, mods, brands and relics
 * get along. The largest test puts on pairs of pieces that change the same attributes, takes them
 * off in both orders, and compares the hero's saved record with the one from before. Pieces
 * supplies what can be worn, Changes finds the attributes each one touches, and Save, Values and
 * Differences turn heroes into text that can be compared. The other tests let a battle run with
 * chosen chips and look at hit points or buffs afterwards.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using System.Text.Json;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Upgrades;

/// <summary>Whatever changes the same figure of a hero, together.</summary>
public sealed class CombinationTests : BattleTest
{
    private readonly Player player;
    /// <summary>
    /// Stands for the hero on the next floor: he puts nothing on himself, but is given the record
    /// of what player wore and must get rid of it from there.
    /// </summary>
    private readonly Player later;

    public CombinationTests() : base(content: true)
    {
        player = Battle.AddHero(LSVector2.zero, 0);
        later = Battle.AddHero(LSVector2.one, 0);
        Battle.Step();
    }

    /// <summary>Put on and taken off in any order, and taken off after the next floor has begun, they leave the hero as he was.</summary>
    [Fact]
    public void WhatChangesTheSameFigureGoesWithoutATraceInAnyOrder()
    {
        // One list serves the whole test, since its pieces are dictionary keys below. A second
        // call would make pieces with new delegates, which are not equal to these.
        var pieces = Pieces().ToList();

        // Once before: a kind that is counted for the first time stays as a zero.
        pieces.ForEach(piece => Changes(piece, Save(player)));
        // Taken after the round above, so those zeros are already in it. Both heroes are measured
        // against this text.
        var plain = Save(player);
        var changed = pieces.ToDictionary(static piece => piece, piece => Changes(piece, plain));
        // Each pair comes up both ways round, as (A, B) and (B, A), so either piece is once the
        // first to be put on. A piece that changes no attribute overlaps with nothing and is left
        // out.
        var pairs = pieces.SelectMany(first => pieces.Where(second => second != first && changed[first].Overlaps(changed[second])).Select(second => (first, second))).ToList();
        // Without a pair the loop would check nothing and the test would still pass.
        Assert.NotEmpty(pairs);
        var wrong = new List<string>();
        foreach (var (first, second) in pairs)
        {
            first.Wear(player);
            second.Wear(player);
            // The hero's own record while both pieces are on; the Save of this class would first
            // overwrite his hit points and energy.
            var worn = player.Save();
            first.Drop(player);
            second.Drop(player);
            Check("", player);

            // Written to bytes and read back, so later shares no object with player and has only
            // what a checkpoint holds. He then drops the pieces last on, first off, where player
            // dropped them first on, first off.
            later.RestoreAfterStart(ContentSerializer.Read<PlayerLevelSaveData>(ContentSerializer.Write(worn), "test"));
            second.Drop(later);
            first.Drop(later);
            Check(" on the next floor", later);

            // Notes a trace instead of failing at once, so one run names all faulty pairs. The
            // hero is then set back to the plain record, or the same trace would be blamed on the
            // pairs after it.
            void Check(string when, Player hero)
            {
                var left = Save(hero);
                if (left != plain)
                {
                    wrong.Add($"{first.Name} and {second.Name}{when}: {string.Join(", ", Differences(plain, left))}");
                    hero.RestoreAfterStart(ContentSerializer.Read<PlayerLevelSaveData>(Encoding.UTF8.GetBytes(plain), "test"));
                }
            }
        }

        Assert.True(wrong.Count == 0, string.Join('\n', wrong.Take(20)));
    }

    /// <summary>What they throw about counts for none of them.</summary>
    [Theory]
    [InlineData(3331)]
    [InlineData(4091, 3421)]
    [InlineData(3433, 4361)]
    [InlineData(3103, 4093)]
    public void ChipsRestWhenTheirHeroDoes(params int[] chips)
    {
        // With auto attack off the hero shoots only while the button is held, so resetting the
        // input really brings him to rest.
        Array.Fill(GameManager.Instance.autoAttackType, AutoAttackType.ManualAttack);
        TestWeapons.Take(player, 101, 0);
        Array.ForEach(chips, chip => player.AddUpgradeCard(chip, true, default));
        Monster[] foes = [.. new[] { 0, 0.8f, -0.8f, 0.4f }.Select(y => Battle.AddDummy(new LSVector2(2, y), 100000))];
        player.inputData.holdFire1 = true;
        Battle.Step(300);
        player.inputData.ResetAll();
        // Time for what is still flying or burning to run out before the hit points are read; 300
        // steps are 10 s at 30 steps a second.
        Battle.Step(300);
        var left = foes.Sum(static foe => foe.Attr.Hp);
        Battle.Step(300);
        // The four foes begin with 400000 together. At most 399999 proves that something hit them,
        // and at least 1 that they are not all dead, for then the comparison below would hold by
        // itself.
        Assert.InRange(left, 1, 4 * 100000 - 1);
        Assert.Equal(left, foes.Sum(static foe => foe.Attr.Hp));
    }

    /// <summary>Fire, frost and poison travel along the party line.</summary>
    [Fact]
    public void ThePartyLineHandsOnWhatItSaysAndNoMore()
    {
        const int partyLine = 4361, poison = 1, current = 4, hardGlaze = 801, waterHammer = 1041;
        Array.Fill(GameManager.Instance.autoAttackType, AutoAttackType.ManualAttack);
        player.AddUpgradeCard(partyLine, true, default);
        Monster[] foes = [Battle.AddDummy(new LSVector2(2, 0), 10000), Battle.AddDummy(new LSVector2(3, 0), 10000)];
        Array.ForEach((int[])[poison, current, hardGlaze, waterHammer], id => foes[0].AttachBuff(id, default, player.GetTransmitDamage(false, false)));
        Battle.Step(20);
        TestBattle.Hit(foes[0], player, new DamageData { value = 10 });
        // The whole list is compared, so current, hardGlaze and waterHammer, or anything else that
        // came across, would fail the test.
        Assert.Equal([poison], foes[1].BuffContainer.GetAllBuff().Select(static buff => buff.ConfigData.DataId));
    }

    /// <summary>What cannot be washed off pays nothing back.</summary>
    [Fact]
    public void AWetSpongeDoesNotTurnASlowLeakIntoASpring()
    {
        const int slowLeak = 5951, wetSponge = 2513;
        player.AddUpgradeCard(slowLeak, true, default);
        player.AddUpgradeCard(wetSponge, true, default);
        // Set after both chips are on, so nothing they do on being added shifts the starting
        // figure. After 1200 steps, or 40 s, a loss fails the test just as a gain does.
        player.Attr.SetHp(20, false);
        Battle.Step(1200);
        Assert.Equal(20, player.Attr.Hp);
    }

    /// <summary>
    /// Expects the hero to be in the state of plain, and takes the piece off again before it
    /// returns. Each difference reads like "attributes.x 1 -&gt; 2", of which the part before the
    /// first space is kept. Paths outside the attributes are dropped, so that two pieces are paired
    /// only for a figure they share.
    /// </summary>
    private HashSet<string> Changes(Piece piece, string plain)
    {
        piece.Wear(player);
        var changed = Differences(plain, Save(player)).Select(static change => change.Split(' ')[0]).Where(static name => name.StartsWith("attributes", StringComparison.Ordinal)).ToHashSet();
        piece.Drop(player);
        return changed;
    }

    /// <summary>
    /// A path found in just one of the records counts as a change too, with nothing on the other
    /// side of the arrow.
    /// </summary>
    private static IEnumerable<string> Differences(string before, string after)
    {
        var (old, now) = (Values(before), Values(after));
        return old.Keys.Union(now.Keys).Where(key => old.GetValueOrDefault(key) != now.GetValueOrDefault(key)).Select(key => $"{key} {old.GetValueOrDefault(key)} -> {now.GetValueOrDefault(key)}");
    }

    /// <summary>
    /// Flattens a record into paths: {"a":{"b":1,"c":[2,3]}} gives a.b with 1 and a.c with [2,3]. A
    /// list stays one value, so a change to one entry shows the whole list, and an empty object
    /// leaves no path.
    /// </summary>
    private static Dictionary<string, string> Values(string record)
    {
        var values = new Dictionary<string, string>();
        Add("", JsonDocument.Parse(record).RootElement);
        return values;

        void Add(string path, JsonElement element)
        {
            if (element.ValueKind == JsonValueKind.Object)
            {
                foreach (var item in element.EnumerateObject())
                {
                    Add(path.Length == 0 ? item.Name : $"{path}.{item.Name}", item.Value);
                }
            }
            else
            {
                values[path] = element.GetRawText();
            }
        }
    }

    /// <summary>All that a checkpoint keeps of the hero; what he holds at the moment does not count.</summary>
    private static string Save(Player hero)
    {
        // This changes the hero himself, not a copy. Hit points, vitality, shield, bombs and
        // energy get fixed figures, so that a piece which hands some out when put on is not taken
        // for one that leaves a trace.
        hero.Attr.SetHp(10, false);
        hero.Attr.SetVitality(0, false);
        hero.Attr.SetShield(0, false);
        (hero.Attr.Bomb, hero.Attr.energy) = (3, 0);
        return Encoding.UTF8.GetString(ContentSerializer.Write(hero.Save()));
    }

    /// <summary>The first level of each; not the chip that exchanges all others, for these do not come back.</summary>
    private static IEnumerable<Piece> Pieces() =>
    [
        .. UpgradeCardDatabase.Instance.objects.Values.Where(static card => card.RootCardID == card.DataId && card.identifyName != "SecondGuess").Select(static card => card.DataId).Select(static id => new Piece(
            $"chip {id}", hero => hero.AddUpgradeCard(id, true, default), hero => hero.RemoveUpgradeCardById(id, true, FP.Zero, true))),
        .. TalentDatabase.Instance.objects.Values.Where(static talent => talent.IsRoot).Select(static talent => talent.DataId).Select(static id => Carrier($"talent {id}", static hero => hero.Talents, static (hero, id) => hero.AddTalent(id, default), id)),
        .. ModDatabase.Instance.objects.Keys.Select(static id => Carrier($"mod {id}", static hero => hero.Mods, static (hero, id) => hero.AddMod(id, default), id)),
        .. BrandDatabase.Instance.objects.Keys.Select(static id => Carrier($"brand {id}", static hero => hero.Brands, static (hero, id) => hero.AddBrand(id, default), id)),
        .. VoidArtifactDatabase.Instance.objects.Keys.Select(static id => Carrier($"relic {id}", static hero => hero.VoidArtifacts, static (hero, id) => hero.AddVoidArtifact(id, 1, default), id)),
    ];

    /// <summary>
    /// Drop searches the list of the hero it is given and does not remember what add returned,
    /// because a restored hero holds other objects under the same ids. If he has none with this id,
    /// nothing happens.
    /// </summary>
    private static Piece Carrier<T, TSave>(string name, Func<Player, List<T>> held, Func<Player, int, AffixCarrier<TSave>> add, int id) where T : AffixCarrier<TSave> => new(name, hero => add(hero, id), hero =>
    {
        if (held(hero).Find(item => item.DataId == id) is { } item)
        {
            // The list is a plain List, whose Remove tells the item nothing, so its effects have
            // to be undone by this call.
            item.OnRemove(hero);
            held(hero).Remove(item);
        }
    });

    /// <summary>
    /// Both actions are handed their hero, so a piece put on by one can be dropped by another.
    /// </summary>
    private sealed record Piece(string Name, Action<Player> Wear, Action<Player> Drop);
}
