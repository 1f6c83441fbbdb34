/*
 * Shows one letter, claims its gifts and deletes it. SetMailItem has to run before the window is
 * shown, because WindowOnShow draws nothing while there is no letter. UpdateUI fills the window
 * and ends by reporting a new letter as read. Server answers come later, so each callback changes
 * the letter it was sent for and then calls ShowTaken to redraw the buttons alone.
 */
using System.Linq;
using Brindlex.Table;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using pbs;
using purchase;
using wend_core;

namespace Brindlex.UI;

/// <summary>One letter, and what is in it.</summary>
public sealed class UIMobileMailDetail : UIWindowBase, ISampled
{
    public PortraitUIMobileUnitDisplay unitDisplay;
    public GameObject spawnRoot;
    public Label title;
    public Label dateTime;
    public Label detail;
    public Button button;
    public Label buttonText;
    public Button throwAway;

    private CellPool<PortraitUIMobileUnitDisplay> spawned;
    private MailData maildata;

    /// <summary>Before the window is shown.</summary>
    public void SetMailItem(MailData mail) => maildata = mail;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        if (maildata != null)
        {
            UpdateUI();
        }
    }

    public void ShowSample()
    {
        // With the state Read, NotifyServer sends nothing for this letter, which the server does
        // not know.
        maildata = new MailData
        {
            Type = 1,
            Title = MailText.Write("Mail_Welcome_Title"),
            Body = MailText.Write("Mail_Welcome"),
            Attachment = MailText.Write([new(100002, 200), new(100001, 500), new(200023, 3), new(200026, 1), new(240301, 1), new(200024, 2), new(200025, 5)]),
            Time = 1_790_000_000,
            State = MailState.Read,
        };
        UpdateUI();
    }

    private void UpdateUI()
    {
        title.Text = maildata.GetTitle();
        detail.Text = maildata.GetBody();
        // Compared after the body was set, so the extra paragraph goes into the label alone. The
        // letter keeps its text, and the next UpdateUI starts again from GetBody.
        if (detail.Text == Texts.Get("Mail_Friends"))
        {
            detail.Text += "\n\n" + (ServerSession.HasOwnServers ? Texts.Get("Alone_Here") : Texts.Format("Old_Account", PlatformManager.Instance.GetUserId()));
        }

        dateTime.Text = UIMobileMailItem.DateOf(maildata);

        var items = maildata.GetItems();
        spawnRoot.SetActive(items.Count > 0);
        // Made on the first letter and kept, so later letters draw from the same pool.
        spawned ??= new(unitDisplay);
        var cells = spawned.Show(items.Count);
        for (var i = 0; i < cells.Length; i++)
        {
            var (item, count) = items.ElementAt(i);
            cells[i].RefreshUI(ItemManager.Instance.GetItem(item), count, false);
        }

        button.GameObject.SetActive(items.Count > 0);
        GetComponentInChildren<ScrollRect>(true).MoveTo(default, false);
        ShowTaken();
        NotifyServer();
    }

    private void ShowTaken()
    {
        var taken = maildata.IsTaken();
        button.Interactable = !taken;
        buttonText.Text = Texts.Get(taken ? "Gotten" : "Get");
        throwAway.Interactable = maildata.CanDeleteThis();
    }

    /// <summary>The letter has been read.</summary>
    private void NotifyServer()
    {
        // Held in a local because maildata may be another letter by the time the answer comes.
        var mail = maildata;
        if (mail.State == MailState.New)
        {
            // The letter stays New until the server confirms it: code 0, at least one letter in
            // the answer, and the same Id. If the gifts were claimed while waiting, the state is
            // already ReadReceived, and the late answer must not set it back.
            AppsManager.Instance.Service<MailService>().MarkReadAsync([mail.Id], answer =>
            {
                // Its gifts may have been taken meanwhile.
                if (answer is { Code: 0, Data.Mails: [var read, ..] } && read.Id == mail.Id && mail.State == MailState.New)
                {
                    mail.State = read.State;
                    ShowTaken();
                }
            });
        }
    }

    private void Receive()
    {
        // The reply belongs to this letter, even if the window shows another by then.
        var mail = maildata;
        Log.Info("Receive Mail");
        ServiceNetworkManager.Instance.Service.ReceiveMailAsync(new PlayerRequestReceiveMail { mailId = mail.Id }, (head, reply) =>
        {
            if (head.Errno != 0)
            {
                Log.Info("Receive Mail Failed");
                UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_Get_Mail_Failed"));
                return;
            }

            Log.Info("Receive Mail Successful");
            // Set only after success, so a failed claim leaves the button usable. What is saved
            // comes from the reply, not from the list drawn here.
            mail.State = MailState.ReadReceived;
            ShowTaken();
            PlayerSaveData.Current.SaveGetItems(reply.getItems, true, true);
        });
    }

    private void Delete()
    {
        var mail = maildata;
        // Nothing happens until the player confirms. The list that removes the letter is looked
        // for in the hall first, then in the main menu.
        UIManager.Instance.confirmationDialog.AskBeforeLoss(Texts.Get("Dialog_Sure_Delete_Mail"), () =>
        {
            // The way back would answer the question, which is still open.
            PortailtHallUIManager.instance?.CloseDownTo(window);
            (PortailtHallUIManager.instance?.GetWindow<UIMobileMail>() ?? UIMainMenu.instance?.Find<UIMobileMail>())?.DeleteMail(mail);
        }, Texts.Get("Dialog_Title_DelOneMail"));
    }

    private void Close() => window.OnBtnBack();
}
