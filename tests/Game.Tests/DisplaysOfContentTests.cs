using System.Collections.Generic;
using System.Linq;
using Brindlex.UI;
using GameLogic;
using Gravenmoor.Engine;
using Xunit;

namespace Brindlex.Tests;

/// <summary>Over all content: what moves is seen to move, and to go.</summary>
public class DisplaysOfContentTests
{
    [Fact]
    public void ThePictureOfWhateverMovesFollowsIt()
    {
        App.Headless();
        GameComponents.Register();
        ContentDatabases.LoadContent();
        IEnumerable<string> pictures =
        [
            .. ProjectileDatabase.Instance.objects.Keys.Select(static id => ProjectileDatabase.Instance.Get(id).displayPath),
            .. LaserDatabase.Instance.objects.Keys.Select(static id => LaserDatabase.Instance.Get(id).displayPath),
            .. DynamicUnitDatabase.Instance.objects.Keys.Select(static id => DynamicUnitDatabase.Instance.Get(id).displayPath),
        ];
        var lost = pictures.Where(static path => !string.IsNullOrEmpty(path)).Distinct().Where(static path =>
            Templates.Load(GameLogic.MethodExtension.AssetsPathToBuildResourcePath(path))?.GetComponentInChildren<DungeonUnitDisplay>(true) == null);

        Assert.Empty(lost);
    }

    /// <summary>In the hand book, as to whoever has fallen to it. Some kinds are seen in the figure of another.</summary>
    [Fact]
    public void EveryMonsterHasAFigureForTheScreens()
    {
        App.Headless();
        GameComponents.Register();
        ContentDatabases.LoadContent();
        PlayerSaveData.Current ??= new PlayerSaveData();
        var figure = new GameObject("figure").AddComponent<SkeletonGraphic>();
        Assert.All(HandBook.Monsters(), entry =>
        {
            MonsterTemplates.Show(figure, entry.Skeleton);

            // What stands in for a missing one has a single part.
            Assert.True(figure.Data.SlotNames.Length > 1, entry.Skeleton);
        });
    }

    /// <summary>A puddle does not fly.</summary>
    [Fact]
    public void WhatIsThrownIsSeenAboveTheFloor()
    {
        App.Headless();
        GameComponents.Register();
        ContentDatabases.LoadContent();
        var thrown = ProjectileDatabase.Instance.objects.Keys.Select(static id => ProjectileDatabase.Instance.Get(id)).Where(static shot => shot.moveTypes?.FirstOrDefault() is TargetMoveData);
        Assert.All(thrown, static shot => Assert.NotEqual("CharacterBG", Templates.Load(shot.displayPath).GetComponent<SortingGroup>()?.SortingLayer));
    }

    /// <summary>Icons are made for windows, and more than twice as large: they would hide the light and the shadow by which loot is known.</summary>
    [Fact]
    public void WhatLiesOnTheFloorIsNoIcon()
    {
        ContentDatabases.LoadContent();
        Assert.All(AssetDatabase.Instance.objects.Keys, static id => Assert.DoesNotContain("icons/", AssetDatabase.Instance.Get(id).data?.displayInDungeonSprite ?? ""));
    }

    /// <summary>Nobody takes it away again.</summary>
    [Fact]
    public void WhatACardShowsOnceEndsByItself()
    {
        App.Headless();
        GameComponents.Register();
        ContentDatabases.LoadContent();
        var cards = UpgradeCardDatabase.Instance.objects.Keys.Select(static id => (UpgradeCardDatabase.Instance.Get(id) as UpgradeAffixData)?.affixData)
            .Concat(ModDatabase.Instance.objects.Keys.Select(static id => ModDatabase.Instance.Get(id).affixData));
        var shown = cards.SelectMany(static affixes => affixes ?? []).SelectMany(static affix => affix.effects ?? []).OfType<EffectShowFXData>().ToList();
        Assert.NotEmpty(shown);
        Assert.DoesNotContain(shown, static effect => Lasts(effect.bodyFX) || Lasts(effect.footFX));

        static bool Lasts(int effect) =>
            EffectDatabase.Instance.Get(effect)?.Get(default).path is { } path && Templates.Load(path).GetComponentInChildren<SkeletonEffect>(true) is { loop: true };
    }

