using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>
/// Several players at this device. Each presses a button of his controller to join, and steers only his own seat; once all
/// are ready, the next confirmation starts the run. Whoever leaves frees his seat and the others close up.
/// </summary>
/// <param name="keys">Has them, unless a question lies above the seats.</param>
public sealed class LocalSelectCharacter(GameObject keys) : SelectCharacter
{
    /// <summary>The press that joins, or answers a question, is no choice yet. Nor is any while the run begins.</summary>
    private const float JoinDelay = 0.3f;

    private readonly List<PlayerSimpleData> players = [];
    private readonly double[] busyUntil = new double[GameLogic.GameManager.MAX_PLAYER_COUNT];

    private static RewiredInputManager Seats => RewiredInputManager.Instance;

    public override IReadOnlyList<PlayerSimpleData> Players => players;

    /// <summary>Alone one plays elsewhere.</summary>
    public override bool CanStart => players.Count > 1 && players.TrueForAll(static player => player.ready && !player.charactorLocked);

    public override string RoomName => Texts.Get("Menu_Together");

    public override GameDifficulty Difficulty => GameManager.ChosenDifficulty;

    public override int Chapter => Preset.PresetChapter;

    private static GameStartPresetData Preset => GameManager.Instance.GameStartPresetDataInstance;

    public override void Enter()
    {
        Preset.KeepChapterOpen();
        Difficulties.KeepOpen();
        Seats.SetWorkMode(RewiredWorkMode.LocalMulti, false);
        Seats.fnOnControllerDisconnected = RemovePlayer;
    }

    public override void Update()
    {
        if (Seats.GetWorkMode() != RewiredWorkMode.LocalMulti)
        {
            return;
        }

        while (players.Count < Seats.GetPlayerCount())
        {
            busyUntil[players.Count] = GameTime.UnscaledNow + JoinDelay;
            AddPlayer();
        }

        if (InputLimits.Keys != keys || UIEvents.KeysWait)
        {
            Array.Fill(busyUntil, GameTime.UnscaledNow + JoinDelay);
        }

        for (var seat = players.Count - 1; seat >= 0; seat--)
        {
            if (GameTime.UnscaledNow > busyUntil[seat])
            {
                Steer(seat, Seats.GetRewired(seat));
            }
        }
    }

    /// <summary>The back key takes players from their seats first.</summary>
    public override bool Leave()
    {
        if (players.Count > 0)
        {
            return false;
        }

        Seats.fnOnControllerDisconnected = null;
        Seats.SetWorkMode(RewiredWorkMode.Single, false);
        return true;
    }

    public void AddPlayer()
    {
        var save = PlayerSaveData.Current;
        players.Add(new PlayerSimpleData { talentLevel = save.GetAllUnlockTalentLevel() });
        Choose(players.Count - 1, save.lastSelectIndex);
    }

    /// <summary>Once ready, a player stays with his agent.</summary>
    public override void StepHero(int seat, int step)
    {
        if (!players[seat].ready)
        {
            Choose(seat, StepFrom(players[seat].charactorIndex, step));
        }
    }

    public void ReadyToGame(int seat) => players[seat].ready = !players[seat].ready;

    public override void ChangeDifficulty(GameDifficulty difficulty) => GameManager.ChangeGameDifficulty(difficulty);

    public override void ChangeChapter(int chapter) => Preset.PresetChapter = chapter;

    public override void StartCoopGame() => UIMainMenu.StartRun(() =>
    {
        // From now on a lost gamepad keeps its seat for the next one, or for a key.
        Seats.fnOnControllerDisconnected = null;
        InputMap.CountAllIn();
        Preset.LocalHeroIndexs = [.. players.Select(static player => player.charactorIndex)];
        GameManager.Instance.HallToGame();
    });

    public void FreeSeats()
    {
        while (players.Count > 0)
        {
            FreeSeat(players.Count - 1);
        }
    }

    private void FreeSeat(int seat)
    {
        RemovePlayer(seat);
        Seats.RemoveController(seat, false);
    }

    private void RemovePlayer(int seat)
    {
        if (seat < players.Count)
        {
            players.RemoveAt(seat);
        }
    }

    private void Choose(int seat, int hero)
    {
        players[seat].charactorIndex = hero;
        players[seat].charactorLocked = !PlayerSaveData.Current.unlockHeroIndex.Contains(hero);
    }

    /// <summary>From the furthest on to the first. Whoever has only one is told what opens the next.</summary>
    private void StepChapter(int reached)
    {
        if (reached > 1 || !Difficulties.Tell(ChapterStart.WhatOpens(reached + 1)))
        {
            ChangeChapter(Chapter < reached ? Chapter + 1 : 1);
        }
    }

    private void Steer(int seat, InputPlayer player)
    {
        if (player.GetButtonDown("UIHorizontal") || player.GetNegativeButtonDown("UIHorizontal"))
        {
            StepHero(seat, player.GetAxis("UIHorizontal") > 0 ? 1 : -1);
        }
        else if (seat == 0 && (player.GetButtonDown("UIVertical") || player.GetNegativeButtonDown("UIVertical")))
        {
            var difficulty = (int)Difficulty + (player.GetAxis("UIVertical") > 0 ? 1 : -1);
            ChangeDifficulty((GameDifficulty)Math.Clamp(difficulty, (int)GameDifficulty.DifficultyEasy, (int)Difficulties.Hardest));
        }
        else if (player.GetButtonDown("UISubmit") && CanStart)
        {
            StartCoopGame();
        }
        else if (player.GetButtonDown("UISubmit") || (players[seat].ready && player.GetButtonDown("UICancel")))
        {
            ReadyToGame(seat);
        }
        else if (player.GetButtonDown("UICancel"))
        {
            FreeSeat(seat);
        }
        else if (seat == 0 && player.GetButtonDown("ShowMiniMap"))
        {
            StepChapter(ChapterDataManager.Instance.GetFurthestChapter());
        }
    }
}
