/*
 * Runs a developer's command given as one line of text. Run takes the first word as a key into a
 * table of delegates, turns the other words into the types that the delegate's parameters declare,
 * and invokes it, so a lambda's signature is also the syntax of its command. The entries then take
 * a few common ways: Cheat sends text for the fight, ToServer has the account changed and read
 * again, Open shows a window of the hall, and Stick alters the touch stick. The static constructor
 * adds one more entry for each DeveloperMark before the table can be used.
 */
using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Reflection;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using PewterTools.Localization;
using purchase;

namespace Brindlex;

/// <summary>What a developer can have done by name. What changes a fight goes out as a command of the fight.</summary>
public static class DebugCommands
{
    /// <summary>
    /// The three buff ids go as they are into "attach long buff"; Extend_AttachBuff, which takes an
    /// id of the developer's choice, sends "attach buff" instead.
    /// </summary>
    private const int FreezeBuff = 2;
    private const int PoisonBuff = 1;
    private const int ConfuseBuff = 1004;
    /// <summary>
    /// Compared with UnlockEventData.DataId by the predicate that UnlockPlayWithDeveloper hands to
    /// Unlock, so it must agree with the content of UnlockEventDatabase.
    /// </summary>
    private const int MakerUnlock = 50;
    private const int VendorUnlock = 44;
    /// <summary>
    /// Sent as the number of times in a single request; the id typed after the command only chooses
    /// the type.
    /// </summary>
    private const int TestDraws = 100;

    /// <summary>The error that a report on demand begins with.</summary>
    public const string ManualError = "Manual Trigger Exception";

