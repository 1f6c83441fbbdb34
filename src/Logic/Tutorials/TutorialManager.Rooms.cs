/*
 * Describes what the tutorial shows and does in each room, as a table of steps. Entering a room
 * and the hooks for rolls, kills, marks and bombs call NextStep to advance. A step's onStepInvoke
 * changes the game itself, by unlocking abilities or calling AddMonster, DropBombForPlayer and
 * ReachMark.
 */
namespace GameLogic;

public static partial class TutorialManager
{
    public enum RoomStepMaskType
    {
        Normal = 0,
        ForEnergy = 1,
        ForVitality = 2,
    }

    /// <summary>A dialogue, for which the game waits, or a tip beside it.</summary>
    public struct RoomStep
    {
        public bool isDialog;
        public bool showUpgradeCardPanel;
        public RoomStepMaskType dialogBgType;
        public string tipKey;
        /// <summary>
        /// Set in the last step of each room; OnEnterNewScene closes the door on entry, so a room
        /// without it would keep the player in.
        /// </summary>
        public bool openDoor;
        public bool closeUI;
        public bool showNpc;

        /// <summary>It goes on once the player has rolled.</summary>
        public bool waitsForRoll;
        /// <summary>
        /// Receives the room's scene; null where a step only shows its text.
        /// </summary>
        public Action<Scene> onStepInvoke;
    }

    private const string goOn = "TT_Tip_Continue";

    /// <summary>
    /// One row a room, in the order they are played, and in it the steps in order. The hooks
    /// compare CurrentRoomIndex with room constants, so moving a row means changing those too.
    /// </summary>
    private static readonly RoomStep[][] roomSteps =
    [
        // Walking
        [Talk("TT_Tip_00_00"), new RoomStep { tipKey = "TT_Tip_00_01", openDoor = true }],

        // Shooting
        [
            new RoomStep { tipKey = "TT_Tip_01_00" },
            new RoomStep { tipKey = "TT_Tip_01_01", waitsForRoll = true, onStepInvoke = static _ => CanUsePlayerSkill = true },
            new RoomStep { tipKey = goOn, openDoor = true },
        ],

        // The weapon's special attack
        [
            Talk("TT_Tip_02_00", static _ => CanUseWeaponSkill = true),
            new RoomStep { tipKey = "TT_Tip_02_01", onStepInvoke = static scene => AddMonster(scene, scene.WorldOffset + dummyPlace, dummy) },
            new RoomStep { tipKey = goOn, openDoor = true },
        ],

        // Bombs
        [
            Talk("TT_Tip_03_00", DropBombForPlayer),
            new RoomStep { tipKey = "TT_Tip_03_01" },
            new RoomStep
            {
                tipKey = goOn,
                openDoor = true,
                onStepInvoke = static scene =>
                {
                    Log.Info("玩家炸弹房间开门逻辑");
                    canfire1 = true;
                    // Switches the mark on without CheckArrowMark, so no further step is triggered
                    // from here.
                    ReachMark(scene);
                },
            },
        ],

        // Chips
        [new RoomStep { tipKey = "TT_Tip_04_00" }, new RoomStep { tipKey = goOn, openDoor = true, closeUI = true }],
    ];

    /// <summary>
    /// Leaves openDoor false, so a room cannot end with a step made here.
    /// </summary>
    private static RoomStep Talk(string tipKey, Action<Scene> then = null) => new() { isDialog = true, showNpc = true, tipKey = tipKey, onStepInvoke = then };
}
