using System.Collections.Generic;
using System.Numerics;
using Common;
using CustomEvents;
using Gravenmoor.Engine;
using Quillon.General.UI;

namespace Brindlex.UI;

// The hall lies in the dark but for the control that is due; somebody says what it is for, and a hand points at it.
public sealed partial class PortraitMainMenuTutorialManager
{
    private const float defaultDelay = 0.1f;
    private const float handUpOff = 0.2f;
    private const float edgePixel = 5;
    private const int middle = 4;

    /// <summary>Of who speaks, where his place does not follow the control: in shares of the screen.</summary>
    private static readonly Vector2 offSet = new(0.5f, 0.7f);

    /// <summary>Above, below, left and right of the bright part, and behind it where it has a shape of its own.</summary>
    public UIRect[] darkPanel;

    /// <summary>The bright part in its own shape.</summary>
    public Repeated maskImage;

    /// <summary>Keeps touches off while the account is told, and off a control that is only to be looked at.</summary>
    public GameObject maskRect;
    public GameObject canvasNode;
    public UIRect edgeHintNode;
    public Transform handNode;
    public UIRect npcPanel;
    public Label introTextLabel;
    public Image showImage;
    public Label p3textLabel;

    /// <summary>A hand for each hint.</summary>
    public Transform tutorialHintTemplate;

    private readonly List<Transform> hints = [];
    private Color initialDark;

    /// <summary>The step that is drawn, or waits for its control.</summary>
    private (TutorialModule Module, int Index) due;

    private (TutorialModule, int) told;
    private Phase phase;

    /// <summary>Seconds since the account has let the step begin.</summary>
    private float shownFor;
    private bool isHidden;
    private Vector2 placedIn;

    /// <summary>Like touches, keys reach nothing but this.</summary>
    private GameObject lit;

    /// <summary>The list that it lies in; the lesson about relics keeps it where it is.</summary>
    private ScrollRect held;

    private enum Phase
    {
        /// <summary>The control is not there yet.</summary>
        Waits,

        /// <summary>The account is told that the step begins.</summary>
        Begins,
        Appears,

        /// <summary>Bright; the account is told.</summary>
        Lit,

        /// <summary>The player may use the control.</summary>
        Confirmed,
    }

    /// <summary>Takes away what is drawn of the step; the next one shows again.</summary>
    public void HideMask() => isHidden = true;

    protected override void LateUpdate()
    {
        var step = due.Module == null ? default : tutorialSteps.GetValueOrDefault((due.Module.tutorialStepType, due.Index));

        // A control that is not there cannot be used, and must not lock the hall.
        var show = toggle && step.rect != null && IsInReach(step.rect) && !UIManager.Instance.IsShowingLoading;
        canvasNode.SetActive(show);
        var isHint = step.isSoftStep || due.Module is { force: TutorialForce.P3 };
        Light(show && !isHint ? step.rect.GameObject : null);
        if (show)
        {
            Advance(step);
            Draw(step, isHint);

            // Like touches; what lies above the lesson can be used all the same.
            UIEvents.KeysWait |= maskRect.ActiveSelf && lit != null && InputLimits.Keys == lit;
        }

        ShowHints();
    }

    /// <summary>Nothing is shown until a control is due again.</summary>
    private void Clear() => (due, currentForceP3Model) = (default, null);

