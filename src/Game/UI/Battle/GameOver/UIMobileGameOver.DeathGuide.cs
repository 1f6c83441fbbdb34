using System.Collections.Generic;
using Common;
using Gravenmoor.Engine;

namespace Brindlex.UI;

// A player who has lost for the first time is shown how to grow stronger: all is dark but one button.
public sealed partial class UIMobileGameOver
{
    public float dieGuideShowDelay = 0.2f;

    public UIGroup canvasGroup;

    /// <summary>To the hall, or into another run.</summary>
    public GameObject leaveButtons;

    /// <summary>The dark; touches reach only what lies in its hole.</summary>
    public GameObject panelNode;
    public UIRect maskRect;

    /// <summary>The button once more, with its name, above the dark.</summary>
    public Repeated lit;
    public GameObject litWay;

    /// <summary>So is the clip that is offered: whoever leaves the page loses it.</summary>
    public Repeated offer;
    public GameObject litOffer;
    public GameObject handNode;
    public GameObject npcNode;
    public Label npcLabel;

    private RoutineHandle pointing;

    /// <summary>The window has opened.</summary>
    public void DoneAnimate() => canvasGroup.Interactable = true;

    public void ShowTutorialPanel(bool show)
    {
        Log.Info($"显示了{show}");
        panelNode.SetActive(false);
        handNode.SetActive(false);
        npcNode.SetActive(false);

        // The guide has one way on, also for keys.
        leaveButtons.GetOrAddComponent<UIGroup>().Interactable = !show;
        StopRoutine(pointing);
        if (show)
        {
            pointing = StartRoutine(PointAtButton());
        }
    }

    public void ShowDieGuideMask(GameObject target, TutorialDeathType type)
    {
        lit.Of = target;
        Cover(maskRect.GameObject, target);
        Cover(litWay, target);
        handNode.Transform.Position = target.Transform.Position;
        if (Texts.TryGet("Death_Guide_" + type, out var words))
        {
            npcLabel.Text = words;
        }
        else
        {
            Log.Error($"the guide has no words for {type}");
        }
    }

    private void BeginDeathGuide()
    {
        if (Session.DeathGuide != null)
        {
            Log.Info("死亡引导阻挡点击");
        }

        ShowTutorialPanel(false);
        canvasGroup.Interactable = Session.DeathGuide == null;
    }

    private IEnumerator<Wait> PointAtButton()
    {
        // The button has no place yet.
        while (!agentUp.GameObject.ActiveInHierarchy)
        {
            yield return Wait.EndOfFrame;
        }

        yield return Wait.RealSeconds(dieGuideShowDelay);
        if (Session.DeathGuide is { } guide)
        {
            var target = guide == TutorialDeathType.VALevelUp ? VAUp : agentUp;
            panelNode.SetActive(true);
            handNode.SetActive(true);
            npcNode.SetActive(true);
            ShowDieGuideMask(target.GameObject, guide);

            // Keys stay out of the dark too.
            InputLimits.ReleaseKeys(panelNode);
            InputLimits.LimitKeys(panelNode);
            UIEvents.Select(litWay);
            offer.Of = adBtnGroup;
            while (panelNode.ActiveInHierarchy)
            {
                // Awards that still come in move it.
                litOffer.SetActive(adBtnGroup.ActiveInHierarchy);
                Cover(litOffer, adBtnGroup);
                yield return Wait.EndOfFrame;
            }
        }
    }

    private static void Cover(GameObject copy, GameObject original)
    {
        copy.GetComponent<UIRect>().Size = original.GetComponent<UIRect>().Rect.Size;
        copy.Transform.Position = original.Transform.Position;
    }

    private void FollowGuide() => lit.Of.GetComponent<Button>().Click();
}
