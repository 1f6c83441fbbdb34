/*
 * Offers draws of one or ten from a normal and a fodder kiln, and a fodder draw for an advert. A
 * press goes through TryGacha, which settles whether scrolls or diamonds will pay, and then
 * through GachaLogic to the hall. ShowPrice makes the same choice for the buttons, so the two have
 * to change together. RefreshGacha redraws counts, prices and the advert part from the save, when
 * the window shows or refreshes and after an advert draw.
 */
using System;
using System.Collections.Generic;
using Brindlex.Table;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>The kilns that relics are drawn from, for scrolls, diamonds or an advert. What comes is the server's business.</summary>
public sealed class PortraitUIMobileGachaPanel : UIWindowBase
{
    /// <summary>The store's group, and its one good, of draws for an advert.</summary>
    public const int fodderAdIndex = 1000;

    /// <summary>Seconds in which the player sees the page before the lesson goes on.</summary>
    private const float PageDelay = 0.5f;

    public PortraitUIMobileWeaponUpgradeTextImagePair oneGacha;
    public PortraitUIMobileWeaponUpgradeTextImagePair tenGacha;
    public PortraitUIMobileWeaponUpgradeTextImagePair oneGachaFodder;
    public PortraitUIMobileWeaponUpgradeTextImagePair tenGachaFodder;
    public Color noEnoughColor = Palette.Persimmon;

    // Scrolls that the player has
    public Label normalNumLabel;
    public Label fodderNumLabel;

    // Draws for an advert
    public GameObject watchFodderAdNode;
    public Button watchADBtn;
    public Label fodderAdRemainCountLabel;
    public GameObject countDownNode;
    public Label countDownLabel;

    // What the chances are
    public GameObject rulePanel;
    public Label titleLabel;
    public Label ruleLabel;

    /// <summary>
    /// Held so that RefreshAdverts can stop the running countdown before it decides anew.
    /// </summary>
    private RoutineHandle countDown;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private static PortailtHallUIManager Hall => PortailtHallUIManager.instance;

    /// <summary>
    /// The one place that ties a kiln to its scroll, for the check, the price and the counters.
    /// </summary>
    public static int ScrollOf(bool fodder) => fodder ? GameConfig.Item_MaterialFodderScroll : GameConfig.Item_MaterialNormalScroll;

