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
    /// <summary>More are made smaller, up to the number that can still be told apart.</summary>
    private const float roomFor = 3;
    private const int mostShown = 4;

    public PortraitUIMobileUnitDisplay unitTemplate;

    /// <summary>How many kinds of things only the opened letter shows; it takes the last one's place.</summary>
    public Label more;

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
        outDateTime.Text = left.TotalMinutes >= 1 ? left.ToMailCountDown() + Texts.Get("UIWindow_Mail_Mail_After_Time_Out_Date") : "";
        unreadMark.SetActive(mail.State == MailState.New);

        var items = mail.GetItems();
        GetComponent<PortraitUIMobileHalfAlphaShow>().ShowHalfAlpha(items.Count == 0 ? mail.State != MailState.New : mail.IsTaken());
        spawned ??= new(unitTemplate);
        var held = mail.IsTaken() ? 0 : items.Count;
        var cells = spawned.Show(held > mostShown ? mostShown - 1 : held);
        more.GameObject.SetActive(held > cells.Length);
        more.Text = $"+{held - cells.Length}";
        more.Transform.Parent.LocalScale = new System.Numerics.Vector2(Math.Min(1, roomFor / Math.Clamp(held, 1, mostShown)));
        for (var i = 0; i < cells.Length; i++)
        {
            var (item, count) = items.ElementAt(i);
            cells[i].RefreshUI(ItemManager.Instance.GetItem(item), count, true);
        }
    }

    public void ShowMailDetail() => PortailtHallUIManager.instance?.ShowMailDetail(mailData);

    internal static string DateOf(MailData mail) => DateTimeOffset.FromUnixTimeSeconds(mail.Time).LocalDateTime.ToString("yyyy/MM/dd", System.Globalization.CultureInfo.InvariantCulture);
}
