/*
 * Switches its object on, puts the text in and hands both to PassingText, which plays the hint;
 * the error variant plays the common error sound before it does the same.
 */
using System.Numerics;
using Brindlex.UI;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>A short text that comes and goes by itself.</summary>
public sealed class UICommonHint : Component
{
    public Label hintText;

    public void ShowHint(string text)
    {
        GameObject.SetActive(true);
        hintText.Text = text;
        PassingText.Play(GameObject, text);
    }

    public void ShowErrorHint(string text)
    {
        FmodPlayer.PlayEventOneShot(Vector3.Zero, BrindlexConfig.Instance.commonErrorSfx);
        ShowHint(text);
    }

    public void Hide() => GameObject.SetActive(false);
}
