using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>Tells who stands before a machine that it is being mended, and who rests at a bonfire for how long.</summary>
public sealed class UIRelicFixTip : Component
{
    public Label nameLabel;
    public Label fixLabel;

    private int told = -1;

    public void Show(bool show, Relic machine, float seconds)
    {
        GameObject.SetActive(show);
        var left = show ? (int)seconds : -1;
        if (show && left != told)
        {
            nameLabel.Text = machine.Data.LocalizedName();
            fixLabel.Text = Texts.Format(machine is RelicBonfire ? "Bonfire_Resting" : "FixingTip", left);
        }

        told = left;
    }
}
