using System;
using System.Linq;
using Common;
using GameLogic;
using Gravenmoor.Engine;
using pto;
using purchase;

namespace Brindlex.UI;

/// <summary>Full energy: the player takes a chip. What is pressed here goes into the battle as a command, and the battle decides.</summary>
public sealed partial class UIMobileEnergySelectChipPanel : UIWindowBase, ISampled
{
    /// <summary>Places of one row; a larger offer takes two, or smaller cards on a broad screen.</summary>
    private const int RowLength = 3;

    /// <summary>Free to both sides of the cards.</summary>
    private const float Margin = 20;

    /// <summary>The card in the middle of a single row stands out.</summary>
    private const float MiddleCard = 1.07f;

    /// <summary>Three buttons fill the row below; a fourth makes all of them smaller.</summary>
    private const int RowOfButtons = 3;

    private const float SmallButtons = 0.75f;

    /// <summary>Seconds that a reader needs for the choice itself.</summary>
    private const float TimeToChoose = 10;

    /// <summary>With less than so many seconds left he can only take one quickly.</summary>
    private const float TimeToTake = 3;

    public UIMobileEnergySelectChipSlot[] relicUpgradeSlots;
    public UITimerCounter timerCounter;
    public Label countText;
    public GameObject countTextRoot;
    public GameObject gearRefreshObj;
    public GameObject gearIncreaseObj;
    public GameObject adRefreshObj;
    public GameObject adIncreaseObj;
    public StackGroup buttons;
    public PortraitUIMobileFirstChooseChipPanel firstChoice;

    /// <summary>Silent while the first choice is taught.</summary>
    public GameObject npcNode;

    /// <summary>What lies below the cards, where there is room for it.</summary>
    public GameObject belowCards;
    public GameObject secondRow;
    public GameObject cards;

    private Player player;
    private LineWatch line;

    /// <summary>The first choice was made; the account hears of it a little later, and a friend at this device may be choosing by then.</summary>
    private bool hasLearned;

    /// <summary>One chip more for nothing, in the first chapter.</summary>
    private bool isChapter1FreeAddChip;

    /// <summary>Choices owed, as the battle last said.</summary>
    public int LeftChooseChipCount { get; set; }

    private static int ChipRefreshGear => Services.Profile.GetCurrency(GameConfig.Item_Chip_Refresh_Gear);

    public bool IsOpenFor(Player p) => window.isVisible && player == p;

    public void RefreshUI(Player p)
    {
        player = p;
        if (window.isVisible)
        {
            // What lies under the pointer now may be another button, and have another price.
            UIEvents.HoldBack();
        }

        timerCounter.ShowChoice(ChoiceProcessManager.Instance.GetChipTime(p));
        var offer = p.EnergySelectChips.cards;
        var order = Enumerable.Range(0, offer.Count).ToArray();
        var isFirst = !hasLearned && !BrindlexConfig.Instance.skipIGTutorial && PortraitMainMenuTutorialManager.NeedShowFirstChooseChip;
        if (isFirst && offer.FindIndex(static chip => UpgradeCardDatabase.Instance.Get(chip.cardID)?.rarity > Table.Rarity.A) is > -1 and var best && order.Length > 1)
        {
            // Only on the screen: what is sent names the card's place in the offer.
            (order[1], order[best]) = (order[best], order[1]);
        }

        npcNode.SetActive(!isFirst);
        firstChoice.Show(isFirst ? relicUpgradeSlots[Math.Min(1, offer.Count - 1)].GameObject.GetComponent<UIRect>() : null);
        var canIncrease = !p.IsFirstRoomEnergySelect && !p.IncreaseChipUsed;
        adIncreaseObj.SetActive(canIncrease && !GameLogic.GameManager.Instance.IsOnlineMultiPlayer);
        gearIncreaseObj.SetActive(canIncrease && ChipRefreshGear > 0);
        adRefreshObj.SetActive(!p.AdRefreshChipSelectUsed);
        gearRefreshObj.SetActive(p.AdRefreshChipSelectUsed && ChipRefreshGear > 0);
        ShowPrices();
        for (var i = 0; i < relicUpgradeSlots.Length; i++)
        {
            var slot = relicUpgradeSlots[i];
            slot.GameObject.SetActive(i < offer.Count);
            if (i < offer.Count)
            {
                slot.IndexInPlayer = order[i];
                slot.Parent = this;
                slot.RefreshUI(p, UpgradeCardDatabase.Instance.Get(offer[order[i]].cardID), LeftChooseChipCount);
                slot.nodeObject.SetActive(offer[order[i]].SellState == ObelisCardkSellDataState.OnSale);
            }
        }

        Arrange(offer.Count);
        ShowEnergy();
        ShowOwned();
        ShowAdvice();
        countTextRoot.SetActive(p.CurrMaxChooseChipCount > 0);
        RefreshCountText(0);
    }

