/*
 * Holds the fixed rows of the developers' panel as data: for a fight, for the hall, for the
 * program and for the touch stick. A row has a kind, a label and mostly a command, in which %s or
 * %d keeps the place of the chosen value. A leading "?" names an entry of DebugCommands, and a row
 * with a DataType gets its content from DebugLists.Make. The lists are built once, so whatever may
 * change is read through the delegates BindData and BindNumber.
 */
using System;
using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;
using Kind = Brindlex.UI.UIDebugSlotType;

namespace Brindlex.UI;

/// <summary>What stands on the pages of the developers' panel.</summary>
internal static class DebugRows
{
    /// <summary>
    /// A property and not a field, because the rows are built once and the stick may appear later
    /// or be replaced. Null when there is no manager or no stick, and the readers below turn that
    /// into 0.
    /// </summary>
    private static TouchJoystick Joystick => BrindlexTouchManager.Instance?.joystick;

    /// <summary>
    /// The switches under "Hero" send "toggle ..." without a value, so the command turns round
    /// whatever is set, and BindData shows what came of it. The marks further down send the wished
    /// state in %s instead. "Attacks while walking" is bound to the opposite of NoMoveAttack, so it
    /// shows on while that option is off. "Damage of 100" names the final damage; DebugCommands
    /// works out the difference to send.
    /// </summary>
    public static readonly List<UIDebugSlot> InGame =
    [
        Group("Hero"),
        new(Kind.OnOff, "Cannot be hurt", "toggle godmode") { BindData = static () => DebugOptions.Instance.GodMode },
        new(Kind.OnOff, "Does not fall", "toggle dontdead") { BindData = static () => DebugOptions.Instance.DontDead },
        new(Kind.OnOff, "Special attacks need no rest", "toggle noweaponcd") { BindData = static () => DebugOptions.Instance.NoWepaonCD },
        new(Kind.OnOff, "Vitality costs nothing", "toggle nocostvitality") { BindData = static () => DebugOptions.Instance.NoCostVitality },
        new(Kind.OnOff, "Attacks only by hand", "toggle noautoattack") { BindData = static () => DebugOptions.Instance.NoAutoAttack },
        new(Kind.OnOff, "Attacks while walking", "toggle moveattack") { BindData = static () => !DebugOptions.Instance.NoMoveAttack },
        new(Kind.Trigger, "Damage of 100", "?Extend_SetPlayerDamage 100"),
        new(Kind.DynamicItems, "What he has") { DataType = UIDebugDynamicDataType.PlayerInfo },
        new(Kind.DynamicItems, "Give a buff") { DataType = UIDebugDynamicDataType.Buff },
        new(Kind.Trigger, "Freeze", "?AddFreezeDeBuffOnMe"),
        new(Kind.Trigger, "Poison", "?AddPosionDeBuffOnMe"),
        new(Kind.Trigger, "Confuse", "?AddConfuseDeBuffOnMe"),
        new(Kind.Trigger, "Another affix for the weapon", "?AddRandomAffixToWeapon"),
        Group("Room"),
        new(Kind.DynamicItems, "Weapons") { DataType = UIDebugDynamicDataType.Weapons },
        new(Kind.DynamicItems, "Items") { DataType = UIDebugDynamicDataType.Items },
        new(Kind.DynamicItems, "Everything that lies about") { DataType = UIDebugDynamicDataType.Assets },
        new(Kind.DynamicItems, "Chips") { DataType = UIDebugDynamicDataType.UpgradeCard },
        new(Kind.DynamicItems, "Monsters") { DataType = UIDebugDynamicDataType.Monster },
        new(Kind.DynamicItems, "Whole fights") { DataType = UIDebugDynamicDataType.BattleGroup },
        new(Kind.DynamicItems, "Drops") { DataType = UIDebugDynamicDataType.DropList },
        new(Kind.Trigger, "Next floor", "?NextLevel"),
        new(Kind.Trigger, "One of each monster, far off", "?SpawnEach"),
        new(Kind.Trigger, "Write down the figures of this room", "?ReportSkeletons"),
        new(Kind.Trigger, "A crowd of figures", "?Crowd"),
        Mark("Show what can be hit", DeveloperMark.ShowActorCollider),
        Mark("Show what stands in the way", DeveloperMark.ShowWallCollider),
        Mark("Show places: real, seen, next", DeveloperMark.ShowPlaces),
        Mark("Show how far monsters see", DeveloperMark.ShowMonsterRange),
        Mark("Show monsters' life", DeveloperMark.ShowMonsterHP),
        Mark("Show monsters' toughness", DeveloperMark.ShowMonsterToughness),
        Mark("Show monsters' rest before an attack", DeveloperMark.ShowMonsterAttackCD),
        Mark("Show where the hero's shots begin", DeveloperMark.ShowPlayerCirleRange),
        Mark("Show how far he aims", DeveloperMark.ShowPlayerAimRadius),
        Mark("Show what he aims at", DeveloperMark.ShowAimLine),
    ];