    /// <summary>
    /// Keys are matched exactly, capitals and odd spellings included, and the rows of DebugRows and
    /// DebugLists repeat them as text after a "?". A renamed key therefore still compiles, but its
    /// row ends in the error of Run. Parameters should be int, bool or string, since Read makes
    /// nothing else.
    /// </summary>
    private static readonly Dictionary<string, Delegate> commands = new()
    {
        ["Extend_RequestTestGacha"] = static (int id) => Service.TestGachaAsync(new PlayerRequestTestGacha { type = id, times = TestDraws }),
        ["Extend_SetUIActive"] = static (bool on) =>
        {
            // Its rows could be pressed unseen.
            UIManager.Instance.ClosePanel(UIDebugPanel.Path);
            // Set only after the panel is closed. The same command with "true" brings the drawing
            // back, but does not open the panel again.
            Canvas.AreDrawn = on;
        },
        ["Extend_SetPlayerDamage"] = static (int damage) => Cheat($"change damage {damage - Player?.Attr.damage}"),
        ["Extend_GoToX"] = static (int x) => Cheat("go x " + x),
        ["Extend_GoToY"] = static (int y) => Cheat("go y " + y),
        ["Extend_AttachBuff"] = static (int id) => Cheat("attach buff " + id),
        ["AddFreezeDeBuffOnMe"] = static () => Cheat($"attach long buff {FreezeBuff}"),
        ["AddPosionDeBuffOnMe"] = static () => Cheat($"attach long buff {PoisonBuff}"),
        ["AddConfuseDeBuffOnMe"] = static () => Cheat($"attach long buff {ConfuseBuff}"),
        ["AddRandomAffixToWeapon"] = static () => Cheat("add affix"),
        ["Extend_TestDropList"] = static (int id) =>
        {
            // The id is kept in DebugOptions, so the plain TestDropList can repeat the last drop
            // without an argument.
            DebugOptions.Instance.DropListID = id;
            TestDropList();
        },
        ["TestDropList"] = static () => TestDropList(),
        ["NextLevel"] = static () => Services.BattleLink.Send(new pto.CGoNextFloor { floor = LogicSceneChangeManager.Instance.ChangeTimes }),
        ["SpawnGroup"] = static (int id) => RoomFlowTest.SpawnSpecificGroup(id),
        ["GetPlayerDebugInfo"] = static (string key) => Log.Info($"{key}: {DebugOptions.GetPlayerDebugInfo(key)}"),

        ["TokenUp"] = static () => ToServer("tapes 100"),
        ["ShowChests"] = static () => PortailtHallUIManager.instance?.ShowChestAwardPanel(true),
        ["ChestAward"] = static () => TryChest(),
        ["Extend_SetAchievement"] = static (int id) => StatAndAchievementManager.Instance.UnlockAchievement(id),
        ["UnlockAllAchievement"] = static () => AchievementUnlockDatabase.Instance.GetAchievementsCommon().ForEach(static deed => StatAndAchievementManager.Instance.UnlockAchievement(deed.DataId)),
        ["ClearAllAchievement"] = static () => StatAndAchievementManager.Instance.ClearAchievement(),
        ["Extend_UnlockEvent"] = static (int id) => Unlock(unlock => unlock.DataId == id),
        ["UnlockAllEvent"] = static () => Unlock(static _ => true),
        ["UnlockAllHero"] = static () => ToServer("everyAgent"),
        ["UnlockBadLuckVendor"] = static () =>
        {
            // Two records are changed: the one that PlatformSaveDataManager keeps, and the unlock
            // event with the id VendorUnlock.
            PlatformSaveDataManager.Instance.UnlockUnluckyVendor();
            Unlock(static unlock => unlock.DataId == VendorUnlock);
        },
        ["UnlockPlayWithDeveloper"] = static () => Unlock(static unlock => unlock.DataId == MakerUnlock),
        ["ShowMeEventLock"] = static () =>
        {
            // Goes by the ids in the database and logs those missing from the finished list, one
            // to a line. An id that is finished but no longer in the database is not told.
            foreach (var id in UnlockEventDatabase.Instance.objects.Keys)
            {
                if (!Statistics.finishEventIdList.Contains(id))
                {
                    Log.Info(id.ToString());
                }
            }
        },
        ["ShowBartenderList"] = static () => Open(static hall => hall.ShowBartenderList()),
        ["ShowHallChipUpgraderPanel"] = static () => Open(static hall => hall.ShowHallChipUpgraderPanel()),
        ["ShowUpgradeBoard"] = static () => Open(static hall => hall.ShowUpgradeBoard()),
        ["ShowTalentBoard"] = static () => Open(static hall => hall.ShowTalentBoard(PlayerSaveData.Current.lastSelectIndex)),
        ["FitAmplifier"] = static () => Open(static hall => hall.ShowModSelectPanel(ModType.ModTypeArms, null, 0)),
        ["RaiseAmplifier"] = static () => Open(Amplifier, static (hall, amplifier) => hall.ShowModUpgradePanel(amplifier, 0)),
        ["StarOfRelic"] = static () => Open(Relic, static (hall, relic) => hall.ShowArtifactLevelStepUpPanel(relic, PortraitUIMobileArtifactLevelAndStepUpPanel.PanelState.StepUp)),
        ["ShowArtifactList"] = static () => Open(Relic, static (hall, relic) => hall.ShowArtifactListPanel(0, relic.GetArtifactData().type)),
        ["CheckCondition"] = static () => UnlockManager.Instance.CheckCondition(),
        ["UnlockAllUpgradeCard"] = static () => ToServer("everyWeaponAndChip"),
        ["UnlockOutControl"] = static () => ToServer("hardest"),
        ["ClearAllStat"] = static () =>
        {
            foreach (var counter in Statistics.stat_DicForStat.Values)
            {
                // Counters are set to zero in place, so the dictionary keeps its keys and whoever
                // holds a counter sees the new number. Nothing but intValue is touched.
                counter.intValue = 0;
            }

            // Saved once, after the loop, so that the zeros are written together.
            SaveManager.SaveAllData(PlayerSaveData.Current, true);
        },
        ["Extend_SkipTutorial"] = static () =>
        {
            var save = PlayerSaveData.Current;
            // The largest int stands above any step that could be compared with it, so this one
            // lesson counts as passed however many steps it has. The enum member serves as the
            // index into the array.
            save.currentTutorialFinishStep[(int)TutorialStepType.GetFirstItem] = int.MaxValue;
            // LastTutorialFinishStep is read after the change above, so keep this order. The save
            // is held in a local, and the reply therefore goes into the same object even if
            // Current is another one by then.
            Service.FinishTutorialStepAsync(new PlayerRequestFinishTutorialStep { finishStep = save.LastTutorialFinishStep }, (head, reply) =>
            {
                // A reply with an error leaves the steps as they were set here; only a reply with
                // Errno 0 is copied into the save.
                if (head.Errno == 0)
                {
                    save.SaveTutorialStep(reply);
                }
            });
            // Stands outside the callback, so the save is written whatever the server answers.
            SaveManager.SaveAllData(save, true);
        },
        ["Extend_ResetTutorial"] = static () => UI.PortraitMainMenuTutorialManager.instance?.ResetTutorial(),
        ["SkipTutorial"] = static () => SkipTutorial(0),
        ["Extend_RandomAccountId"] = static () => BuildVersionConfig.Instance.GenerateRandomAccountId(),
        ["ClearStoryKey"] = static () => MobileGameStart.ClearStoryKey(),

        ["English"] = static () => LocalizationConfig.SetCurrentLanugae("english"),
        ["SChinese"] = static () => LocalizationConfig.SetCurrentLanugae("schinese"),
        ["TChinese"] = static () => LocalizationConfig.SetCurrentLanugae("tchinese"),
        ["Japanese"] = static () => LocalizationConfig.SetCurrentLanugae("japanese"),
        ["LogBadges"] = static (bool on) => UI.RedDotManager.enableLog = on,
        ["Extend_SetMuteMusic"] = static (bool on) => FmodPlayer.MuteMusic = on,
        ["Extend_SetMuteSound"] = static (bool on) => FmodPlayer.MuteSound = on,
        ["LowResolution"] = static () =>
        {
            Log.Info("LowResolution");
            ResolutionManager.ChangeResolutionLevel(0);
        },
        ["UploadException"] = static () =>
        {
            // The error is logged before the check is asked for, so that there is something under
            // ManualError to report.
            Log.Error(ManualError);
            Reports.ManualCheck(static sent => UIManager.Instance.commonHint.ShowHint(sent ? "The report is sent." : "The report was not taken; the next start tries again."));
        },
        ["SignOut"] = static () => PlatformManager.Instance.SignOut(),
        ["SpawnEach"] = static () => SpawnMonsterTest.SpawnEach(),
        ["ReportSkeletons"] = static () => SpawnMonsterTest.Report(),
        ["Crowd"] = static () => SpawnMonsterTest.AddCrowd(),
        ["FilmMap"] = static (bool on) => MiniMapCamera.Instance.Enabled = MiniMapCamera.Instance.miniMapCamera.Enabled = on,
        ["LayLight"] = static (bool on) => Camera.Main.GetComponent<LightingPostProcess>().Enabled = on,
        ["TestScene"] = static (string name) => TestScene.Place(name, !TestScene.IsPlaced(name)),
        ["ReleaseTest"] = static (string name) => TestGC.Buttons[name](),
        ["UpdateScaleTime"] = static (int scale) => GameReplayTest.UpdateScaleTime(scale),
        ["Slow"] = static () => TestSceneManager.Slow(),
        ["Extend_ShowConsole"] = static () => DebugConsole.Toggle(),
        ["DebugOutAllSceneReference"] = static () => SceneReference.DebugOutAllSceneReference(),
        ["Extend_SetRevision"] = static (string text) =>
        {
            Log.Info("revision set to " + text);
            BuildVersionConfig.Instance.revision = text;
        },
        ["Extend_SetPlatform"] = static (string name) =>
        {
            // Enum.Parse heeds capitals and throws ArgumentException for an unknown name. The
            // field then keeps its value, the line below is not reached, and Run logs the message.
            BuildVersionConfig.Instance.platform = Enum.Parse<EPlatform>(name);
            Log.Info($"platform set to {name}");
        },
        ["Extend_SetChannelType"] = static (string name) =>
        {
            BuildVersionConfig.Instance.channelType = Enum.Parse<ChannelType>(name);
            Log.Info($"channel set to {name}");
            // Comes after the new channel is stored, so that the session is set up with it and not
            // with the one before.
            ServerSession.Instance.SetUpPlatform();
        },
        ["PublisherCall"] = static (string name) => PublisherTrial.Call(name),
        ["PublisherRefuses"] = static (bool on) => PublisherTrial.Refuse(on),
        ["PublisherEndsTime"] = static () => PublisherTrial.EndPlayTime(),
        ["Extend_SetAreaId"] = static (string id) =>
        {
            Log.Info("area id set to " + id);
            GameServerConfig.Instance.areaId = id;
        },

        ["StickRange"] = static (int value) => Stick(stick => stick.StickRange = value),
        ["StickSize"] = static (int value) => Stick(stick => stick.knob.Size = new(value)),
        ["StickSensitivity"] = static (int value) => Stick(stick => stick.Sensitivity = value / 100f),
        ["StickBaseSize"] = static (int value) => Stick(stick => stick.ring.Size = new(value)),
        ["TuneTouch"] = static (bool on) => BrindlexTouchManager.Instance?.tuning.SetActive(on),
    };

