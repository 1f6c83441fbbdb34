/*
 * Shows one slot of an agent for an amplifier and leads from it to the fitting window. The owner
 * sets the index, then refreshes with type, mod and lock. A press gives a hint on a locked slot,
 * opens the choice for an empty one, and otherwise opens the upgrade of the mod in it.
 */
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;
using ModType = GameLogic.ModType;

namespace Brindlex.UI;

/// <summary>A slot of an agent for an amplifier.</summary>
public sealed class UIMobileCommonUpgradeModSlot : Component, ISampled
{
    public Image slotBG;
    public GameObject lockObj;
    public Label unlockText;
    public UIMobileCommonUpgradeModDisplay display;

    private ModValue currentMod;
    private ModType slotType;

    public int Index { get; private set; }

    /// <summary>
    /// Call this before RefreshDisplay, which works out the unlock level from Index.
    /// </summary>
    public void SetIndex(int index) => Index = index;

    /// <param name="mod">None in an empty slot.</param>
    public void RefreshDisplay(ModType type, ModValue mod, bool locked)
    {
        (slotType, currentMod) = (type, mod);
        // The cast keeps the number, so both enums must give a kind the same value for the icon to
        // match.
        slotBG.Sprite = Sprites.Get(PortraitUIMobileArtifactDetailPanel.TypeIconOf((VoidArtifactType)type));
        lockObj.SetActive(locked);
        unlockText.GameObject.SetActive(locked);
        // Index starts at 0 while the table counts slots: Index 2 looks for the first row with
        // exactly 3 slots and shows its level. Without such a row the text stays as it was.
        if (HeroLevelManager.Instance.GetAllItem().Find(row => row.AvailableModSlotNum == Index + 1) is { } opens)
        {
            unlockText.Text = Texts.Format("Notice_XLevelUnlock", opens.Level);
        }

        display.GameObject.SetActive(mod != null);
        if (mod != null)
        {
            display.RefreshUI(mod.GetAmplifier(), mod.level, onClick: OnClick);
        }
    }

    public void OnClick()
    {
        // The lock is read from the object that RefreshDisplay switched, so toggling lockObj
        // elsewhere also changes what a press does. It comes first, so a locked slot gives the
        // hint even with a mod in it.
        if (lockObj.ActiveSelf)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_Upgrade_The_Tanlent_ToMax_ToUpgrade"));
        }
        else if (currentMod == null)
        {
            PortailtHallUIManager.instance?.ShowModSelectPanel(slotType, null, Index);
        }
        else
        {
            PortailtHallUIManager.instance?.ShowModUpgradePanel(currentMod, Index);
        }
    }

    public void ShowSample() => RefreshDisplay(ModType.ModTypeArms, new ModValue { id = 1, itemID = 250102, level = 3 }, false);
}
