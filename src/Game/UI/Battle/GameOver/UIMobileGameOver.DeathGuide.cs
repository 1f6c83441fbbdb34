using System.Collections.Generic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

// A player who has lost for the first time is shown how to grow stronger: all is dark but one button.
public sealed partial class UIMobileGameOver
{
    /// <summary>Seconds in which one can read how the run went, and take the offer of an advert. A click beside that is enough of it.</summary>
    public float dieGuideShowDelay = 6;

    public UIGroup canvasGroup;

    /// <summary>To the hall, or into another run.</summary>
    public GameObject leaveButtons;

    /// <summary>Everything but the hole.</summary>
    public GameObject panelNode;
    public UIRect maskRect;
    public GameObject handNode;
    public GameObject npcNode;
    public Label npcLabel;

    /// <summary>The window has opened.</summary>
    public void DoneAnimate()
    {
        canvasGroup.Interactable = true;
        if (Session.DeathGuide != null)
        {
            ShowTutorialPanel(true);
        }
    }

    public void ShowTutorialPanel(bool show)
    {
        panelNode.SetActive(false);
        handNode.SetActive(false);
        npcNode.SetActive(false);
        if (show)
        {
            StartRoutine(PointAtButton());
        }
    }

    public void ShowDieGuideMask(GameObject target, TutorialDeathType type)
    {
        var hole = target.GetComponent<UIRect>();
        maskRect.Size = hole.Rect.Size;
        maskRect.Transform.Position = target.Transform.Position;
        handNode.Transform.Position = target.Transform.Position;
        npcLabel.Text = Texts.Get("Death_Guide_" + type);
    }

    private void BeginDeathGuide()
    {
        ShowTutorialPanel(false);
        canvasGroup.Interactable = Session.DeathGuide == null;

        // The guide has one way on, also for keys.
        leaveButtons.GetOrAddComponent<UIGroup>().Interactable = Session.DeathGuide == null;
    }

    private IEnumerator<Wait> PointAtButton()
    {
        // The button has no place yet.
        while (!agentUp.GameObject.ActiveInHierarchy)
        {
            yield return Wait.EndOfFrame;
        }

        var offer = adBtnGroup.GetComponent<Button>();
        for (var read = 0f; read < dieGuideShowDelay && !IsEnough(); read += GameTime.UnscaledDelta)
        {
            yield return Wait.EndOfFrame;
        }

        if (Session.DeathGuide is { } guide)
        {
            var target = guide == TutorialDeathType.VALevelUp ? VAUp : agentUp;
            panelNode.SetActive(true);
            handNode.SetActive(true);
            npcNode.SetActive(true);
            ShowDieGuideMask(target.GameObject, guide);
            UIEvents.Select(target.GameObject);
        }

        bool IsEnough() => Hands.GoesOn || (Input.GetMouseButtonDown(0) && !offer.IsHovered);
    }
}
