/*
 * Finds fields that a reused object carries over from its former life. KeptBy notes the values of
 * a fresh object, lets a second one live and end, and has Visit overwrite its fields by reflection
 * with values from Another. It then begins objects until the same instance comes back and reports
 * the fields that still hold what was planted. Each test supplies how its kind of thing begins and
 * ends, and AssertNothing fails with the names found.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Linq.Expressions;
using System.Reflection;
using Common.Core;
using GameLogic;
using Lockstead;
using Logic.Tests.Support;
using Xunit;

namespace Logic.Tests.Session;

/// <summary>
/// What a fight needs again and again serves more than once. Everything in a used thing is written over with other values:
/// whatever of them is still there in its next life was forgotten by those who begin it.
/// </summary>
public sealed class SecondLifeTests : BattleTest
{
    private readonly Player hero;
    private readonly Monster stranger;

    public SecondLifeTests() : base(content: true)
    {
        hero = Battle.AddHero(new LSVector2(-6, -6), 0);
        stranger = Battle.AddDummy(new LSVector2(6, 6));
        // Keeps the hero's weapon still while KeptBy steps the battle.
        hero.disableUseWeapon.SetValue("test", true);
    }

    /// <summary>One of each way of flying.</summary>
    [Fact]
    public void Shots()
    {
        var damage = hero.GetTransmitDamage(false, false);
        // Takes one kind for each sequence of movement types; kinds without any count as one.
        // Subclasses of ProjectileData are left out by the exact type test.
        var kinds = ProjectileDatabase.Instance.objects.Keys.Select(static id => ProjectileDatabase.Instance.Get(id))
            .Where(static kind => kind.GetType() == typeof(ProjectileData))
            .DistinctBy(static kind => string.Join(' ', (kind.moveTypes ?? []).Select(static move => move.GetType().Name)));
        // Movements are named by type and not by path, so several kinds can report the same name.
        // Distinct lists it once.
        AssertNothing(kinds.SelectMany(kind => KeptBy(
            () => kind.CreateProjectileByDir(LSVector2.zero, Battle.Room, damage, damage, hero.AttackGroupMask, LSVector2.right),
            DungeonUnitManager.Destroy)).Distinct());
    }

    [Fact]
    public void Blows()
    {
        AssertNothing(KeptBy(() => new DamageData().CreateEntity(hero, hero), static _ => { }));
        // Here a next life begins with CopyFrom, which has to write over each planted value.
        AssertNothing(KeptBy(static () => new DamageData(), static _ => { }, static used => used.CopyFrom(new DamageData())));
        AssertNothing(KeptBy(static () => new Damage(), static _ => { }, static used => used.CopyFrom(new Damage())));
    }

    [Fact]
    public void Explosions()
    {
        var kind = new ExplodeEffectData { maxRange = FP.One, dmg = new DamageData { value = 1 } };
        AssertNothing(KeptBy(() => ExplodeEffectManager.Create(LSVector2.zero, Battle.Room, kind, 0, LSVector2.right, 0, default, null), static _ => { }));
    }

    [Fact]
    public void Warnings() => AssertNothing(KeptBy(
        () =>
        {
            var warning = AimWarning.Begin(Battle.Room);
            warning.Aim(default);
            return warning;
        },
        static used => used.Clear()));

    [Fact]
    public void Timers()
    {
        var timer = new Timer();
        // The entry is forgotten and the very next Start must hand it out again, so KeptBy need
        // not search for it.
        AssertNothing(KeptBy(() => timer.Start(1, static _ => { }), static _ => { }, used =>
        {
            used.Forget();
            Assert.Same(used, timer.Start(1, static _ => { }));
        }));
    }

    private static void AssertNothing(IEnumerable<string> kept)
    {
        var names = string.Join('\n', kept);
        Assert.True(names.Length == 0, names);
    }

    private IEnumerable<string> KeptBy<T>(Func<T> begin, Action<T> end, Action<T> beginAgain = null) where T : class
    {
        var (usual, old, now) = (new Dictionary<string, object>(), new Dictionary<string, object>(), new Dictionary<string, object>());
        // This first object is not ended here, so the next begin has to give another one.
        Visit(begin(), typeof(T).Name, usual, false);
        var used = begin();
        Battle.Step();
        end(used);
        Battle.Step(200);
        Visit(used, typeof(T).Name, old, true);
        beginAgain?.Invoke(used);
        // Each miss leaves one more object in use, until the used one comes round. With beginAgain
        // the loop does not run, as the object has been begun anew already.
        for (var others = 0; beginAgain == null && begin() != used; others++)
        {
            Assert.True(others < 5000, "it does not serve again");
        }

        Visit(used, typeof(T).Name, now, false);
        // A number that is usually 0 and was planted as 1234 is reported if it is still 1234. If
        // the planted value happens to be the usual one, as a flag turned to true that always
        // begins as true, nothing can be told and it is passed over.
        return now.Keys.Where(name => old.TryGetValue(name, out var value) && Equals(now[name], value) && !Equals(value, usual.GetValueOrDefault(name)));
    }

    /// <summary>All values in a thing, and in the records that belong to it alone.</summary>
    /// <param name="changes">Each gets another value.</param>
    private void Visit(object thing, string name, Dictionary<string, object> values, bool changes)
    {
        // Climbs the base classes one by one, because reflection on a derived type does not return
        // the private fields of its bases.
        for (var type = thing.GetType(); type != typeof(object); type = type.BaseType)
        {
            foreach (var field in type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
            {
                var (path, value) = ($"{name}.{field.Name}", field.GetValue(thing));
                if (IsSimple(field.FieldType))
                {
                    var other = changes ? Another(value, field.FieldType) : value;
                    // While planting, a field is noted only if it really got another value. One
                    // that could not be changed is missing from old and so is never reported.
                    if (!changes || !Equals(other, value))
                    {
                        values[path] = value = other;
                    }
                }
                else if (value is ProjectileMovement[] movements)
                {
                    foreach (var movement in movements.OfType<ProjectileMovement>())
                    {
                        Visit(movement, movement.GetType().Name, values, changes);
                    }
                }
                else if (value is ValueType or DamageData or ProjectileMovement)
                {
                    Visit(value, path, values, changes);
                }

                if (changes)
                {
                    // A struct was visited as a boxed copy, so its planted values reach the thing
                    // only by this assignment.
                    field.SetValue(thing, value);
                }
            }
        }
    }

    /// <summary>
    /// Arrays of int and units count as plain values and are not entered. An array equals only
    /// itself, so just the planted one is taken as kept.
    /// </summary>
    private static bool IsSimple(Type type) =>
        type.IsPrimitive || type.IsEnum || type == typeof(FP) || type == typeof(int[]) || type.IsAssignableTo(typeof(Delegate)) || type.IsAssignableTo(typeof(DungeonUnit));

    /// <summary>
    /// The order matters: flags, FP and enums are value types too and must be caught before the
    /// general arm. Null matches none of the value arms, so empty references are filled as well. A
    /// unit field gets the stranger if its type allows, else the hero. A delegate gets a compiled
    /// one of the same signature that returns the default.
    /// </summary>
    private object Another(object value, Type type) => value switch
    {
        bool flag => !flag,
        FP number => number + 1234,
        Enum => Enum.ToObject(type, Convert.ToInt32(value) + 1),
        ValueType => Convert.ChangeType(Convert.ToInt32(value) + 1234, type),
        _ when type == typeof(int[]) => new[] { 1 },
        _ when type.IsInstanceOfType(stranger) => stranger,
        _ when type.IsInstanceOfType(hero) => hero,
        _ when type.IsAssignableTo(typeof(Delegate)) => Expression.Lambda(type, Expression.Default(type.GetMethod("Invoke").ReturnType), type.GetMethod("Invoke").GetParameters().Select(static item => Expression.Parameter(item.ParameterType))).Compile(),
        _ => value,
    };
}
