using System;
using System.Globalization;
using System.Numerics;
using GameLogic;
using Gravenmoor.Engine;
using Lockstead;

namespace Brindlex.UI;

/// <summary>Tells of what the player stands before and could take; while foes live only by its name.</summary>
public sealed class PortraitUIMobileIGPickupPanel : UIWindowBase, ISampled
{
    public GameObject rootNode;

    /// <summary>The name alone, below the fight.</summary>
    public GameObject nameNode;
    public Label shortNameLabel;
    public Image unitDisplay;
    public Label nameLabel;
    public Label commonDescLabel;

    /// <summary>Holds both; without a picture they begin where it would be.</summary>
    public UIRect wordsNode;

    /// <summary>Shown for weapons only.</summary>
    public GameObject damageNode;
    public Label damageLabel;

    /// <summary>Vitality that a use takes.</summary>
    public GameObject vitalityNode;
    public Label vitalityLabel;

    /// <summary>Seconds between two special attacks or bombs.</summary>
    public GameObject cdNode;
    public Label cdLabel;

    /// <summary>Shown where things can be sold.</summary>
    public GameObject sellTip;
    public Label sellLabel;
    public Label sellCooldown;

    /// <summary>Heights of the window, which has room for all that a weapon has to tell.</summary>
    private const float lowest = 196;
    private const float highest = 470;

    private const float pictureWidth = 152;

    /// <summary>What a figure takes around its feet, and a thing for sale around the end of its price.</summary>
    private const float beside = 40;
    private const float above = 160;

    /// <summary>What lies above the fight, with the keys over the window.</summary>
    private const float bars = 145;

    /// <summary>The price below a thing for sale ends so far below its middle, in units of the world.</summary>
    private const float priceReach = 0.65f;

    /// <summary>The key that takes it, where no button is drawn for that.</summary>
    [Optional] public GameObject takeHint;
    [Optional] public Label takeLabel;
    [Optional] public ActionKey takeKey;
    [Optional] public ActionKey sellKey;

    /// <summary>The same alone, for what needs no words.</summary>
    [Optional] public GameObject pickHint;
    [Optional] public Label pickLabel;
    [Optional] public ActionKey pickKey;

    /// <summary>Who stands before it, none for what players point at.</summary>
    private Player reader;

    /// <summary>What the sell line is about; it may have to wait.</summary>
    private AssetUnit sellAssetUnit;

    private bool isTelling;
    private bool isPickOnly;

    /// <summary>The window's height follows its words, which are measured only while it is shown.</summary>
    private bool isFitted;

    /// <summary>Where it stands if nobody is in its way.</summary>
    private float? rest;

    /// <summary>Something of the player's own that he points at, which he wants to read also in a fight.</summary>
    private bool isOwn;

    /// <summary>Of several at one device it is for who of those that play came to something last; the others leave it open.</summary>
    /// <param name="hasWords">What needs none closes no card.</param>
    public bool IsTurnOf(Player player, bool show, bool hasWords = true)
    {
        if ((show && !RewiredInputManager.Plays(player)) || (reader != null && reader != player && (!show || (isTelling && !hasWords))))
        {
            return false;
        }

        reader = show ? player : null;
        takeKey?.TellTo(player);
        sellKey?.TellTo(player);
        pickKey?.TellTo(player);
        return true;
    }

    public void HideAll() => OnlyShowPickBtn(false);

    /// <summary>The player no longer points at something of his own: what he stands before is told again.</summary>
    public void HideOwn()
    {
        if (isOwn)
        {
            HideAll();
            TellAgain();
        }
    }

    /// <summary>What the reader stands before, also in another language.</summary>
    public void TellAgain()
    {
        if (reader != null && GameManager.Instance.playerDisplays.TryGetValue(reader.PlayerIndex, out var display))
        {
            display.TellAgain();
        }
    }

    /// <summary>Hearts and bombs for sale need no words, but whoever has no button for it reads the key.</summary>
    public void OnlyShowPickBtn(bool show)
    {
        (isTelling, isPickOnly, isOwn) = (false, show, false);
        pickLabel?.Text = Whose("Menu_Buy");
        Arrange();
    }

    public void Show(bool show, ActorAttribute attr, WeaponData weapon, int sellMoney, AssetUnit unit)
    {
        var (skill, description, coolDown) = SkillTexts.Of(weapon);
        var text = $"<color=marigold>{skill}</color>  {description}";
        foreach (var affix in weapon.randomWeaponAffix)
        {
            text = $"<color=celadon>{affix.LocalizedName()}</color>\n{text}";
        }

        foreach (var affix in UIMobileWeaponInfo.AffixesOf(weapon))
        {
            text += "\n" + affix;
        }

        Fill(show, Picture(weapon), UIMobileWeaponInfo.NameOf(weapon), text, sellMoney, unit);
        damageNode.SetActive(true);
        damageLabel.Text = UIMobileWeaponInfo.GetDamage(attr, weapon, WeaponDamageDisplayType.WeaponDamage) is { } damage
            ? StringPool.GetCachedString(damage) : weapon.GetWeaponDamageRatioDisplay();
        ShowCoolDown(coolDown);
    }

    /// <param name="cost">Below 0 for what is not used.</param>
    public void Show(bool show, Vector2 position, string title, string detail, Sprite icon, int cost, int sellMoney, AssetUnit unit)
    {
        Fill(show, icon, title, detail, sellMoney, unit, unit == null);
        vitalityNode.SetActive(cost >= 0);
        vitalityLabel.Text = StringPool.GetCachedString(cost);
    }

