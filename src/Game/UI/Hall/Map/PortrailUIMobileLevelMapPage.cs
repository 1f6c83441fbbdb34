using System;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>The hall's first page: the planets, and the ways into all other rooms.</summary>
/// <remarks>What comes and goes along its edges stands in PortrailUIMobileLevelMapPage.Offers, where its buttons lead in PortrailUIMobileLevelMapPage.Ways.</remarks>
public sealed partial class PortrailUIMobileLevelMapPage : UIWindowBase
{
    private static readonly TimeSpan afkHintShowDelay = TimeSpan.FromMinutes(0.5);

    public PlanetOrbit orbit;
    public PortraitUIMobileScrollRect scrollRect;
    public ChapterRoad road;
    public Label planetNumber;
    public Label planetName;
    public UIGameDifficultyTab difficultyTab;

    /// <summary>Shows an idle player where to go on.</summary>
    public GameObject hintNode;
    public float waitTime = 5;

    /// <summary>At the arrow to the difficulty that comes next.</summary>
    public GameObject harderNode;

    private int shownPlanet = -1;
    private double lastTouch;

    private PlanetSlot[] planetSlots => orbit.planetSlots;

    private bool IsNextPlanet => shownPlanet == ChapterDataManager.Instance.GetCurrentPlanet() - 1;

    private static PortailtHallUIManager Hall => PortailtHallUIManager.instance;

    /// <summary>The drones have dug for a while.</summary>
    public static int GetAFKCollectRedDotNum() =>
        PlayerSaveData.Current.unlockFunctions?.Contains((int)UnlockFunction.UFAFK) == true
        && PlayerSaveData.Current.mineUAV.Any()
        && -PlayerSaveData.Current.lastMineUAVCollectTime.TimeLeft() >= afkHintShowDelay ? 1 : 0;

    /// <summary>Opens the planet in front.</summary>
    public void PlanetStartGame() => planetSlots[scrollRect.Page].ShowPlanetDetail();

    public override void Init()
    {
        if (!Inited)
        {
            base.Init();
            MatchmakingInviteManager.Instance.ReceiveInvite += OnInvited;
            difficultyTab.Chosen = ChangeDifficulty;
        }
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        lastTouch = GameTime.UnscaledNow;
        Refresh();
    }

    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        Refresh();
    }

    /// <summary>The chosen agent stands on one of them.</summary>
    public void RefreshPlanets()
    {
        var data = ChapterDataManager.Instance;
        orbit.Count = data.GetPlanetCount();
        for (var i = 0; i < orbit.Count; i++)
        {
            planetSlots[i].RefreshUI(new Planet(i + 1));
        }

        if (shownPlanet < 0)
        {
            scrollRect.Page = data.GetCurrentPlanet() - 1;
        }

        // Whoever has not won a run yet is not asked how hard the next shall be, unless he has chosen that elsewhere.
        difficultyTab.GameObject.SetActive(data.GetCurrentChapter() > 1 || GameManager.ChosenDifficulty > GameDifficulty.DifficultyEasy);
        ShowDifficulty();
        ShowPlanet(Math.Clamp(shownPlanet < 0 ? data.GetCurrentPlanet() - 1 : shownPlanet, 0, orbit.Count - 1));
    }

    /// <summary>Plays the chosen chapter.</summary>
    public void Launch() => ChapterStart.Alone(road.Planet, road.Chapter);

    public void ShowMultiplayer() => ChapterStart.Together(road.Planet, road.Chapter);

    protected override void Update()
    {
        if (scrollRect.Page != shownPlanet && shownPlanet >= 0)
        {
            ShowPlanet(scrollRect.Page);
        }

        if (Input.IsPressing || Hall?.SubPageCount > 0 || PortraitMainMenuTutorialManager.instance is { P3Count: > 0 })
        {
            lastTouch = GameTime.UnscaledNow;
        }

        hintNode.SetActive(!harderNode.ActiveSelf && GameTime.UnscaledNow - lastTouch > waitTime && IsNextPlanet && StaminaManager.Instance.StamaEnough);
    }

    protected override void OnDestroy() => MatchmakingInviteManager.Instance.ReceiveInvite -= OnInvited;

    private void Refresh()
    {
        RefreshDoors();
        RefreshDisplayInfos();
        RefreshPlanets();
        MissionRequests.Refresh();
    }

    private void ShowPlanet(int place)
    {
        shownPlanet = place;
        var planet = planetSlots[place].planet;
        planetNumber.Text = Texts.Format("Map_Planet", planet.index);
        planetName.Text = planet.Row.PlanetName;
        road.Show(planet);
    }

    private void ShowDifficulty()
    {
        difficultyTab.Show(GameManager.ChosenDifficulty, true);
        harderNode.SetActive(GameManager.ChosenDifficulty < Difficulties.Next);
    }

    private void ChangeDifficulty(GameDifficulty difficulty)
    {
        GameManager.ChangeGameDifficulty(difficulty);
        ShowDifficulty();
    }
}
