using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Ends the run of lessons and leads to the hall.</summary>
public sealed class UITutorialOverPanel : UIPanelBase
{
    public const string Path = "Tutorial_Over_Panel";

    /// <summary>A tap that was meant for the fight does not close it.</summary>
    public float delayResponseTime = 2;
    public GameObject closeBtn;

    private float elapseTime;

    public override void Show()
    {
        base.Show();
        elapseTime = 0;
        closeBtn.SetActive(false);
    }

    public override void OnBack() => OnClickClose();

    public void OnClickClose()
    {
        if (GameObject.ActiveSelf && elapseTime >= delayResponseTime)
        {
            UIManager.Instance.CloseAll();
            UIManager.Instance.ShowNormalLoading(true, GameManager.Instance.ReturnToHall);
        }
    }

    protected override void Update()
    {
        elapseTime += GameTime.UnscaledDelta;
        if (elapseTime >= delayResponseTime && !closeBtn.ActiveSelf)
        {
            closeBtn.SetActive(true);
            UIEvents.SelectFirst(GameObject);
        }

        // By the keys that led through the lessons.
        if (Hands.GoesOn)
        {
            OnClickClose();
        }
    }
}
