/*
 * Fills one row of the mission list from a mission and its task state, and passes the player's
 * presses on to the owning panel or the hall. RefreshUI has to run before the press handlers,
 * since it stores the panel, the mission and the page that they use. The task's status decides
 * which of the buttons and marks is visible.
 */
using Brindlex.Table;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>A task: what it asks, how far it is, what it gives, and the way to where it can be done.</summary>
public sealed class UIMobileMissionSlot : Component
{
    public Label missionText;
    public ValueBar missionProgress;
    public Label progressValue;
    public Label expLabel;
    public GameObject missionTokenGroup;
    public Label tokenCount;
    public GameObject btnTake;
    public GameObject btnGo;
    public GameObject btnDone;

    /// <summary>Not done, and there is no way to lead to.</summary>
    public GameObject btnUndo;

    private PortrailUIMobileMission panel;
    private JumpPage page;

    public MissionData Mission { get; private set; }

    public void RefreshUI(PortrailUIMobileMission owner, MissionType type, MissionData data)
    {
        // The slot can be given another mission, which is told by its text; the bar then restarts
        // before the new values go in. The first mission with a text restarts it too, as Mission
        // is still null.
        if (Mission?.missionText != data.missionText)
        {
            missionProgress.Restart();
        }

        (panel, Mission) = (owner, data);
        // A mission that its table does not know and a type other than daily or weekly both give
        // null, which becomes JPNone.
        page = type switch
        {
            MissionType.Daily => DailyTaskManager.Instance.GetItem(data.missionId)?.Jump2Page,
            MissionType.Weekly => WeeklyTaskManager.Instance.GetItem(data.missionId)?.Jump2Page,
            _ => null,
        } ?? JumpPage.JPNone;
        missionText.Text = data.missionText;
        var task = data.taskInfo;
        (missionProgress.Max, missionProgress.Value) = (task.targetValue, task.currentValue);
        // The text is capped at the target, so 7 of 5 reads 5/5, while the bar above gets the
        // uncapped value.
        progressValue.Text = $"{System.Math.Min(task.currentValue, task.targetValue)}/{task.targetValue}";
        expLabel.Text = "+" + StringPool.GetCachedString(data.exp);
        missionTokenGroup.SetActive(data.activeness > 0);
        tokenCount.Text = "+" + StringPool.GetCachedString(data.activeness);
        btnTake.SetActive(task.taskStatus == TaskStatus.Completed);
        btnDone.SetActive(task.taskStatus == TaskStatus.Received);
        GetComponent<PortraitUIMobileHalfAlphaShow>().ShowHalfAlpha(task.taskStatus == TaskStatus.Received);
        // A task in progress shows either this or btnUndo, depending on whether there is a page to
        // go to; in another status both are hidden.
        btnGo.SetActive(task.taskStatus == TaskStatus.InProgress && page != JumpPage.JPNone);
        btnUndo.SetActive(task.taskStatus == TaskStatus.InProgress && page == JumpPage.JPNone);
    }

    public void Take()
    {
        FmodPlayer.PlayEventOneShot(System.Numerics.Vector3.Zero, BrindlexConfig.Instance.commonSuccessSfx);
        panel.Finish(this);
    }

    public void ShowFeatInfo() => panel.ShowFeatInfo(missionTokenGroup);

    public void ShowAccountExpInfo() => PortailtHallUIManager.instance?.ShowCommonInfo(Texts.Get("Mission_Exp"), Texts.Get("Mission_Exp_Note"), expLabel.GameObject);

    public void Jump2Page()
    {
        // Nothing is closed until AskWay agrees, so a refusal leaves the player where he was.
        if (PortailtHallUIManager.AskWay(page))
        {
            panel.Close();
            PortailtHallUIManager.instance.JumpTo(page);
        }
    }
}
