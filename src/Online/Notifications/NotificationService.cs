using System;
using System.Collections.Generic;
using System.IO;
using System.Text.Json;
using Common;
using GameLogic;

namespace Brindlex;

/// <summary>Something that the player is to be reminded of, by the keys of its texts: he may choose another language before he is told.</summary>
public sealed record GameNotification(int Id, string Title, string Body, DateTime DeliveryTime);

/// <summary>Keeps reminders in a file until they are due. A computer that is off, or a game that is closed, tells of them at the next start.</summary>
/// <param name="clock">Reminders fall due by this computer's local time.</param>
public sealed class NotificationService(TimeProvider clock = null)
{
    private const string fileName = "notifications.json";

    private readonly TimeProvider clock = clock ?? TimeProvider.System;
    private readonly List<GameNotification> pending = [];
    private int lastId;

    /// <summary>It is time. The texts are there to be read.</summary>
    public event Action<GameNotification> Delivered;

    public IReadOnlyList<GameNotification> Pending => pending;

    /// <summary>In local time.</summary>
    public DateTime Now => clock.GetLocalNow().DateTime;

    private static string FilePath => Path.Combine(GameDevConfig.DataFolder, fileName);

    /// <summary>Tells what fell due while the game was closed.</summary>
    public void Initialize()
    {
        pending.Clear();
        try
        {
            pending.AddRange(File.Exists(FilePath) ? JsonSerializer.Deserialize<List<GameNotification>>(File.ReadAllText(FilePath)) ?? [] : []);
        }
        catch (Exception e) when (e is IOException or JsonException or UnauthorizedAccessException)
        {
            Log.Warning($"{fileName}: {e.Message}");
        }

        Update();
    }

    public GameNotification Schedule(string title, string body, DateTime deliveryTime)
    {
        var notification = new GameNotification(++lastId, title, body, deliveryTime);
        pending.Add(notification);
        Save();
        return notification;
    }

    public void Cancel(GameNotification notification)
    {
        if (pending.Remove(notification))
        {
            Save();
        }
    }

    public void CancelAll()
    {
        if (pending.Count > 0)
        {
            pending.Clear();
            Save();
        }
    }

    /// <summary>Now and then, as long as the game runs.</summary>
    public void Update()
    {
        for (var i = pending.Count - 1; i >= 0; i--)
        {
            if (pending[i].DeliveryTime <= Now)
            {
                var due = pending[i];
                pending.RemoveAt(i);
                Save();
                Delivered?.Invoke(due with { Title = Localization.Get(due.Title), Body = Localization.Get(due.Body) });
            }
        }
    }

    private void Save()
    {
        try
        {
            FSOperator.WriteAllText(FilePath, JsonSerializer.Serialize(pending));
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"{fileName}: {e.Message}");
        }
    }
}