    /// <summary>Blows and bursts reach equally far in all directions, and floor tiles are drawn as squares.</summary>
    [Theory]
    [InlineData("small")]
    [InlineData("medium")]
    [InlineData("large")]
    [InlineData("core")]
    public void GroundThatWillBeHitIsMarkedAsHighAsWide(string size)
    {
        App.Headless();
        var mark = Sprites.Get("effects/zone_" + size);
        Assert.InRange((mark.Max.Y - mark.Min.Y) / (mark.Max.X - mark.Min.X), 0.85f, 1.05f);
    }

    /// <summary>What stands upright is sorted as a whole, with a ring on the ground that belongs to it.</summary>
    [Fact]
    public void WhatLiesOnTheGroundIsDrawnUnderWhoeverStandsThere()
    {
        App.Headless();
        GameComponents.Register();
        ContentDatabases.LoadContent();
        var templates = PrefabDataManager.Instance;
        IEnumerable<string> pictures =
        [
            .. templates.Paths.Select(path => templates.GetPrefaData(templates.GetPrefaDataHashCodeByPath(path))?.displayObjPath),
            .. BombDatabase.Instance.objects.Values.SelectMany(static bomb => bomb.displayPath ?? []),
            .. DynamicUnitDatabase.Instance.objects.Keys.Select(static id => DynamicUnitDatabase.Instance.Get(id).displayPath),
        ];
        var parts = new List<Renderer>();
        var wrong = pictures.Where(static path => !string.IsNullOrEmpty(path)).Distinct().Where(path =>
        {
            parts.Clear();
            var picture = Templates.Load(GameLogic.MethodExtension.AssetsPathToBuildResourcePath(path));
            picture?.GetComponentsInChildren(parts, true);
            return parts.Exists(part => IsLiftedUp(part, picture.GetComponentInChildren<DUDropPillarDisplay>(true)?.targetPointMark));
        });
        Assert.Empty(wrong);
    }

    /// <param name="apart">Leaves the rest when it is shown.</param>
    private static bool IsLiftedUp(Renderer part, GameObject apart)
    {
        const string ground = "CharacterBG";
        var lies = part.SortingLayer == ground;
        for (var at = part.Transform; at != null && at.GameObject != apart; at = at.Parent)
        {
            var group = at.GameObject.GetComponent<SortingGroup>();
            lies |= group?.SortingLayer == ground;
            if (group is { SortAtRoot: true })
            {
                return false;
            }

            if (lies && at.GameObject.GetComponent<DynamicRender>() is { sortingLayer: not ground })
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Of two pools alike one burns and the other freezes.</summary>
    [Fact]
    public void AFloorThatCanHaveSeveralElementsHasASignForEach()
    {
        App.Headless();
        GameComponents.Register();
        ContentDatabases.LoadContent();
        var templates = PrefabDataManager.Instance;
        var floors = templates.Paths.Select(path => templates.GetPrefaData(templates.GetPrefaDataHashCodeByPath(path)))
            .OfType<PrefabDataElementFloor>().Where(static floor => floor.elementFloorData.Length > 1);
        Assert.All(floors, static floor =>
        {
            var signs = Templates.Load(floor.displayObjPath).GetComponentInChildren<ElementFloorDisplay>(true).signs;
            Assert.All(floor.elementFloorData, effect => Assert.NotNull(signs?.FindChildByName(effect.floorType.ToString())));
        });
    }

    /// <summary>His likeness is to deceive, and in the walked hall he stands beside those who can be chosen.</summary>
    [Fact]
    public void AHeroIsAsTallWhereverHeStands()
    {
        App.Headless();
        GameComponents.Register();
        string[] templates = ["Displays/hero", "Displays/hero_stand", "Displays/units/likeness"];
        Assert.Single(templates.Select(static path => Templates.Load(path).GetComponentInChildren<SkeletonAnimation>(true).GameObject.Transform.LossyScale).Distinct());
    }

    /// <summary>A player looks at his feet, and blows meet the body above them.</summary>
    [Fact]
    public void ABlowIsMarkedUnderWhomItMeetsInTheMiddle()
    {
        ContentDatabases.LoadContent();
        var templates = PrefabDataManager.Instance;
        var heroes = templates.Paths.Select(path => templates.GetPrefaData(templates.GetPrefaDataHashCodeByPath(path))).OfType<PrefabDataPlayer>().ToList();
        Assert.NotEmpty(heroes);
        Assert.All(heroes, static hero => Assert.Equal(0, WarningMark.Under(((CircleCollider2DData)hero.hurtBoxData).offset).Length(), 0.01f));
    }
}
