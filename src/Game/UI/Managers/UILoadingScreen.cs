/*
 * Shows a full picture, mutes the sound and starts the loading work a moment later. ShowNormal,
 * ShowCutScene and ShowLevelLoading each go through SetUp, which stores the action and hides the
 * earlier pictures, and then turn on their own. Update counts the delay and calls the action once.
 * Show and Close only switch the object and the sound, so a request needs Show as well before
 * Update can run it.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;
using Localization = PewterTools.Localization.Localization;

namespace Brindlex;

/// <summary>Covers the game while a scene is made. What makes it is called once the screen can be seen.</summary>
public sealed class UILoadingScreen : Component, IUIManagerPanel, ISampled
{
    private const string TipCategory = "LoadingTip";
    private const string FriendsMissing = "Battle_WaitForOthers";

    /// <summary>Seconds that friends may take until the player is told that only they are missing.</summary>
    private const float Patience = 3;

    public Color markPassedColor = Palette.Fog;
    public Color markFurtureColor = Color.White;
    public Image cutSceneObj;
    public Image normalLoadingObj;

    /// <summary>A picture for each planet.</summary>
    public Image[] levelLoadingObj;
    public Label loadingLabel;
    public GameObject episodeProgressGroup;
    public Label areaNumber;
    public UILoadingEpisodeMark[] episodeMark;
    public float loadDelayTime = 0.016f;

    private float timeWait;
    private float awaitsFriends;
    private bool showDelay;
    private Action delayMethod;

    /// <summary>The frame in which it was asked for, maybe before this screen has its turn there.</summary>
    private int askedAt;

    public bool HasFocus { get; set; } = true;

    private static LoadingScreenConfig Config => GameConfig.Instance.loadingScreenConfig;

    public static void RestoreSound()
    {
        FmodPlayer.MuteMusic = ConfigSaveData.Current.muteMusic;
        FmodPlayer.MuteSound = ConfigSaveData.Current.muteSound;
    }

    public void Show()
    {
        FmodPlayer.MuteAll = true;
        GameObject.SetActive(true);
    }

    public void Close()
    {
        // Without focus the sound stays muted here; RestoreSound is public so that it can be
        // called from elsewhere.
        if (HasFocus)
        {
            RestoreSound();
        }

        // An action that has not started yet is dropped, or it would run when the screen is next
        // shown.
        showDelay = false;
        GameObject.SetActive(false);
    }

    public void ShowNormal(Action loadingAction)
    {
        SetUp(loadingAction);
        ShowPicture(normalLoadingObj, Config.baseIcon);
        Tween.RestartAll(normalLoadingObj.GameObject);
        SetText();
    }

    public void ShowCutScene(Action loadingAction)
    {
        SetUp(loadingAction);
        ShowPicture(cutSceneObj, Config.baseIcon);
        loadingLabel.Text = "";
        FmodPlayer.StopBGM();
    }

    /// <summary>The planet, and how far on it the player comes with this floor.</summary>
    public void ShowLevelLoading(int nextLevel, Action loadingAction)
    {
        var chapters = ChapterDataManager.Instance;
        var preset = chapters.GetCurrentChapterByEnter;
        // An endless battle gets the normal picture without planet or marks. ShowNormal does its
        // own SetUp, so this has to return before the one below.
        if (chapters.GetBattleType(preset) == BattleType.Endless)
        {
            ShowNormal(loadingAction);
            return;
        }

        chapters.GetPlanetByChapter(preset, out var planet, out _);
        SetUp(loadingAction);
        // Planets count from 1 and pictures from 0, so planet 1 takes index 0. This has to follow
        // SetUp, which turns all these pictures off.
        SetLevelLoadingObj(planet - 1, true);
        episodeProgressGroup.SetActive(true);
        areaNumber.Text = Texts.Format("UIWindow_LevelMap_Area", chapters.GetChapterIndex(preset));
        ShowMarks(nextLevel, chapters.GetEpisodeCount(preset));
        SetText();
    }

    public void SetLevelLoadingObj(int index, bool active)
    {
        // A planet without a picture is passed over, and the marks and the tip still appear.
        if (index < 0 || index >= levelLoadingObj.Length)
        {
            return;
        }

        levelLoadingObj[index].GameObject.SetActive(active);
        if (active)
        {
            // Config.starIcons needs an entry for every picture that is turned on, in the same
            // order.
            ShowPicture(levelLoadingObj[index], Config.starIcons[index]);
            Tween.RestartAll(levelLoadingObj[index].GameObject);
        }
    }

    public void SetText()
    {
        // A missing or empty category gives an empty label instead of an error.
        var tips = Localization.Data.GetValueOrDefault(TipCategory)?.Values.ToArray() ?? [];
        loadingLabel.Text = tips.Length > 0 ? tips[GameRandom.Range(0, tips.Length)] : "";
    }

    public bool IsPanelActive() => GameObject.ActiveSelf;

    /// <summary>There is no way back now.</summary>
    public void OnSystemBackBtnClick()
    {
    }

    /// <summary>
    /// There is nothing to load for a sample; Update accepts the null action.
    /// </summary>
    public void ShowSample() => ShowLevelLoading(2, null);

    protected override void OnEnable() => GetComponentInParent<Canvas>()?.Covers = true;

    protected override void OnDisable() => GetComponentInParent<Canvas>()?.Covers = false;

    protected override void Update()
    {
        TellOfFriends();
        // The frame of the request does not count, so the action, which may block for long, cannot
        // start in it. With a delay of 0.016, frames of 0.01 seconds start it in the second frame
        // after the request.
        if (!showDelay || GameTime.Frame == askedAt)
        {
            return;
        }

        timeWait += GameTime.UnscaledDelta;
        if (timeWait >= loadDelayTime)
        {
            // Cleared before the call, because the action may itself ask for another loading
            // screen, whose SetUp sets it again.
            showDelay = false;
            delayMethod?.Invoke();
        }
    }

    private void TellOfFriends()
    {
        // Falls back to 0 as soon as no friends are awaited, so separate short waits do not add
        // up.
        awaitsFriends = GameManager.Instance.AwaitsFriends ? awaitsFriends + GameTime.UnscaledDelta : 0;
        if (awaitsFriends > Patience && loadingLabel.Key != FriendsMissing)
        {
            loadingLabel.Key = FriendsMissing;
        }
    }

    private void SetUp(Action loadingAction)
    {
        (timeWait, showDelay, delayMethod, askedAt) = (0, true, loadingAction, GameTime.Frame);
        normalLoadingObj.GameObject.SetActive(false);
        cutSceneObj.GameObject.SetActive(false);
        episodeProgressGroup.SetActive(false);
        for (var i = 0; i < levelLoadingObj.Length; i++)
        {
            SetLevelLoadingObj(i, false);
        }
    }

    /// <summary>The last mark stands for the last floor, however many there are before it.</summary>
    private void ShowMarks(int nextLevel, int floors)
    {
        // Grows by one for each hidden mark, which moves the last floor to the last mark. With
        // five marks and 3 floors, marks 2 and 3 are hidden: floor 2 stays at index 1, while floor
        // 3 goes from index 2 to 4.
        var position = nextLevel;

        // The first of several at this device. Before the first floor only who walked through the hall is there.
        var hero = GameManager.Instance.GameStartPresetDataInstance.LocalHeroIndexs.FirstOrDefault(
            GameLogic.GameManager.Instance.GetLocalPlayer()?.Data.heroIndex ?? PlayerSaveData.Current.lastSelectIndex);
        for (var i = 0; i < episodeMark.Length; i++)
        {
            var mark = episodeMark[i];
            // The last mark is not switched here, and the others make up the floors before it. A
            // floor count below 1 shows them all.
            if (i < episodeMark.Length - 1)
            {
                mark.GameObject.SetActive(floors < 1 || i < floors - 1);
            }

            position += mark.GameObject.ActiveSelf ? 0 : 1;
            mark.playerMark.SetActive(i == position - 1);
            mark.playerAvatar.Sprite = TextureManager.Instance.GetSprite(BrindlexConfig.Instance.heroAvatar[hero]);
            // Marks ahead of the player get markPassedColor, his own and those behind him
            // markFurtureColor, whatever the names suggest.
            mark.mark.Color = position - 1 < i ? markPassedColor : markFurtureColor;
        }
    }

    /// <summary>
    /// Only turns a picture on; hiding the others is left to SetUp, which has to run first.
    /// </summary>
    private static void ShowPicture(Image image, string path)
    {
        image.Sprite = TextureManager.Instance.GetSpriteFromResource(path);
        image.GameObject.SetActive(true);
    }
}

/// <summary>One floor on the way through a chapter.</summary>
public sealed class UILoadingEpisodeMark : Component
{
    public Image playerAvatar;
    public Image mark;
    /// <summary>
    /// Seen only on the mark where ShowMarks places the player.
    /// </summary>
    public GameObject playerMark;
}
