using System;
using System.Collections.Generic;
using System.Linq;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using pbs;
using purchase;
using wend_core;

namespace Brindlex.UI;

/// <summary>The player's letters, a page at a time.</summary>
public sealed class UIMobileMail : UIWindowBase, ISampled
{
    private const int numPerPage = 20;
    private static readonly List<MailState> shown = [MailState.New, MailState.Read, MailState.ReadReceived, MailState.Received];

    public GameObject emptyView;
    public GameObject oneKeyGet;
    public GameObject oneKeyDel;
    public ScrollList gridView;

    private readonly List<List<MailData>> pageMailDatas = [];
    private List<MailData> mails = [];
    private int currentPage;
    private int totalCount;
    private bool pulling;

    /// <summary>Letters that have come in one after the other; none while all are there at once.</summary>
    private int? appeared;

    private static MailService Service => AppsManager.Instance.Service<MailService>();

    /// <summary>Something is in it that was not taken yet.</summary>
    public static bool CanReceiveThis(MailData mail) => !mail.IsTaken() && mail.GetItems().Count > 0;

    public override void Init()
    {
        if (!Inited)
        {
            gridView.OnValueChanged += at =>
            {
                if (at.Y <= 0.01f)
                {
                    Scroll2BottomLoadMoreMails();
                }
            };
        }

        base.Init();
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        mails = [];
        gridView.Show(0, ShowCell);
        emptyView.SetActive(false);
        Restart();
    }

    /// <summary>A letter that was open may have changed.</summary>
    public override void OnWindowRefresh() => PullCurrentPage(true);

    /// <summary>Another letter has come while the player looks at them; the newest stand first.</summary>
    public void ShowNewest()
    {
        currentPage = 1;
        PullCurrentPage(true);
    }

    public void DeleteMail(MailData mail) => Service.DelMailAsync([mail.Id], mail.State, answer =>
    {
        if (answer.Code == 0)
        {
            // What stood behind it has moved up a place, also from one page to the next.
            currentPage = Math.Max(0, pageMailDatas.FindIndex(page => page.RemoveAll(other => other.Id == mail.Id) > 0)) + 1;
            appeared = 0;
            PullCurrentPage(true);
        }
        else
        {
            TellUnanswered();
        }
    });

    public void ShowSample()
    {
        var text = MailText.Write("Mail_Welcome_Title");
        var gift = MailText.Write([new(100002, 200), new(100001, 500)]);
        pageMailDatas.Add(
        [
            new() { Type = 1, Title = text, Attachment = gift, Time = 1_790_000_000, ExpireAt = 1_990_000_000 },
            new() { Type = 1, Title = text, Attachment = gift, Time = 1_790_000_000, State = MailState.ReadReceived },
            new() { Type = 1, Title = MailText.Write("Mail_Friends_Title"), Time = 1_790_000_000 },
        ]);
        totalCount = 3;
        RefreshLogic(false);
    }

    private void Restart()
    {
        pageMailDatas.Clear();
        (currentPage, appeared) = (1, 0);
        PullCurrentPage(false);
    }

    private void PullCurrentPage(bool keepPosition)
    {
        if (AppsManager.Instance.Invoker == null)
        {
            RefreshLogic(keepPosition);
            return;
        }

        pulling = true;
        Service.GetMailPageV2Async(currentPage, numPerPage, null, shown, null, null, null, false, answer =>
        {
            pulling = false;
            if (answer.Code != 0)
            {
                // What is known stays; that there are no letters is not.
                Log.Warning("Failed to get mails");
                if (this.IsAlive())
                {
                    EmptyView.Show(emptyView, mails.Count == 0, Unanswered.Services);
                }

                return;
            }

            totalCount = answer.Data.Total;
            Keep(answer.Data.Mails ?? []);
            if (this.IsAlive())
            {
                RefreshLogic(keepPosition);
            }
        });
    }

    /// <summary>Takes the place of the page as it was known, and of all behind it: they are asked for when the player comes there.</summary>
    private void Keep(List<MailData> page)
    {
        if (pageMailDatas.Count >= currentPage)
        {
            pageMailDatas.RemoveRange(currentPage - 1, pageMailDatas.Count - currentPage + 1);
        }

        pageMailDatas.Add(page);
        if (page.Count == 0 && currentPage > 1)
        {
            pageMailDatas.RemoveAt(--currentPage);
        }
    }

    /// <summary>What has moved from one page to the next meanwhile is shown once.</summary>
    private void RefreshLogic(bool keepPosition)
    {
        mails = [.. pageMailDatas.SelectMany(static page => page).DistinctBy(static mail => mail.Id != 0 ? mail.Id : mail.GetHashCode())];
        EmptyView.Show(emptyView, totalCount == 0);
        oneKeyGet.SetActive(totalCount > 0);
        oneKeyDel.SetActive(totalCount > 0);
        gridView.Show(mails.Count, ShowCell, keepPosition);
        appeared = null;
    }

    private void ShowCell(GameObject cell, int index)
    {
        cell.GetComponent<UIMobileMailItem>().RefreshUI(mails[index]);
        if (appeared is { } turn)
        {
            Appear.InTurn(cell, turn);
            appeared++;
        }
    }

    private void Scroll2BottomLoadMoreMails()
    {
        // A letter that came meanwhile has moved another one to the next page: that one has come twice.
        var pulled = pageMailDatas.Sum(static page => page.Count);
        if (!pulling && pulled < totalCount)
        {
            currentPage = (pulled / numPerPage) + 1;
            PullCurrentPage(true);
        }
    }

    private void ReceiveAllMail()
    {
        // Older letters may not have been looked at yet, or none of them because the list did not come.
        if (pageMailDatas.Count > 0 && !mails.Exists(CanReceiveThis) && mails.Count >= totalCount)
        {
            TellNothingIsLeft();
            return;
        }

        ServiceNetworkManager.Instance.Service.ReceiveMailBatchAsync(new PlayerRequestReceiveMailBatch(), (head, reply) =>
        {
            if (head.Errno != 0)
            {
                Log.Info("Receive Mail Failed");
                UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_Get_Mail_Failed"));
                return;
            }

            if (reply.getItems?.getItems is not { Count: > 0 })
            {
                TellNothingIsLeft();
                return;
            }

            Log.Info("Receive Mail Batch Successful");
            Restart();
            PlayerSaveData.Current.SaveGetItems(reply.getItems, true, true);
        });
    }

    private static void TellNothingIsLeft()
    {
        Log.Info("No Mails need to receive");
        UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_No_Mails_Remaining"));
    }

    private static void TellUnanswered() => UIManager.Instance.commonHint.ShowErrorHint(Unanswered.Services);

    private void DeleteAllMail() => UIManager.Instance.confirmationDialog.AskBeforeLoss(
        Texts.Get("Dialog_Del_All_Readed_Mail"), () => Service.DelMailV2Async(ids: null, answer =>
        {
            if (answer.Code == 0)
            {
                Restart();
            }
            else
            {
                TellUnanswered();
            }
        }), Texts.Get("Dialog_Title_DelMail"));

    private void Close() => window.OnBtnBack();
}
