using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Something has grown: a cheer that goes by itself.</summary>
public sealed class PortraitUIMobileCommonCongratulationPanel : UIWindowBase, ISampled
{
    public Label congratuLabel;

    /// <param name="text">None keeps the last one.</param>
    public void ShowHint(string text) => congratuLabel.Text = string.IsNullOrEmpty(text) ? congratuLabel.Text : text;

    /// <summary>Not by the way back: a question or a lost line that has come up meanwhile would hear it, and nobody could close the cheer any more.</summary>
    public void DonePlay() => PortailtHallUIManager.instance?.CloseDownTo(window);

    public void ShowSample() => ShowHint(null);
}
