using CustomEvents;

namespace GameLogic;

/// <summary>Steps of the first run that the account keeps.</summary>
public enum IGTutorialStep
{
    FinishControlMod = 1,
    FinishWeaponAttack = 2,
    FinishWeaponSkill = 3,
    FinishBomb = 4,
    FinishIG = 5,
}

/// <summary>
/// Leads a new player through the first run: each room teaches one thing and lets him out when he has done it. The steps of
/// each room stand in TutorialManager.Rooms, what moves them on in TutorialManager.Hooks.
/// </summary>
public static partial class TutorialManager
{
    // Rooms of the first run, from 0.
    private const int weaponSkillRoom = 2;
    private const int bombRoom = 3;
    private const int cardRoom = 4;
    private const int lastRoom = 4;

    private static readonly FP reliveAfter = 2;

    private static readonly List<Scene> passedScene = [];
    private static int currentStepIndex;
    private static int markCount;
    private static FP reliveWaitTime;

    // What has been done in this run.
    public static bool bombDroped;
    public static bool useWeaonSkillThisScene;
    private static bool useBombInRoom4;
    private static bool chunkTipShowed;
    private static bool pickenergyshowed;
    private static bool cardSellTipShowed;

    /// <summary>What the player is to be shown; a new run has a new one.</summary>
    public static OVEvent eventSystem { get; private set; } = new(true);

    /// <summary>The player may shoot.</summary>
    public static bool canfire1 { get; private set; } = true;

    public static bool CanUseWeaponSkill { get; private set; }

    public static bool CanUsePlayerSkill { get; private set; }

    public static bool CanUsePortal { get; private set; }

    public static int CurrentRoomIndex => passedScene.Count - 1;

    /// <summary>Items are free where they are taught.</summary>
    public static bool NotCostVitality => CurrentRoomIndex is 3 or 5;

    /// <summary>Who is hurt before he has learnt to fight is moved out of reach.</summary>
    public static bool ShouldAdjustPositionIfHurt => passedScene.Count == 2 && currentStepIndex < 2;

    /// <summary>The player is being told something, and stands.</summary>
    public static bool IsTalking => CurrentRoomIndex >= 0 && CurrentRoomIndex < roomSteps.Length && currentStepIndex >= 0
        && currentStepIndex < roomSteps[CurrentRoomIndex].Length && roomSteps[CurrentRoomIndex][currentStepIndex].isDialog;

    private static Player LocalPlayer => GameManager.Instance.GetLocalPlayer();

    public static void Start(Player player)
    {
        Reset();
        Scene.onSceneEnterPlayer -= OnEnterNewScene;
        Scene.onMonsterDead -= OnMonsterDead;
        Scene.onSceneEnterPlayer += OnEnterNewScene;
        Scene.onMonsterDead += OnMonsterDead;
        BindTutorialReliveLogic(player);
    }

    /// <summary>Shows the room's next step, and lets happen what belongs to it.</summary>
    public static void NextStep()
    {
        if (CurrentRoomIndex < 0 || CurrentRoomIndex >= roomSteps.Length)
        {
            return;
        }

        var steps = roomSteps[CurrentRoomIndex];
        if (++currentStepIndex >= steps.Length)
        {
            return;
        }

        var step = steps[currentStepIndex];
        eventSystem.Invoke(new ShowTutorialStep { step = step, closeUI = step.closeUI, room = CurrentRoomIndex, index = currentStepIndex });
        var scene = LocalPlayer.Scene;
        if (step.openDoor)
        {
            scene.OpenDoor();
        }

        step.onStepInvoke?.Invoke(scene);
    }

    private static void Reset()
    {
        CanUsePlayerSkill = CanUseWeaponSkill = CanUsePortal = false;
        bombDroped = useBombInRoom4 = chunkTipShowed = useWeaonSkillThisScene = pickenergyshowed = cardSellTipShowed = false;
        canfire1 = true;
        eventSystem = new OVEvent(true);
        passedScene.Clear();
        if (LocalPlayer is { } player)
        {
            player.Attr.Bomb = 0;
        }
    }

    /// <summary>Nobody loses while he learns.</summary>
    private static void BindTutorialReliveLogic(Player player) => player.BindReliveLogic(
        player,
        999,
        static () => reliveWaitTime = FP.Zero,
        static deltaTime =>
        {
            reliveWaitTime += deltaTime;
            return new Player.ReliveLogicResult { wait = reliveWaitTime < reliveAfter, shouldRelive = reliveWaitTime >= reliveAfter };
        },
        static player => player.ChangeHPDirect(999, false, false, true));
}
