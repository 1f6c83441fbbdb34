/*
 * Tests when reminders are due and that none comes twice, with a clock that moves only when told.
 * GameNotificationController plans them and NotificationService holds them as Pending; a second
 * service on the same data folder plays the next start of the game. The data folder and the texts
 * are shared statics, so the old ones are kept in fields and put back by Dispose.
 */
using System;
using System.Collections.Generic;
using System.IO;
using Brindlex;
using GameLogic;
using Xunit;

namespace Gravenmoor.Tests;

public sealed class RemindersTests : IDisposable
{
    /// <summary>
    /// Initializers run before the constructor's body, so this is still the old folder.
    /// </summary>
    private readonly string before = GameDevConfig.DataFolder;
    private readonly ITextLookup textsBefore = Services.Text;
    private readonly Clock clock = new();

    public RemindersTests() => GameDevConfig.DataFolder = Directory.CreateTempSubdirectory("reminders").FullName;

    [Theory]
    [InlineData(0, 2)]
    [InlineData(3, 1)]
    [InlineData(6, 0)]
    public void ANewAccountIsRemindedOnItsSecondAndSeventhDay(int daysOld, int count)
    {
        // It is 23:59 on the 25th. An account three days old is from the 22nd: its second day is
        // over, its seventh is the 28th. At six days the seventh is today, but 13 o'clock has
        // passed.
        var service = new NotificationService(clock);
        var reminders = new GameNotificationController(service);
        reminders.SendFirstDays(service.Now.AddDays(-1));

        // He logs in once more, by another account.
        reminders.SendFirstDays(service.Now.AddDays(-daysOld));

        Assert.Equal(count, service.Pending.Count);
        Assert.All(service.Pending, static reminder => Assert.Equal(13, reminder.DeliveryTime.Hour));
    }

    [Fact]
    public void StaminaIsToldOfOnceInTheMorningAlsoAtTheNextStart()
    {
        var service = new NotificationService(clock);
        var reminders = new GameNotificationController(service);
        reminders.SendStaminaNotification();
        // Passes midnight, from the 25th to 00:01 on the 26th. One reminder is left, for the
        // morning of the 27th.
        clock.Now += TimeSpan.FromMinutes(2);
        reminders.SendStaminaNotification();
        Assert.Equal(new DateTime(2026, 12, 27, 8, 0, 0), Assert.Single(service.Pending).DeliveryTime);

        // Now the 28th, so the reminder fell due while nobody played.
        clock.Now += TimeSpan.FromDays(2);

        // He has chosen another language since.
        Services.Text = new Japanese();
        var told = new List<string>();
        var next = new NotificationService(clock);
        next.Delivered += reminder => told.Add(reminder.Title);
        new GameNotificationController(next).Start();
        new GameNotificationController(next).Start();
        // The title is in the new language, so it is looked up on delivery. The second Start must
        // not deliver again.
        Assert.Equal(["Notification_Stamina_Title, japanese"], told);

        reminders.ClearStaminaNotification();
        Assert.Empty(service.Pending);
    }

    public void Dispose()
    {
        // The folder has to go first, while its path is still set.
        Directory.Delete(GameDevConfig.DataFolder, true);
        GameDevConfig.DataFolder = before;
        Services.Text = textsBefore;
    }

    private sealed class Japanese : ITextLookup
    {
        public string Language => "japanese";

        public string Get(string key) => GetByLanguage(key, Language);

        public string GetByLanguage(string key, string language) => $"{key}, {language}";
    }

    private sealed class Clock : TimeProvider
    {
        public DateTimeOffset Now { get; set; } = new(2026, 12, 25, 23, 59, 0, TimeSpan.Zero);

        /// <summary>
        /// Keeps the expected hours the same wherever the tests run.
        /// </summary>
        public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

        public override DateTimeOffset GetUtcNow() => Now;
    }
}
