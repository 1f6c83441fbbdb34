using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace CustomEvents
{
    /// <summary>A control of the hall says that a step of a lesson is about it.</summary>
    public struct RegisterTutorialReference
    {
        public TutorialStepType stepType;
        public int tutorialIndex;

        /// <summary>What is left bright, or pointed at.</summary>
        public UIRect rect;
    }

    /// <summary>A screen wants its hints shown.</summary>
    public struct TriggerTutorial
    {
        public TutorialStepType stepType;
    }
}

namespace Brindlex.UI
{
    /// <summary>Lies within a button of the hall; the lesson goes on when the button is used.</summary>
    public sealed class PortraitMainMenuTutorialStep : Component
    {
        public TutorialStepType stepType;
        public int tutorialIndex;

        /// <summary>For controls that stand for something else each time.</summary>
        public static void Announce(TutorialStepType stepType, int tutorialIndex, GameObject control) =>
            OVEvent.ViewLayerEvent.Invoke(new RegisterTutorialReference { stepType = stepType, tutorialIndex = tutorialIndex, rect = control.GetComponent<UIRect>() });

        private void GoNext(bool used)
        {
            if (used)
            {
                PortraitMainMenuTutorialManager.instance?.GoNextWhen(tutorialIndex, stepType);
            }
        }

        protected override void Start()
        {
            var control = GetComponentInParent<Selectable>();
            if (control is Toggle toggle)
            {
                toggle.OnChanged += on => GoNext(on);
            }
            else
            {
                ((Button)control).OnClick += () => GoNext(true);
            }

            Announce(stepType, tutorialIndex, control.GameObject);
        }
    }
}
