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

    private static List<Scene> passedScene => Progress.passedScene;
    private static ref int currentStepIndex => ref Progress.currentStepIndex;
    private static ref FP reliveWaitTime => ref Progress.reliveWaitTime;

    // What has been done in this run.
    public static ref bool bombDroped => ref Progress.bombDroped;
    public static ref bool useWeaonSkillThisScene => ref Progress.useWeaonSkillThisScene;
    private static ref bool useBombInRoom4 => ref Progress.useBombInRoom4;
    private static ref bool chunkTipShowed => ref Progress.chunkTipShowed;
    private static ref bool pickenergyshowed => ref Progress.pickenergyshowed;
    private static ref bool cardSellTipShowed => ref Progress.cardSellTipShowed;

    /// <summary>What the player is to be shown; a new run has a new one.</summary>
    public static OVEvent eventSystem
    {
        get => Progress.eventSystem;
        private set => Progress.eventSystem = value;
    }

    /// <summary>The player may shoot.</summary>
    public static bool canfire1
    {
        get => Progress.canfire1;
        private set => Progress.canfire1 = value;
    }

    public static bool CanUseWeaponSkill
    {
        get => Progress.CanUseWeaponSkill;
        private set => Progress.CanUseWeaponSkill = value;
    }

    public static bool CanUsePlayerSkill
    {
        get => Progress.CanUsePlayerSkill;
        private set => Progress.CanUsePlayerSkill = value;
    }

    public static bool CanUsePortal
    {
        get => Progress.CanUsePortal;
        private set => Progress.CanUsePortal = value;
    }

    public static int CurrentRoomIndex => passedScene.Count - 1;

    /// <summary>Items are free where they are taught.</summary>
    public static bool NotCostVitality => CurrentRoomIndex is 3 or 5;

    /// <summary>Who is hurt before he has learnt to fight is moved out of reach.</summary>
    public static bool ShouldAdjustPositionIfHurt => passedScene.Count == 2 && currentStepIndex < 2;

    /// <summary>The player is being told something, and stands.</summary>
    public static bool IsTalking => CurrentStep.isDialog;

    public static bool WaitsForRoll => CurrentStep.waitsForRoll;

    /// <summary>The mark shows where the bomb lies, then where it belongs, and walking there is not enough.</summary>
    public static bool WaitsForBomb => CurrentRoomIndex == bombRoom && !CurrentStep.openDoor;

    private static RoomStep CurrentStep => CurrentRoomIndex >= 0 && CurrentRoomIndex < roomSteps.Length && currentStepIndex >= 0
        && currentStepIndex < roomSteps[CurrentRoomIndex].Length ? roomSteps[CurrentRoomIndex][currentStepIndex] : default;

    private static TutorialProgress Progress => Battle.Current.tutorial;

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

    /// <summary>The player wants to go on. That is a command, so that the record of a lesson knows of it.</summary>
    public static void AskToContinue() => Services.BattleLink.Send(new pto.CButton { type = pto.ButtonCommandType.Continue, down = true });

    /// <summary>The player has read what he was told, or closed a machine's offer.</summary>
    internal static void Continue()
    {
        if (GameManager.Instance.gameMode != GameManager.GameMode.Tutorial)
        {
            return;
        }

        if (IsTalking)
        {
            NextStep();
        }
        else
        {
            OnCardSellPanelClose();
        }
    }

    /// <summary>Shows the room's next step, and lets happen what belongs to it.</summary>
    private static void NextStep()
    {
        if (CurrentRoomIndex < 0 || CurrentRoomIndex >= roomSteps.Length || currentStepIndex + 1 >= roomSteps[CurrentRoomIndex].Length)
        {
            return;
        }

        var hasTalked = IsTalking;
        currentStepIndex++;
        Shield(hasTalked, IsTalking);
        Hold(IsTalking);
        var step = CurrentStep;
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
        Progress.rubbleMark = null;
        LocalPlayer?.Attr.BeginWithoutBombs();
    }

    /// <summary>Whoever stands and reads is not hurt, nor in the first moment afterwards.</summary>
    private static void Shield(bool hasTalked, bool talks)
    {
        if (hasTalked && !talks)
        {
            LocalPlayer.SetInvincible(true, true, GameConfig.Instance.invincibleTimeOnEnterNewScene);
        }

        LocalPlayer.invincible.SetValue("Tutorial", talks);
    }

    /// <summary>Whoever is spoken to stands still. The battle sees to that: a record of the lesson may be played where nobody shows it.</summary>
    private static void Hold(bool talks)
    {
        var player = LocalPlayer;
        player.blockInput.SetValue("Tutorial", talks);
        if (talks)
        {
            player.inputData = InputData.Default;
            if (player.FSM.CurrentState is not PlayerDeadAndReliveState)
            {
                player.FSM.ChangeToIdle();
            }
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

/// <summary>How far the first run has come.</summary>
internal sealed class TutorialProgress
{
    public readonly List<Scene> passedScene = [];
    public int currentStepIndex;
    public FP reliveWaitTime;
    public bool bombDroped;
    public bool useWeaonSkillThisScene;
    public bool useBombInRoom4;
    public bool chunkTipShowed;
    public bool pickenergyshowed;
    public bool cardSellTipShowed;
    public TutorialArrowMark rubbleMark;
    public OVEvent eventSystem = new(true);
    public bool canfire1 = true;
    public bool CanUseWeaponSkill;
    public bool CanUsePlayerSkill;
    public bool CanUsePortal;
}
