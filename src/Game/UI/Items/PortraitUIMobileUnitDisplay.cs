using System;
using System.Numerics;
using Brindlex.Table;
using Brindlex.UI;
using Common;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>One thing that the player has or gets: its picture on the glaze of its rarity, how many there are, and what became of it. A click tells more.</summary>
/// <remarks>How each kind of thing looks stands in PortraitUIMobileUnitDisplay.Kinds, what a click does in PortraitUIMobileUnitDisplay.Clicks.</remarks>
public sealed partial class PortraitUIMobileUnitDisplay : Component
{
    /// <summary>Counts above it are written short.</summary>
    private const int LongestCount = 1000;

    public Image icon;

    /// <summary>The shape of its rarity, with the letter.</summary>
    public Image grade;

    /// <summary>A chip lies on a frame of its own.</summary>
    public Image chipBackground;
    public Image cornerIcon;

    /// <summary>What places a relic or a mod fits.</summary>
    public Image kindIcon;
    public Image[] brandIcons;
    public GameObject levelGroupNode;
    public Image[] levels;
    public Label levelLabel;
    public Label expLabel;
    public Label unknowText;
    public Label countLabel;
    public Label dayText;

    // What became of it
    public GameObject locked;
    public GameObject waitForGet;
    public GameObject taken;
    public GameObject highLight;
    public GameObject fullNode;

    private int count;

    public Button button => GetComponent<Button>();

    private ClayPanel bg => GetComponent<ClayPanel>();

    private static BrindlexConfig Config => BrindlexConfig.Instance;

    public void RefreshText(int count)
    {
        ShowCount(count);
        countLabel.GameObject.SetActive(count > 0);
    }

    /// <summary>None left is worth telling too.</summary>
    public void RefreshCountEventInZero(int count)
    {
        ShowCount(count);
        countLabel.GameObject.SetActive(true);
    }

    public void SetDay(int day)
    {
        dayText.GameObject.SetActive(true);
        dayText.Text = Texts.Format("UIWindow_SevenDay_Day_Text", day);

        // It stands in the same place.
        expLabel.GameObject.SetActive(false);
    }

    /// <summary>Where they would be too small to read, its picture, glaze and the shape of its rarity say enough.</summary>
    public void ShowLetters(bool show)
    {
        foreach (var label in (ReadOnlySpan<Label>)[levelLabel, expLabel, countLabel, grade.GetComponentInChildren<Label>(true)])
        {
            label.Enabled = show;
        }
    }

    public void SetFullNode(bool active) => fullNode.SetActive(active);

    public void SetLocked() => SetState(locked);

    /// <summary>What is of no use for the matter lies back.</summary>
    public void SetUsable(bool usable)
    {
        GameObject.GetOrAddComponent<UIGroup>().Alpha = usable ? 1 : 0.45f;
        if (!usable)
        {
            SetLocked();
        }
    }

    public void SetWait() => SetState(waitForGet);

    public void SetTaken() => SetState(taken);

    public void SetHighLight() => highLight.SetActive(true);

    /// <summary>Nothing of what the cell showed before stays.</summary>
    public void HideSpecialNodes()
    {
        foreach (var brand in brandIcons)
        {
            brand.GameObject.SetActive(false);
        }

        foreach (var part in (ReadOnlySpan<Component>)[icon, grade, chipBackground, cornerIcon, kindIcon, levelLabel, expLabel, unknowText, dayText])
        {
            part.GameObject.SetActive(false);
        }

        foreach (var state in (ReadOnlySpan<GameObject>)[levelGroupNode, locked, waitForGet, taken, highLight, fullNode])
        {
            state.SetActive(false);
        }
    }

    /// <summary>Something this build does not know.</summary>
    public void RefreshUnknowUI(string what)
    {
        HideSpecialNodes();
        bg.Glaze = Config.commonBackground;
        unknowText.GameObject.SetActive(true);
        unknowText.Text = Texts.Format("UI_Who", what);
    }

    public void PlayFlyAudio() =>
        FmodPlayer.PlayEventOneShot(Vector3.Zero, item?.ID == GameConfig.Item_Material_Diamond_ID ? Config.gainDiamondSfx : Config.gainItemSfx);

    /// <summary>Its picture goes where the hall keeps such things.</summary>
    public void PlayFlyAnimation()
    {
        if (item != null)
        {
            PortraitUIMobileFlyingItemManager.instance?.FlyItemV2(item, count, GameObject);
        }
    }

    private void SetState(GameObject state)
    {
        locked.SetActive(state == locked);
        waitForGet.SetActive(state == waitForGet);
        taken.SetActive(state == taken);
    }

    private void ShowCount(int shown)
    {
        count = shown;
        countLabel.Text = shown < LongestCount ? StringPool.GetCachedString(shown) : shown.ToCurrencyFormat();
    }

    private void ShowIcon(Sprite sprite)
    {
        icon.GameObject.SetActive(sprite != null);
        icon.Sprite = sprite;
    }

    private void ShowRarity(Rarity rarity)
    {
        bg.Glaze = Config.commonRarityBackground[rarity];
        RarityMark.Show(grade, rarity);
    }

    private void ShowLevel(int level)
    {
        levelLabel.GameObject.SetActive(true);
        levelLabel.Text = Texts.Format("UI_Level", Math.Max(level, 1));
    }

    /// <param name="awake">So many of the stars are awake.</param>
    /// <param name="isFodder">Of what only raises others.</param>
    private void ShowStars(int count, int awake = 0, bool isFodder = false)
    {
        levelGroupNode.SetActive(count > 0);
        for (var i = 0; i < levels.Length; i++)
        {
            levels[i].GameObject.SetActive(i < count);
            levels[i].Color = i < awake ? Palette.Orchid : isFodder ? Palette.Fog : Color.White;
        }
    }
}
