using System.Collections.Generic;
using System.Numerics;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;
using pto;

namespace Brindlex.UI;

/// <summary>A workbench for the held weapon: another affix, a level more, or all affixes off. The bench does the work; here it is ordered.</summary>
public sealed class UIMobileWeaponUpgrade : UIWindowBase, ISampled
{
    /// <summary>On broad screens nothing more can be ordered while the bench is seen at work.</summary>
    private const float WorkingTime = 0.45f;

    private const float SmallestWords = 18;

    public Image icon;
    public Label nameLabel;
    public Label damageLabel;
    public Label skillLabel;

    /// <summary>Rows of affixes: the one just added, one from a workbench, any other.</summary>
    public GameObject newAffixTemplate;
    public GameObject affixTemplate;
    public GameObject normalAffixTemplate;
    public GameObject noAffix;

    [Optional] public UIHeroHead heroHead;
    public Label coins;
    public Label addAffixCostLabel;
    public Label upgradeLevelCostLabel;
    public Label clearAffixCostLabel;

    // One affix and one level for an advert, each once at every bench
    public Button freeAffixButton;
    public Button freeButton;

    /// <summary>The bench at work.</summary>
    public GameObject animator;

    /// <summary>What a level has added to the damage. Broad screens tell a ratio, which has grown for all to see.</summary>
    [Optional] public GameObject atkUpAnimator;
    [Optional] public Label plusCountLabel;
    public PlayFmodSoundParam upgradeAudio = new() { name = "event:/machines/forge" };
    public PlayFmodSoundParam addAffixAudio = new() { name = "event:/machines/engrave" };

    private readonly List<GameObject> spawned = [];
    private Player targetPlayer;
    private WeaponUpgradeTool targetTool;

    /// <summary>An affix was ordered, so the last one is new.</summary>
    private bool upgradeClickedNowOpen;

    /// <summary>Damage before a level was ordered; -1 while none is.</summary>
    private int prevDmg = -1;

    private double workingUntil;
    private string language;

    public void RefreshUI(Player p, WeaponUpgradeTool tool)
    {
        (targetPlayer, targetTool) = (p, tool);
        heroHead?.UpdatePlayer(p);
        UpdateUI();
    }

