/*
 * Checks records once they can be read, and reports what does not fit as errors of the context.
 * Check runs on each database record as it is written and gathers more on the way: states of
 * machines, names that texts tell of, pictures of emblems. The remaining checks wait for the end
 * of Run, because they hold the gathered references, ids and names against each other.
 * AddIdsInCode has to come before AddTableKeys and CheckReferences, since both go through the
 * references it adds.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Text.Json;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Content.Yaml;
using Gravenmoor.Engine;

namespace Gravenmoor.Content.Steps;

/// <summary>What is wrong with records that can be read.</summary>
public sealed partial class DatabaseStep
{
    /// <summary>Tables name records too.</summary>
    private void CheckTables(ContentContext context)
    {
        foreach (var table in TableCatalog.All)
        {
            // The mark on a column gives the database by its name, which must be a key of ids, so
            // all databases have to be written by now.
            foreach (var column in table.RowType.GetProperties().Where(column => column.IsDefined(typeof(NamesRecordAttribute))))
            {
                var database = column.GetCustomAttribute<NamesRecordAttribute>().Database;
                // Ids of 0 and below name nothing and are passed over. Distinct gives one error
                // for an id in a column, however many rows hold it.
                foreach (var id in table.Read(context.Read("TableData/" + table.Name)).SelectMany(row => TableReferences.Ids(column.GetValue(row))).Where(id => id > 0 && !ids[database].Contains(id)).Distinct())
                {
                    // The pattern asks for the id as a whole word, so that 12 is not found in 120.
                    context.ErrorAt("tables/" + table.Name, $@"\b{column.Name}:.*\b{id}\b", $"{column.Name}: {database} has no {id}");
                }
            }
        }
    }

    private void CheckReferences(ContentContext context)
    {
        // Without an atlas the set stays null, and so do the sounds without their index. A null
        // compared with false below is not true, so such references pass unchecked instead of all
        // failing.
        var pictures = context.Has(AtlasIndex.Path) ? AtlasIndex.Read(context.Read(AtlasIndex.Path)).Entries.Select(entry => entry.Name).ToHashSet() : null;
        var sounds = context.Has(SoundBank.IndexPath) ? JsonSerializer.Deserialize<Dictionary<string, JsonElement>>(context.Read(SoundBank.IndexPath)) : null;
        foreach (var (target, id, file, line) in references)
        {
            if (target == typeof(PictureAttribute))
            {
                if (pictures?.Contains(id) == false)
                {
                    context.Error(file, line, $"there is no picture {id}");
                }
            }
            else if (target == typeof(SoundAttribute))
            {
                if (sounds?.ContainsKey(id) == false)
                {
                    context.Error(file, line, $"there is no sound {id}");
                }
            }
            else if (target == typeof(WeaponActionData) && known[typeof(ActionDatabase)].Contains(id))
            {
                // The action exists, so all that is left to ask is whether it can wait for its
                // animation; FollowAnimations has filled plainStrikes with those that cannot. An
                // id that does not exist misses this case and is reported by the last one, as
                // known has no set for WeaponActionData.
                if (plainStrikes.Contains(id))
                {
                    context.Error(file, line, $"{id} would strike at once, not when its animation does: make it a !{nameof(WeaponActionData)}");
                }
            }
            else if (!known.TryGetValue(target, out var ids) || !ids.Contains(id))
            {
                context.Error(file, line, $"{target.Name} has no {id}");
            }
        }
    }

    /// <summary>Rules name records as well: their constants carry the same marks.</summary>
    private void AddIdsInCode()
    {
        const BindingFlags ofClass = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        foreach (var field in typeof(Database).Assembly.GetTypes().SelectMany(static type => type.GetFields(ofClass)))
        {
            if (field.GetCustomAttribute<RefAttribute>() is { } mark)
            {
                // A mark may stand on a single int or on an array; the single one becomes a list
                // of one. A marked array must not be null, since null would go on to the cast to
                // int and throw.
                foreach (var id in field.GetValue(null) as int[] ?? [(int)field.GetValue(null)])
                {
                    references.Add(new Reference(mark.database, id.ToString(CultureInfo.InvariantCulture), $"{field.DeclaringType.Name}.{field.Name}", 0));
                }
            }
        }
    }

    /// <summary>A line for what is not there is a slip of the pen.</summary>
    private void CheckSounds(ContentContext context, AudioText audio)
    {
        var file = Path.Combine(context.Source, "audio.yaml");
        (string Database, IEnumerable<int> Ids)[] lines =
        [
            (ProjectileDatabase.resPath, audio.projectile.Keys), (EffectDatabase.resPath, audio.effect.Keys), (LaserDatabase.resPath, audio.laser.Keys),
            (DynamicUnitDatabase.resPath, audio.dynamicUnit.Keys), (MonsterDatabase.resPath, audio.monster.Keys),
        ];
        // By now the databases, the templates and WriteSounds have made their calls to
        // soundsByKind, which Unmet depends on. Except works on sets, so an id is named once for
        // each database.
        foreach (var missing in lines.SelectMany(line => line.Ids.Except(ids[line.Database]).Select(id => $"{line.Database} has no {id}"))
            .Concat(soundsByKind.Unmet(audio.kinds).Select(static kind => $"nothing sounds by the kind {kind}")))
        {
            context.Error(file, 1, missing);
        }
    }

    /// <summary>A monster is as strong as the tables say for each floor.</summary>
    private void CheckStrengths(ContentContext context)
    {
        // One row is enough to pass: only the monster's id is compared, and the floors of its rows
        // are not looked at.
        var strong = TableCatalog.All.First(static table => table.RowType == typeof(MonsterAttr)).Read(context.Read("TableData/" + nameof(MonsterAttr))).Select(static row => ((MonsterAttr)row).MonsterID);
        foreach (var id in ids["all_monster"].Except(strong))
        {
            context.Error(Path.Combine(context.Source, "tables", nameof(MonsterAttr) + ".yaml"), 1, $"how strong is monster {id}? It needs a row for each floor that it comes to");
        }
    }

    /// <summary>A wind-up that shows where its volley will go needs one that can tell.</summary>
    private static void CheckAimLines(ContentContext context, string file, long line, MonsterStateMachineData machine)
    {
        // Both kinds of machine keep their steps in the same shape, but share no type for it here.
        // Other machines give empty lists and so pass.
        var (skills, combos) = machine switch
        {
            MonsterStrategyExFSMData data => (data.skills, data.strategy.SelectMany(static band => band.items).Select(static item => item.combos)),
            MonsterStrategyEx2FSMData data => (data.skills, data.strategy.SelectMany(static band => band.items).Select(static item => item.combos)),
            _ => ([], []),
        };
        // Pairs each step with the one after it: aim, shot, rest gives (aim, shot) and (shot,
        // rest). A wind-up at the end of a combo has no partner and is not checked.
        foreach (var (aim, shot) in combos.SelectMany(static steps => steps.Zip(steps.Skip(1))).Distinct())
        {
            var volley = State(shot) switch
            {
                MonsterRangeAttackStateData range => range.fireMode,
                MonsterMultiRangeAttackStateData range => range.fireMode,
                _ => null,
            };
            // A step that follows but fires no volley leaves null here, which is not equal to
            // false, so it is no error.
            if (State(aim) is MonsterPreAttackStateData { showWarningLine: true } && volley?.CreateEntity().HasAimLine == false)
            {
                context.Error(file, line, $"{aim.skillName} shows a warning line, but the volley of {shot.skillName} has none");
            }
        }

        // A step whose skill is not found gives null, which fits none of the patterns above.
        MonsterStateData State(MonsterStrategyComboItem step) => Array.Find(skills, skill => skill.name == step.skillName)?.state;
    }

    /// <summary>Records name rows of tables too, by their first key, and texts by theirs.</summary>
    private void AddTableKeys(ContentContext context)
    {
        // Tables that no reference names are not read. A reference added after this would find its
        // table missing from known.
        foreach (var table in TableCatalog.All.Where(table => references.Exists(reference => reference.Database == table.RowType)))
        {
            // Keys become text in the invariant culture, because references hold their ids as text
            // too.
            var key = table.RowType == typeof(LocalizeTable) ? nameof(LocalizeTable.Key) : table.KeyColumns[0];
            var column = table.RowType.GetProperty(key);
            known[table.RowType] = [.. table.Read(context.Read("TableData/" + table.Name)).Select(row => Convert.ToString(column.GetValue(row), CultureInfo.InvariantCulture))];
        }
    }

    /// <summary>Texts of records that are called otherwise would never be read.</summary>
    private void CheckTold(ContentContext context)
    {
        // Goes only by categories that CheckOwnTexts has entered in told; text files of other
        // categories may hold whatever they like.
        foreach (var (file, names) in told.SelectMany(category => context.Files("text", category.Key + ".yaml").Select(file => (file, category.Value))))
        {
            foreach (var (key, _, line) in TextFile.Read(context, file).Where(text => !names.Contains(Stem(text.Key))))
            {
                context.Error(file, line, $"no record is called {Stem(key)}");
            }
        }
    }

    /// <summary>The texts of a category that tells of such records and nothing else.</summary>
    private void CheckOwnTexts(ContentContext context, string file, long line, string category, params string[] keys)
    {
        // Many records share a category, so their names are united. Only the stems are kept:
        // CheckTold then accepts further keys of the same record, even those that are not required
        // here.
        told.TryAdd(category, []);
        told[category].UnionWith(keys.Select(Stem));
        CheckTexts(context, file, line, category, keys);
    }

    /// <summary>
    /// "Sword.Name" gives "Sword"; a key without a dot is its own stem.
    /// </summary>
    private static string Stem(string key) => key.Split('.')[0];

    /// <summary>What players read of a record.</summary>
    private void CheckTexts(ContentContext context, string file, long line, string category, params IEnumerable<string> keys)
    {
        // A tree without a text table is let through, as each key would be missing there.
        if (!context.Has(TextTable.Path))
        {
            return;
        }

        // Read at the first need and kept for all later records, so the table has to be complete
        // before any record is checked.
        texts ??= TextTable.Read(context.Read(TextTable.Path)).Categories.ToDictionary(category => category.Key, category => category.Value.Select(static text => text.Key).ToHashSet());
        // A category that the table does not have counts as empty, so all its keys are reported.
        foreach (var key in keys.Where(key => !texts.GetValueOrDefault(category, []).Contains(key)))
        {
            context.Error(file, line, $"text/{category}.yaml has no {key}");
        }
    }

    /// <summary>What a record must have to be good for anything, besides what its fields ask for.</summary>
    private void Check(ContentContext context, string file, long line, object record)
    {
        // The first case that fits is the only one to run, so their order counts. A null record
        // fits none.
        switch (record)
        {
            case MonsterStateMachineData machine:
                // The states of all machines go into one set: a reference to a state holds if any
                // machine has it.
                known[typeof(StateMachineData)].UnionWith(RecordReader.StatesOf(machine));
                CheckAimLines(context, file, line, machine);
                break;
            case PlayerStateMachineData hero:
                Array.ForEach(hero.skills ?? [], skill => CheckOwnTexts(context, file, line, skill.LocalizationCategory, skill.LocalizationKeys));
                break;
            // One error for the group, however many waves are incomplete. A group without such a
            // wave goes on to the cases below.
            case BattleGroupData group when group.batches.Any(static wave => wave.items.Any(static item => item.monsterID == 0)):
                context.Error(file, line, "a wave does not say which monsters come");
                break;
            case WeaponAffixData affix:
                CheckOwnTexts(context, file, line, "WeaponAffix", affix.identifyName);
                break;
            // The data within is checked in place of the asset. Missing data matches as well and
            // then ends without a case, while an asset with DirectUseItemData is left to the next
            // case, if it has texts itself.
            case AssetData { data: not DirectUseItemData } asset:
                Check(context, file, line, asset.data);
                break;
            case IHasTexts named:
                // Only the first two keys have to exist; a record may have more that no text is
                // demanded for.
                CheckOwnTexts(context, file, line, named.LocalizationCategory, [.. named.LocalizationKeys.Take(2)]);
                if (named is MonsterData { Emblem: { } emblem })
                {
                    // The emblem is entered by hand to be looked up with the other pictures in
                    // CheckReferences.
                    references.Add(new Reference(typeof(PictureAttribute), emblem, file, line));
                }

                break;
        }
    }
}
