/*
 * Lists the goods of the shop table, shows one of them in detail and buys it. RefreshAll is the
 * centre: showing the page, a change in a window above and a finished purchase all end there, and
 * it rebuilds the goods, fills one slot for each and picks the good for ShowDetail. A click on a
 * slot also leads to ShowDetail, which sets the chosen good that Buy and ShowAgent work on. Agents
 * are bought by a request of their own, other goods through a matching offer in the store of the
 * account.
 */
using System.Linq;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>The stall in the hall: agents who would come along, and boxes of cassettes.</summary>
public sealed class UIMobileShop : MenuPage, ISampled
{
    public Label diamondLabel;
    public UIMobileShopSlot template;
    public Label nameLabel;

    /// <summary>A word on it, where the good has one.</summary>
    public GameObject titleNode;
    public Label titleLabel;
    public Label detailLabel;
    public Image icon;
    public Label numLabel;

    /// <summary>What an agent brings along; other goods have none.</summary>
    public GameObject heroDetail;
    public Label hpLabel;
    public Label shieldLabel;

    /// <summary>For who has one.</summary>
    public GameObject shieldNode;
    public Label vitalityLabel;
    public Image skillImage;
    public Label skillDetailLabel;
    public Image[] talents;
    public Label costLabel;

    /// <summary>
    /// Null until the first RefreshAll, which makes the pool from the template; ShowDetail runs
    /// through it and so has to come later.
    /// </summary>
    private CellPool<UIMobileShopSlot> slots;
    private Shop[] goods = [];
    /// <summary>
    /// Set by ShowDetail alone. It outlives a refresh, so the player stays at his good when he
    /// comes back from another window.
    /// </summary>
    private Shop chosen;

    private static PlayerSaveData Save => PlayerSaveData.Current;

