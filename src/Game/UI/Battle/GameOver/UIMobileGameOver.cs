using System;
using System.Collections.Generic;
using System.Numerics;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The page of the hall that opens after a run.</summary>
public enum GameOverJump
{
    AgentLevelUp = 0,
    VALevelUp = 1,
    ResearchLevelup = 2,
    None = 3,
}

/// <summary>The end of a run through a chapter: how it went, what it brought, and the ways on.</summary>
/// <remarks>The awards stand in UIMobileGameOver.Rewards, the guide for those who lost in UIMobileGameOver.DeathGuide.</remarks>
public sealed partial class UIMobileGameOver : RunEndWindow, ISampled
{
    public float showJumpBtnDelay = 0.3f;

    public GameObject gameOverTip;
    public GameObject missionCompleteTip;
    public GameObject heroGroup;
    public UIMobileGameOverStatPanel statPanel;
    public LevelBar levelBar;

    // Short ways into the hall
    public GameObject jumpButtonGroup;
    public Button agentUp;
    public Button researchUp;
    public Button VAUp;

    /// <summary>From this width on, in units of the screens, the run and its awards stand side by side.</summary>
    private const float widthForBoth = 2150;
    private const float mostGrowth = 1.35f;

    // The panel stands in the middle of a broad screen, and hangs below the title of an upright one.
    private static readonly Vector2 middle = new(0.5f, 0.5f);
    private static readonly Vector2 top = new(0.5f, 1);
    private const float fromMiddle = 40;
    private const float belowTitle = -300;

    private RoutineHandle battleEndCheckTask;

    public int ExploredRoomCount { get; set; }

    public List<RouteNoteInfo> RouteNoteInfos { get; set; }

    public GameOverType CurrentGameOverType { get; private set; }

    private static GameManager Session => GameManager.Instance;

    protected override void Awake()
    {
        base.Awake();
        App.Resized += FollowWindow;
    }

    protected override void OnDestroy() => App.Resized -= FollowWindow;

    public void RefreshUI(GameOverType type)
    {
        Log.Info($"GameOver RefreshUI {battleEndCheckTask} type {type}");
        StopRoutine(battleEndCheckTask);
        CurrentGameOverType = type;
        var lost = type == GameOverType.GameOver;
        gameOverTip.SetActive(lost);
        missionCompleteTip.SetActive(!lost);
        FitWindow();
        ShowResult(false);
        HideButtons();
        StartRoutine(ShowJumpButtons(lost && MobileSaveDataManager.DeathGuides is not { OtherTutorialInTrigger: true }));
        if (lost)
        {
            RefreshJumpBtn();
        }

        battleEndCheckTask = StartRoutine(WaitForBattleEnd());

        // A difficulty is told of once: the map offers it from now on.
        var difficulty = GameLogic.GameManager.Instance.CurrGameDifficulty;
        if (!lost && (IsOfFriends || (int)difficulty > UIManager.Instance.OriginalMaxPassedDifficulity) && HintAfter(difficulty) is { } hint)
        {
            UIManager.Instance.commonHint.ShowHint(Texts.Get(hint));
        }
    }

    /// <summary>The player may change the window's shape while he reads.</summary>
    private void FollowWindow()
    {
        if (!window.isVisible)
        {
            return;
        }

        FitWindow();
        if (panelNode.ActiveSelf)
        {
            // The button that the guide points at may have gone elsewhere.
            ShowTutorialPanel(true);
        }
    }

    private void FitWindow()
    {
        var width = App.Width * Canvas.DesignHeight / App.Height;
        var isBroad = width >= widthForBoth;
        heroGroup.GetComponent<StackGroup>().Vertical = !isBroad;
        heroGroup.Transform.LocalScale = new(isBroad ? MathF.Min(mostGrowth, width / widthForBoth) : 1);
        var panel = heroGroup.GetComponent<UIRect>();
        panel.AnchorMin = panel.AnchorMax = panel.Pivot = isBroad ? middle : top;
        panel.Position = new(0, isBroad ? fromMiddle : belowTitle);

        // Above what was found, or below the players.
        var chips = statPanel.chipsOfRun.Transform;
        chips.SetParent(isBroad ? rewardObj.Transform : statPanel.Transform, false);
        chips.SiblingIndex = isBroad ? 0 : 1;

        // Who has lost finds short ways below his awards.
        mostRows = CurrentGameOverType == GameOverType.GameOver && !isBroad ? 2 : 3;
        MakeRoom();
    }