    /// <summary>
    /// The rows of the first group need the hall: their commands go through Open, which does
    /// nothing without it. Those for an amplifier or a relic also need one in the bag, or a hint
    /// comes up instead. "Take all lessons again" is of kind Server, and its text has no "?"
    /// because it is not a name in DebugCommands. Two rows end lessons: "?SkipTutorial" goes
    /// through all the first ones in order, "?Extend_SkipTutorial" sets only the step for the first
    /// item.
    /// </summary>
    public static readonly List<UIDebugSlot> OutOfGame =
    [
        Group("Windows that nothing leads to"),
        new(Kind.Trigger, "The barkeeper's list", "?ShowBartenderList"),
        new(Kind.Trigger, "The chips as a list", "?ShowHallChipUpgraderPanel"),
        new(Kind.Trigger, "Board of upgrades", "?ShowUpgradeBoard"),
        new(Kind.Trigger, "Board of talents", "?ShowTalentBoard"),
        new(Kind.Trigger, "Fit an amplifier", "?FitAmplifier"),
        new(Kind.Trigger, "Raise an amplifier", "?RaiseAmplifier"),
        new(Kind.Trigger, "A relic's next star", "?StarOfRelic"),
        new(Kind.Trigger, "Relics of one kind", "?ShowArtifactList"),
        Group("Account"),
        new(Kind.Trigger, "100 tapes", "?TokenUp"),
        new(Kind.Trigger, "Every agent", "?UnlockAllHero"),
        new(Kind.Trigger, "The unlucky vendor", "?UnlockBadLuckVendor"),
        new(Kind.Trigger, "Has played with a maker", "?UnlockPlayWithDeveloper"),
        new(Kind.Trigger, "Every chip and thing", "?UnlockAllUpgradeCard"),
        new(Kind.Trigger, "Merciless difficulty", "?UnlockOutControl"),
        new(Kind.DynamicItems, "One deed") { DataType = UIDebugDynamicDataType.Achievement },
        new(Kind.DynamicItems, "One unlock") { DataType = UIDebugDynamicDataType.Events },
        new(Kind.OnOff, "Log clicks on badges", "?LogBadges %s") { BindData = static () => RedDotManager.enableLog },
        new(Kind.Trigger, "Every deed", "?UnlockAllAchievement"),
        new(Kind.Trigger, "No deed", "?ClearAllAchievement"),
        new(Kind.Trigger, "Every unlock", "?UnlockAllEvent"),
        new(Kind.Trigger, "Log the open unlocks", "?ShowMeEventLock"),
        new(Kind.Trigger, "Check unlocks by upgrades", "?CheckCondition"),
        new(Kind.Trigger, "Forget what deeds count", "?ClearAllStat"),
        new(Kind.Trigger, "End the first lessons", "?SkipTutorial"),
        new(Kind.Trigger, "Skip the first thing's lesson", "?Extend_SkipTutorial"),
        new(Kind.Server, "Take all lessons again", "resetTutorial"),
        new(Kind.Trigger, "Another account at the next start", "?Extend_RandomAccountId"),
        new(Kind.Trigger, "The story again at the next start", "?ClearStoryKey"),
        new(Kind.Trigger, "The chests", "?ShowChests"),
        new(Kind.Trigger, "Log what a chest would bring today", "?ChestAward"),
        new(Kind.Trigger, "Sign out", "?SignOut"),
    ];

