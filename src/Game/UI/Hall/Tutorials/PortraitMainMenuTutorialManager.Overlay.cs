using System.Collections.Generic;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using Quillon.General.UI;

namespace Brindlex.UI;

// The hall lies in the dark but for the control that is due; somebody says what it is for.
public sealed partial class PortraitMainMenuTutorialManager
{
    private const float rim = 14;
    private const float talkDistance = 210;

    /// <summary>Above, below, left and right of the bright part.</summary>
    public UIRect[] darkPanel;

    /// <summary>Keeps touches off while the account is told.</summary>
    public GameObject maskRect;
    public GameObject canvasNode;
    public Transform handNode;
    public UIRect npcPanel;
    public Label introTextLabel;

    /// <summary>A hand for each hint.</summary>
    public Transform tutorialHintTemplate;

    private readonly List<Transform> hints = [];
    private (TutorialStepType, int) shown;

    /// <summary>Like touches, keys reach nothing but this.</summary>
    private GameObject lit;

    protected override void LateUpdate()
    {
        var target = currentModule == null ? null : tutorialSteps.GetValueOrDefault((currentModule.tutorialStepType, currentIndex));

        // A control that is not there cannot be used, and must not lock the hall.
        var show = IsInReach(target) && !UIManager.Instance.IsShowingLoading;
        canvasNode.SetActive(show);
        Light(show ? target.GameObject : null);
        if (show)
        {
            ShowStep(target);
        }

        ShowHints();
    }

    /// <summary>Seen, and not below another window that the player has to close first.</summary>
    private static bool IsInReach(UIRect target)
    {
        if (!target.IsAlive() || !target.GameObject.ActiveInHierarchy || PortailtHallUIManager.instance is not { } hall)
        {
            return false;
        }

        var window = target.GetComponentInParent<UIWindow>();
        return hall.SubPageCount == 0 ? window.windowType != WindowType.SubPage : window == PortailtHallUIManager.currentWindow.Value;
    }

    private void ShowStep(UIRect target)
    {
        var area = AreaOf(target);
        var all = canvasNode.GetComponent<UIRect>().Rect;
        var (min, max) = (area.Min - new Vector2(rim), area.Max + new Vector2(rim));
        Fill(darkPanel[0], new Vector2(all.Min.X, max.Y), all.Max);
        Fill(darkPanel[1], all.Min, new Vector2(all.Max.X, min.Y));
        Fill(darkPanel[2], new Vector2(all.Min.X, min.Y), new Vector2(min.X, max.Y));
        Fill(darkPanel[3], new Vector2(max.X, min.Y), new Vector2(all.Max.X, max.Y));
        maskRect.SetActive(!isConfirmed);
        handNode.LocalPosition = new Vector3(area.Center, 0);

        // Above the control, or below one that stands high.
        var above = area.Center.Y < all.Center.Y;
        npcPanel.Position = new Vector2(0, above ? max.Y + talkDistance : min.Y - talkDistance);
        if (shown != (currentModule.tutorialStepType, currentIndex))
        {
            shown = (currentModule.tutorialStepType, currentIndex);
            introTextLabel.Text = Texts.Get($"Lesson_{shown.Item1}_{shown.Item2}");
            UIEvents.SelectFirst(target.GameObject);
        }
    }

    private void Light(GameObject control)
    {
        if (lit != control)
        {
            InputLimits.ReleaseKeys(lit);
            lit = control;
            if (lit != null)
            {
                InputLimits.LimitKeys(lit);
            }
        }
    }

    private void ShowHints()
    {
        var count = 0;
        if (currentModule == null)
        {
            foreach (var (module, step) in triggeredP3Modules)
            {
                var target = tutorialSteps.GetValueOrDefault((module.tutorialStepType, step));
                if (IsInReach(target))
                {
                    if (count == hints.Count)
                    {
                        hints.Add(GameObject.Instantiate(tutorialHintTemplate.GameObject, Transform).Transform);
                    }

                    hints[count].LocalPosition = new Vector3(AreaOf(target).Center, 0);
                    hints[count++].GameObject.SetActive(true);
                }
            }
        }

        for (; count < hints.Count; count++)
        {
            hints[count].GameObject.SetActive(false);
        }
    }

    /// <summary>The control's place on this canvas.</summary>
    private Rect AreaOf(UIRect target)
    {
        var a = Transform.InverseTransformPoint(target.Transform.TransformPoint(target.Rect.Min));
        var b = Transform.InverseTransformPoint(target.Transform.TransformPoint(target.Rect.Max));
        return new Rect(a.X, a.Y, b.X - a.X, b.Y - a.Y);
    }

    private static void Fill(UIRect part, Vector2 min, Vector2 max)
    {
        part.Position = (min + max) / 2;
        part.Size = Vector2.Max(max - min, Vector2.Zero);
    }
}