    /// <summary>The first lessons, in runs and in the hall, and the steps by which they count as done.</summary>
    private static readonly (int Main, int Sub)[] lessons = [(1, 5), (2, 10), (3, 6), (4, 13), (5, 6), (6, 15)];

    /// <summary>
    /// Field initializers run before the body of a static constructor, so the table and its fixed
    /// entries are there when the marks are added.
    /// </summary>
    static DebugCommands()
    {
        foreach (var mark in Enum.GetValues<DeveloperMark>())
        {
            // The key is made from the member's name: ShowPlaces gives "Extend_SetShowPlaces", the
            // very text that DebugRows.Mark builds. Each pass of the loop has its own mark, so
            // each lambda keeps the right one. The indexer replaces an entry of the same name,
            // where Add would throw.
            commands["Extend_Set" + mark] = (bool on) => DeveloperMarks.Show(mark, on);
        }
    }

    /// <summary>
    /// Asked for anew at each use, because the hero comes and goes with a fight; null means that
    /// there is none.
    /// </summary>
    private static Player Player => GameLogic.GameManager.Instance.GetLocalPlayer();

    /// <summary>
    /// Goes through Current each time, so it follows when another save takes its place.
    /// </summary>
    private static StatSaveData Statistics => PlayerSaveData.Current.statData;