    public override void WindowOnShow()
    {
        Log.Info($"GameOver WindowOnShow {battleEndCheckTask}");
        base.WindowOnShow();
        BeginDeathGuide();
    }

    public override void OnClickRestart()
    {
        if (IsReady && ServiceNetworkManager.Instance.HasAccount && !StaminaManager.Instance.StamaEnough)
        {
            UIManager.Instance.commonHint.ShowHint(Texts.Get("Notice_No_Enough_Staminna"));
        }
        else
        {
            base.OnClickRestart();
        }
    }

    public void OnClickAgentUp() => Jump2Module(GameOverJump.AgentLevelUp);

    public void OnClickVAUp() => Jump2Module(GameOverJump.VALevelUp);

    public void OnClickResearchUp() => Jump2Module(GameOverJump.ResearchLevelup);

    /// <summary>Only to pages that are there.</summary>
    public void RefreshJumpBtn()
    {
        agentUp.GameObject.SetActive(PortailtHallUIManager.CanJump(GameOverJump.AgentLevelUp));
        VAUp.GameObject.SetActive(PortailtHallUIManager.CanJump(GameOverJump.VALevelUp));
        researchUp.GameObject.SetActive(PortailtHallUIManager.CanJump(GameOverJump.ResearchLevelup));
    }

    public void Jump2Module(GameOverJump jump)
    {
        Session.gameOverJump = jump;
        OnClickReturnToHall();
    }

    public void ShowSample()
    {
        RefreshUI(GameOverType.GameOver);
        RouteNoteInfos = [new() { step = 0 }, new() { spawnerDataType = ESpawnerDataType.Rift, step = 5 }, new() { step = 10 }, new() { spawnerDataType = ESpawnerDataType.Boss, step = 20 }];
        ExploredRoomCount = 12;
        Session.BattleEndCalculateFinish = true;
        animationDelay = 0;
        FillItems([], new() { [100001] = 1250, [200001] = 3, [200022] = 12, [200025] = 2, [200013] = 1 }, 1, false);
        WatchADRewardRate = 1;
        WatchADReward = true;
        StartRoutine(ShowSampleRun());
    }

    private IEnumerator<Wait> ShowSampleRun()
    {
        yield return Wait.Seconds(0.1f);
        statPanel.ShowSample();
    }

    private void ShowResult(bool show)
    {
        rewardObj.SetActive(show);
        statPanel.GameObject.SetActive(show);
        heroGroup.SetActive(show);
    }

    private IEnumerator<Wait> ShowJumpButtons(bool show)
    {
        jumpButtonGroup.SetActive(false);
        yield return Wait.Seconds(showJumpBtnDelay);
        jumpButtonGroup.SetActive(show);
    }

    private IEnumerator<Wait> WaitForBattleEnd()
    {
        Log.Info("GameOver DelayShowBattleEndDataFromServer begin");

        // At least until the window has its size.
        do
        {
            yield return Wait.NextFrame;
        }
        while (!Session.BattleEndCalculateFinish);

        ShowResult(true);
        if (cacheScoreAwardItems == null && Session.BattleEndCassetteAward > 0)
        {
            // Without a server there is money alone.
            FillItems(null, new() { [GameConfig.Item_Material_Cassette_ID] = Session.BattleEndCassetteAward }, 1, true);
        }

        // Who has won came all the way, whichever rooms he left out.
        var rooms = RouteNoteInfos is { Count: > 0 } way ? way[^1].step : 0;
        var hasWon = CurrentGameOverType == GameOverType.MissionComplete;
        ExploredRoomCount = hasWon ? rooms : ExploredRoomCount;
        levelBar.SetRouteNotes(RouteNoteInfos);
        levelBar.SetExploreRoomCount(ExploredRoomCount);

        // Of the others the room in which they are, cleared or not.
        statPanel.Show(hasWon ? rooms : LogicSceneChangeManager.Instance.GetRoomNumber(GameLogic.GameManager.Instance.RoomFlow?.RoomIndex ?? 0), rooms);
        Log.Info("GameOver DelayShowBattleEndDataFromServer end");
        if (Session.DeathGuide != null)
        {
            // A slow server's word of it comes long after the window has opened.
            ShowTutorialPanel(true);
        }
    }
}
