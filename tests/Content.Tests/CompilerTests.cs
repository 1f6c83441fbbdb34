/*
 * Runs content steps over small source files in a temporary folder and checks the problems they
 * report and the resources they write. Write puts a source below content, Compile runs the given
 * steps in order on a new ContentContext and returns its problems, and Resource and Rows find the
 * output below out. Tests that compile repeatedly in the same folder check how a later run treats
 * what an earlier one left. The folder belongs to one test, as xUnit makes a new instance for each
 * case.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Content;
using Gravenmoor.Content.Art;
using Gravenmoor.Content.Steps;
using Gravenmoor.Content.Yaml;
using Gravenmoor.Engine;
using Xunit;
using Item = Brindlex.Table.Item;

namespace Content.Tests;

/// <summary>Compiles small content folders.</summary>
public sealed class CompilerTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("content").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void RowsComeBackFromTheirTable()
    {
        Write("tables/Item.yaml", "- { ID: 7, DisplayOrder: 3 }");
        Write("tables/Item/more.yaml", "- { ID: 8 }");
        Assert.Empty(Compile());

        // The file named like the table and the files in the folder of that name make one table.
        // DisplayOrder is left out of row 8 and comes back as 0.
        Assert.Equal([(7, 3), (8, 0)], Rows<Item>().Select(row => (row.ID, row.DisplayOrder)));
    }

    [Fact]
    public void ARowIsCalledLikeItsThing()
    {
        Write("text/Mod.yaml", "Stone.Name: [Stone, 石, 石, 石]\nStone.Description: [Hard, 硬, 硬, 硬]");
        Write("tables/Item.yaml", "- { ID: 7, NameKey: Mod/Stone.Name }\n- { ID: 8, NameKey: Mod/Stone.Name }");
        Assert.Empty(Compile());
        // Two rows name the key, yet its text is stored once, and Stone.Description is not stored,
        // as no row names it. The key is made of the text file's name, a slash and the key inside
        // that file.
        Assert.Equal([("Mod/Stone.Name", "Stone")], Rows<LocalizeTable>().Select(row => (row.Key, row.english)));
    }

    [Theory]
    [InlineData("tables/Item.yaml", "- { ID: 7 }\n- { ID: 7 }", 2, "another row")]
    [InlineData("tables/Itme.yaml", "- { ID: 7 }", 1, "no such table")]
    [InlineData("tables/Item.yaml", "7: { DisplayOrder: 3 }", 1, "list of rows")]
    [InlineData("tables/Item.yaml", "- { ID: 7, NameKey: Mod/Stone.Name }", 1, "no text Mod/Stone.Name")]
    [InlineData("text/tables/a.yaml", "Pots: [\"{0} pots\", \"{0}\", \"{0}\", pots]", 1, "different {figures}")]
    [InlineData("tables/ChipCollection.yaml", "- { ChipID: !Chips { E: 2 } }", 1, "no chips E")]
    [InlineData("databases/all_monster.yaml", "1: { path: monsters/gnawer }\n2: {}", 1, "has no monsters/gnawer")]
    [InlineData("databases/all_monster.yaml", "1: {}\n01: {}", 2, "there already")]
    [InlineData("databases/all_monster.yaml", "1: {}\n1: {}", 2, "uplicate")]
    [InlineData("databases/all_monster.yaml", "1: { path: ] }", 1, "")]
    [InlineData("databases/all_monster.yaml", "1: { path: monsters/gnawer\n2: {}", 1, "not closed")]
    [InlineData("databases/all_battle_group.yaml", "1: { batches: [items: [{ count: 2 }]] }", 1, "which monsters")]
    [InlineData("databases/all_buff.yaml", "1: !SimpleBuffData {}\n2: !SimpleBuffData { <<: *base }", 2, "&base, which is not")]
    [InlineData("text/tables/a.yaml", "Pots: [Pots, and pans, 锅, 鍋, 鍋]", 1, "needs quotes")]
    [InlineData("databases/all_monsters.yaml", "1: {}", 1, "no such database")]
    [InlineData("databases/all_unlockevent.yaml", "1: { unlockHeroIndex: [9] }", 1, "HeroUnlockConfig has no 9")]
    [InlineData("databases/all_buff.yaml", "1: !SimpleBuffData { <<: 3, duration: 2 }", 1, "takes a record")]
    [InlineData("databases/all_fsm.yaml", "1: !MonsterStrategyExFSMData { skills: [{ name: aim, state: !MonsterPreAttackStateData { showWarningLine: true } }, { name: shoot, state: !MonsterRangeAttackStateData { fireMode: !FireModeScattershotData {} } }], strategy: [{ items: [{ combos: [{ skillName: aim }, { skillName: shoot }] }] }] }", 1, "aim shows a warning line")]
    [InlineData("databases/all_fsm.yaml", "1: !MonsterStrategyExFSMData { skills: [{ name: aim, state: !MonsterThinkStateData {} }], strategy: [{ items: [{ combos: [{ skillName: aimm }] }] }] }", 1, "the machine has no state aimm")]
    [InlineData("databases/all_fsm.yaml", "1: !MonsterStrategyFSMData { defaultStateName: spawn }", 1, "the machine has no state spawn")]
    [InlineData("databases/all_actions/wisp.yaml", "id: 1", 1, "no skeleton wisp")]
    [InlineData("game_config.yaml", "defaultHitFX: 12", 1, "EffectDatabase has no 12")]
    [InlineData("templates/a.yaml", "pot: !PrefabDataMonster { fsm: 3 }", 1, "FSMDatabase has no 3")]
    public void FaultsAreErrorsWithTheirPlace(string file, string text, int line, string message)
    {
        Write(file, text);
        // Single also rules out follow-up problems: one fault in the source must give one line in
        // the report.
        var problem = Assert.Single(Compile());
        Assert.StartsWith($"{Path.Combine(folder, "content", file)}({line}): error", problem);
        Assert.Contains(message, problem);
    }

    [Theory]
    [InlineData("templates/b.yaml", "pan: !PrefabDataMonster { displayObjPath: Displays/monsters/gnawer }", "Displays/monsters/gnawer")]
    [InlineData("tables/PlanetCollection.yaml", "- { Planet: 1, PlanetIconPath: planets/moon }", "planets/moon")]
    [InlineData("game_config.yaml", "levelNames: [Floor_1]", "Floor_1")]
    [InlineData("databases/all_scene_classify.yaml", "1: { typedScenes: { Boss: { sceneGroups: [{ sceneExtraDatas: [{ scene: MoonFL01_s01_Yard_Challenge }] }] } } }", "MoonFL01_s01_Yard_Challenge")]
    [InlineData("effects/dust.yaml", "- { sprites: effects/dust }", "effects/dust")]
    [InlineData("displays/a.xml", "<object><SpriteRenderer Sprite=\"props/pot\"/></object>", "props/pot")]
    [InlineData("displays/a.xml", "<object><object name=\"figure\"/><PotDisplay part=\"figure/lid\" SortingLayer=\"Wall\"/></object>", "Wall")]
    public void WordsThatLookLikeNamesAreThoseOfSomething(string file, string text, string name)
    {
        Write(file, text);
        // One problem for each case also means that the rest passes. In the last case the sorting
        // layer is reported, but not the part figure/lid, although the display has no object lid.
        Assert.EndsWith($"nothing is called {name}", Assert.Single(Compile(new TableStep(), new TextStep(), new DatabaseStep(), new NameStep())));
    }

    [Fact]
    public void TextsTellTheFiguresOfTheirRecords()
    {
        // Two effects both set maxHP, so that the text below can ask for the first with {maxHP}
        // and for the second with {maxHP.2}.
        Write("databases/all_upgrade_card/chips.yaml", "1: !UpgradeAffixData { identifyName: Pot, affixData: [{ effects: [!EffectOwnerAttrEnhance { enhance: { maxHPRatio: -.25, maxHP: 30 } }, !EffectOwnerAttrEnhance { enhance: { maxHP: 5 } }] }] }");
        Write("text/UpgradeCards.yaml", "Pot.Name: &same [Pot, Pot, Pot, Pot]\nPot.Description: [&told \"{maxHPRatio%} less, {maxHP} more, {maxHP.2} later\", *told, *told, *told]");
        Assert.Empty(Compile(new TextStep()));
        // The stored -.25 is told as 25%: the percent sign multiplies by 100 and the minus is
        // dropped, since the sentence already says "less". Entry 1 is the description, after the
        // name, and text 0 is the English one.
        Assert.Equal("25% less, 30 more, 5 later", TextTable.Read(File.ReadAllBytes(Resource(TextTable.Path))).Categories["UpgradeCards"][1].Texts[0]);

        Write("text/UpgradeCards.yaml", "Pot.Name: [Pot, Pot, Pot, Pot]\nPot.Description: [&told \"{speed}\", *told, *told, *told]");
        // The four languages share one text through the anchor, and the unknown figure is reported
        // once, not four times.
        Assert.Contains("no figure speed", Assert.Single(Compile(new TextStep())));
    }

    [Fact]
    public void WhatFollowsFromAChipIsNotWritten()
    {
        // Chips 12 and 22 are reached only through the upgrade lists of 11 and 21. The texts and
        // tables below leave out what can be worked out from these records, and the assertions
        // check that it is filled in.
        Write("databases/all_upgrade_card/chips.yaml", """
            11: !UpgradeAffixData { identifyName: Pot, rarity: D, upgrade: [12] }
            12: !UpgradeAffixData { identifyName: Pot2, rarity: D }
            21: !UpgradeAffixData { identifyName: Jar, rarity: C, upgrade: [22] }
            22: !UpgradeAffixData { identifyName: Jar2, rarity: C }
            """);
        Write("text/UpgradeCards.yaml", "Pot.Name: [Pot, P, P, P]\nPot.Description: [1, 1, 1, 1]\nPot2.Description: [2, 2, 2, 2]\nJar.Name: [Jar, J, J, J]\nJar.Description: [3, 3, 3, 3]");
        Write("text/tables/chips.yaml", "Item_Chip_Name: [\"{0} shards\", \"{0}s\", \"{0}s\", \"{0}s\"]\nItem_Chip_Desc: [Raise, R, R, R]");
        // A rarity stands for the chips of that rarity with a count for each, and a chip's own
        // number overrides the count of its rarity.
        Write("tables/ChipCollection.yaml", "- { ChipCollectionID: 1, ChipID: !Chips { D: 2, C: 1 } }\n- { ChipCollectionID: 2, ChipID: !Chips { D: 1, C: 3, 21: 0 } }");
        Write("tables/Award.yaml", "- { AwardID: 1, ItemID: !Chips { C: 1 } }");
        Assert.Empty(Compile(new TableStep(), new TextStep(), new DatabaseStep()));

        // Only the base chips get an item. Its ID is 230000 plus the chip's number, so chip 11
        // gives 230011, and the name key is built from identifyName.
        Assert.Equal([(230011, 11, "Item_Pot_Name"), (230021, 21, "Item_Jar_Name")], Rows<Item>().Select(row => (row.ID, row.TargetID, row.NameKey)));
        // The name pattern is filled in for each base chip, while the description is the same for
        // both and is stored once.
        Assert.Equal(["Pot shards", "Jar shards", "Raise"], Rows<LocalizeTable>().Select(row => row.english));
        // D: 2, C: 1 gives chip 11 twice and chip 21 once; the upgrades 12 and 22 are not drawn
        // in, though they share the rarities. In the second row 21: 0 cancels C: 3, which leaves
        // only chip 11.
        Assert.Equal([[11, 11, 21], [11]], Rows<ChipCollection>().Select(row => row.ChipID));
        // In an award the same tag gives item IDs, not chip numbers: 230021 where ChipCollection
        // holds 21.
        Assert.Equal([230021], Rows<Award>().Single().ItemID);
        var texts = TextTable.Read(File.ReadAllBytes(Resource(TextTable.Path))).Categories["UpgradeCards"].ToDictionary(text => text.Key, text => text.Texts[0]);
        // An upgrade takes over the texts it lacks from its base: Pot2 borrows only the name, Jar2
        // both name and description.
        Assert.Equal(("Pot", "2", "Jar", "3"), (texts["Pot2.Name"], texts["Pot2.Description"], texts["Jar2.Name"], texts["Jar2.Description"]));

        File.AppendAllText(Path.Combine(folder, "content/text/UpgradeCards.yaml"), "\nJra2.Description: [4, 4, 4, 4]");
        Assert.EndsWith("UpgradeCards.yaml(6): error CONTENT: no record is called Jra2", Assert.Single(Compile()));
    }

    [Fact]
    public void AnActionTakesAsLongAsItsAnimationsAndStrikesWithThem()
    {
        var skeleton = SkeletonSource.Parse("""
            id: 5
            bones: {lid: [root, ~, 0 0]}
            animations:
              open: {time: 0.32}
              bite: {time: 0.5, events: {.26: strike}}
            """);
        Directory.CreateDirectory(Path.GetDirectoryName(Resource("Skeletons/pot")));
        // The steps run here do not compile skeletons, so the test itself puts the compiled one
        // where they look for it. It must be there before the first Compile.
        File.WriteAllBytes(Resource("Skeletons/pot"), SkeletonCompiler.Compile("pot", skeleton, [])[0].Bytes);
        Write("databases/all_actions/pot.yaml", """
            id: 5
            actions:
              open: {}
              bite: !WeaponActionData { duration: .4 }
              both: !WeaponActionData { actionNames: [open, bite] }
            """);
        Assert.Empty(Compile());
        // The resource is called by the id 5, while the source file's name, pot, ties the actions
        // to their skeleton.
        var actions = ContentSerializer.Read<ActionDataSample>(File.ReadAllBytes(Resource("BuildDatabase/all_actions/5")), "pot").actions.ToDictionary(item => item.name, item => item.data);
        Assert.Equal(["open"], actions["open"].actionNames);
        // Nothing is written for this action, so it plays the animation of its own name and lasts
        // as long, 0.32. Stored turns the decimal into the form that records hold, which keeps the
        // comparison exact.
        Assert.Equal(RecordReader.Stored(.32m), actions["open"].duration);
        // The written duration of .4 wins over the animation's 0.5, but fireDelay still comes from
        // the strike event at .26.
        Assert.Equal((RecordReader.Stored(.4m), RecordReader.Stored(.26m)), (actions["bite"].duration, ((WeaponActionData)actions["bite"]).fireDelay));
        // Animations played in a row add up: 0.32 + 0.5 = 0.82, and the strike comes at 0.32 +
        // 0.26 = 0.58. The length of bite is that of the animation, not the .4 of the action
        // called bite.
        Assert.Equal((RecordReader.Stored(.82m), RecordReader.Stored(.58m)), (actions["both"].duration, ((WeaponActionData)actions["both"]).fireDelay));

        // An attack that would not wait for its animation.
        Write("databases/all_actions/pot.yaml", "{ id: 5, actions: { bite: {} } }");
        // The action bite is now written without the WeaponActionData tag, whose fireDelay held
        // the time of the strike. A melee state that uses it is refused.
        Write("databases/all_fsm.yaml", "1: !MonsterStrategyFSMData { strategy: [{ items: [{ state: !MonsterMeleeAttackStateData { actionData: { action: 5/bite } } }] }] }");
        Assert.Contains("5/bite would strike at once", Assert.Single(Compile()));
    }

    [Fact]
    public void ResourcesOfRemovedRecordsGo()
    {
        Write("databases/all_fsm.yaml", "1: !MonsterStrategyFSMData {}\n2: !MonsterStrategyFSMData {}");
        Assert.Empty(Compile());
        Assert.True(File.Exists(Resource("BuildDatabase/all_fsm/2")));

        // Record 2 disappears from the source, and its resource from the first run must go too, or
        // it would outlive its record.
        Write("databases/all_fsm.yaml", "1: !MonsterStrategyFSMData {}");
        Assert.Empty(Compile());
        Assert.True(File.Exists(Resource("BuildDatabase/all_fsm/1")));
        Assert.False(File.Exists(Resource("BuildDatabase/all_fsm/2")));
    }

    [Fact]
    public void AStepThatWasBrokenOffRunsAgainThoughAllIsAsBefore()
    {
        var file = Path.Combine(folder, "content", BreakingStep.Source);
        var day = new DateTime(2027, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        // The third round has the text and the write time of the first. A step judged only by its
        // last finished run would look up to date, and the pans of the broken round would stay in
        // the output.
        foreach (var (text, breaks) in new[] { ("pots", false), ("pans", true), ("pots", false) })
        {
            Write(BreakingStep.Source, text);
            // The times are set by hand, as the moment of writing would differ between rounds and
            // give the change away.
            File.SetLastWriteTimeUtc(file, breaks ? day.AddDays(1) : day);
            // The exception has to come out of Compile in the broken round and in no other.
            Assert.Equal(breaks, Record.Exception(() => Compile(new BreakingStep(breaks))) != null);
        }

        Assert.Equal("pots", File.ReadAllText(Resource("pot")));
    }

    /// <summary>Friends with the same one can fight together.</summary>
    [Theory]
    [InlineData("tables/Item.yaml", "- { ID: 7 }\r\n- { ID: 8 }\r\n", true)]
    [InlineData("tables/Item.yaml", "- { ID: 7 }\n- { ID: 9 }\n", false)]
    [InlineData("rooms/Yard.txt", "..#", false)]
    [InlineData("text/tables/a.yaml", "Pots: [pots, 锅, 鍋, 鍋]", true)]
    [InlineData("../src/Logic/Pot.cs", "class Pot;", false)]
    [InlineData("../src/Logic/obj/Debug/Pot.cs", "class Pot;", true)]
    public void TheVersionIsThatOfWhatDecidesBattles(string changed, string text, bool same)
    {
        // The first case writes these same rows with other line ends, which must not change the
        // version, while another ID must. Texts do not count, and of the code below src/Logic the
        // obj folder is left out.
        Write("tables/Item.yaml", "- { ID: 7 }\n- { ID: 8 }\n");
        var before = Version();
        Write(changed, text);
        Assert.Equal(same, before == Version());

        string Version()
        {
            // Only the version step runs, so the version must follow from the sources and not from
            // the output of other steps.
            Assert.Empty(Compile(new VersionStep()));
            return File.ReadAllText(Resource("version"));
        }
    }

    /// <summary>
    /// A criticalRate without a criticalDamageRatio is the surprising case; setting both, or
    /// neither, gives no warning.
    /// </summary>
    [Theory]
    [InlineData("criticalRate: 0.5", 1)]
    [InlineData("criticalRate: 0.5, criticalDamageRatio: 2", 0)]
    [InlineData("damage: 3", 0)]
    public void SurprisingDefaultsAreWarnings(string attributes, int warnings)
    {
        Write("templates/a.yaml", $"pot: !PrefabDataMonster {{ attr: !MonsterAttribute {{ {attributes} }} }}");
        var problems = Compile();
        Assert.Equal(warnings, problems.Length);
        // An error would also make up the count, so the kind is checked as well. With no problems
        // this passes by itself.
        Assert.All(problems, problem => Assert.Contains(": warning", problem));
    }

    /// <summary>
    /// The table is found by its row type and its resource by the type's name, so T must be a row
    /// type of the catalog; First throws otherwise.
    /// </summary>
    private IEnumerable<T> Rows<T>() => TableCatalog.All.First(table => table.RowType == typeof(T)).Read(File.ReadAllBytes(Resource("TableData/" + typeof(T).Name))).Cast<T>();

    private string Resource(string path) => Path.Combine(folder, "out", path + ".bytes");

    /// <summary>
    /// Replaces a file that is there already, which the tests with several runs rely on. A name may
    /// climb out of content, as ../src/Logic does, and missing folders are made.
    /// </summary>
    private void Write(string file, string text)
    {
        var path = Path.Combine(folder, "content", file);
        Directory.CreateDirectory(Path.GetDirectoryName(path));
        File.WriteAllText(path, text);
    }

    private string[] Compile() => Compile(new TableStep(), new DatabaseStep());

    /// <summary>
    /// Steps go through context.Run, not through their own Run, so that the context can decide
    /// whether a step has to run at all. An exception from a step is passed on, and no problems are
    /// returned then.
    /// </summary>
    private string[] Compile(params ContentStep[] steps)
    {
        var context = new ContentContext(Path.Combine(folder, "content"), Path.Combine(folder, "out"));
        Directory.CreateDirectory(context.Output);
        Array.ForEach(steps, context.Run);
        return [.. context.Problems];
    }

    /// <summary>
    /// Copies its one source and then breaks off if told to. The output is written before the
    /// exception, so a broken run leaves a changed resource behind.
    /// </summary>
    private sealed class BreakingStep(bool breaks) : ContentStep
    {
        public const string Source = "pot.txt";

        /// <summary>
        /// The path is relative to the content folder, as the source is read from context.Source
        /// below.
        /// </summary>
        public override string[] Inputs => [Source];

        public override void Run(ContentContext context)
        {
            // The resource named pot ends up as pot.bytes in the output folder, where the test
            // reads it.
            context.Write("pot", File.ReadAllBytes(Path.Combine(context.Source, Source)));
            if (breaks)
            {
                throw new OperationCanceledException();
            }
        }
    }
}
