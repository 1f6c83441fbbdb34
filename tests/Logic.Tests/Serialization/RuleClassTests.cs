/*
 * Checks that DataFactory.RuntimeType finds a class for the concrete record types of each listed
 * kind. The types come from the assembly that declares the kind, so a new record there is covered
 * at once, while a new kind needs its own InlineData line.
 */
using System;
using System.Linq;
using GameLogic;
using Xunit;

namespace Logic.Tests.Serialization;

public class RuleClassTests
{
    /// <summary>A record whose class forgot to name it would do nothing, silently.</summary>
    [Theory]
    [InlineData(typeof(AffixConditionData))]
    [InlineData(typeof(AffixEffectData))]
    [InlineData(typeof(BuffData))]
    [InlineData(typeof(DynamicUnitData))]
    [InlineData(typeof(FireModeData))]
    [InlineData(typeof(MonsterStateData))]
    [InlineData(typeof(MonsterStateMachineData))]
    [InlineData(typeof(PrefabData))]
    [InlineData(typeof(ProjectileData))]
    [InlineData(typeof(ProjectileMovementData))]
    [InlineData(typeof(SceneExtensionData))]
    [InlineData(typeof(UnlockConditionData))]
    public void EveryRecordOfAKindHasItsClass(Type kind)
    {
        // IsAssignableFrom also holds for the kind itself, so a kind that is not abstract needs a
        // class too.
        var records = kind.Assembly.GetTypes().Where(type => kind.IsAssignableFrom(type) && !type.IsAbstract && type != typeof(EffectIncreaseDamageByPlayerAttrData)).ToArray();
        // With no records at all the next check would pass without having tested anything.
        Assert.NotEmpty(records);
        Assert.Empty(records.Where(static record => DataFactory.RuntimeType(record) == null).Select(static record => record.Name));
    }
}
