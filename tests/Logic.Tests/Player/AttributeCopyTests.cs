/*
 * Fills one set of player attributes with telling values by reflection, clones it into a fresh one
 * and lists the fields that did not come across. The list must match ownNumbers exactly, so a new
 * number that CloneData misses fails here until it is copied or named there.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using GameLogic;
using Lockstead;
using Xunit;

namespace Logic.Tests.Players;

public sealed class AttributeCopyTests
{
    private static readonly string[] ownNumbers =
    [
        "coinMantissa", "EntityDmgReduceRatio", "FirePoolSpeedCut", "lockMaxHp", "LockMinHp", "OtherSpeedCut", "playerReviveGivePercent", "playerReviveInterval", "PoolSpeedCut",
    ];

    /// <summary>A new hero takes over all numbers of the one before, but for the few that count for himself.</summary>
    [Fact]
    public void EveryNumberIsTakenOver()
    {
        var (from, to) = (new PlayerAttribute(), new PlayerAttribute());
        var numbers = NumbersOf(typeof(PlayerAttribute)).ToList();
        for (var i = 0; i < numbers.Count; i++)
        {
            // Each number gets its own value from 1000 on, so one copied into the wrong field
            // shows up as well.
            numbers[i].SetValue(from, numbers[i].FieldType == typeof(int) ? 1000 + i : numbers[i].FieldType == typeof(FP) ? (FP)(1000 + i) : true);
        }

        to.CloneData(from);
        // The field behind an automatic property is called like "<LockMinHp>k__BackingField";
        // trimming and splitting leave "LockMinHp". Ordering ignores case, and ownNumbers has to
        // keep that order.
        Assert.Equal(ownNumbers, numbers.Where(number => !Equals(number.GetValue(from), number.GetValue(to))).Select(static number => number.Name.Trim('<').Split('>')[0]).Order(StringComparer.OrdinalIgnoreCase));
    }

    /// <summary>
    /// Reflection on a class does not return the private fields of its bases, so each level is
    /// asked for its own and the recursion climbs until there is no base type.
    /// </summary>
    private static IEnumerable<FieldInfo> NumbersOf(Type type) => type == null ? [] : type
        .GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        .Where(static field => !field.IsInitOnly && (field.FieldType == typeof(int) || field.FieldType == typeof(FP) || field.FieldType == typeof(bool)))
        .Concat(NumbersOf(type.BaseType));
}
