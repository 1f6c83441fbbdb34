/*
 * Fills one agent card from the player's save and handles a tap on it. RefreshUI has to come
 * first, since it stores the hero index that Show and the check for a fresh unlock read. Show
 * reports a fresh unlock to the server as seen, then turns to the detail panel found among its
 * parents, which either loads this agent or goes on with him.
 */
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>One of the five agents below the large one.</summary>
public sealed class PortraitUIMobileAgentSlot : Component
{
    public Image card;
    public Label nameLabel;
    public Label levelLabel;
    public UIMobileRedDotButton badge;

    /// <summary>He is the one who goes out.</summary>
    public GameObject selected;

    /// <summary>He has just come and was not looked at yet.</summary>
    public GameObject unlockHint;

    private int heroIndex;

    private bool ThisHeroJustUnlocked => PlayerSaveData.Current.newUnlockHerosToBeClick?.Contains(heroIndex) == true;

    public void RefreshUI(int heroIndex, bool isShown)
    {
        this.heroIndex = heroIndex;
        var save = PlayerSaveData.Current;
        // Being shown wins over being locked: an agent not yet unlocked but on display gets "on",
        // and only otherwise "locked".
        var state = !save.unlockHeroIndex.Contains(heroIndex) && !isShown ? "locked" : isShown ? "on" : "off";
        card.Sprite = Sprites.Get($"hall/card_{PortraitUIMobileAgentDetailPanel.PictureOf(heroIndex)}_{state}");
        nameLabel.Text = PortraitUIMobileAgentDetailPanel.GetHeroName(heroIndex);
        nameLabel.Color = isShown ? Palette.Ink : state == "locked" ? Palette.Fog : Palette.Bisque;
        // Stays 0 for an agent who is not unlocked, even if the save holds a level for him, and 0
        // leaves the label empty.
        var level = save.unlockHeroIndex.Contains(heroIndex) && save.heroLevel.TryGetValue(heroIndex, out var reached) ? reached.level : 0;
        levelLabel.Text = level > 0 ? Texts.Format("UI_Level", StringPool.GetCachedString(level)) : "";
        levelLabel.Color = nameLabel.Color;
        badge.Wear(heroIndex);
        selected.SetActive(save.lastSelectIndex == heroIndex);
        unlockHint.SetActive(ThisHeroJustUnlocked);
        GetComponent<Selectable>().First = isShown;
    }

    public void Show()
    {
        if (ThisHeroJustUnlocked)
        {
            // The hint goes only once the server has answered without an error; after a failure it
            // stays, and the next tap asks again.
            ServiceNetworkManager.Instance.Service?.MarkTipWatchedAsync(new() { newUnlockHerosToBeClick = [heroIndex] }, (head, reply) =>
            {
                if (head.Errno == 0)
                {
                    PlayerSaveData.Current.SaveNewUnlockInfo(reply.newUnlockInfo);
                    unlockHint.SetActive(false);
                }
            });
        }

        var panel = GameObject.GetComponentInParent<PortraitUIMobileAgentDetailPanel>();
        if (panel.CurrentHeroIndex == heroIndex)
        {
            panel.GoOn();
        }
        else
        {
            panel.SetData(heroIndex);
        }
    }
}