    private static TaskService Service => ServiceNetworkManager.Instance.Service;

    /// <summary>A name and what it takes, with a space between. A text may have spaces of its own.</summary>
    public static void Run(string text)
    {
        // Two spaces in a row give an empty word, and an int read from that is a FormatException,
        // told on the log like other bad input.
        var words = text.Split(' ');
        // An unknown name is logged with the whole text, and nothing is run.
        if (!commands.TryGetValue(words[0], out var command))
        {
            Log.Error("SROption method not find or SRDebugger not enabled.Target method name:" + text);
            return;
        }

        // The try also spans the command itself, so a bad enum name inside a lambda is logged like
        // a number that cannot be read. Exceptions of other kinds go on to the caller.
        try
        {
            // The types come from the lambda's own parameter list: (int id) gives one int, ()
            // gives an empty array.
            var expected = Array.ConvertAll(command.Method.GetParameters(), static parameter => parameter.ParameterType);
            // A command whose only parameter is a string gets all that follows the first space,
            // unsplit and unread: "Extend_SetRevision a b" passes "a b", and "TestScene On" passes
            // the text "On", not a bool. Otherwise each word is read by the type at its place; a
            // word too many finds no type there and stays a bool or a text for the check below.
            object[] arguments = words.Length > 1 && expected is [var only] && only == typeof(string)
                ? [text[(words[0].Length + 1)..]]
                : [.. words.Skip(1).Select((word, index) => Read(word, expected.ElementAtOrDefault(index)))];
            // Checked before the call, so that arguments which do not fit stop here and no command
            // is left half done.
            ParameterConversion.Validate(arguments, expected);
            // DoNotWrapExceptions lets an exception from the command arrive as itself. Wrapped in
            // a TargetInvocationException, it would slip past the filter below.
            command.Method.Invoke(command.Target, BindingFlags.DoNotWrapExceptions, null, arguments, CultureInfo.InvariantCulture);
        }
        catch (Exception e) when (e is FormatException or ArgumentException or OverflowException)
        {
            Log.Error($"{text}: {e.Message}");
        }
    }

    /// <summary>Has the account's server do it, and reads the account again.</summary>
    public static void ToServer(string command) => Service.CheatAsync(new PlayerRequestCheat { command = command }, static (head, _) =>
    {
        // With an error the account is not read again, and nothing is shown or logged here.
        if (head.Errno == 0)
        {
            // The method is bound to the save that is Current when this reply comes, and the
            // account is copied into that one.
            PlatformSaveDataManager.Instance.GetPlayerFullInfoAsync(PlayerSaveData.Current.CopyPlayerFullInfoToSaveData, null);
        }
    });

    private static void Cheat(string text)
    {
        // Without a hero the text is dropped in silence. Callers have built it by then, which is
        // why Extend_SetPlayerDamage reads Player with "?.". That command sends a difference: a
        // hero with damage 30, asked for 100, gives "change damage 70".
        if (Player != null)
        {
            DebugOptions.SendCheatCommand(text);
        }
    }

    private static void TestDropList() => Cheat($"spawn drop {DebugOptions.Instance.DropListID}");

