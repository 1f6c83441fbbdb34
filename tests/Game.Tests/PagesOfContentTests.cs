using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Over all content: a fight has the pictures of all planets and those of its own. Any others are read in its middle, and it stands still.</summary>
public class PagesOfContentTests
{
    private static readonly string[] planets = ["fernhollow", "emberwaste", "pale_rime", "heartworks"];

    private readonly Dictionary<string, string> pages = [];

    public PagesOfContentTests()
    {
        App.Headless();
        GameComponents.Register();
        ContentDatabases.LoadContent();
        var atlas = AtlasIndex.Read(Common.Resources.ReadBytes(AtlasIndex.Path));
        atlas.Entries.ForEach(picture => pages.Add(picture.Name, atlas.Pages[picture.Page].Path));
    }

    [Fact]
    public void WhatHeroesCarryIsOnThePagesOfAllPlanets()
    {
        var shown = new PreLoadAssetData();
        AddAll(AssetDatabase.Instance);
        AddAll(UpgradeCardDatabase.Instance);
        AddAll(ModDatabase.Instance);
        AddAll(VoidArtifactDatabase.Instance);
        AddAll(BrandDatabase.Instance);
        AddAll(WeaponAffixDatabase.Instance);
        AddAll(WeaponSkillDatabase.Instance);
        AddAll(TalentDatabase.Instance);
        AssertNone(Strangers(shown, null));

        void AddAll<T, TDatabase>(Database<T, TDatabase> cards) where T : class, IDatabaseItem where TDatabase : Database<T, TDatabase>, new()
        {
            foreach (var id in cards.objects.Keys.ToList())
            {
                shown.PreLoad(cards.Get(id));
            }
        }
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void WhatStandsOnAPlanetIsOnItsOwnPages(int chapter)
    {
        var planet = planets[chapter - 1];
        var shown = new PreLoadAssetData();
        foreach (var group in BattleGroupDatabase.Instance.objects.Keys.Select(static id => BattleGroupDatabase.Instance.Get(id)).Where(group => group.chapter?.Contains(chapter) ?? false))
        {
            foreach (var monster in group.batches.SelectMany(static batch => batch.items))
            {
                AddMonster(monster.monsterID);
            }
        }

        var strangers = new List<string>();
        foreach (var scene in ContentSerializer.ReadResource<string[]>(SceneManager.SceneListPath).Where(scene => scene.Contains("FL01") && RoomView.ThemeOf(scene) == planet))
        {
            foreach (var unit in ContentSerializer.ReadResource<SceneData>("BuildScenesData/" + scene).units)
            {
                var placed = PrefabDataManager.Instance.GetPrefaData(unit.prefabHash).Clone();
                System.Array.ForEach(unit.data ?? [], change => DataOverride.Apply(placed, change));
                shown.PreLoadFinalPath((placed as PrefabData)?.displayObjPath);
                shown.PreLoad(placed);
                AddMonster((placed as PrefabDataBossTrigger)?.bossID ?? 0);
            }

            var view = RoomView.Read(Common.Resources.ReadBytes(RoomView.Root + scene));
            strangers.AddRange(view.TileSet.Concat(view.Props.SelectMany(static prop => prop.Sprites)).Where(picture => IsStrange(picture, planet)).Select(picture => $"{scene}: {picture}"));
        }

        AssertNone(strangers.Concat(Strangers(shown, planet)));

        void AddMonster(int id)
        {
            shown.PreLoadMonster(id);
            shown.PreLoad(MonsterDatabase.Instance.Get(id));
        }
    }

    private static void AssertNone(IEnumerable<string> strangers)
    {
        var all = string.Join('\n', strangers.Distinct());
        Assert.True(all.Length == 0, all);
    }

    private IEnumerable<string> Strangers(PreLoadAssetData shown, string planet) =>
        from path in shown.OriginPath.Keys.Select(GameLogic.MethodExtension.AssetsPathToBuildResourcePath).Concat(shown.FinalPath.Keys)
        from picture in PicturesOf(path)
        where IsStrange(picture, planet)
        select $"{path}: {picture}";

    private bool IsStrange(string picture, string planet) =>
        pages.TryGetValue(picture, out var page) && planets.Any(other => other != planet && page.StartsWith($"Atlas/{other}_", System.StringComparison.Ordinal));

    private static IEnumerable<string> PicturesOf(string path)
    {
        var template = Templates.Load(path);
        var sprites = new List<SpriteRenderer>();
        template?.GetComponentsInChildren(sprites, true);
        var figures = new List<SkeletonAnimation>();
        template?.GetComponentsInChildren(figures, true);
        return sprites.Select(static sprite => sprite.Sprite?.Name ?? "")
            .Concat(figures.SelectMany(static figure => figure.Data?.Skins ?? []).SelectMany(static skin => skin.Attachments).Select(static part => part.Region.SpriteName)).Distinct();
    }
}