    private void Show(TutorialModule module, int index)
    {
        Log.Info($"当前{module.tutorialStepType}教程步数:{index}，暂时隐藏显示");
        (due, phase, shownFor, isHidden, placedIn) = ((module, index), Phase.Waits, 0, false, default);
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

    private void Advance(in RegisterTutorialReference step)
    {
        if (phase == Phase.Waits)
        {
            Begin(step);
        }
        else if (phase >= Phase.Appears)
        {
            shownFor += GameTime.Delta;
        }

        if (phase == Phase.Appears && shownFor >= (step.customHighlightShowDelayTime ? step.highlightShowDelayTime : defaultDelay))
        {
            LightUp(step);
        }
    }

    private void Begin(RegisterTutorialReference step)
    {
        var shown = due;
        phase = Phase.Begins;
        GameManager.Instance.StartTutorial(StepOf(due.Module, due.Index), () => Reach(shown, Phase.Appears, "完成开始步骤方法返回", step.beforeHighLight));
    }

    private void LightUp(RegisterTutorialReference step)
    {
        var shown = due;
        phase = Phase.Lit;
        step.afterHighLight?.Invoke();
        GameManager.Instance.FinishTutorial(StepOf(due.Module, due.Index), () => Reach(shown, Phase.Confirmed, "完成结束步骤方法返回", () =>
        {
            if (due.Module.force != TutorialForce.P3)
            {
                current = step;
            }
        }));
    }

    /// <param name="shown">The step that was due when the account was told.</param>
    private void Reach((TutorialModule Module, int Index) shown, Phase next, string log, TutorialEvent then)
    {
        if (due == shown)
        {
            phase = next;
            Log.Info(log);
            then?.Invoke();
        }
    }

    private void Draw(in RegisterTutorialReference step, bool isHint)
    {
        var isLit = phase >= Phase.Lit && !isHidden;
        var screen = canvasNode.GetComponent<UIRect>().Rect.Size;
        if (step.alwaysRefresh || placedIn != screen || !isLit)
        {
            placedIn = isLit ? screen : default;
            Place(step, isLit);
        }

        var color = step.transparentBg || step.isSoftStep ? Color.Clear : step.darkAlpha > 0 ? Color.Black.WithAlpha(step.darkAlpha) : initialDark;
        foreach (var part in darkPanel)
        {
            var image = part.GetComponent<Image>();
            (image.Color, image.Hits) = (color, !isHint && part != darkPanel[middle]);
        }

        maskRect.SetActive(!isHint && (phase < Phase.Confirmed || (step.clickOutHighLightNext && !step.clickHighLightNext)));
        edgeHintNode.GameObject.SetActive(isLit && step.showHintEdge && due.Module.force != TutorialForce.P3);
        handNode.GameObject.SetActive(!isHidden && !isHint && !step.notShowHand && IsDue(step.customFingerShowDelayTime, step.fingerShowDelayTime));
        showImage.GameObject.SetActive(isLit && step.showSprite != null);
        showImage.Sprite = step.showSprite;
        var talks = !step.notShowNPC && !step.isSoftStep && IsDue(step.customNPCPanelShowDelayTime, step.npcPanelShowDelayTime);
        npcPanel.GameObject.SetActive(talks);
        if ((talks || showImage.GameObject.ActiveSelf) && told != due)
        {
            told = due;
            introTextLabel.Text = p3textLabel.Text = Texts.Get(step.i2key ?? $"Lesson_{due.Module.tutorialStepType}_{due.Index}");
        }
    }

    private bool IsDue(bool isOwn, float delay) => phase >= Phase.Appears && shownFor >= (isOwn ? delay : defaultDelay);

    /// <summary>Leaves the control bright, and puts the hand and who speaks beside it.</summary>
    private void Place(in RegisterTutorialReference step, bool isLit)
    {
        var area = AreaOf(step.rect);
        var all = canvasNode.GetComponent<UIRect>().Rect;
        var (min, max) = isLit ? (area.Min, area.Max) : (all.Center, all.Center);
        Fill(darkPanel[0], new Vector2(all.Min.X, max.Y), all.Max);
        Fill(darkPanel[1], all.Min, new Vector2(all.Max.X, min.Y));
        Fill(darkPanel[2], new Vector2(all.Min.X, min.Y), new Vector2(min.X, max.Y));
        Fill(darkPanel[3], new Vector2(max.X, min.Y), new Vector2(all.Max.X, max.Y));
        Fill(darkPanel[middle], min, max);
        darkPanel[middle].GameObject.SetActive(step.custonMaskShape);
        maskImage.Of = step.custonMaskShape && isLit ? step.rect.GameObject : null;
        Fill(edgeHintNode, min, max);
        edgeHintNode.Transform.LocalRotation = TurnOf(current);
        handNode.LocalPosition = new Vector3(area.Center + step.handOffset * all.Size, 0);
        npcPanel.Position = PlaceOfNpc(all.Size, area.Center + all.Size / 2, npcPanel.Rect.Size, edgePixel / GetComponentInParent<Canvas>().Scale, step, !step.transparentBg && area.Size != Vector2.Zero) - all.Size / 2;
    }

    /// <summary>Where the middle of who speaks lies, from the screen's lower left corner: over the control, and never beyond an edge.</summary>
    /// <param name="isAnchored">His height counts from the control.</param>
    public static Vector2 PlaceOfNpc(Vector2 screen, Vector2 control, Vector2 panel, float edge, in RegisterTutorialReference step, bool isAnchored)
    {
        var share = step.customizeNpcPos ? step.npcPaneloffset : new Vector2(offSet.X, isAnchored ? handUpOff : offSet.Y);
        var wanted = share * screen + new Vector2(0, isAnchored ? control.Y : 0);
        var half = panel / 2 + new Vector2(edge);
        return Vector2.Min(Vector2.Max(wanted, half), Vector2.Max(half, screen - half));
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
                UIEvents.SelectFirst(lit);
            }

            held?.Draggable = true;
            held = lit != null && NeedHackArtifact ? lit.GetComponentInParent<ScrollRect>() : null;
            held?.Draggable = false;
        }
    }

    /// <summary>Hands that point, over whatever window is open.</summary>
    private void ShowHints()
    {
        var count = 0;
        foreach (var (module, step) in triggeredP3Modules)
        {
            ShowSoftHandHint(tutorialSteps.GetValueOrDefault((module.tutorialStepType, step)), ref count);
        }

        if (currentModule != null && current.isSoftStep)
        {
            ShowSoftHandHint(current, ref count);
        }

        for (; count < hints.Count; count++)
        {
            hints[count].GameObject.SetActive(false);
        }
    }

    private void ShowSoftHandHint(in RegisterTutorialReference step, ref int count)
    {
        if (!toggle || step.notShowHand || step.rect == null || !IsInReach(step.rect))
        {
            return;
        }

        if (count == hints.Count)
        {
            hints.Add(GameObject.Instantiate(tutorialHintTemplate.GameObject, Transform).Transform);
        }

        var hint = hints[count++];
        if (hint.Parent != (step.softParent ?? Transform))
        {
            hint.SetParent(step.softParent ?? Transform);
        }

        hint.Position = new Vector3(step.rect.Transform.TransformPoint(step.rect.Rect.Center), 0);
        hint.LocalRotation = TurnOf(step);
        hint.GameObject.SetActive(true);
    }

    private static float TurnOf(in RegisterTutorialReference step) => step.rotationNode is { GameObject.Alive: true } node ? node.LocalRotation : 0;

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
