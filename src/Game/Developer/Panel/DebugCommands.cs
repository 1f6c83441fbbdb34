using System;
using System.Collections.Generic;
using System.Globalization;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using PewterTools.Localization;
using purchase;

namespace Brindlex;

/// <summary>What a developer can have done by name. What changes a fight goes out as a command of the fight.</summary>
public static class DebugCommands
{
    private const int FreezeBuff = 2;
    private const int PoisonBuff = 1;
    private const int ConfuseBuff = 1004;
    private const int MakerUnlock = 50;
    private const int VendorUnlock = 44;
    private const int TestDraws = 100;

    /// <summary>The error that a report on demand begins with.</summary>
    public const string ManualError = "Manual Trigger Exception";

    private static readonly Dictionary<string, Action<string>> commands = new()
    {
        ["Extend_RequestTestGacha"] = static id => Service.TestGachaAsync(new PlayerRequestTestGacha { type = Number(id), times = TestDraws }),
        ["Extend_SetUIActive"] = static on => UIManager.Instance.GameObject.SetActive(IsOn(on)),
        ["Extend_SetPlayerDamage"] = static damage => Cheat($"change damage {Number(damage) - Player?.Attr.damage}"),
        ["Extend_GoToX"] = static x => Cheat("go x " + x),
        ["Extend_GoToY"] = static y => Cheat("go y " + y),
        ["Extend_AttachBuff"] = static id => Cheat("attach buff " + id),
        ["AddFreezeDeBuffOnMe"] = static _ => Cheat($"attach long buff {FreezeBuff}"),
        ["AddPosionDeBuffOnMe"] = static _ => Cheat($"attach long buff {PoisonBuff}"),
        ["AddConfuseDeBuffOnMe"] = static _ => Cheat($"attach long buff {ConfuseBuff}"),
        ["AddRandomAffixToWeapon"] = static _ => Cheat("add affix"),
        ["Extend_TestDropList"] = static id =>
        {
            DebugOptions.Instance.DropListID = Number(id);
            TestDropList();
        },
        ["TestDropList"] = static _ => TestDropList(),
        ["NextLevel"] = static _ => Services.BattleLink.Send(new pto.CGoNextFloor { floor = LogicSceneChangeManager.Instance.ChangeTimes }),
        ["Extend_SetShowActorCollider"] = static on => DeveloperMarks.ShowActorCollider = IsOn(on),
        ["Extend_SetShowWallCollider"] = static on => DeveloperMarks.ShowWallCollider = IsOn(on),
        ["ShowPlaces"] = static on => DeveloperMarks.ShowPlaces = IsOn(on),

        ["TokenUp"] = static _ => ToServer("tapes 100"),
        ["ShowChests"] = static _ => PortailtHallUIManager.instance?.ShowChestAwardPanel(true),
        ["ChestAward"] = static _ => TryChest(),
        ["Extend_SetAchievement"] = static id => StatAndAchievementManager.Instance.UnlockAchievement(Number(id)),
        ["UnlockAllAchievement"] = static _ => AchievementUnlockDatabase.Instance.GetAchievementsCommon().ForEach(static deed => StatAndAchievementManager.Instance.UnlockAchievement(deed.DataId)),
        ["ClearAllAchievement"] = static _ => StatAndAchievementManager.Instance.ClearAchievement(),
        ["Extend_UnlockEvent"] = static id => Unlock(unlock => unlock.DataId == Number(id)),
        ["UnlockAllEvent"] = static _ => Unlock(static _ => true),
        ["UnlockAllHero"] = static _ => ToServer("everyAgent"),
        ["UnlockBadLuckVendor"] = static _ =>
        {
            PlatformSaveDataManager.Instance.UnlockUnluckyVendor();
            Unlock(static unlock => unlock.DataId == VendorUnlock);
        },
        ["UnlockPlayWithDeveloper"] = static _ => Unlock(static unlock => unlock.DataId == MakerUnlock),
        ["ShowMeEventLock"] = static _ =>
        {
            foreach (var id in UnlockEventDatabase.Instance.objects.Keys)
            {
                if (!Statistics.finishEventIdList.Contains(id))
                {
                    Log.Info(id.ToString());
                }
            }
        },
        ["ShowBartenderList"] = static _ => PortailtHallUIManager.instance?.ShowBartenderList(),
        ["ShowUpgradeBoard"] = static _ => PortailtHallUIManager.instance?.ShowUpgradeBoard(),
        ["ShowTalentBoard"] = static _ => PortailtHallUIManager.instance?.ShowTalentBoard(PlayerSaveData.Current.lastSelectIndex),
        ["CheckCondition"] = static _ => UnlockManager.Instance.CheckCondition(),
        ["UnlockAllUpgradeCard"] = static _ => ToServer("everyWeaponAndChip"),
        ["UnlockOutControl"] = static _ => ToServer("hardest"),
        ["ClearAllStat"] = static _ =>
        {
            foreach (var counter in Statistics.stat_DicForStat.Values)
            {
                counter.intValue = 0;
            }
        },
        ["Extend_SkipTutorial"] = static _ => Service.MarkAllForceTutorialFinishAsync(new PlayerRequestMarkAllForceTutorialFinish(), static (head, _) =>
            UIManager.Instance.commonHint.ShowHint(head.Errno == 0 ? "成功跳过教程" : $"{(E_Code)head.Errno}")),
        ["Extend_RandomAccountId"] = static _ => BuildVersionConfig.Instance.GenerateRandomAccountId(),
        ["ClearStoryKey"] = static _ => MobileGameStart.ClearStoryKey(),

        ["English"] = static _ => LocalizationConfig.SetCurrentLanugae("english"),
        ["SChinese"] = static _ => LocalizationConfig.SetCurrentLanugae("schinese"),
        ["LogBadges"] = static on => UI.RedDotManager.enableLog = IsOn(on),
        ["Extend_SetMuteMusic"] = static on => FmodPlayer.MuteMusic = IsOn(on),
        ["Extend_SetMuteSound"] = static on => FmodPlayer.MuteSound = IsOn(on),
        ["LowResolution"] = static _ =>
        {
            Log.Info("LowResolution");
            ResolutionManager.ChangeResolutionLevel(0);
        },
        ["UploadException"] = static _ =>
        {
            Log.Error(ManualError);
            Reports.ManualCheck(static sent => UIManager.Instance.commonHint.ShowHint(sent ? "The report is sent." : "The report was not taken; the next start tries again."));
        },
        ["SignOut"] = static _ => PlatformManager.Instance.SignOut(),
        ["ReportSkeletons"] = static _ => SkeletonReport.Write(),
        ["Crowd"] = static _ => SkeletonReport.AddCrowd(),
        ["DebugOutAllSceneReference"] = static _ => SceneReference.DebugOutAllSceneReference(),
        ["Extend_SetRevision"] = static text =>
        {
            Log.Info("revision set to " + text);
            BuildVersionConfig.Instance.revision = text;
        },
        ["Extend_SetPlatform"] = static name =>
        {
            BuildVersionConfig.Instance.platform = Enum.Parse<EPlatform>(name);
            Log.Info($"platform set to {name}");
        },
        ["Extend_SetChannelType"] = static name =>
        {
            BuildVersionConfig.Instance.channelType = Enum.Parse<ChannelType>(name);
            Log.Info($"channel set to {name}");
            ServerSession.Instance.SetUpPlatform();
        },
        ["PublisherCall"] = static name => PublisherTrial.Call(name),
        ["PublisherRefuses"] = static on => PublisherTrial.Refuse(IsOn(on)),
        ["PublisherEndsTime"] = static _ => PublisherTrial.EndPlayTime(),
        ["Extend_SetAreaId"] = static id =>
        {
            Log.Info("area id set to " + id);
            GameServerConfig.Instance.areaId = id;
        },

        ["StickRange"] = static value => Stick(stick => stick.StickRange = Number(value)),
        ["StickSize"] = static value => Stick(stick => stick.knob.Size = new(Number(value))),
        ["StickSensitivity"] = static value => Stick(stick => stick.Sensitivity = Number(value) / 100f),
        ["StickBaseSize"] = static value => Stick(stick => stick.ring.Size = new(Number(value))),
    };

