using System;
using System.Collections.Generic;

namespace Brindlex;

/// <summary>What the player is reminded of: stamina that has come back over night, and the game itself in his first week.</summary>
public sealed class GameNotificationController(NotificationService manager)
{
    private const float checkInterval = 1;

    /// <summary>Of the account that was logged in last.</summary>
    private readonly List<GameNotification> firstDays = [];
    private GameNotification staminaNotification;
    private float sinceCheck;

    /// <summary>None in programs that remind nobody.</summary>
    public static GameNotificationController Instance { get; set; }

    /// <summary>Once, when the program starts: only what it schedules itself stays.</summary>
    public void Start()
    {
        manager.Initialize();
        manager.CancelAll();
    }

    /// <summary>Once per rendered frame.</summary>
    public void Update(float deltaTime)
    {
        sinceCheck += deltaTime;
        if (sinceCheck >= checkInterval)
        {
            sinceCheck = 0;
            manager.Update();
        }
    }

    /// <summary>The player has no stamina left: he hears of it in the morning.</summary>
    public void SendStaminaNotification()
    {
        ClearStaminaNotification();
        staminaNotification = Send("Notification_Stamina", manager.Now.Date.AddDays(1).AddHours(8));
    }

    public void ClearStaminaNotification()
    {
        if (staminaNotification != null)
        {
            manager.Cancel(staminaNotification);
            staminaNotification = null;
        }
    }

    /// <summary>On the second and the seventh day of an account, as far as they are still to come. Each login takes the place of the one before.</summary>
    /// <param name="created">In local time.</param>
    public void SendFirstDays(DateTime created)
    {
        firstDays.ForEach(manager.Cancel);
        firstDays.Clear();
        SendOn(created.Date.AddDays(1), "Notification_Day2");
        SendOn(created.Date.AddDays(6), "Notification_Day7");

        void SendOn(DateTime day, string text)
        {
            if (manager.Now.Date < day)
            {
                firstDays.Add(Send(text, day.AddHours(13)));
            }
        }
    }

    private GameNotification Send(string text, DateTime deliveryTime) => manager.Schedule(text + "_Title", text + "_Body", deliveryTime);
}
