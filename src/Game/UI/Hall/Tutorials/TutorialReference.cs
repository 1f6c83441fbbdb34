using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;

namespace CustomEvents;

/// <summary>What a layout has a step of a lesson do.</summary>
public delegate void TutorialEvent();

/// <summary>A control of the hall says that a step of a lesson is about it, and how the step looks.</summary>
public struct RegisterTutorialReference
{
    public TutorialStepType stepType;
    public int tutorialIndex;

    /// <summary>The highlight and the hand are turned as this is.</summary>
    public Transform rotationNode;

    /// <summary>What is left bright, or pointed at.</summary>
    public UIRect rect;

    /// <summary>Of the rest of the hall; 0 for the usual darkness.</summary>
    public float darkAlpha;

    /// <summary>Bright in its own shape, not in a rectangle.</summary>
    public bool custonMaskShape;

    // What has that shape: a picture, or else clay.
    public Image imageSprite;
    public Graphic dgImageSprite;

    /// <summary>Nothing is dark.</summary>
    public bool transparentBg;

    /// <summary>Only a hand that points; the whole hall can be used.</summary>
    public bool isSoftStep;

    /// <summary>The hand of a soft step lies below this, and scrolls along with it.</summary>
    public Transform softParent;
    public bool notShowHand;

    /// <summary>A hint that from here on leads like a lesson.</summary>
    public bool EnterForce;
    public bool notShowNPC;

    /// <summary>A picture of what is spoken about, with the text below it.</summary>
    public Sprite showSprite;

    /// <summary>In shares of the screen.</summary>
    public Vector2 handOffset;

    /// <summary>The control can be used although a touch beside it goes on.</summary>
    public bool clickHighLightNext;

    /// <summary>A touch anywhere goes on.</summary>
    public bool clickOutHighLightNext;

    /// <summary>What is said.</summary>
    public string i2key;

    // Seconds until it shows, where the usual ones will not do.
    public bool customNPCPanelShowDelayTime;
    public float npcPanelShowDelayTime;
    public bool customHighlightShowDelayTime;
    public float highlightShowDelayTime;
    public bool customFingerShowDelayTime;
    public float fingerShowDelayTime;

    /// <summary>A frame round the control.</summary>
    public bool showHintEdge;

    /// <summary>The control may move while it is shown.</summary>
    public bool alwaysRefresh;

    /// <summary>Who speaks stands there, in shares of the screen; beside a control its height counts from the control.</summary>
    public bool customizeNpcPos;
    public Vector2 npcPaneloffset;

    public TutorialEvent beforeHighLight;
    public TutorialEvent afterHighLight;
    public TutorialEvent doneOneInvokeStepEvent;
    public TutorialEvent doneStepEvent;

    public readonly bool IsValid => rect != null && (!custonMaskShape || imageSprite != null || dgImageSprite != null);
}

/// <summary>A screen wants its hints shown.</summary>
public struct TriggerTutorial
{
    public TutorialStepType stepType;
}
