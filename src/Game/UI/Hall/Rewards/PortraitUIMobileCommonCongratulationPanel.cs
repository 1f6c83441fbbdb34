using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Something has grown: a cheer that goes by itself.</summary>
public sealed class PortraitUIMobileCommonCongratulationPanel : UIWindowBase, ISampled
{
    public Label congratuLabel;

    /// <param name="text">None keeps the last one.</param>
    public void ShowHint(string text) => congratuLabel.Text = string.IsNullOrEmpty(text) ? congratuLabel.Text : text;

    public void DonePlay() => window.OnBtnBack();

    public void ShowSample() => ShowHint(null);
}
