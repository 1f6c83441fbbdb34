using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using GameLogic;
using purchase;

namespace Brindlex.UI;

/// <summary>Fetches the player's tasks and puts those first that he can be paid for.</summary>
public static class MissionRequests
{
    /// <summary>Lists whose answers are under way.</summary>
    private static readonly HashSet<MissionType> missing = [];

    /// <summary>All who have asked since the lists were last complete.</summary>
    private static readonly List<Action> waiting = [];

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private static TaskService Service => ServiceNetworkManager.Instance.Service;

    /// <summary>What the player did in another window may have finished a task.</summary>
    public static void Refresh()
    {
        if (missing.Count == 0 && ServiceNetworkManager.Instance.CanSendInfo)
        {
            RequestMissionData(isAwaited: false);
        }
    }

    /// <summary>A list that is under way already is not asked for twice: its answer serves everybody.</summary>
    /// <param name="onSuccess">Once all three lists are there.</param>
    /// <param name="isAwaited">Keeps touches off until then.</param>
    public static void RequestMissionData(Action onSuccess = null, bool isAwaited = true)
    {
        missing.UnionWith(Enum.GetValues<MissionType>());
        if (onSuccess != null)
        {
            waiting.Add(onSuccess);
        }

        Service.GetMainTasksAsync(new(), (head, reply) =>
        {
            if (head.Errno == 0)
            {
                Save.missions[MissionType.Main] = [.. reply.currentMainTask.Select(line =>
                {
                    var row = MainTaskManager.Instance.GetItem(line.Value);
                    return new MissionData { missionId = line.Value, taskInfo = reply.tasks[line.Value], missionText = row.Task, exp = row.Exp, sortIndex = line.Key };
                }).Order(order)];
                Arrive(MissionType.Main);
            }
        }, isAwaited);
        Service.GetWeeklyTaskAsync(new(), (head, reply) =>
        {
            if (head.Errno == 0)
            {
                Keep(MissionType.Weekly, reply.tasks, reply.taskActivenessAward, static id => WeeklyTaskManager.Instance.GetItem(id) is var row ? (row.Task, row.Exp, row.Activeness) : default);
                Arrive(MissionType.Weekly);
            }
        }, isAwaited);
        Service.GetDailyTaskAsync(new(), (head, reply) =>
        {
            if (head.Errno == 0)
            {
                Keep(MissionType.Daily, reply.tasks, reply.taskActivenessAward, static id => DailyTaskManager.Instance.GetItem(id) is var row ? (row.Task, row.Exp, row.Activeness) : default);
                Arrive(MissionType.Daily);
            }
        }, isAwaited);
    }

    /// <summary>Tasks of the player's way that are paid: those before the one he is at.</summary>
    public static int StepsDone => !Save.missions.TryGetValue(MissionType.Main, out var lines) ? 0 : lines.Sum(static at =>
        at.missionId - MainTaskConfigManager.Instance.GetItem(at.sortIndex).TaskBegin + (at.taskInfo.taskStatus == TaskStatus.Received ? 1 : 0));

    /// <summary>A task can be paid, or a chest opened.</summary>
    public static bool HasAward(MissionType type) =>
        (Save.missions.TryGetValue(type, out var list) && list.Exists(static mission => mission.taskInfo.taskStatus == TaskStatus.Completed)) || GetActivenessRedDotNum(type) > 0;

    /// <summary>1 for a task that can be paid.</summary>
    public static int GetMissionRedDotNum(MissionType type, int id) =>
        Save.missions.TryGetValue(type, out var list) && list.Exists(mission => mission.missionId == id && mission.taskInfo.taskStatus == TaskStatus.Completed) ? 1 : 0;

    /// <summary>Chests that can be opened.</summary>
    public static int GetActivenessRedDotNum(MissionType type) => ChestsOf(type).Count(static chest => chest.IsOpen && !chest.IsTaken);

    /// <summary>The chests for a busy day or week, in order; the player's whole way has none.</summary>
    public static List<MissionChest> ChestsOf(MissionType type)
    {
        if (type == MissionType.Main || !Save.missionActiveness.TryGetValue(type, out var activeness))
        {
            return [];
        }

        var required = type == MissionType.Daily
            ? DailyTaskAwardManager.Instance.GetAllItem().ToDictionary(static row => row.ID, static row => row.RequiredActiveness)
            : WeeklyTaskAwardManager.Instance.GetAllItem().ToDictionary(static row => row.ID, static row => row.RequiredActiveness);
        return [.. activeness.taskActivenessAward.OrderBy(entry => required[entry.Key])
            .Select(entry => new MissionChest(entry.Key, required[entry.Key], activeness.progress >= required[entry.Key], activeness.progress >= required[entry.Key] && entry.Value == 1))];
    }

    // Done and not paid, then not done, then paid.
    private static readonly Comparer<MissionData> order = Comparer<MissionData>.Create(static (a, b) =>
        (Rank(a), a.sortIndex, a.missionId).CompareTo((Rank(b), b.sortIndex, b.missionId)));

    private static int Rank(MissionData mission) => mission.taskInfo.taskStatus switch
    {
        TaskStatus.Completed => 0,
        TaskStatus.InProgress => 1,
        _ => 2,
    };

    private static void Arrive(MissionType type)
    {
        if (missing.Remove(type) && missing.Count == 0)
        {
            Action[] all = [.. waiting];
            waiting.Clear();
            Array.ForEach(all, static tell => tell());
        }
    }

    private static void Keep(MissionType type, Dictionary<int, TaskInfo> tasks, Dictionary<int, int> chests, Func<int, (string Text, int Exp, int Activeness)> find)
    {
        var list = tasks.Select(task =>
        {
            var row = find(task.Key);
            return new MissionData { missionId = task.Key, taskInfo = task.Value, missionText = row.Text, exp = row.Exp, activeness = row.Activeness };
        }).Order(order).ToList();
        Save.missionActiveness[type] = new ActivenessData
        {
            taskActivenessAward = chests,
            progress = list.Where(static mission => mission.taskInfo.taskStatus == TaskStatus.Received).Sum(static mission => mission.activeness),
        };
        Save.missions[type] = list;
    }
}

public readonly record struct MissionChest(int Id, int Required, bool IsOpen, bool IsTaken);