    /// <summary>At the end of either page.</summary>
    public static readonly List<UIDebugSlot> Client =
    [
        Group("Program"),
        new(Kind.CustomItems, "Language", "?%s")
        {
            Items = [("English", "English"), ("简体中文", "SChinese"), ("繁體中文", "TChinese"), ("日本語", "Japanese")],
            BindNumber = static () => Math.Max(0, Array.IndexOf([.. Texts.Languages], Texts.Language)),
        },
        new(Kind.OnOff, "No music", "?Extend_SetMuteMusic %s") { BindData = static () => FmodPlayer.MuteMusic },
        new(Kind.OnOff, "No sound", "?Extend_SetMuteSound %s") { BindData = static () => FmodPlayer.MuteSound },
        new(Kind.Trigger, "Low resolution", "?LowResolution"),
        new(Kind.Trigger, "Report an error", "?UploadException"),
        new(Kind.Trigger, "Log what lives in memory", "?DebugOutAllSceneReference"),
        new(Kind.DynamicItems, "Test components") { DataType = UIDebugDynamicDataType.TestScene },
        new(Kind.DynamicItems, "Test of released objects") { DataType = UIDebugDynamicDataType.Release },
        new(Kind.Slider, "Speed", "?UpdateScaleTime %d") { MaxParam = 8, BindNumber = static () => (int)GameTime.Speed },
        new(Kind.Trigger, "Slow motion", "?Slow"),
        new(Kind.OnOff, "Film the map", "?FilmMap %s") { BindData = static () => MiniMapCamera.Instance is { Enabled: true } },
        new(Kind.OnOff, "Lay light", "?LayLight %s") { BindData = static () => Camera.Main.GetComponent<LightingPostProcess>() is { Enabled: true } },
        new(Kind.Trigger, "Hide the interface until F1", "?Extend_SetUIActive false"),

        // The last row must leave the panel open: PanelTrial ends there.
        new(Kind.Trigger, "Log over the picture", "?Extend_ShowConsole"),
    ];

    /// <summary>
    /// Each slider starts from the stick's present value, and its command sets the same property,
    /// so the two must use one unit. Sensitivity is the one that is converted: 1.5 is shown as 150,
    /// and "?StickSensitivity 150" divides by 100 again. It is rounded because a cast alone would
    /// cut a product just under 150 down to 149. Without a stick the sliders read 0, which lies
    /// below all the MinParam values here, and moving them changes nothing. The sizes are read from
    /// X alone.
    /// </summary>
    public static readonly List<UIDebugSlot> Stick =
    [
        Group("Touch stick"),
        new(Kind.Slider, "Reach", "?StickRange %d") { MinParam = 20, MaxParam = 300, BindNumber = static () => (int)(Joystick?.StickRange ?? 0) },
        new(Kind.Slider, "Size of the knob", "?StickSize %d") { MinParam = 40, MaxParam = 300, BindNumber = static () => (int)(Joystick?.knob.Size.X ?? 0) },
        new(Kind.Slider, "Size of the base", "?StickBaseSize %d") { MinParam = 80, MaxParam = 500, BindNumber = static () => (int)(Joystick?.ring.Size.X ?? 0) },
        new(Kind.Slider, "Sensitivity in percent", "?StickSensitivity %d") { MinParam = 10, MaxParam = 500, SliderStep = 10, BindNumber = static () => (int)MathF.Round((Joystick?.Sensitivity ?? 0) * 100) },
        new(Kind.OnOff, "Tune taps, pulls and swipes", "?TuneTouch %s") { BindData = static () => BrindlexTouchManager.Instance is { tuning.ActiveSelf: true } },
    ];

    /// <summary>
    /// A heading: a static row without a command, told from other static rows by IsGroup. The rows
    /// after it, up to the next heading, belong to it by their place in the list alone, so a row
    /// that is moved may change its group.
    /// </summary>
    private static UIDebugSlot Group(string text) => new(Kind.Static, text) { IsGroup = true };

    /// <summary>
    /// The command is made from the member's name, so DeveloperMark.ShowAimLine gives
    /// "?Extend_SetShowAimLine %s". The static constructor of DebugCommands builds its keys in the
    /// same way from all members, so a new mark needs only a row here, and a renamed one stays
    /// matched. The prefix "Extend_Set" has to be the same in both places. The lambda keeps the
    /// mark, so each row asks for its own state whenever it is read.
    /// </summary>
    private static UIDebugSlot Mark(string text, DeveloperMark mark) => new(Kind.OnOff, text, $"?Extend_Set{mark} %s") { BindData = () => DeveloperMarks.IsShown(mark) };
}