    private static Player Player => GameLogic.GameManager.Instance.GetLocalPlayer();

    private static StatSaveData Statistics => PlayerSaveData.Current.statData;

    private static TaskService Service => ServiceNetworkManager.Instance.Service;

    /// <summary>A name and what it takes, with a space between.</summary>
    public static void Run(string text)
    {
        var words = text.Split(' ', 2);
        if (!commands.TryGetValue(words[0], out var command))
        {
            Log.Error("SROption method not find or SRDebugger not enabled.Target method name:" + text);
            return;
        }

        try
        {
            command(words.Length > 1 ? words[1] : "");
        }
        catch (Exception e) when (e is FormatException or ArgumentException or OverflowException)
        {
            Log.Error($"{text}: {e.Message}");
        }
    }

    /// <summary>Has the account's server do it, and reads the account again.</summary>
    public static void ToServer(string command) => Service.CheatAsync(new PlayerRequestCheat { command = command }, static (head, _) =>
    {
        if (head.Errno == 0)
        {
            PlatformSaveDataManager.Instance.GetPlayerFullInfoAsync(PlayerSaveData.Current.CopyPlayerFullInfoToSaveData, null);
        }
    });

    private static void Cheat(string text)
    {
        if (Player != null)
        {
            DebugOptions.SendCheatCommand(text);
        }
    }

    private static void TestDropList() => Cheat($"spawn drop {DebugOptions.Instance.DropListID}");

    /// <summary>Nothing is given: the account belongs to the server.</summary>
    private static void TryChest()
    {
        var save = new PlayerSaveData { todayGainCassette = PlayerSaveData.Current.todayGainCassette, todayGainDiamond = PlayerSaveData.Current.todayGainDiamond };
        List<AwardReturnData> chest =
        [
            new(Brindlex.Table.ItemManager.Instance.GetItem(GameConfig.Item_Material_Cassette_ID), 600),
            new(Brindlex.Table.ItemManager.Instance.GetItem(GameConfig.Item_Material_Diamond_ID), 130),
        ];
        ChestAwards.UnlockByAward(save, chest, Brindlex.Table.LimitManager.Instance.GetItem(1), out var stat);
        Log.Info(stat.ToString());
    }

    private static void Unlock(Predicate<UnlockEventData> which)
    {
        foreach (var (_, data) in UnlockEventDatabase.Instance.objects)
        {
            if (which(data))
            {
                data.CreatEntity(UnlockManager.Instance)?.Unlock();
            }
        }
    }

    private static void Stick(Action<TouchJoystick> change)
    {
        if (BrindlexTouchManager.Instance?.joystick is { } stick)
        {
            change(stick);
        }
    }

    private static int Number(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    private static bool IsOn(string text) => text is "On" or "true";
}