    public void UpdateUI()
    {
        if (targetPlayer?.Weapon is not { ConfigData: { } weapon })
        {
            return;
        }

        language = Texts.Language;
        ShowWeapon(weapon);
        var index = targetPlayer.PlayerIndex;
        addAffixCostLabel.Text = StringPool.GetCachedString(targetTool.CurrentAddAffixCost(index));
        upgradeLevelCostLabel.Text = StringPool.GetCachedString(targetTool.CurrentUpgradeLevelCost(weapon.Level));
        clearAffixCostLabel.Text = StringPool.GetCachedString(targetTool.CurrentClearAffixCost(index));
        ShowFree(freeAffixButton, targetTool.CanAddAffixByAd());
        ShowFree(freeButton, targetTool.CanUpgradeWeaponByAd());
    }

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        (upgradeClickedNowOpen, prevDmg) = (false, -1);
        atkUpAnimator?.SetActive(false);
        animator.SetActive(false);
        UpdateUI();
        OVEvent.ViewLayerEvent.Connect<UIMobileWeaponUpgradePanelRefresh>(OnRefresh);
    }

    public override void WindowOnHide()
    {
        base.WindowOnHide();
        OVEvent.ViewLayerEvent.DisConnect<UIMobileWeaponUpgradePanelRefresh>(OnRefresh);
    }

    public void ShowSample()
    {
        var weapon = (WeaponData)((AssetData)AssetDatabase.Instance.Get(111).Clone()).data;
        weapon.randomWeaponAffix.AddRange([WeaponAffixDatabase.Instance.Get(1), WeaponAffixDatabase.Instance.Get(2)]);
        ShowWeapon(weapon);
    }

    /// <summary>Coins that a friend finds meanwhile are the player's too, and so is the language that he chooses in his pause.</summary>
    protected override void Update()
    {
        if (window.isVisible && targetPlayer != null)
        {
            coins.Text = StringPool.GetCachedString(targetPlayer.Attr.Coins);
            if (language != Texts.Language)
            {
                UpdateUI();
            }
        }
    }

    private void ShowWeapon(WeaponData weapon)
    {
        icon.Sprite = TextureManager.Instance.GetSprite(weapon.displayInUISprite + AtlasIndex.Large) ?? TextureManager.Instance.GetSprite(weapon.displayInUISprite);
        ShowName(weapon);
        var skill = SkillTexts.Of(weapon);
        skillLabel.Text = string.Join('\n', [weapon.LocalizedDescription(), .. UIMobileWeaponInfo.AffixesOf(weapon), $"<color=marigold>{skill.Name}</color> {skill.CoolDown}", skill.Description]);
        spawned.ForEach(static row =>
        {
            row.SetActive(false);
            GameObject.Destroy(row);
        });
        spawned.Clear();
        var affixes = weapon.randomWeaponAffix;
        noAffix.SetActive(affixes.Count == 0);
        for (var i = 0; i < affixes.Count; i++)
        {
            var isNew = upgradeClickedNowOpen && i == affixes.Count - 1;
            var template = isNew ? newAffixTemplate : weapon.AffixesFromTool.Contains(affixes[i].DataId) ? affixTemplate : normalAffixTemplate;
            var row = GameObject.Instantiate(template, template.Transform.Parent);
            row.GetComponentInChildren<Label>(true).Text = affixes[i].LocalizedName();
            row.SetActive(true);
            spawned.Add(row);
        }

        FitWords();
    }

    /// <summary>Where a weapon has much to tell, all of it is written smaller.</summary>
    private void FitWords()
    {
        var box = skillLabel.GetComponentInParent<StackGroup>();
        var room = box.GetComponent<UIRect>().Rect;
        var size = affixTemplate.GetComponentInChildren<Label>(true).FontSize;
        skillLabel.FontSize = size;
        while (box.Measure(room.Width).Y > room.Height && size > SmallestWords)
        {
            size--;
            skillLabel.FontSize = size;
            spawned.ForEach(row => row.GetComponentInChildren<Label>(true).FontSize = size);
        }
    }

    /// <summary>Upright it tells what the weapon does in these hands; on broad screens its ratio, and a name that stands out if chance added to it.</summary>
    private void ShowName(WeaponData weapon)
    {
        var name = UIMobileWeaponInfo.NameOf(weapon);
        nameLabel.Text = GameBuild.IsKeyboard && weapon.randomWeaponAffix.Count > 0 ? $"<color=marigold>{name}</color>" : name;
        damageLabel.Text = !GameBuild.IsKeyboard && UIMobileWeaponInfo.GetDamage(targetPlayer?.Attr, weapon, WeaponDamageDisplayType.WeaponDamage) is { } damage
            ? StringPool.GetCachedString(damage) : weapon.GetWeaponDamageRatioDisplay();
    }

    /// <summary>Once it is used it stays, only grey: keys that stand on it would go on to the way out.</summary>
    private static void ShowFree(Button button, bool isLeft)
    {
        button.GameObject.SetActive(GameLogic.GameManager.Instance.gameMode != GameLogic.GameManager.GameMode.MultiPlayer);
        button.Interactable = isLeft;
    }

    private void OnRefresh(UIMobileWeaponUpgradePanelRefresh e)
    {
        if (e.player != targetPlayer)
        {
            return;
        }

        UpdateUI();
        upgradeClickedNowOpen = false;
        if (atkUpAnimator != null && prevDmg >= 0 && targetPlayer.WeaponDamage > prevDmg)
        {
            ShowATKChangeAnimate(targetPlayer.WeaponDamage - prevDmg);
        }

        prevDmg = -1;
    }

    private void OnAddAffixBtnClick()
    {
        if (CanOrderAffix(targetTool.CurrentAddAffixCost(targetPlayer.PlayerIndex)))
        {
            OrderAffix(0);
        }
    }

    private void OnUpgradeLevelBtnClick()
    {
        if (CanOrderLevel(targetTool.CurrentUpgradeLevelCost(targetPlayer.Weapon.ConfigData.Level)))
        {
            OrderLevel(1);
        }
    }

    private void OnClearAffixBtnClick()
    {
        if (CanOrder(targetTool.CanClearAffix(targetPlayer), "Weapon_Upgrade_Panel_No_Affix_Tip", targetTool.CurrentClearAffixCost(targetPlayer.PlayerIndex)))
        {
            Order(2);
        }
    }

    private void OnAddAffixByADBtnClick()
    {
        if (CanOrderAffix(0))
        {
            GameManager.Instance.ShowRewardAD(RewardAdType.AddWeaponAffix, () => OrderAffix(3));
        }
    }

    private void OnUpgradeWeaponLevelByADBtnClick()
    {
        if (CanOrderLevel(0))
        {
            GameManager.Instance.ShowRewardAD(RewardAdType.UpgradeWeaponLevel, () => OrderLevel(4));
        }
    }

    private void OnBtnBack() => window.Hide();

    private bool CanOrderAffix(int price) => CanOrder(targetTool.CanAddAffix(targetPlayer), "Weapon_Upgrade_Panel_Full_Affixes_Tip", price);

    private void OrderAffix(int workIndex)
    {
        upgradeClickedNowOpen = true;
        Order(workIndex);
        if (workIndex == 0)
        {
            FmodPlayer.PlayEventOneShot(Vector3.Zero, addAffixAudio);
        }
    }

    private bool CanOrderLevel(int price) => CanOrder(targetTool.CanUpgradeLevel(targetPlayer), "Weapon_Upgrade_Panel_Full_Tip", price);

    private void OrderLevel(int workIndex)
    {
        prevDmg = targetPlayer.WeaponDamage;
        Order(workIndex);
        UIManager.Instance.PlayUpgradeSuccessSFX();
        FmodPlayer.PlayEventOneShot(Vector3.Zero, upgradeAudio);
    }

    private bool CanOrder(bool isPossible, string otherwise, int price)
    {
        if (GameBuild.IsKeyboard && GameTime.Now < workingUntil)
        {
            return false;
        }

        if (!isPossible)
        {
            UIManager.Instance.commonHint.ShowHint(Texts.Get(otherwise));
        }
        else if (targetPlayer.Attr.Coins < price)
        {
            UIManager.Instance.ShowHint(ErrorReason.NoEnoughMoney);
        }

        return isPossible && targetPlayer.Attr.Coins >= price;
    }

    private void Order(int workIndex)
    {
        workingUntil = GameTime.Now + WorkingTime;

        // A double click orders once.
        UIEvents.HoldBack();
        Services.BattleLink.Send(new CWeaponUpgradeTool { toolID = targetTool.UnitId, workIndex = workIndex }, targetPlayer.PlayerIndex);
        animator.SetActive(true);
        Tween.RestartAll(animator);
    }

    private void ShowATKChangeAnimate(int change)
    {
        plusCountLabel.Text = $"+{change}";
        atkUpAnimator.SetActive(true);
        Tween.RestartAll(atkUpAnimator);
    }
}
