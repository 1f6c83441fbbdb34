using System.Collections.Generic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

// A player who has lost for the first time is shown how to grow stronger: all is dark but one button.
public sealed partial class UIMobileGameOver
{
    public float dieGuideShowDelay = 0.2f;

    public UIGroup canvasGroup;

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
        panelNode.SetActive(show);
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
        panelNode.SetActive(Session.DeathGuide != null);
        canvasGroup.Interactable = Session.DeathGuide == null;
    }

    private IEnumerator<Wait> PointAtButton()
    {
        // The button has no place yet.
        while (!agentUp.GameObject.ActiveInHierarchy)
        {
            yield return Wait.EndOfFrame;
        }

        yield return Wait.Seconds(dieGuideShowDelay);
        if (Session.DeathGuide is { } guide)
        {
            handNode.SetActive(true);
            npcNode.SetActive(true);
            ShowDieGuideMask(guide == TutorialDeathType.VALevelUp ? VAUp.GameObject : agentUp.GameObject, guide);
        }
    }
}
