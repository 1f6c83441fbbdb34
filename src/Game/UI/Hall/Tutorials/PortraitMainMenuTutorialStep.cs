using System;
using System.Collections.Generic;
using System.Linq;
using Brindlex.Table;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>
/// Lies within a button of the hall; the lesson goes on when the button is used. How the step looks is written at its node.
/// What the layout may have it do before, after and at the end of the step are the methods below.
/// </summary>
public sealed class PortraitMainMenuTutorialStep : Component
{
    public bool registerOnStart = true;

    [Spread] public RegisterTutorialReference tutorialReference;

    /// <summary>Instead of the one, steps of several lessons: "Gacha 5, Mod 1".</summary>
    public List<RegisterTutorialReference> references = [];

    private Selectable control;

    private static PortraitMainMenuTutorialManager Lessons => PortraitMainMenuTutorialManager.instance;

    private static PortailtHallUIManager Hall => PortailtHallUIManager.instance;

    /// <summary>For controls that stand for something else each time: what stood for the step before does so no more.</summary>
    public static void Announce(RegisterTutorialReference reference, GameObject control)
    {
        reference.rect = control.GetComponent<UIRect>();
        Lessons?.Forget(reference.stepType, reference.tutorialIndex);
        OVEvent.ViewLayerEvent.Invoke(reference);
    }

    /// <summary>As "Gacha 5, Mod 1".</summary>
    public static List<RegisterTutorialReference> ReadSteps(string text) => text.Split(',', StringSplitOptions.TrimEntries).Select(static step =>
    {
        var words = step.Split(' ');
        return new RegisterTutorialReference { stepType = Enum.Parse<TutorialStepType>(words[0]), tutorialIndex = int.Parse(words[1], System.Globalization.CultureInfo.InvariantCulture) };
    }).ToList();

    public void GoNextWhenIndex(int index)
    {
        if (index < references.Count)
        {
            Lessons?.GoNextWhen(references[index].tutorialIndex, references[index].stepType);
        }
        else if (tutorialReference.rect != null)
        {
            Lessons?.GoNextWhen(tutorialReference.tutorialIndex, tutorialReference.stepType);
        }
    }

    public void GoNextWhen(int index) => Lessons?.GoNextWhen(index, TutorialStepType.MainMenu1);

    public void DoneP1P2Tutorial() => Lessons?.DoneP1P2Tutorial();

    public void DoneP3Tutorial(int index)
    {
        if (index < references.Count)
        {
            Lessons?.DoneP3Tutorial(references[index].stepType);
        }
    }

    public void ToggleTutorial() => Lessons?.ToggleTutorial();

    public void TryDoneStep02() => Lessons?.DoneStep02();

    public void TryDoneStep04() => Lessons?.DoneStep04();

    public void HideMask() => Lessons?.HideMask();

    public void ShowThisStep() => control.GameObject.SetActive(true);

    public void TutorialBack() => Hall?.Back(false);

    public void DelayShowArtifact()
    {
        StartRoutine(AtTheEnd());

        static IEnumerator<Wait> AtTheEnd()
        {
            yield return Wait.EndOfFrame;
            Hall?.GetWindow<PortraitUIMobileAgentDetailPanel>()?.ShowArtifact();
        }
    }

    public void HackUnEquipArtifact() => PortraitUIMobileAgentDetailPanel.TutorialUnEquip();

    public void Scroll2First()
    {
        if (Hall?.GetWindow<PortrailUIMobileLevelMapPage>() is { } map)
        {
            map.scrollRect.Page = 0;
        }
    }

    /// <summary>What the step has given is shown now that the lesson goes on.</summary>
    public void ShowTutorialGetItems()
    {
        if (GameManager.Instance.TakeStepItems() is { Count: > 0 } items)
        {
            Hall?.ShowAwardCongratulations([.. items.Select(static item => new ItemAttachment(item.Key, item.Value))], null, null, true);
        }
    }

    public void ShowTutorialStep0201ExpDrug() => ShowTutorialGetItems();

    public void ShowTutorialStep0401VAg() => ShowTutorialGetItems();

    public void ShowTutorialStep0601Items() => ShowTutorialGetItems();

    public void ShowTutorialStep0606Items() => ShowTutorialGetItems();

    protected override void Start()
    {
        control = GetComponentInParent<Selectable>();
        if (control is Toggle toggle)
        {
            toggle.OnChanged += on => GoNext(on);
        }
        else
        {
            ((Button)control).OnClick += () => GoNext(true);
        }

        tutorialReference = Complete(tutorialReference);
        references = references.ConvertAll(Complete);
        if (registerOnStart)
        {
            (references.Count > 0 ? references : [tutorialReference]).ForEach(OVEvent.ViewLayerEvent.Invoke);
        }
    }

    private void GoNext(bool used)
    {
        for (var i = 0; used && i < Math.Max(1, references.Count); i++)
        {
            GoNextWhenIndex(i);
        }
    }

    /// <summary>With what the layout says by where the step stands.</summary>
    private RegisterTutorialReference Complete(RegisterTutorialReference reference)
    {
        (reference.rect, reference.rotationNode) = (control.GetComponent<UIRect>(), Transform);
        (reference.imageSprite, reference.dgImageSprite) = (control.GetComponent<Image>(), control.GetComponentInChildren<ClayPanel>());
        reference.beforeHighLight = () => LayoutCallbacks.Raise(this, nameof(reference.beforeHighLight));
        reference.afterHighLight = () => LayoutCallbacks.Raise(this, nameof(reference.afterHighLight));
        reference.doneOneInvokeStepEvent = () => LayoutCallbacks.Raise(this, nameof(reference.doneOneInvokeStepEvent));
        reference.doneStepEvent = () => LayoutCallbacks.Raise(this, nameof(reference.doneStepEvent));
        return reference;
    }
}
