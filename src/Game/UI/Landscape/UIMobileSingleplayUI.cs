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

    public GameObject launchButton;

    /// <summary>What a run costs, and what there is.</summary>
    public Label staminaLabel;

    private static GameStartPresetData Preset => GameManager.Instance.GameStartPresetDataInstance;

    private static GameDifficulty Difficulty => GameLogic.GameManager.Instance.CurrGameDifficulty;

    private static int Reached => ChapterDataManager.Instance.GetCurrentChapter();

    public static bool IsHardLocked => PlayerSaveData.Current.maxPassedDifficulty <= (int)GameDifficulty.DifficultyEasy;

    public override GameObject FirstControl => launchButton;

    public override void Init()
    {
        if (!Inited)
        {
            base.Init();
            for (var i = 0; i < chapterToggles.Length; i++)
            {
                chapterToggles[i].GetComponentInChildren<Label>(true).Text = Planet.NameOf(i + 1);
            }

            SettingRows.Bind(chapterToggles, static choice => Preset.PresetChapter = choice + 1);
            SettingRows.Bind(toggles, static choice => GameManager.ChangeGameDifficulty((GameDifficulty)(choice + 1)));
        }
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        if (Preset.PresetChapter < 1 || Preset.PresetChapter > chapterToggles.Length)
        {
            Preset.PresetChapter = Reached;
        }

        SettingRows.Show(chapterToggles, Preset.PresetChapter - 1);
        SettingRows.Show(toggles, (int)Difficulty - 1);
        for (var i = 0; i < imagesLock.Length; i++)
        {
            imagesLock[i].SetActive(i >= Reached);
        }

        occLockedDetail.SetActive(IsHardLocked);
        var stamina = StaminaManager.Instance;
        staminaLabel.Text = stamina.StaminaConfig is { } config ? Texts.Format("Menu_Run_Cost", config.ConsumeStaminaOneTime, stamina.Stamina, stamina.MaxStamina) : "";
    }

    private void StartGame()
    {
        if (Preset.PresetChapter > Reached || (Difficulty == GameDifficulty.DifficultyHard && IsHardLocked))
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("Menu_Not_Yet"));
            return;
        }

        Preset.SelectedHeroIndex = PlayerSaveData.Current.lastSelectIndex;
        UIMainMenu.StartRun();
    }
}
