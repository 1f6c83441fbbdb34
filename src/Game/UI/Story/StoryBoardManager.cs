/*
 * Walks through the steps of StoryBoardConfig one at a time. PlayNext starts the step at curIdx
 * and sets remaining, which Update counts down until OnAutoPlayNext moves on; DoNext does the same
 * early, on a tap. Both raise curIdx and return to PlayNext, until a step without hasNext, or the
 * end of the list, leads to AllFinish and the title.
 */
using System.Collections.Generic;
using System.Numerics;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Plays the opening story: pictures that move, texts that are written, and a tap that hurries on.</summary>
public sealed class StoryBoardManager : Component
{
    private const int CanvasOrder = 10;

    /// <summary>On a broad screen: as low as the pictures allow, so that the words are large enough.</summary>
    private static readonly Vector2 broadDesign = new(Canvas.DesignWidth, 1560);

    /// <summary>Taps closer together than this many seconds count as one.</summary>
    public float calmdownTime = 0.2f;

    /// <summary>
    /// Still refers to the component after it is destroyed, which is why Instance asks IsAlive.
    /// </summary>
    private static StoryBoardManager living;

    private AnimationController animator;
    private readonly List<Label> texts = [];
    private int curIdx;
    private StoryBoardConfig.Step curStep;
    private Label curShowText;
    /// <summary>
    /// The page whose texts are emptied when a step of another page begins.
    /// </summary>
    private int previewChp = 1;
    private bool bFinish;
    /// <summary>
    /// True while a tap is accepted; DoNext takes it away and Update gives it back.
    /// </summary>
    private bool calmdown = true;
    private float sinceTap;

    /// <summary>Seconds until the step goes on by itself; negative while it does not.</summary>
    private float remaining = -1;
    private bool isTyping;

    /// <summary>The story, while it is told.</summary>
    public static StoryBoardManager Instance => living.IsAlive() ? living : null;

    public static void Create()
    {
        var canvas = Canvas.Create("story", CanvasOrder);
        canvas.Design = GameBuild.IsKeyboard ? broadDesign : canvas.Design;
        living = Layouts.Create("MobileUI/StoryBoard_Mobile", canvas.Transform).GetComponent<StoryBoardManager>();
        UIEvents.SelectFirst(living.GameObject);
    }

    public void ReStart()
    {
        curIdx = 0;
        PlayNext();
    }

    /// <summary>The player has seen enough of this step.</summary>
    public void DoNext()
    {
        if (!calmdown || bFinish)
        {
            return;
        }

        calmdown = false;
        Clear(curStep);
        if (isTyping)
        {
            isTyping = false;
            // The text is completed, not dropped: a tap during step 0 shows all of it, and step 1
            // leaves it standing for 2.4 seconds. A tap during step 1 clears it.
            curShowText.Written = 1;
        }

        // Stops the countdown of the step just left, or Update would move on a second time.
        // PlayNext sets it again if the next step waits.
        remaining = -1;
        curIdx++;
        if (curIdx < StoryBoardConfig.instance.storyBoard.Count)
        {
            PlayNext();
        }
        else
        {
            AllFinish();
        }
    }

    /// <summary>Straight to the title.</summary>
    public void JumpAll() => AllFinish();

    protected override void Start()
    {
        animator = GetComponent<AnimationController>();
        FmodPlayer.PlayBGM(BrindlexConfig.Instance.storyBoardMusic);
        PlayNext();
    }

    protected override void Update()
    {
        // Unscaled, so the story also runs while game time is slowed or stopped.
        sinceTap += GameTime.UnscaledDelta;
        if (sinceTap >= calmdownTime)
        {
            sinceTap = 0;
            calmdown = true;
        }

        if (remaining < 0)
        {
            return;
        }

        remaining -= GameTime.UnscaledDelta;
        if (isTyping)
        {
            // The share of the time gone by: with typedt 2.2 and 1.1 seconds remaining, half is
            // written.
            curShowText.Written = 1 - remaining / curStep.typedt;
        }

        if (remaining < 0)
        {
            // Must come before the next step starts, since Type may set it to true again.
            isTyping = false;
            OnAutoPlayNext(curStep);
        }
    }

    private void PlayNext()
    {
        var steps = StoryBoardConfig.instance.storyBoard;
        if (bFinish || curIdx >= steps.Count)
        {
            return;
        }

        curStep = steps[curIdx];
        if (curStep.chp != previewChp)
        {
            EmptyPage(previewChp);
            previewChp = curStep.chp;
        }

        if (curStep.clip != StoryBoardConfig.Blank)
        {
            animator.Play(curStep.clip);
        }

        // A step with a clip and a text lasts as long as the writing, whatever the length of the
        // clip. A blank step waits typedt, and a clip without text plays to its end. The last
        // entry is blank without hasNext, so it ends the story as soon as it is reached.
        if (curStep.clip != StoryBoardConfig.Blank && curStep.wordIdx > 0)
        {
            Type();
        }
        else if (curStep.hasNext)
        {
            remaining = curStep.clip == StoryBoardConfig.Blank ? curStep.typedt : animator.LengthOf(curStep.clip);
        }
        else
        {
            AllFinish();
        }
    }

    private void Type()
    {
        curShowText = Transform.Find($"P{curStep.chp}/{curStep.wordIdx}").GameObject.GetComponent<Label>();
        // curStep is a copy of a struct, so the translated text replaces the key here only; the
        // shared list keeps its keys.
        curStep.words = Texts.Get(curStep.words).Replace('|', '\n');
        curShowText.Text = curStep.words;
        curShowText.Written = 0;
        isTyping = true;
        remaining = curStep.typedt;
    }

    private void OnAutoPlayNext(in StoryBoardConfig.Step step)
    {
        // step refers to the field curStep itself, so it has to be used before PlayNext overwrites
        // that.
        Clear(step);
        curIdx++;
        PlayNext();
    }

    private void Clear(in StoryBoardConfig.Step step)
    {
        if (step.clear && curShowText != null)
        {
            curShowText.Text = "";
        }
    }

    private void EmptyPage(int page)
    {
        Transform.Find("P" + page).GameObject.GetComponentsInChildren(texts, true);
        foreach (var text in texts)
        {
            text.Text = "";
        }
    }

    private void AllFinish()
    {
        // The end can be reached by a tap, by JumpAll or by the last step; only the first of them
        // opens the title.
        if (!bFinish)
        {
            bFinish = true;
            Scenes.Open(GameScene.Title);
        }
    }
}