    public void Show(BombModData mod, AssetUnit unit, bool show)
    {
        Fill(show, Picture(mod), mod.LocalizedName(), mod.LocalizedDescription(), Player.GainFor(unit.Data) ?? -1, unit);
        ShowCoolDown(Texts.Format("Info_Cooldown", mod.cd.AsFloat().ToString("0.#", CultureInfo.InvariantCulture)));
    }

    public void RefreshUI(UpgradeCardData chip, bool show) =>
        Fill(show, TextureManager.Instance.GetSprite(chip.imagePath), chip.LocalizedName(), chip.LocalizedDescription(), -1, null);

    public void ShowSample() => Show(true, null, AssetDatabase.Instance.Get(111).data as WeaponData, 12, null);

    protected override void Update()
    {
        Arrange();
        if (sellTip.ActiveInHierarchy)
        {
            ShowSellCooldown();
        }
    }

    private void Arrange()
    {
        var isShort = !isOwn && GameLogic.GameManager.Instance?.GetLocalPlayer()?.Scene is { monsters.Count: > 0 };
        rootNode.SetActive(isTelling && !isShort);
        nameNode.SetActive(isTelling && isShort);
        pickHint?.SetActive(isPickOnly);
        if (rootNode.ActiveSelf)
        {
            if (!isFitted)
            {
                Fit();
            }

            // Whoever reads of his own things may run far, and would push it across the fight.
            if (!isFitted || !isOwn)
            {
                MakeWay();
            }

            isFitted = true;
        }
    }

    private void Fit()
    {
        var window = rootNode.GetComponent<UIRect>();
        window.Size = window.Size with { Y = lowest };
        var words = commonDescLabel.GetComponent<UIRect>().Rect;
        window.Size = window.Size with { Y = Math.Clamp(lowest + commonDescLabel.Measure(words.Width).Y - words.Height, lowest, highest) };
        window.Position = window.Position with { Y = rest ??= window.Position.Y };
    }

    /// <summary>At the lower edge of a room the reader would stand under it, or the price that he reads. He may still be walking, and the picture after him.</summary>
    private void MakeWay()
    {
        if ((reader ?? GameLogic.GameManager.Instance?.GetLocalPlayer()) is not { } hero || Camera.Main is not { } camera)
        {
            return;
        }

        var window = rootNode.GetComponent<UIRect>();
        var feet = OnWindow(hero.Position.ToVector2());
        var price = IsForSale ? OnWindow(hero.InteractItem.Position.ToVector2() - new Vector2(0, priceReach)) : feet;
        if (Covers(feet) || Covers(price))
        {
            // A long text would end above the picture.
            var highestPlace = rootNode.Transform.Parent.GameObject.GetComponent<UIRect>().Rect.Height - bars - window.Rect.Height;
            window.Position = window.Position with { Y = float.Min(window.Position.Y + float.Max(feet.Y, price.Y) + above, highestPlace) };
        }

        bool Covers(Vector2 foot) => foot.X > -beside && foot.X < window.Rect.Width + beside && foot.Y > -above && foot.Y < window.Rect.Height;

        Vector2 OnWindow(Vector2 world) =>
            window.Transform.InverseTransformPoint(GetComponentInParent<Canvas>().ToCanvas(camera.WorldToScreen(world))) - new Vector2(window.Rect.X, window.Rect.Y);
    }

    /// <summary>Two gamepads have the same button for it.</summary>
    private string Whose(string action) =>
        (reader != null && GameLogic.GameManager.Instance.IsLocalMultiPlay ? $"{reader.PlayerIndex + 1}P  " : "") + Texts.Get(action);

    private bool IsForSale => reader?.InteractItem
        is AssetUnit { Data.spawnType: EAssetSpawnType.Vendor } or UpgradeCardUnit { Data.spawnType: EAssetSpawnType.Vendor };

    private static Sprite Picture(DungeonItemData item) =>
        TextureManager.Instance.GetSprite(item.displayInUISprite + AtlasIndex.Large) ?? TextureManager.Instance.GetSprite(item.displayInUISprite);

    private void ShowCoolDown(string seconds)
    {
        cdNode.SetActive(seconds != null);
        cdLabel.Text = seconds;
    }

    /// <param name="sellMoney">Below 0 where it cannot be sold.</param>
    private void Fill(bool show, Sprite picture, string title, string detail, int sellMoney, AssetUnit unit, bool own = false)
    {
        (isTelling, isPickOnly, isOwn, isFitted) = (show, false, own, false);
        rootNode.GetOrAddComponent<SeenThrough>().ReadBy(own ? null : reader);
        if (takeHint != null)
        {
            takeHint.SetActive(!own);
            takeLabel.Text = Whose(IsForSale ? "Menu_Buy" : "UI_Take");
        }

        unitDisplay.Transform.Parent.GameObject.SetActive(picture != null);
        wordsNode.SetMargins(new Vector4(picture == null ? 0 : pictureWidth, 0, 0, 0));
        unitDisplay.Sprite = picture;
        nameLabel.Text = title;
        shortNameLabel.Text = title;
        commonDescLabel.Text = detail;
        Arrange();
        damageNode.SetActive(false);
        vitalityNode.SetActive(false);
        cdNode.SetActive(false);

        sellAssetUnit = unit;
        sellTip.SetActive(sellMoney >= 0);
        sellLabel.Text = Texts.Format("SellValue", sellMoney);
        ShowSellCooldown();
    }

    private void ShowSellCooldown()
    {
        var wait = sellAssetUnit?.SellCooldown ?? FP.Zero;
        sellLabel.Color = sellLabel.Color.WithAlpha(wait > FP.Zero ? 0.5f : 1);
        sellCooldown.GameObject.SetActive(wait > FP.Zero);
        sellCooldown.Text = StringPool.GetCachedString(wait.AsInt() + 1, "'('0')'");
    }
}