    /// <summary>Nothing is given: the account belongs to the server.</summary>
    private static void TryChest()
    {
        // A save made for this trial, with today's two gains copied in so that the reckoning
        // starts from the real ones. What UnlockByAward writes into it is dropped at the end.
        var save = new PlayerSaveData { todayGainCassette = PlayerSaveData.Current.todayGainCassette, todayGainDiamond = PlayerSaveData.Current.todayGainDiamond };
        List<AwardReturnData> chest =
        [
            new(Brindlex.Table.ItemManager.Instance.GetItem(GameConfig.Item_Material_Cassette_ID), 600),
            new(Brindlex.Table.ItemManager.Instance.GetItem(GameConfig.Item_Material_Diamond_ID), 130),
        ];
        // The result comes back through the out parameter and goes only to the log.
        ChestAwards.UnlockByAward(save, chest, Brindlex.Table.LimitManager.Instance.GetItem(1), out var stat);
        Log.Info(stat.ToString());
    }

    /// <summary>
    /// Applies to all events that match, not just the first; a predicate that matches none does
    /// nothing.
    /// </summary>
    private static void Unlock(Predicate<UnlockEventData> which)
    {
        foreach (var (_, data) in UnlockEventDatabase.Instance.objects)
        {
            if (which(data))
            {
                // CreatEntity may give null, and such an event is passed over without a word.
                data.CreatEntity(UnlockManager.Instance)?.Unlock();
            }
        }
    }

    /// <summary>
    /// The first mod with an amplifier, in the dictionary's order, or null if there is none. Null
    /// is meant to reach Open, which then shows the hint instead of a window.
    /// </summary>
    private static ModValue Amplifier => PlayerSaveData.Current.commonUpgradeMod.Values.FirstOrDefault(static mod => mod.GetAmplifier() != null);

    /// <summary>
    /// Whichever relic the bag lists first; null for an empty bag, handled by Open as well.
    /// </summary>
    private static VoidArtifactValue Relic => PlayerSaveData.Current.voidArtifactInBag.Values.FirstOrDefault();

    /// <summary>The panel would lie over it.</summary>
    private static void Open(Action<PortailtHallUIManager> show)
    {
        // Outside the hall there is no instance, and the command does nothing.
        if (PortailtHallUIManager.instance is { } hall)
        {
            // Closed before the window is shown. The panel may not exist when the command came
            // another way, hence the "?.".
            UIManager.Instance.GetPanel<UIDebugPanel>(UIDebugPanel.Path)?.Close();
            show(hall);
        }
    }

    /// <param name="thing">The window is about one that the player must have.</param>
    private static void Open<T>(T thing, Action<PortailtHallUIManager, T> show) where T : class
    {
        // Tested before the hall is looked for, so the hint comes up outside the hall too.
        if (thing == null)
        {
            UIManager.Instance.commonHint.ShowHint("The bag has none.");
            return;
        }

        Open(hall => show(hall, thing));
    }

    private static void Stick(Action<TouchJoystick> change)
    {
        // Both the manager and its joystick may be missing; then the value is dropped and not kept
        // for later.
        if (BrindlexTouchManager.Instance?.joystick is { } stick)
        {
            change(stick);
        }
    }

    /// <summary>
    /// Works through the lessons one at a time: each is asked for in the callback of the one
    /// before, so they are finished in order. It begins with lesson 0, which sends main step 1 and
    /// sub step 5. If a callback does not come, the chain stops there.
    /// </summary>
    private static void SkipTutorial(int lesson)
    {
        if (lesson < lessons.Length)
        {
            GameManager.Instance.FinishTutorial(new TutorialFinishStep { mainStep = lessons[lesson].Main, subStep = lessons[lesson].Sub }, () => SkipTutorial(lesson + 1));
            return;
        }

        // Reached with lesson 6, one past the last index. Only now is the server told that all
        // forced lessons are done, and the hint waits for its consent.
        Service.MarkAllForceTutorialFinishAsync(new PlayerRequestMarkAllForceTutorialFinish(), static (head, _) =>
        {
            if (head.Errno == 0)
            {
                UIManager.Instance.commonHint.ShowHint("成功跳过教程");
            }
        });
    }

    /// <summary>
    /// The four switch words become a bool whatever type is expected, so an int command given "On"
    /// gets a bool and is left to the check in Run. "12" becomes 12 for an int parameter and stays
    /// text for any other.
    /// </summary>
    private static object Read(string word, Type expected) => word switch
    {
        "true" or "On" => true,
        "false" or "Off" => false,
        _ => expected == typeof(int) ? int.Parse(word, CultureInfo.InvariantCulture) : word,
    };
}
