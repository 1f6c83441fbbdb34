using System;
using Common;
using CustomEvents;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>What a choice is; the number of its tag.</summary>
public enum ChooseAwardSlotType
{
    WeaponMelee = 0,
    WeaponRange = 1,
    Item = 2,
    Chip = 3,
    Res = 4,
}

/// <summary>One choice: the first touch tells more of it, its button takes it.</summary>
public sealed class UIMobileChooseAwardSlot : Component
{
    private const float RaisedSize = 1.05f;

    /// <summary>The button that takes the choice stands on the lower part of the description.</summary>
    private const float DescriptionHeight = 252;
    private const float DescriptionHeightAboveButton = 172;

    public Toggle toggle;
    public GameObject[] resTags;
    public Button detailBtn;
    public Button confirmBtn;
    public Label nameText;
    public Label description;
    public Label count;
    public Image background;
    public Image contentRoot;
    public Image grade;

    private int index;
    private ActorAttribute targetAttr;

    /// <summary>Takes the choice of that number.</summary>
    public Action<int> Chosen { get; set; }

    /// <summary>Tells all of it.</summary>
    public Action<int> Asked { get; set; }

    public void SetIndex(int value) => index = value;

    /// <param name="attributes">Whose weapon it would be.</param>
    public void Show(ActorAttribute attributes, ToggleGroup group, in AwardCard card)
    {
        targetAttr = attributes;
        toggle.Group = group;
        toggle.Refuses = LeadsToButton;
        toggle.SetSilently(false);
        GameObject.Transform.LocalScale = System.Numerics.Vector2.One;
        ShowButton(false);
        detailBtn.GameObject.SetActive(card.Type != ChooseAwardSlotType.Res);
        nameText.Text = card.Name;
        description.Text = card.Description;
        count.GameObject.SetActive(card.Count > 0);
        count.Text = StringPool.GetCachedString(card.Count);
        background.Sprite = UIArtConfig.Instance.ChipRarityBackgroundImageConfig[card.Rarity];
        RarityMark.Show(grade, card.Rarity);
        contentRoot.Sprite = TextureManager.Instance.GetLargeSprite(card.Picture);
        ShowType(card.Type);
    }

    public void ShowType(ChooseAwardSlotType type)
    {
        for (var i = 0; i < resTags.Length; i++)
        {
            resTags[i].SetActive(i == (int)type);
        }
    }

    private void OnToggleValueChanged(bool on)
    {
        ShowButton(on);
        if (on)
        {
            OnPressed();
        }

        Tween.Scale(GameObject, new System.Numerics.Vector2(on ? RaisedSize : 1), 0.15f, Gravenmoor.Engine.Ease.OutBack);
        OVEvent.ViewLayerEvent.Invoke(new ChangeSellDataIndex { index = index, show = on, attr = targetAttr });
    }

    /// <summary>Pressed once more, a key takes what it chose, also who has looked at others and come back.</summary>
    private void OnPressed() => UIEvents.Select(confirmBtn.GameObject);

    /// <summary>Only another card lowers it again: whoever clicks twice sees it stay.</summary>
    private bool LeadsToButton()
    {
        if (toggle.IsOn)
        {
            OnPressed();
        }

        return toggle.IsOn;
    }

    private void ShowButton(bool on)
    {
        confirmBtn.GameObject.SetActive(on);
        var area = description.GetComponent<UIRect>();
        area.Size = area.Size with { Y = on ? DescriptionHeightAboveButton : DescriptionHeight };
    }

    private void OnConfirm() => Chosen?.Invoke(index);

    private void OnDetail() => Asked?.Invoke(index);
}
