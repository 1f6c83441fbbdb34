/*
 * Draws the card of one chapter and starts that chapter alone or together. RefreshUI has to give
 * the card its planet and number before its buttons can be used. The static nowSlot is shared by
 * all cards: a click on an unlocked card sets it, and each enabled card then compares it with
 * itself to show or hide its play buttons.
 */
using System;
using System.Numerics;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The card of a chapter: its floors, and for the chosen one the ways to play it.</summary>
public sealed class PortraitUIMobileLevelSlot : Component
{
    public Button button;
    public ChapterStep step;
    public Label chapterNumLabel;
    public Label chapterNameLabel;
    public EpsoideShowHint[] epsoideShows;

    /// <summary>The last floor has a mark as well.</summary>
    public bool showsLast;

    /// <summary>The buttons of the chosen card.</summary>
    public GameObject selectedHintGroup;
    public GameObject challengeNode;
    public Button singlePlay;
    public Button multiPlay;

    /// <summary>It still says when it opens.</summary>
    public GameObject coopLocked;
    public Button firstPassBtn;
    public Button allAwardBtn;

    /// <summary>
    /// Lives from OnEnable to OnDisable, so a hidden card does not hear of changes to nowSlot.
    /// </summary>
    private IDisposable watching;

    /// <summary>The chosen card.</summary>
    public static Observable<PortraitUIMobileLevelSlot> nowSlot { get; } = new();

    public Planet planet { get; private set; }

    /// <summary>On its planet.</summary>
    public int chapter { get; private set; }

    /// <summary>
    /// With 3 chapters passed, chapter 4 is open and 5 is locked. A card without a planet counts as
    /// locked, which lets OnEnable run before the first RefreshUI.
    /// </summary>
    public bool Locked => planet == null || planet.IsLocked || chapter > planet.PassedChapters + 1;

    public int GetThisChapterIndex() => chapter;

    public void SetInteractable(bool interactable) => button.Interactable = interactable;

    public void RefreshUI(Planet shown, int number)
    {
        (planet, chapter) = (shown, number);
        var data = ChapterDataManager.Instance;
        var converted = data.GetConvertedChapter(planet.index, chapter);
        // True just for the next chapter to be passed, not for those already behind the player.
        var current = !Locked && chapter == planet.PassedChapters + 1;
        step.Show(converted, chapter <= planet.PassedChapters, current, false);
        step.link.GameObject.SetActive(false);
        chapterNumLabel.Text = Texts.Format("UIWindow_LevelMap_Area", converted);
        chapterNameLabel.Text = Texts.Get($"Chapter_Name_{converted}");
        challengeNode.SetActive(current);

        // Both open the same page, which begins with what the first clear gives.
        firstPassBtn.GameObject.SetActive(current);
        allAwardBtn.GameObject.SetActive(!current);
        multiPlay.GameObject.SetActive(BrindlexConfig.Instance.noMultiplayPlanet < planet.index);
        coopLocked.SetActive(!PortailtHallUIManager.MultiPlayerUnlocked(out _));
        // Reads the state set on the line above, so the two must keep this order.
        multiPlay.GetComponent<ClayPanel>().Kind = coopLocked.ActiveSelf ? "locked" : "confirm";
        // Without showsLast, a chapter of 5 episodes gets 4 marks; the marks beyond that are
        // hidden.
        var floors = data.GetEpisodeCountWithPlanet(planet.index, chapter) - (showsLast ? 0 : 1);
        for (var i = 0; i < epsoideShows.Length; i++)
        {
            epsoideShows[i].GameObject.SetActive(i < floors);
            if (i < floors)
            {
                epsoideShows[i].epsoideLabel.Text = Texts.Format("Episode", PlanetSlot.intToRoman(i + 1), data.GetRoomCountFromCustomParam(converted, i + 1));
            }
        }

        // Locked may have changed with the new planet or number while nowSlot stayed the same, so
        // no notice would come from there.
        ShowChosen();
    }

    public void StartSinglePlayer() => ChapterStart.Alone(planet, chapter);

    public void StartMultiPlayer() => ChapterStart.Together(planet, chapter);

    public void ShowLevelInfo() => PortailtHallUIManager.instance?.ShowLevelInfoDetail(planet.index, chapter);

    public void BtnShowSelectSingleOrMultiplayer()
    {
        if (Locked)
        {
            // A locked card leaves the former choice as it was.
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_Unlock_After_Pass_Last_Area"));
            return;
        }

        FmodPlayer.PlayEventOneShot(Vector3.Zero, BrindlexConfig.Instance.onClickPlanetSFX);
        // The subscriptions do the rest: the card chosen before hides its buttons when it sees
        // that it is no longer the value.
        nowSlot.Value = this;
    }

    protected override void Awake()
    {
        button.OnClick += BtnShowSelectSingleOrMultiplayer;
        singlePlay.OnClick += StartSinglePlayer;
        multiPlay.OnClick += StartMultiPlayer;
        firstPassBtn.OnClick += ShowLevelInfo;
        allAwardBtn.OnClick += ShowLevelInfo;
    }

    protected override void OnEnable()
    {
        watching = nowSlot.Subscribe(ShowChosen);
        // The choice may have moved while this card was disabled and not subscribed.
        ShowChosen();
    }

    protected override void OnDisable() => watching.Dispose();

    /// <summary>
    /// Locked is asked again because nowSlot is also set from outside a click: the planet's window
    /// chooses its first card even when that is locked.
    /// </summary>
    private void ShowChosen() => selectedHintGroup.SetActive(nowSlot.Value == this && !Locked);
}

/// <summary>A floor of a chapter.</summary>
public sealed class EpsoideShowHint : Component
{
    public Label epsoideLabel;
}