    /// <param name="fixCount">1 when a pick was sent that the battle has not counted yet.</param>
    public void RefreshCountText(int fixCount)
    {
        var total = player.CurrMaxChooseChipCount + (player.IncreaseChipUsed ? 1 : 0);
        countText.Text = StringPool.ConcatTwoInt(Math.Min(fixCount + 2 - LeftChooseChipCount + total - player.LeftSelectChipCount, total), total);
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();

        if (player != null && LeftChooseChipCount < player.CurrMaxChooseChipCount)
        {
            // He has just taken one, and only a double click is not meant.
            UIEvents.HoldBack();
        }
        else
        {
            // The fight has only just ended, and the player may still be pressing fire.
            UIEvents.HoldBack(BrindlexConfig.Instance.delayTime);
        }

        if (player == null || !adIncreaseObj.ActiveSelf)
        {
            return;
        }

        isChapter1FreeAddChip = GameManager.Instance.Chapter1FreeAddChipCount < BrindlexConfig.Instance.freeAddChipForChipSelectInChapter1
            && LogicSceneChangeManager.Instance.Chapter == 1;
        GameManager.Instance.Chapter1FreeAddChipCount += isChapter1FreeAddChip ? 1 : 0;
        ShowPrices();
    }

    /// <summary>With friends elsewhere its time may run out while the player still reads what energy is for.</summary>
    public override void WindowOnHide()
    {
        base.WindowOnHide();
        InGameUIManager.instance?.StopTeaching();
    }

    /// <summary>The first choice is over once the account knows of it. Whoever had no time to read what energy is for is told with the next one.</summary>
    public void CloseRelicUpgradePanel()
    {
        var isUnread = PortraitMainMenuTutorialManager.NeedShowFirstEnergyFly && InGameUIManager.instance?.GetWindow<PortraitFirstEnergyTutorial>() != null;
        if (firstChoice.GameObject.ActiveSelf && !isUnread)
        {
            hasLearned = true;
            var offer = player.EnergySelectChips;
            GameManager.Instance.FinishTutorial(new TutorialFinishStep { mainStep = (int)TutorialStepType.InGame2, subStep = 4 }, () =>
            {
                // The battle may have been quicker, and be asking for the next chip by now.
                if (player.EnergySelectChips == offer)
                {
                    Close();
                }
            });
        }
        else
        {
            Close();
        }

        void Close() => InGameUIManager.instance?.ShowEnergySelectChipPanel(false, player, 0);
    }

    protected override void Update()
    {
        if (line.HasReturned() && player != null && ChoiceProcessManager.Instance.GetChipTime(player) > 0)
        {
            // The line was lost, and with it what he has pressed: he may still choose.
            InGameUIManager.instance.ShowEnergySelectChipPanel(true, player, player.LeftChooseChipCount);
        }

        if (!window.isVisible || player == null)
        {
            return;
        }

        // Of several chips to take, one has arrived.
        if (shownCards != player.UpgradeCards.Count)
        {
            ShowOwned();
            ShowAdvice();
        }

        var left = ChoiceProcessManager.Instance.GetChipTime(player);
        timerCounter.ShowChoice(left);
        if (left <= 0)
        {
            window.Hide();
        }
        else if (left <= TimeToChoose && InGameUIManager.instance.IsShowing<PortraitFirstEnergyTutorial>())
        {
            // With friends elsewhere the clock runs beneath the lesson. Its reader may be turning the page just now.
            InGameUIManager.instance.StopTeaching();
            UIEvents.HoldBack(BrindlexConfig.Instance.delayTime);
        }
    }

    private void Arrange(int count)
    {
        var large = count > RowLength;
        relicUpgradeSlots[RowLength / 2].Transform.LocalScale = new System.Numerics.Vector2(large ? 1 : MiddleCard);
        secondRow.SetActive(large);
        belowCards.SetActive(!large);
        var place = GetComponentInParent<Canvas>().GetComponent<UIRect>().Rect.Width - 2 * Margin;
        cards.Transform.LocalScale = new System.Numerics.Vector2(Math.Min(1, place / cards.GetComponent<UIRect>().Rect.Width));
    }

