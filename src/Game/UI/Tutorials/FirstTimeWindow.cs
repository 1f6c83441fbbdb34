using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>Explains what a player meets for the first time, page by page, while the run stands still.</summary>
public abstract class FirstTimeWindow : UIWindowBase, ISampled
{
    public GameObject[] tutorialPanels;

    private int nowindex;
    private int end;

    /// <summary>The frame of the last step: one key may both read on and press the button, which hears of it a frame later.</summary>
    private int steppedAt;
    private double begunAt;

    protected abstract TutorialStepType Type { get; }

    /// <summary>The step that says all of it was seen.</summary>
    protected abstract int Done { get; }

    /// <summary>The account's step of a page.</summary>
    protected virtual int StepOf(int page) => page + 1;

    /// <summary>A touch anywhere.</summary>
    public void NextStep()
    {
        // It may come up in a fight, or just after one: what is pressed then is not meant for it.
        if (GameTime.Frame <= steppedAt + 1 || GameTime.UnscaledNow - begunAt < BrindlexConfig.Instance.delayTime)
        {
            return;
        }

        steppedAt = GameTime.Frame;
        if (nowindex >= tutorialPanels.Length)
        {
            End();
            return;
        }

        if (nowindex == end)
        {
            Close();
            return;
        }

        for (var i = 0; i < tutorialPanels.Length; i++)
        {
            tutorialPanels[i].SetActive(i == nowindex);
        }

        Record(StepOf(nowindex), static () => { });
        nowindex++;
        GameManager.Instance.PauseGame(true, PauseMark.FirstTime);
    }

    protected override void Update()
    {
        // The key that answers the question above turns no page here.
        if (window.isVisible && !UIManager.IsClosingAsked && (Hands.GoesOn || (!UIEvents.KeysWait && UIManager.IsHeard("UseItem"))))
        {
            NextStep();
        }
    }

    public void ShowSample() => tutorialPanels[0].SetActive(true);

    /// <param name="stop">Page that waits for something else to happen.</param>
    protected void Begin(int page, int stop = -1)
    {
        (nowindex, end, steppedAt, begunAt) = (page, stop, -1, double.NegativeInfinity);
        NextStep();
        begunAt = GameTime.UnscaledNow;
    }

    /// <summary>All pages were read: the run goes on once the account knows.</summary>
    protected virtual void End() => Record(Done, Close);

    protected void Record(int step, System.Action then) =>
        GameManager.Instance.FinishTutorial(new TutorialFinishStep { mainStep = (int)Type, subStep = step }, then);

    protected void Close()
    {
        GameManager.Instance.PauseGame(false, PauseMark.FirstTime);
        window.Hide();

        // A choice may lie beneath, whose button would hear the same press.
        UIEvents.HoldBack();
        InGameUIManager.instance?.TeachNext();
    }
}
