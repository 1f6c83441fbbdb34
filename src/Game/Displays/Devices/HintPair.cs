using CustomEvents;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Two signs over a device, of which the player at this screen sees one: that it serves him, or that it does not. Either may be missing.</summary>
public readonly struct HintPair
{
    private readonly GameObject available;
    private readonly GameObject notAvailable;

    /// <summary>Hides both.</summary>
    public HintPair(GameObject available, GameObject notAvailable)
    {
        (this.available, this.notAvailable) = (available, notAvailable);
        available?.SetActive(false);
        notAvailable?.SetActive(false);
    }

    public void Show(UIShowTips tips, bool canUse)
    {
        if (GameLogic.GameManager.Instance.IsCanInteract(tips.player))
        {
            available?.SetActive(tips.show && canUse);
            notAvailable?.SetActive(tips.show && !canUse);
        }
    }
}