    private void OnAbortBtnClick()
    {
        SendCommand(CEnergySelectPanelOperate.GiveUp);
        Log.Info($"AbortSelect. playerIndex {player.PlayerIndex} LeftChooseChipCount {LeftChooseChipCount}");
        CloseRelicUpgradePanel();
    }

    private void OnGearRefreshBtnClick() => UseGear(CEnergySelectPanelOperate.GearRefresh);

    private void OnGearIncreaseBtnClick() => UseGear(CEnergySelectPanelOperate.GearIncrease);

    private void OnADRefreshBtnClick() =>
        GameManager.Instance.ShowRewardAD(RewardAdType.ResetUpgradeCard, () => SendCommand(CEnergySelectPanelOperate.AdRefresh));

    private void OnADIncreaseBtnClick()
    {
        if (isChapter1FreeAddChip)
        {
            SendCommand(CEnergySelectPanelOperate.AdIncrease);
        }
        else
        {
            GameManager.Instance.ShowRewardAD(RewardAdType.IncreaseUpgradeCard, () => SendCommand(CEnergySelectPanelOperate.AdIncrease));
        }
    }

    /// <summary>The server takes the gear; only then the battle hears of it.</summary>
    private void UseGear(CEnergySelectPanelOperate operate)
    {
        if (!ServiceNetworkManager.Instance.HasAccount)
        {
            if (ChipRefreshGear > 0)
            {
                Services.Profile.AddCurrency(GameConfig.Item_Chip_Refresh_Gear, -1);
                SendCommand(operate);
            }

            return;
        }

        ServiceNetworkManager.Instance.Service.UseChipRefreshGearAsync(new PlayerRequestUseChipRefreshGear(), (head, reply) =>
        {
            if (head.Errno == 0)
            {
                PlayerSaveData.Current.SaveAllItemValue(reply.items);
                SendCommand(operate);
            }
        });
    }

    /// <summary>A gear, or an advert unless the first chapter gives it or the player has no more of them.</summary>
    private void ShowPrices()
    {
        Tell(adRefreshObj, AdvertPrice(false));
        Tell(adIncreaseObj, AdvertPrice(isChapter1FreeAddChip));
        var gear = Texts.Format("Chip_For_A_Gear", ChipRefreshGear);
        Tell(gearRefreshObj, gear);
        Tell(gearIncreaseObj, gear);
        var shown = ((GameObject[])[adIncreaseObj, gearIncreaseObj, adRefreshObj, gearRefreshObj]).Count(static button => button.ActiveSelf);

        // They never grow under the pointer: "Skip" would come to lie where another one was.
        var areSmall = shown >= RowOfButtons || (window.isVisible && buttons.Transform.LocalScale.X < 1);
        buttons.Transform.LocalScale = new System.Numerics.Vector2(areSmall ? SmallButtons : 1);

        static string AdvertPrice(bool isFree) => Texts.Get(isFree || PlayerSaveData.Current.VIPRemoveAD ? "Chip_Free" : "Chip_For_A_Clip");

        static void Tell(GameObject button, string price) => button.Transform.FindDeep("note").GameObject.GetComponent<Label>().Text = price;
    }

    private void SendCommand(CEnergySelectPanelOperate operate)
    {
        if (operate is CEnergySelectPanelOperate.GearIncrease or CEnergySelectPanelOperate.AdIncrease)
        {
            // An offer grows once: pressed again before the battle has answered they would take a second price for nothing.
            gearIncreaseObj.SetActive(false);
            adIncreaseObj.SetActive(false);
        }

        if (operate is CEnergySelectPanelOperate.GearRefresh or CEnergySelectPanelOperate.AdRefresh && ChoiceProcessManager.Instance.GetChipTime(player) > TimeToTake)
        {
            // The new chips are to be read before the next ones are paid for, or one is taken.
            UIEvents.HoldBack(BrindlexConfig.Instance.delayTime);
        }
        else
        {
            // With friends the answer takes a while.
            UIEvents.HoldBack();
        }

        // Keys go on at the chips: the next press of a button would throw away what this one has brought.
        UIEvents.SelectFirst(GameObject);
        Services.BattleLink.Send(new CEnergySelectPanel { operate = operate, index = -1, leftChooseChipCount = LeftChooseChipCount }, player.PlayerIndex, true);
    }
}
