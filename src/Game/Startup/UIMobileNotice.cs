/*
 * Holds the notices fetched for the title and pages through them. The success callback filters
 * what came and fills the list, and HasInfo tells whether anything is left to show. Opening the
 * window begins at the first notice, the buttons move by one, and hiding it empties the list, so
 * the callback must run again before the next showing.
 */
using System;
using System.Globalization;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What the makers tell their players at the title, one notice at a time.</summary>
public sealed class UIMobileNotice : UIWindowBase, IUIManagerPanel
{
    public Label title;
    public Label dateTime;
    public ScrollRect page;
    public Label detail;
    public GameObject prevButton;
    public GameObject nextButton;
    public GameObject groupButton;

    private OutNotionData[] notices = [];
    private int currentIndex;

    public bool HasInfo => notices.Length > 0;

    /// <summary>Keeps those that say something and are for now; a time that cannot be read is no limit.</summary>
    public void GetNoticeInfoSuccessCallback(OutNotionInfo info)
    {
        var now = DateTime.UtcNow;
        // The comparisons are negated on purpose: one with null is false, so a missing or
        // unreadable time keeps the notice, where "start <= now" would drop it.
        notices = Array.FindAll(info.data ?? [], item => !string.IsNullOrWhiteSpace(item?.content?.show_title + item?.content?.show_msg) && !(Read(item.start_time) > now) && !(Read(item.end_time) < now));
    }

    public void GetNoticeInfoFailureCallback() => notices = [];

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        groupButton.SetActive(GameServerConfig.Instance.HasCommunityGroup);
        ShowNotice(0);
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        notices = [];
        MobileLoadManager.Instance?.ShowStartHint();
    }

    /// <summary>
    /// With an empty list this asks for index -1, which ShowNotice ignores.
    /// </summary>
    public void NextItem() => ShowNotice(Math.Min(currentIndex + 1, notices.Length - 1));

    public void JoinGroup() => PortraitUIMobileDiscordPanel.OpenGroup();

    public void PrevItem() => ShowNotice(Math.Max(currentIndex - 1, 0));

    public bool IsPanelActive() => window is { isVisible: true };

    public void OnSystemBackBtnClick() => window.Hide();

    /// <summary>
    /// A time without a zone is taken as UTC, to match the UtcNow it is compared with.
    /// </summary>
    private static DateTime? Read(string time) =>
        DateTime.TryParse(time, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out var read) ? read : null;

    private void ShowNotice(int index)
    {
        // Also reached with 0 when the window opens without notices; the labels then stay as they
        // were.
        if (index < 0 || index >= notices.Length)
        {
            return;
        }

        currentIndex = index;
        title.Text = notices[index].content?.show_title;
        dateTime.Text = notices[index].start_time;
        detail.Text = notices[index].content?.show_msg;
        page.MoveTo(default, false);
        prevButton.SetActive(index > 0);
        nextButton.SetActive(index < notices.Length - 1);
    }
}
