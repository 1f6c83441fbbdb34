using System;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Chapter and difficulty of the next run.</summary>
public sealed class UIMobileSingleplayUI : MenuPage
{
    // One is on in each row, in the order of their numbers from 1 on.
    public Toggle[] chapterToggles;
    public Toggle[] toggles;
    public GameObject[] imagesLock;

    /// <summary>The hardest opens to whoever has mastered the one before.</summary>
    public GameObject occLockedDetail;
    public GameObject hardLock;

    /// <summary>Names the row, or the difficulty that comes next.</summary>
    public Label difficultyLabel;

    /// <summary>At that one, from the second on.</summary>
    public GameObject[] nextMarks;

    public GameObject launchButton;
    public GameObject togetherButton;

    public Label staminaLabel;

    private IDisposable watched;

    /// <summary>What a run costs, and what there is.</summary>
    internal static string RunCost => StaminaManager.Instance is { StaminaConfig: { } config } stamina
        ? Texts.Format("Menu_Run_Cost", config.ConsumeStaminaOneTime, stamina.Stamina, stamina.MaxStamina)
        : "";

    private static GameStartPresetData Preset => GameManager.Instance.GameStartPresetDataInstance;

    public override GameObject FirstControl => UIMainMenu.IsCompany ? togetherButton : launchButton;

    public override void Init()
    {
        if (!Inited)
        {
            base.Init();
            for (var i = 0; i < chapterToggles.Length; i++)
            {
                var chapter = i + 1;
                chapterToggles[i].Refuses = () => Difficulties.Tell(ChapterStart.WhatOpens(chapter));
            }

            SettingRows.Listen(chapterToggles, static choice => Preset.PresetChapter = choice + 1);
            Difficulties.Bind(toggles);
            SettingRows.Listen(toggles, _ => ShowNext());
        }
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        Preset.KeepChapterOpen();
        SettingRows.Show(chapterToggles, Preset.PresetChapter - 1);
        for (var i = 0; i < chapterToggles.Length; i++)
        {
            chapterToggles[i].GetComponentInChildren<Label>(true).Text = Planet.NameOf(i + 1);
        }

        for (var i = 0; i < imagesLock.Length; i++)
        {
            imagesLock[i].SetActive(ChapterStart.WhatOpens(i + 1) != null);
        }

        Difficulties.Show(toggles, hardLock);
        occLockedDetail.SetActive(Difficulties.IsHardLocked);
        difficultyLabel.Text = Difficulties.NextLine ?? Texts.Get("Menu_Difficulty");
        ShowNext();
        ShowStamina();
    }

    /// <summary>Whoever lacks some waits here until it has come back, or is offered more over this page.</summary>
    protected override void OnEnable() => watched = StaminaManager.Instance.StaminaValue.Subscribe(ShowStamina);

    protected override void OnDisable() => watched.Dispose();

    private void ShowNext()
    {
        for (var i = 0; i < nextMarks.Length; i++)
        {
            nextMarks[i].SetActive(i + 2 == (int)Difficulties.Next && GameManager.ChosenDifficulty < Difficulties.Next);
        }
    }

    private void ShowStamina() => staminaLabel.Text = RunCost;

    /// <summary>All that the chosen chapter gives.</summary>
    private void ShowAwards()
    {
        ChapterDataManager.Instance.GetPlanetByChapter(Preset.PresetChapter, out var planet, out var place);
        PortailtHallUIManager.instance.ShowLevelInfoDetail(planet, place);
    }

    private void PlayTogether() => Menu.OpenLocalRoom();

    /// <summary>Whoever took the lessons again has kept the run that he had left before.</summary>
    private void StartGame()
    {
        if (GameManager.CanContinueGame)
        {
            PortailtHallUIManager.AskToContinue(StartGame);
            return;
        }

        Preset.SelectedHeroIndex = PlayerSaveData.Current.lastSelectIndex;

        // He has the weapon with him that he borrowed.
        UIMainMenu.StartRun(static () => WeaponTickets.Lend(GameManager.Instance.HallToGame));
    }
}
