using System;
using System.Collections.Generic;
using System.Linq;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What the player has in this run. Whatever he stands on is told of below.</summary>
public sealed class UIInventoryPanel : UIWindowPageBase, ISampled
{
    public Image avatar;
    public Label heroName;
    public UIInventorySlot weaponSlot;
    public UIInventorySlot bombSlot;
    public UIInventorySlot[] itemSlots;
    public UIInventoryTalentSlot[] talentSlots;
    public UIInventorySlot upgradeCardSlotBase;
    public GameObject noChips;

    public UIThingDetail detailObj;

    private CellPool<UIInventorySlot> allCardSlots;
    private Player player;
    private (int, int) chipsOnPage;
    private (DungeonItemData, DungeonItemData, DungeonItemData) thingsOnPage;

    /// <summary>Who of several at this device looks; none is the first.</summary>
    public Player Owner { get; set; }

    public override void OnPageShow()
    {
        var game = GameLogic.GameManager.Instance;
        player = Owner ?? game.GetLocalPlayer();
        if (player == null)
        {
            return;
        }

        thingsOnPage = ThingsOf(player);
        avatar.Sprite = TextureManager.Instance.GetSprite(BrindlexConfig.Instance.heroAvatar[player.Data.heroIndex]);
        var name = Localization.Get(player.Data.name);
        heroName.Text = game.IsLocalMultiPlay ? $"{player.PlayerIndex + 1}P  {name}" : name;
        ShowTalents(player);
        bombSlot.Show(player.CurrentBombMod?.ConfigData, detailObj, player.CurrentBombMod?.CD.AsFloat() ?? 0);
        for (var i = 0; i < itemSlots.Length; i++)
        {
            itemSlots[i].Show(i < player.Items.Length ? player.Items[i]?.ItemData : null, detailObj, owner: player);
        }

        ShowChips();
        weaponSlot.Show(player.Weapon?.ConfigData, detailObj);
        weaponSlot.OnSelect();
    }

    public void ShowSample()
    {
        bombSlot.Show((BombModData)AssetDatabase.Instance.Get(GameConfig.Instance.defaultBombMod).data, detailObj, 6);
        itemSlots[0].Show(AssetDatabase.Instance.Get(301).data, detailObj);
        ShowCards([UpgradeCardDatabase.Instance.Get(2011), UpgradeCardDatabase.Instance.Get(5011), UpgradeCardDatabase.Instance.Get(4011)], (slot, card) => slot.Show(card, detailObj));
        var weapon = (WeaponData)AssetDatabase.Instance.Get(111).data.Clone();
        weapon.Level = 3;
        weapon.randomWeaponAffix = [.. WeaponAffixDatabase.Instance.objects.Values.Take(2)];
        weaponSlot.Show(weapon, detailObj);
        weaponSlot.OnSelect();
    }

    /// <summary>With others a choice of chips may open over the page, and the time for one of weapons run out beneath it. Every floor has new players.</summary>
    protected override void Update()
    {
        if (!window.isVisible || (Owner ?? GameLogic.GameManager.Instance.GetLocalPlayer()) is not { } now)
        {
            return;
        }

        if (now != player || ThingsOf(player) != thingsOnPage)
        {
            OnPageShow();
        }
        else if (ChipsOf(player) != chipsOnPage)
        {
            ShowChips();
        }
    }

    /// <summary>How many chips he has, and the latest: other ones are there when this has changed.</summary>
    private static (int Count, int Latest) ChipsOf(Player player) => (player.UpgradeCards.Count, player.UpgradeCards is [.., var latest] ? latest.DataId : 0);

    /// <summary>His weapon, bombs and item.</summary>
    private static (DungeonItemData, DungeonItemData, DungeonItemData) ThingsOf(Player player) => (player.Weapon?.ConfigData, player.CurrentBombMod?.ConfigData, player.FirstItem?.ItemData);

    private void ShowChips()
    {
        chipsOnPage = ChipsOf(player);
        ShowCards(player.UpgradeCards, (slot, card) => slot.Show(card, detailObj));
    }

    /// <summary>Those of the hero; a lock lies on those that the one before has to open.</summary>
    private void ShowTalents(Player player)
    {
        var talents = player.Data.talents ?? [];
        for (var i = 0; i < talentSlots.Length; i++)
        {
            talentSlots[i].GameObject.SetActive(i < talents.Length);
            if (i < talents.Length)
            {
                talentSlots[i].Show(TalentDatabase.Instance.Get(talents[i]), Own(i), i > 0 && Own(i - 1) == null, detailObj);
            }
        }

        TalentData Own(int index)
        {
            var root = TalentDatabase.Instance.Get(talents[index]).RootID;
            return player.Talents.Find(talent => talent.ConfigData.RootID == root)?.ConfigData;
        }
    }

    private void ShowCards<T>(List<T> cards, Action<UIInventorySlot, T> show)
    {
        noChips.SetActive(cards.Count == 0);
        var slots = (allCardSlots ??= new(upgradeCardSlotBase)).Show(cards.Count);
        for (var i = 0; i < slots.Length; i++)
        {
            show(slots[i], cards[i]);
        }
    }
}

/// <summary>A talent of the hero, with a mark for each of its levels.</summary>
public sealed class UIInventoryTalentSlot : Component, ISelect
{
    public Image icon;
    public GameObject[] levels;
    public GameObject lockImage;

    private UIThingDetail detail;
    private TalentData shown;

    /// <param name="own">None while the hero has not got it.</param>
    /// <param name="isLocked">The talent before it has to come first.</param>
    public void Show(TalentData root, TalentData own, bool isLocked, UIThingDetail teller)
    {
        (shown, detail) = (own ?? root, teller);
        icon.Sprite = TextureManager.Instance.GetSprite(root.icon);
        icon.Look = own != null ? Look.Plain : UIArtConfig.Instance.uiGrayMaterial;
        lockImage.SetActive(isLocked);
        for (var i = 0; i < levels.Length; i++)
        {
            levels[i].SetActive(i < (own?.Level ?? 0));
        }
    }

    public void OnSelect() => detail.Show(shown.LocalizedName(), shown.LocalizedDescription());
}
