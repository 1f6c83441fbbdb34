using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Tells who stands before a machine that it is being mended.</summary>
public sealed class UIRelicFixTip : Component
{
    public Label nameLabel;
    public Label fixLabel;

    private int told = -1;

    public void Show(bool show, string name, float seconds)
    {
        GameObject.SetActive(show);
        nameLabel.Text = name;
        if (told != (int)seconds)
        {
            told = (int)seconds;
            fixLabel.Text = Texts.Format("FixingTip", told);
        }
    }
}
