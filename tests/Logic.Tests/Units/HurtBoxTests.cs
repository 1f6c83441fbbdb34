using System;
using System.Linq;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Units;

public sealed class HurtBoxTests() : BattleTest(content: true)
{
    /// <summary>Half of a thin shot.</summary>
    private static readonly FP margin = 0.1f;

    /// <summary>Whoever shoots aims at the body. Where that lies above or below what can be hit, all that comes from the side flies past.</summary>
    [Fact]
    public void WhatIsAimedAtCanBeHitThere()
    {
        var units = DynamicUnitDatabase.Instance.objects.Keys.Select(DynamicUnitDatabase.Instance.Get).Select(static unit => (unit.name, body: unit.bodyOffset, record: (object)unit));
        var actors = PrefabDataManager.Instance.Paths.Select(static path => PrefabDataManager.Instance.GetPrefaData(PrefabDataManager.Instance.GetPrefaDataHashCodeByPath(path)))
            .OfType<PrefabDataActor>().Select(static actor => (name: actor.prefabName, body: actor.bodyPositionOffset, record: (object)actor));
        Assert.Empty(units.Concat(actors).Where(static target => FliesPast(target.record, target.body)).Select(static target => target.name));
    }

    /// <summary>What stands about stops feet below and shots above: whoever stands right behind it shoots over it to both sides.</summary>
    [Fact]
    public void WhoeverStandsRightBehindAnObstacleShootsOverIt()
    {
        var hero = (PrefabDataPlayer)PrefabDataManager.Instance.GetPrefaData(PrefabDataManager.Instance.GetPrefaDataHashCodeByName("prefab_player1"));
        var stand = ((BoxCollider2DData)hero.platformBoxData).size.y / 2 + hero.bodyPositionOffset.y;
        var obstacles = PrefabDataManager.Instance.Paths.Select(static path => PrefabDataManager.Instance.GetPrefaData(PrefabDataManager.Instance.GetPrefaDataHashCodeByPath(path)))
            .OfType<PrefabDataDisplay>().Where(static piece => piece is { isObstacle: true, wallBoxData: not null });
        Assert.Empty(obstacles.Where(piece => Top(piece.wallBoxData) > Top(piece.platformBoxData) + stand).Select(static piece => piece.prefabName));
    }

    /// <summary>Portals, pools, shots, whatever follows him: who strikes it, or is struck by it, has nothing to do with the hero who stands elsewhere. Only feet ask whose obstacle it is.</summary>
    [Fact]
    public void WhatHeroesPutIntoTheWorldIsNotHurtInTheirPlace()
    {
        var hero = Battle.AddHero(new LSVector2(-6, -6), 0);
        var damage = TransmitDamageData.Default(hero, 10);
        var units = DynamicUnitDatabase.Instance.objects.Keys.Select(DynamicUnitDatabase.Instance.Get).Where(static unit => unit is not BossFinalPartData)
            .Select(unit => (DungeonUnit)unit.CreateDynamicUnit(LSVector2.zero, Battle.Room, hero.AttackGroupMask, damage));
        var shots = ProjectileDatabase.Instance.objects.Keys.Select(ProjectileDatabase.Instance.Get)
            .Select(shot => shot.CreateProjectileByDir(LSVector2.zero, Battle.Room, damage, damage, hero.AttackGroupMask, LSVector2.right));
        var put = units.Concat(shots).ToArray();
        Battle.Step();
        var blows = PhysicsLayers.GetMask("HitBox", "HurtBox", "Trigger");
        Assert.Contains(put, static unit => unit.ColliderList.Count > 0);
        Assert.Empty(put.Where(unit => unit.ColliderList.Exists(part => MethodExtension.LayerInMask(part.layer, blows) && part.GetInParent<IDestructible>() == hero)).Select(static unit => unit.GetType().Name).Distinct());
    }

    private static FP Top(Collider2DData data) => data is BoxCollider2DData box ? box.offset.y + box.size.y / 2 : throw new ArgumentException($"{data} is no box");

    private static bool FliesPast(object record, LSVector2 body)
    {
        var shapes = record.GetType().GetFields().Where(static field => field.Name is "hurtCollider" or "hurtBoxCollider" or "hurtBoxData").Select(field => field.GetValue(record)).OfType<Collider2DData>();
        return shapes.Select(static shape => shape.ToHitShape(LSVector2.right).GetBound(LSVector2.zero)).Any(area => body.y > area.UpperBound.y - margin || body.y < area.LowerBound.y + margin);
    }
}
