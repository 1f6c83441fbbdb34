/*
 * Shows the title cut scene on a canvas of its own and then starts the tutorial. Create builds it,
 * and Start listens to the skip button and changes the music. A skip and an animation event both
 * lead to End.
 */
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Leads from the main menu into the lessons.</summary>
public sealed class UICutSceneTitlePanel : Component, IAnimationListener
{
    private const int CanvasOrder = 10;

    public CutSceneSkip skip;

    private static UICutSceneTitlePanel living;
    private bool ended;

    /// <summary>The cut scene, while it is shown.</summary>
    public static UICutSceneTitlePanel Instance => living.IsAlive() ? living : null;

    /// <summary>
    /// The object above the layout, on the canvas side; null while no cut scene lives.
    /// </summary>
    public static GameObject Root => Instance?.Transform.Parent.GameObject;

    public static void Create()
    {
        var canvas = Canvas.Create("cut scene", CanvasOrder);
        canvas.Design = GameBuild.Landscape;
        living = Layouts.Create("MobileUI/CutSceneTitle", canvas.Transform).GetComponent<UICutSceneTitlePanel>();
        UIEvents.SelectFirst(living.GameObject);
    }

    /// <summary>
    /// The name is not looked at: any event placed in the animation ends the scene.
    /// </summary>
    public void OnAnimationEvent(string name) => End();

    protected override void Start()
    {
        skip.Skipped += End;
        UIManager.Instance.ShowCutSceneLoading(false, null);
        FmodPlayer.PlayBGM(GameLogic.GameConfig.Instance.cutSceneTitleBGM);
    }

    private void End()
    {
        // A skip and the animation's event may both arrive; the tutorial must be entered once.
        if (!ended)
        {
            ended = true;
            GameManager.Instance.GoToIGTutorial();
        }
    }
}
