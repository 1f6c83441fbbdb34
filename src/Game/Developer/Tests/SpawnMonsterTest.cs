using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Text;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using Raylib_cs;

namespace Brindlex;

/// <summary>
/// What many monsters cost: F4 calls a fight, F6 one of each kind, F7 writes down the figures that are there, F9 adds a crowd of
/// mere figures, and F10 shows that alone.
/// </summary>
public sealed class SpawnMonsterTest : Component
{
    private const int Floor = 4;

    private static readonly string dashes = new('-', 66);

    /// <summary>How many of each kind the fights of the hard difficulty have, by its id.</summary>
    private static readonly SortedDictionary<int, int> monsterDict = [];

    private static readonly List<GameObject> displays = [];

    public int battleGroupID;

    /// <summary>Seconds in which no key does anything.</summary>
    public float delayTime;

    private static PlayerDisplay Player => GameManager.Instance.playerDisplays.GetValueOrDefault(0);

    /// <summary>Far from the hero, who would not live long among them.</summary>
    public static void SpawnEach()
    {
        monsterDict.Clear();
        foreach (var group in BattleGroupDatabase.Instance.objects.Values.Where(static group => group.battleFloor is 0 or Floor && group.ContainGameDifficulty(GameDifficulty.DifficultyHard)))
        {
            foreach (var item in group.batches.SelectMany(static batch => batch.items))
            {
                monsterDict[item.monsterID] = monsterDict.GetValueOrDefault(item.monsterID) + item.count;
            }
        }

        foreach (var id in monsterDict.Keys)
        {
            DebugOptions.SendCheatCommand($"spawn apart {id}");
        }
    }

    /// <summary>Writes "animations.txt" among the player's files: which skeletons are there, how often fights have them, and how much there is of each.</summary>
    public static void Report()
    {
        var text = new StringBuilder();
        var told = new HashSet<string>();
        var pictures = new List<(Sprite Sprite, Matrix3x2 Place)>();
        foreach (var display in DungeonUnitDisplayManager.Instance.GetDict().Values.Where(static display => display.IsAlive()))
        {
            var (key, count) = display.Entity switch
            {
                GameLogic.Player player => (player.Data.prefabName, 1),
                Monster monster => (MonsterDatabase.Instance.Get(monster.DataID)?.identifyName, monsterDict.GetValueOrDefault(monster.DataID, 1)),
                _ => default((string, int)),
            };
            if (key == null || !told.Add(key))
            {
                continue;
            }

            if (display.GetComponentInChildren<SkeletonAnimation>(true) is not { Data: { } data } skeleton)
            {
                return;
            }

            pictures.Clear();
            skeleton.GetPictures(pictures);
            text.AppendLine(dashes).AppendLine($"{key} animationConut {data.Animations.Count} appearCount {count} vertexCount {pictures.Count * 4}");
        }

        var folder = Path.Combine(GameDevConfig.DataFolder, "AnimationIdentifier");
        Log.Info("begin write " + folder);
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, "animations.txt"), text.ToString());
    }

    /// <summary>Figures of one monster where the player is: as many as "param2" of GameDevConfig.txt says, of another one if "param1" is not 0.</summary>
    public static void AddCrowd()
    {
        var (config, monsters) = (GameDevConfig.Instance, MonsterDatabase.Instance.objects);
        if (Player is not { } player || monsters.Count == 0)
        {
            return;
        }

        var row = config.param1 == 0 ? monsters.Values.First() : monsters.Values.Last();
        for (var i = 0; i < config.param2; i++)
        {
            displays.Add(MonsterSheet.AddFigure(row, new Vector2(player.Position.X, player.Position.Y)));
        }
    }

    protected override void Update()
    {
        delayTime -= GameTime.Delta;
        if (delayTime > 0)
        {
            return;
        }

        Do(KeyboardKey.F4, 1, () => RoomFlowTest.SpawnSpecificGroup(battleGroupID));
        Do(KeyboardKey.F6, 2, SpawnEach);
        Do(KeyboardKey.F7, 2, Report);
        Do(KeyboardKey.F9, 2, AddCrowd);
        Do(KeyboardKey.F10, 2, ShowCrowd);
    }

    private void Do(KeyboardKey key, float rest, Action act)
    {
        if (Input.GetKeyDown(key))
        {
            delayTime = rest;
            act();
        }
    }

    private static void ShowCrowd()
    {
        displays.RemoveAll(static display => !display.IsAlive());
        displays.ForEach(static display => display.SetActive(true));
        Player?.GameObject.SetActive(false);
    }
}
