/*
 * Draws one step of the tower pass and claims its rewards. What can be done follows from three
 * things: the player's marks, whether he bought the pass, and the step's mask, which is 0 for
 * untouched, 1 for the free reward taken and 3 for all taken. RefreshUI stores the step and then
 * draws the buttons and rewards from that state. A claim goes through RequsetEndlessBattlePass,
 * and its answer sets the mask, saves the items and draws both again.
 */
using System.Collections.Generic;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>One step of the tower's pass: something for everyone, and more for those who bought the pass.</summary>
public sealed class PortraitUIMobileTowerBraveMarkSlot : Component
{
    private const int FreeTaken = 1;
    /// <summary>
    /// Contains the FreeTaken bit, so a test for that bit also holds once all is taken.
    /// </summary>
    private const int AllTaken = 3;

    /// <summary>The way to the steps before and after, lit as far as the player has come.</summary>
    public Image upImage;
    public Image downImage;
    public ClayPanel star;
    public Label levelObj;
    public PortraitUIMobileUnitDisplay commonRewardItem;
    public PortraitUIMobileUnitDisplay[] advanceRewardItems;
    public PortraitUIMobileGrayButton take;
    public PortraitUIMobileGrayButton continueTake;
    public GameObject takedMark;

    /// <summary>
    /// Set by RefreshUI before anything else reads it, and replaced when the cell is given another
    /// step.
    /// </summary>
    private EndLessBattlePass step;

    private static int Marks => EndlessBattleSystem.GetScore(EndlessBattleSystem.ScoreTypeEndlessBattlePass);

    private static bool HasPass => EndlessBattleSystem.GetUnlockExtraInScore(EndlessBattleSystem.ScoreTypeEndlessBattlePass);

    private int Mask => EndlessBattleSystem.GetEndlessBattlePassMask(step.EventOrder);

    private bool IsReached => Marks >= step.RequiredTokenNum;

    /// <summary>
    /// With enough marks, an untouched step can be taken by a pass owner, or by anyone if it has a
    /// free reward. After the free reward only a pass owner has something left, and with mask 3
    /// nobody has.
    /// </summary>
    public static bool CanTake(EndLessBattlePass step) => Marks >= step.RequiredTokenNum && EndlessBattleSystem.GetEndlessBattlePassMask(step.EventOrder) switch
    {
        0 => HasPass || step.AwardItemNumTier1 != 0,
        FreeTaken => HasPass,
        _ => false,
    };

    public void RefreshUI(EndLessBattlePass shown, bool last)
    {
        step = shown;
        levelObj.Text = StringPool.GetCachedString(step.RequiredTokenNum);
        // Steps count from 1, and the first has no way leading back.
        upImage.GameObject.SetActive(step.EventOrder > 1);
        downImage.GameObject.SetActive(!last);
        upImage.Color = downImage.Color = IsReached ? Palette.Marigold : Palette.Dusk;
        star.Glaze = IsReached ? Palette.Marigold : Palette.Dusk;
        levelObj.Color = IsReached ? Palette.Ink : Palette.Fog;
        UpdateButtonState();
        UpdateItemState();
    }

    private void UpdateButtonState()
    {
        // The free reward is taken and the paid ones are still open. For a reached step, mask 0
        // shows take, mask 1 shows continueTake, and mask 3 shows only the taken mark.
        var rest = IsReached && Mask == FreeTaken;
        takedMark.SetActive(Mask > FreeTaken);
        take.SetEnable(!rest && Mask <= FreeTaken);
        take.SetGray(!IsReached);
        continueTake.SetEnable(rest);
        // Stays visible but gray without the pass; pressing it then leads to the hint about the
        // pass.
        continueTake.SetGray(!HasPass);
    }

    private void UpdateItemState()
    {
        Show(commonRewardItem, step.AwardItemTier1, step.AwardItemNumTier1);
        Show(advanceRewardItems[0], step.AwardItemTier2, step.AwardItemNumTier2);
        Show(advanceRewardItems[1], step.AwardItemTier3, step.AwardItemNumTier3);
        if ((Mask & FreeTaken) != 0)
        {
            commonRewardItem.SetTaken();
        }

        foreach (var item in advanceRewardItems)
        {
            // Taken goes before locked, so claimed rewards don't show a lock.
            if (Mask > FreeTaken)
            {
                item.SetTaken();
            }
            else if (!HasPass)
            {
                item.SetLocked();
            }
        }
    }

    private static void Show(PortraitUIMobileUnitDisplay display, int item, int count)
    {
        // Item 0 means that the tier gives nothing at this step.
        display.GameObject.SetActive(item != 0);
        if (item != 0)
        {
            display.RefreshUI(ItemManager.Instance.GetItem(item), count, false);
        }
    }

    private void Take() => RequsetEndlessBattlePass(false);

    private void ContinueTake() => RequsetEndlessBattlePass(true);

    private void RequsetEndlessBattlePass(bool continueTakeMark)
    {
        // Marks are checked before the pass, so a player who lacks both hears about the marks. The
        // pass is needed for the second claim, and for a first claim where no free item exists.
        var refusal = !IsReached ? "NoticeError_Tower_Pass_Warrior"
            : !HasPass && (continueTakeMark || step.AwardItemTier1 == 0) ? "NoticeError_Please_Pass_Warrior"
            : null;
        if (refusal != null)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get(refusal));
            return;
        }

        // Kept for the answer: by then the cell may show another step, and the mask is overwritten
        // before Awards needs the old one.
        var (asked, before) = (step, Mask);
        var request = new PlayerRequestEndlessBattlePass { eventOrder = asked.EventOrder, hasWarriorPass = HasPass };
        ServiceNetworkManager.Instance.Service.EndlessBattlePassAsync(request, (head, reply) =>
        {
            if (head.Errno != 0)
            {
                return;
            }

            // The server's word on the pass decides the new mask, not what the client believed
            // when it asked.
            EndlessBattleSystem.SetEndlessBattlePassMask(asked.EventOrder, reply.hasWarriorPass ? AllTaken : FreeTaken);
            PlayerSaveData.Current.SaveAllItemValue(reply.items);
            // Only the drawing needs a living cell; the mask, the items and the congratulation
            // come either way.
            if (this.IsAlive())
            {
                UpdateButtonState();
                UpdateItemState();
            }

            PortailtHallUIManager.instance?.ShowAwardCongratulations(Awards(asked, before, reply.hasWarriorPass), null, null, true);
        });
    }

    /// <summary>What this claim has brought.</summary>
    private static List<ItemAttachment> Awards(EndLessBattlePass step, int before, bool hasPass)
    {
        var items = new List<ItemAttachment>();
        // Lists only what is new. With the pass, mask 0 brings all three tiers and mask 1 just
        // tiers 2 and 3; without it, mask 0 brings tier 1 alone.
        Add((before & FreeTaken) == 0, step.AwardItemTier1, step.AwardItemNumTier1);
        Add(hasPass, step.AwardItemTier2, step.AwardItemNumTier2);
        Add(hasPass, step.AwardItemTier3, step.AwardItemNumTier3);
        return items;

        void Add(bool given, int item, int count)
        {
            if (given && item != 0)
            {
                items.Add(new ItemAttachment(item, count));
            }
        }
    }
}
