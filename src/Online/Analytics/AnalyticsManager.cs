/*
 * Turns calls from the game into lines that AnalyticsFile appends, as long as Enable is set. Two
 * sets remember which pages and missions have a written beginning, so an end is written only for
 * those. OnLogin should come before the rest: it stores the account, without which no level is
 * written and advert lines end in an empty field.
 */
using System.Collections.Generic;
using GameLogic;

namespace Brindlex;

/// <summary>Notes how the game is used: logins, pages of the hall, floors and adverts. Off unless GameDevConfig asks for it.</summary>
public sealed class AnalyticsManager(AnalyticsFile vendor)
{
    private const string gameAnalyticsId = "7D2F9A0C5E8B1D4F6A3C0E9B2D7F5A1C";
    private const string appAnalyticsId = "E7A93D0F2C6B58E1D4A07F3B9C2E6D85";

    private const string accountType = "TYPE1";

    private readonly HashSet<string> openedPages = [];
    private readonly HashSet<string> startedMissions = [];
    private string account;

    public static AnalyticsManager Instance { get; } = new(new AnalyticsFile());

    public bool Enable { get; set; } = GameDevConfig.Instance.analytics;

    /// <summary>The main page that the player looks at.</summary>
    public string latestPageName { get; private set; } = "";

    /// <summary>
    /// Worked out anew at each use, so the chapter and episode must still be those of the start
    /// when a battle ends, or the end finds no match.
    /// </summary>
    private static string Mission => $"chapter-{LogicSceneChangeManager.Instance.Chapter}.{LogicSceneChangeManager.Instance.Episode}";

    public void OnLogin(string id, string name)
    {
        if (!Enable)
        {
            return;
        }

        var channel = BuildVersionConfig.Instance.channelType.ToString();
        vendor.Write("game begins", gameAnalyticsId, channel);
        // Must precede UploadLevelInfo, which writes nothing while the account is null.
        account = id;
        vendor.Write("account", id, name, GameServerConfig.Instance.CurrentConfig.servername);
        UploadLevelInfo();
        vendor.Write("session begins", appAnalyticsId, channel);
        vendor.Write("login", id, accountType, name);
    }

    public void OnClickAd(string adType)
    {
        if (Enable)
        {
            vendor.Write("clickAd-" + adType, adType, account);
            // Same name for each type of advert, so that a total can be counted without knowing
            // the types.
            vendor.Write("clickAd-sum", adType, account);
        }
    }

    public void OnBattleStart()
    {
        // Enable is tested first: a battle begun while it is off is not remembered and gets no end
        // later.
        if (Enable && startedMissions.Add(Mission))
        {
            vendor.Write("mission begins", Mission);
        }
    }

    public void OnBattleEnd(bool passed)
    {
        if (!Enable || !startedMissions.Remove(Mission))
        {
            return;
        }

        if (passed)
        {
            vendor.Write("mission completed", Mission);
            // The level is read from the save now, so a floor just passed counts only if the save
            // already holds it.
            UploadLevelInfo();
        }
        else
        {
            vendor.Write("mission failed", Mission, "quit");
        }
    }

    /// <summary>Another main page of the hall. It is kept in mind also where nothing is noted.</summary>
    public void OnSwitchPage(string pageName)
    {
        if (pageName != latestPageName)
        {
            // Runs before the name changes, so the old page's end precedes the new page's
            // beginning. On the first switch the name is still empty and normally nothing ends.
            OnPageEnd(latestPageName);
            latestPageName = pageName;
            if (Enable && openedPages.Add(pageName))
            {
                vendor.Write("page begins", pageName);
            }
        }
    }

    public void OnLogout()
    {
        if (Enable)
        {
            vendor.Write("game ends");
            vendor.Write("session ends");
        }
    }

    private void OnPageEnd(string pageName)
    {
        if (Enable && openedPages.Remove(pageName))
        {
            vendor.Write("page ends", pageName);
        }
    }

    /// <summary>An account's level is how far it has come: 25 for the fifth floor of the second chapter.</summary>
    private void UploadLevelInfo()
    {
        if (account != null && PlayerSaveData.Current is { } save)
        {
            vendor.Write("level", (save.currPassedChapter.Value * 10 + save.currPassedEpisode.Value).ToString());
        }
    }
}
