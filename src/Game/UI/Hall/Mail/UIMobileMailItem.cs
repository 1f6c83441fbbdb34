using System;
using System.Linq;
using Brindlex.Table;
using Gravenmoor.Engine;
using pbs;
using purchase;

namespace Brindlex.UI;

/// <summary>A letter in the list. What is done with is faded.</summary>
public sealed class UIMobileMailItem : Component
{
    /// <summary>More are made smaller.</summary>
    private const float roomFor = 3;

    public PortraitUIMobileUnitDisplay unitTemplate;
    public Label title;
    public Label dateTime;
    public Label outDateTime;
    public GameObject unreadMark;

    private CellPool<PortraitUIMobileUnitDisplay> spawned;
    private MailData mailData;

    public void RefreshUI(MailData mail)
    {
        mailData = mail;
        title.Text = mail.GetTitle();
        dateTime.Text = DateOf(mail);
        var left = mail.ExpireAt.TimeLeft();
        outDateTime.Text = left > TimeSpan.Zero ? left.ToMailCountDown() + Texts.Get("UIWindow_Mail_Mail_After_Time_Out_Date") : "";
        unreadMark.SetActive(mail.State == MailState.New);

        var items = mail.GetItems();
        GetComponent<PortraitUIMobileHalfAlphaShow>().ShowHalfAlpha(items.Count == 0 ? mail.State != MailState.New : mail.IsTaken());
        spawned ??= new(unitTemplate);
        var cells = spawned.Show(mail.IsTaken() ? 0 : items.Count);
        unitTemplate.Transform.Parent.LocalScale = new System.Numerics.Vector2(Math.Min(1, roomFor / Math.Max(cells.Length, 1)));
        for (var i = 0; i < cells.Length; i++)
        {
            var (item, count) = items.ElementAt(i);
            cells[i].RefreshUI(ItemManager.Instance.GetItem(item), count, true);
        }
    }

    public void ShowMailDetail() => PortailtHallUIManager.instance?.ShowMailDetail(mailData);

    internal static string DateOf(MailData mail) => DateTimeOffset.FromUnixTimeSeconds(mail.Time).LocalDateTime.ToString("yyyy/MM/dd", System.Globalization.CultureInfo.InvariantCulture);
}
