/*
 * Shows a sign while SaveManager saves asynchronously, driven by its start and end events, in
 * keyboard builds only.
 */
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A small sign while the game is being saved: now is no time to pull the plug.</summary>
public sealed class SaveManager_Mono : Component
{
    public GameObject tipAnimation;

    protected override void Awake()
    {
        tipAnimation.SetActive(false);
        if (GameBuild.IsKeyboard)
        {
            SaveManager.saveAsyncStart += ShowSaveTip;
            SaveManager.saveAsyncEnd += CloseSaveTip;
        }
    }

    protected override void OnDestroy()
    {
        // Static events would go on calling a destroyed component. Removing a handler that was
        // never added does no harm.
        SaveManager.saveAsyncStart -= ShowSaveTip;
        SaveManager.saveAsyncEnd -= CloseSaveTip;
    }

    private void AnimationComplete() => tipAnimation.SetActive(false);

    private void ShowSaveTip()
    {
        Tween.Rewind(GameObject, "Hide");
        // A sign still visible from the last save stays, without playing "Show" again.
        if (!tipAnimation.ActiveSelf)
        {
            tipAnimation.SetActive(true);
            Tween.Restart(GameObject, "Show");
        }
    }

    private void CloseSaveTip() => Tween.Restart(GameObject, "Hide");
}