    /// <summary>Scrolls come first; where they are short, the server takes diamonds for the whole draw, and the player is asked.</summary>
    public static void TryGacha(Action<bool, bool> gachaLogic, bool oneGacha, bool fodder)
    {
        var (scroll, count) = (ScrollOf(fodder), oneGacha ? 1 : 10);
        // The two are not mixed: with 9 scrolls and a draw of 10, the question is about the
        // diamond price of the row for 10. Nothing is deducted here.
        if (Save.GetItemNum(scroll) >= count)
        {
            gachaLogic(oneGacha, fodder);
        }
        else if (GachaConfigManager.Instance.GetItem(scroll, count) is not { } price)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_Not_Enough_Scroll"));
        }
        else if (Save.NoEnoughDiamond(price.DiamondPrice))
        {
            Hall?.ShowConfirmJump2Diamond();
        }
        else
        {
            // The draw starts only if the player agrees.
            UIManager.Instance.confirmationDialog.Ask(Texts.Format("Dialog_Use_Diamond_To_Gacha", price.DiamondPrice), () => gachaLogic(oneGacha, fodder), Texts.Get("NoticeError_Not_Enough_Scroll"));
        }
    }

    /// <summary>What <see cref="TryGacha"/> would take now stands on the button.</summary>
    /// <param name="withOwn">What there is of it stands before it, where no counter of the page tells.</param>
    public static void ShowPrice(PortraitUIMobileWeaponUpgradeTextImagePair button, bool fodder, int count, Color noEnoughColor, bool withOwn = false)
    {
        var scroll = ScrollOf(fodder);
        var enough = Save.GetItemNum(scroll) >= count;
        var (item, price) = (scroll, count);
        // With 9 scrolls for a draw of 10 and a row price of, say, 900, the button turns to the
        // diamond and 900, and is colored only if diamonds are short too. Without a row it keeps
        // the scroll and 10, colored as short.
        if (!enough && GachaConfigManager.Instance.GetItem(scroll, count) is { } row)
        {
            (item, price, enough) = (GameConfig.Item_Material_Diamond_ID, row.DiamondPrice, !Save.NoEnoughDiamond(row.DiamondPrice));
        }

        button.SetSprite(Sprites.Get(BrindlexConfig.Instance.upgradeIconPath[item]));
        // The amount owned is that of the item chosen above, so it means diamonds once the scrolls
        // are short.
        button.SetText(withOwn ? $"{Save.GetItemNum(item).ToCurrencyFormat()}/{price}" : StringPool.GetCachedString(price));
        button.SetTextColor(noEnoughColor, !enough);
    }

    public override void Init()
    {
        // The badges are to be bound once, however often Init is called. Only the buttons for ten
        // draws carry one.
        if (!Inited)
        {
            base.Init();
            RedDotManager.AddDelayBindRedDotButton($"{RedDotManager.Path_Root_Gacha}.{GameConfig.Gacha_Normal}", tenGacha);
            RedDotManager.AddDelayBindRedDotButton($"{RedDotManager.Path_Root_Gacha}.{GameConfig.Gacha_Fodder}", tenGachaFodder);
        }
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        PortraitMainMenuTutorialStep.Announce(
            new() { stepType = TutorialStepType.Gacha, tutorialIndex = 2, customHighlightShowDelayTime = true, highlightShowDelayTime = PageDelay }, oneGacha.GameObject);
        RefreshGacha();
        // The rules may have been left open when the window was last hidden.
        rulePanel.SetActive(false);
    }

    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        RefreshGacha();
    }

    private static void GachaLogic(bool oneGacha, bool fodder)
    {
        if (oneGacha)
        {
            Hall.OneGacha(fodder);
        }
        else
        {
            Hall.TenGacha(fodder);
        }
    }

    private void OneGacha() => TryGacha(GachaLogic, true, false);

    private void OneGachaFodder() => TryGacha(GachaLogic, true, true);

    private void TenGacha()
    {
        // The badge counts as seen from the press on, even if no draw follows for want of scrolls
        // and diamonds.
        RedDotManager.MarkNodeClicked($"{RedDotManager.Path_Root_Gacha}.{GameConfig.Gacha_Normal}");
        TryGacha(GachaLogic, false, false);
    }

    private void TenGachaFodder()
    {
        RedDotManager.MarkNodeClicked($"{RedDotManager.Path_Root_Gacha}.{GameConfig.Gacha_Fodder}");
        TryGacha(GachaLogic, false, true);
    }

    /// <summary>
    /// The advert comes first, then the store's good at index 0 is bought, and only its reply leads
    /// to the draw.
    /// </summary>
    private void AdFodderLogic() => GameManager.Instance.ShowRewardAD(RewardAdType.ADFodder, () =>
        PortraitUIMobileShopSlot.Buy(ShopCategoryManager.Instance.GetItem(fodderAdIndex, 1), 0, reply =>
        {
            // Saved before the redraw, which reads the scrolls from the save.
            Save.SaveGetItems(reply.getItems, false, false);
            RefreshGacha();
            Hall?.AdFodderGacha();
        }));

    private void RefreshGacha()
    {
        RefreshAdverts();
        normalNumLabel.Text = StringPool.GetCachedString(Save.GetItemNum(ScrollOf(false)));
        fodderNumLabel.Text = StringPool.GetCachedString(Save.GetItemNum(ScrollOf(true)));
        ShowPrice(oneGacha, false, 1, noEnoughColor);
        ShowPrice(tenGacha, false, 10, noEnoughColor);
        ShowPrice(oneGachaFodder, true, 1, noEnoughColor);
        ShowPrice(tenGachaFodder, true, 10, noEnoughColor);
    }

    private void RefreshAdverts()
    {
        // Two countdowns would write to the same label, and an old one could bring the button back
        // by its own time.
        StopRoutine(countDown);
        ShopInfo info = null;
        // The advert part shows only if the save knows this store category; info stays null
        // otherwise, hence the return below.
        var open = Save.shopInfos?.TryGetValue(fodderAdIndex, out info) == true;
        watchFodderAdNode.SetActive(open);
        if (!open)
        {
            return;
        }

        // With a limit of 3 and 1 bought, 2 are left. A missing buyCount means none was bought.
        var left = ShopCategoryManager.Instance.GetItem(fodderAdIndex, 1).MaxBuyCount[0] - (info.buyCount?.GetValueOrDefault(0) ?? 0);
        watchADBtn.GameObject.SetActive(left > 0);
        fodderAdRemainCountLabel.GameObject.SetActive(left > 0);
        fodderAdRemainCountLabel.Text = Texts.Format("UI_Window_FodderAdRemainCount", left);
        countDownNode.SetActive(left <= 0);
        if (left <= 0)
        {
            countDown = StartRoutine(CountDown(info.nextResetTime));
        }
    }

    private IEnumerator<Wait> CountDown(long reset)
    {
        // The time left is read from the clock each round, so late waits do not add up. A reset
        // already past skips the loop and brings the button back at once.
        while (reset.TimeLeft() is { Ticks: > 0 } left)
        {
            countDownLabel.Text = Texts.Format("UI_Window_Gacha_AD_CountDown", left.ToGameCountDown());
            yield return Wait.RealSeconds(1);
        }

        // Brings back the button alone; the number of draws left stays hidden until the next
        // RefreshAdverts.
        watchADBtn.GameObject.SetActive(true);
        countDownNode.SetActive(false);
    }

    private void ShowNormalRule() => ShowRule("UI_Window_Shop_NormalTitleContent", "UI_Window_Shop_NormalGachaRule");

    private void ShowFodderRule() => ShowRule("UI_Window_Shop_FodderGachaTitle", "UI_Window_Shop_FodderGachaRule");

    /// <summary>
    /// One panel serves both kilns, so each opening sets its texts anew.
    /// </summary>
    private void ShowRule(string title, string rule)
    {
        (titleLabel.Text, ruleLabel.Text) = (Texts.Get(title), Texts.Get(rule));
        rulePanel.SetActive(true);
    }

    private void HideRule() => rulePanel.SetActive(false);
}
