using System;
using System.IO;
using System.Linq;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Goes past title and hall straight into a run.</summary>
public static class BattleStart
{
    private static uint? firstSeed;

    /// <summary>At this device; each takes a seat with the first key that would take one in a room.</summary>
    private static int players = 1;

    /// <param name="battle">As <see cref="TrialSettings"/> reads it; what is left out is as usual.</param>
    /// <param name="commands">File with commands for the battle, or nothing.</param>
    /// <param name="join">A seat in a battle with others, as tools/Server names it, or nothing.</param>
    public static void Run(string battle, string commands, string join = null)
    {
        var session = GameManager.Instance;
        try
        {
            session.ScriptedInput = commands is null or "-" ? null : ScriptedInput.Load(commands, File.ReadLines(commands));
        }
        catch (FormatException e)
        {
            Terminal.Error.WriteLine(e.Message);
            Environment.ExitCode = 2;
            App.Quit();
            return;
        }

        Read(battle, session.GameStartPresetDataInstance);
        if (join == null)
        {
            Scenes.Open(GameScene.Battle);
            StartRun();
        }
        else if (BattleTicket.TryParse(join, out var ticket))
        {
            UIManager.Instance.ShowNormalLoading(true, null);
            NetConnectorManager.Instance.NetConnectorBattle.JoinBattle(ticket.Battle, ticket.Player, ticket.Players);
        }
    }

    private static void StartRun()
    {
        UIManager.Instance.ShowNormalLoading(true, null);
        if (GameReplayTest.Instance is { } replay)
        {
            if (!replay.Open())
            {
                Terminal.Error.WriteLine("This record cannot be shown: it is damaged, or did not come so far. --log tells more.");
                Environment.ExitCode = 1;
                App.Quit();
            }

            return;
        }

        var seed = firstSeed ?? (uint)Random.Shared.Next(1, int.MaxValue);
        firstSeed = null;
        var mode = GameManager.Instance.GameStartPresetDataInstance.PresetChapter == Preparation.tutorialchapter
            ? GameLogic.GameManager.GameMode.Tutorial : GameLogic.GameManager.GameMode.SinglePlayer;
        if (players > 1)
        {
            RewiredInputManager.Instance.SetWorkMode(RewiredWorkMode.LocalMulti, false);
        }

        // Each agent brings what is his own.
        var preset = GameManager.Instance.GameStartPresetDataInstance;
        var first = preset.SelectedHeroIndex;
        GameManager.Instance.StartSinglePlayer(seed, mode, [.. Enumerable.Range(first, players).Select(hero =>
        {
            preset.SelectedHeroIndex = hero % GameLogic.GameManager.MAX_HERO_COUNT;
            return preset.ToStartData();
        })]);
        preset.SelectedHeroIndex = first;
    }

    private static void Read(string battle, GameStartPresetData preset)
    {
        players = 1;
        foreach (var (name, value) in TrialSettings.Read(battle))
        {
            switch (name)
            {
                case "chapter": preset.PresetChapter = value; break;
                case "hero": preset.SelectedHeroIndex = value; break;
                case "talents": preset.TrialTalentLevel = value; break;
                case "weapon": preset.SelectedWeaponIndex = value; break;
                case "seed": firstSeed = (uint)value; break;
                case "difficulty": GameManager.ChangeGameDifficulty((GameDifficulty)value); break;
                case "players": players = value; break;
            }
        }
    }
}
