/*
 * Runs the one-time award for joining the community, led by a task status kept on the server.
 * AskIfOpen tells a caller beforehand whether the award is still to be had. When shown, the panel
 * fetches the status and hands it to RefreshUI. A click then either reports the join and opens the
 * page, or claims the award, and both end in RefreshUI again, so the status moves from InProgress
 * to Completed to Received.
 */
using System;
using System.ComponentModel;
using System.Diagnostics;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>Thanks the player once for joining the others outside of the game.</summary>
public sealed class PortraitUIMobileDiscordPanel : DetailWindow
{
    private const int discordTaskId = 1;

    public Button button;
    public Label buttonText;
    public GameObject groupButton;

    /// <summary>
    /// Written only by RefreshUI, together with the button's text, so a click does what the button
    /// says.
    /// </summary>
    private TaskStatus status;

    private static TaskService Service => ServiceNetworkManager.Instance.Service;

    /// <summary>Where the players meet, if they have a place, and this one has not been thanked.</summary>
    public static void AskIfOpen(Action<bool> answer)
    {
        // Here the answer comes before the method returns, otherwise from the server's reply, so a
        // caller has to cope with both.
        if (!GameServerConfig.Instance.HasCommunity || !ServiceNetworkManager.Instance.HasAccount)
        {
            answer(false);
            return;
        }

        // A failed query counts as no.
        Service.GetAccountTaskAsync(new() { taskId = discordTaskId }, (head, reply) => answer(head.Errno == 0 && reply.taskInfo.taskStatus != TaskStatus.Received));
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        // Off until the status is known; a failed query leaves it off.
        button.Interactable = false;
        groupButton.SetActive(GameServerConfig.Instance.HasCommunityGroup);
        Service.GetAccountTaskAsync(new() { taskId = discordTaskId }, (head, reply) =>
        {
            if (head.Errno == 0)
            {
                RefreshUI(reply.taskInfo.taskStatus);
            }
        });
    }

    private void RefreshUI(TaskStatus now)
    {
        status = now;
        button.Interactable = now != TaskStatus.Received;
        buttonText.Text = Texts.Get(now switch
        {
            TaskStatus.InProgress => "Join",
            TaskStatus.Completed => "Receive",
            _ => "Received",
        });
    }

    private void OnClick()
    {
        if (status == TaskStatus.Completed)
        {
            ReceiveAward();
        }
        else if (status == TaskStatus.InProgress)
        {
            // Only this device can tell.
            Service.SetStatAsync(new() { statId = ActivityHelper.Stat_Join_Discord, value = 1 }, (_, _) =>
            {
                // Moved on without another query, so the next click claims the award.
                RefreshUI(TaskStatus.Completed);
                OpenPage(GameServerConfig.Instance.communityURL);
            });
        }
    }

    /// <summary>Where the players write to each other.</summary>
    public static void OpenGroup() => OpenPage(GameServerConfig.Instance.communityGroupURL);

    private void JoinGroup() => OpenGroup();

    /// <summary>Where no browser can be opened, the player reads where to go.</summary>
    private static void OpenPage(string address)
    {
        try
        {
            // The shell hands the address to the default browser; without it the address would be
            // taken for the name of a program.
            Process.Start(new ProcessStartInfo(address) { UseShellExecute = true });
        }
        catch (Win32Exception e)
        {
            Log.Warning($"no browser: {e.Message}");
            UIManager.Instance.confirmationDialog.ShowDialog(null, Texts.Get("Dialog_Title_Tip"), address, null, null);
        }
    }

    private void ReceiveAward() => Service.ReceiveAccountTaskAwardAsync(new() { taskId = discordTaskId }, (head, reply) =>
    {
        if (head.Errno == 0)
        {
            PlayerSaveData.Current.SaveGetItems(reply.getItems, true, true);
            // Turns the button off, so the award is not claimed twice from here.
            RefreshUI(TaskStatus.Received);
        }
    });
}