    private static TaskService Service => ServiceNetworkManager.Instance.Service;

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        RefreshAll();
    }

    /// <summary>Whoever lacks diamonds buys some over this page.</summary>
    public override void OnWindowRefresh()
    {
        base.OnWindowRefresh();
        RefreshAll();
    }

    public void ShowSample() => RefreshAll();

    internal void ShowDetail(Shop good)
    {
        chosen = good;
        var item = ItemManager.Instance.GetItem(good.ItemID);
        nameLabel.Text = TableLocalization.Get(good.Name);
        ShowTitle(titleNode, titleLabel, good);
        detailLabel.Text = TableLocalization.Get(good.Desc);
        icon.Sprite = item.GetSprite();
        numLabel.Text = CountOf(good, item);
        costLabel.Text = StringPool.GetCachedString(good.Price);
        heroDetail.SetActive(item.Type == ItemType.HeroUnlock);
        if (item.Type == ItemType.HeroUnlock)
        {
            // Has to follow the general part above, since ShowHero replaces the description of the
            // good with the agent's slogan.
            ShowHero(item.TargetID);
        }

        foreach (var slot in slots.Shown)
        {
            // Each slot compares the good with its own, so the mark leaves the former slot in the
            // same pass.
            slot.SetChosen(good);
        }
    }

    /// <summary>Of an agent there is only one.</summary>
    internal static string CountOf(Shop good, Table.Item item) => item.Type == ItemType.HeroUnlock ? "" : StringPool.GetCachedString(good.ItemNum);

    internal static void ShowTitle(GameObject node, Label label, Shop good)
    {
        // Node and text are set in both cases, because the same labels are filled again for other
        // goods and would otherwise keep the former title. An empty title is not looked up.
        node.SetActive(!string.IsNullOrEmpty(good.Title));
        label.Text = string.IsNullOrEmpty(good.Title) ? "" : Texts.Get(good.Title);
    }

    private void RefreshAll()
    {
        // Read anew each time, so Bought must have saved the new amounts before it refreshes.
        diamondLabel.Text = StringPool.GetCachedString(Save.diamond.Value);

        // Who has come already is no good any more.
        goods = [.. ShopManager.Instance.GetAllItem().Where(static good => ItemManager.Instance.GetItem(good.ItemID) is var item && (item.Type != ItemType.HeroUnlock || !Save.unlockHeroIndex.Contains(item.TargetID)))];
        var shown = (slots ??= new(template)).Show(goods.Length);
        for (var i = 0; i < goods.Length; i++)
        {
            shown[i].RefreshUI(this, goods[i]);
        }

        // The good chosen before stays if it is still offered. On the first showing nothing is
        // chosen, and an agent who has come meanwhile is filtered out; in both cases the first
        // good takes its place.
        ShowDetail(goods.Contains(chosen) ? chosen : goods[0]);
    }

    private void ShowHero(int hero)
    {
        var data = PrefabDataPlayer.GetPlayerData(hero);
        var attributes = PrefabDataPlayer.GetPlayerAttribute(hero);
        detailLabel.Text = GameLogic.Localization.Get(data.slogan);
        hpLabel.Text = StringPool.GetCachedString(attributes.ClampMaxHp);
        shieldLabel.Text = StringPool.GetCachedString(attributes.ClampMaxShield);
        // An agent without a shield has the whole node hidden, not a zero shown.
        shieldNode.SetActive(attributes.ClampMaxShield > 0);
        vitalityLabel.Text = StringPool.GetCachedString(attributes.ClampMaxVitality);
        skillImage.Sprite = Sprites.Get(BrindlexConfig.Instance.heroSkill[hero]);
        skillDetailLabel.Text = GameLogic.Localization.Get(data.skillInfo);
        // Counts the pictures, not the talents: with four pictures and two talents the last two
        // are switched off and emptied, and talents beyond the last picture are not shown. An
        // agent with more pictures before leaves nothing behind.
        for (var i = 0; i < talents.Length; i++)
        {
            var talent = i < data.talents.Length ? TalentDatabase.Instance.Get(data.talents[i]) : null;
            talents[i].GameObject.SetActive(talent != null);
            talents[i].Sprite = talent == null ? null : TextureManager.Instance.GetSprite(talent.icon);
        }
    }

    /// <summary>His talents, each with what it does.</summary>
    private void ShowAgent() => PortailtHallUIManager.instance.ShowAgentDetailLite(ItemManager.Instance.GetItem(chosen.ItemID).TargetID);

    private void Buy()
    {
        // Looked up once and held for the replies below, because the refresh after a purchase can
        // move the choice to another good before the unlocked agent is presented.
        var item = ItemManager.Instance.GetItem(chosen.ItemID);
        if (!ServiceNetworkManager.Instance.HasAccount)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get("NoticeError_Buy_Failed"));
        }
        else if (item.Type == ItemType.HeroUnlock)
        {
            // The request is built for two cases. With paid false it names the agent to buy; with
            // paid true it sends 0 as the agent and asks for the award of the last paid order
            // instead.
            PurchaseRoad.Go<CallbackBuyUnlockHero>(
                (paid, done) => Service.BuyUnlockHeroAsync(new() { heroID = paid ? 0 : item.TargetID, getLastPayedOrderAwardInfo = paid }, done),
                static reply => reply.product,
                reply =>
                {
                    Bought(reply.leftItems);
                    PortailtHallUIManager.instance?.ShowNewHeroUnlock(item.TargetID);
                });
        }
        else if (FindOffer(chosen) is (var category, >= 0 and var index))
        {
            // Reached only when an offer holds exactly this item, in this number, at this price. A
            // good of 1 piece of item 7 for 30 matches an offer of [7], [1] and 30, but not one
            // that adds a second item. Without a match the index is -1 and nothing happens. The
            // index is the place within the category's own list.
            PortraitUIMobileShopSlot.Buy(category, index, reply => Bought(reply.getItems.leftItems));
        }
    }

    /// <summary>The same goods in the store of the account.</summary>
    private static (ShopCategory, int) FindOffer(Shop good) => ShopCategoryManager.Instance.GetAllItem()
        .Select(category => (category, category.ShopItem.FindIndex(id => ShopItemManager.Instance.GetItem(id) is { } offer
            && offer.Items.SequenceEqual([good.ItemID]) && offer.ItemsNum.SequenceEqual([good.ItemNum]) && PriceManager.Instance.GetItem(offer.Price)?.Num == good.Price)))
        .FirstOrDefault(static found => found.Item2 >= 0, (null, -1));

    private void Bought(AllItemValue left)
    {
        // Saved first, since the refresh reads the diamonds and the unlocked agents from there.
        Save.SaveAllItemValue(left);
        UIManager.Instance.PlayUpgradeSuccessSFX();
        RefreshAll();
    }
}

/// <summary>One good of the stall.</summary>
public sealed class UIMobileShopSlot : Component
{
    public Image icon;
    public Label nameLabel;
    public GameObject titleNode;
    public Label titleLabel;
    public Label numLabel;
    public Label costLabel;
    public GameObject hl;

    private UIMobileShop panel;
    private Shop good;

    /// <summary>
    /// Has to run before a click or SetChosen, which both rely on the owner and the good kept here.
    /// RefreshAll calls it again for each shown slot, so a slot may change its good.
    /// </summary>
    public void RefreshUI(UIMobileShop owner, Shop shown)
    {
        (panel, good) = (owner, shown);
        var item = ItemManager.Instance.GetItem(good.ItemID);
        icon.Sprite = item.GetSprite();
        nameLabel.Text = TableLocalization.Get(good.Name);
        UIMobileShop.ShowTitle(titleNode, titleLabel, good);
        numLabel.Text = UIMobileShop.CountOf(good, item);
        costLabel.Text = StringPool.GetCachedString(good.Price);
    }

    public void SetChosen(Shop chosen) => hl.SetActive(good == chosen);

    /// <summary>
    /// The slot does not mark itself; the panel stores the choice and then updates the marks of all
    /// shown slots.
    /// </summary>
    private void OnClick() => panel.ShowDetail(good);
}
