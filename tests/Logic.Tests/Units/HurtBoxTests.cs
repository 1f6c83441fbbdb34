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

    private static bool FliesPast(object record, LSVector2 body)
    {
        var shapes = record.GetType().GetFields().Where(static field => field.Name is "hurtCollider" or "hurtBoxCollider" or "hurtBoxData").Select(field => field.GetValue(record)).OfType<Collider2DData>();
        return shapes.Select(static shape => shape.ToHitShape(LSVector2.right).GetBound(LSVector2.zero)).Any(area => body.y > area.UpperBound.y - margin || body.y < area.LowerBound.y + margin);
    }
}
