/*
 * Fills the face of a card from a relic or from a plain item and hides the parts that do not
 * apply. Clear hides the card and switches its effects on for the next turn; DoneAnimation
 * switches them off when the turn is over.
 */
using System;
using System.Collections.Generic;
using Brindlex.Table;
using GameLogic;
using Gravenmoor.Engine;
using purchase;

namespace Brindlex.UI;

/// <summary>The face of a drawn card. There is one for each rarity.</summary>
public sealed class PortraitUIMobileGachaFxDisplay : Component
{
    public Image icon;
    public Image grade;
    public Image typeIcon;
    public Label nameLabel;

    /// <summary>Shown while the card turns.</summary>
    [Optional] public List<GameObject> fxObjs = [];
    public Image[] levelImages;

    public void SetData(VoidArtifactValue value)
    {
        var data = value.GetArtifactData();
        nameLabel.Text = data.LocalizedName();
        icon.Sprite = TextureManager.Instance.GetLargeSprite(data.icon);
        RarityMark.Show(grade, RarityMark.Of(data.rarity));
        ShowStars(value.startNum);
        typeIcon.GameObject.SetActive(data.fodderType == VAFodderType.VAFodderTypeNormal);
        typeIcon.Sprite = Sprites.Get(BrindlexConfig.Instance.voidArtifactTypeIcons[data.type]);
    }

    public void SetData(Table.Item item)
    {
        nameLabel.Text = item.Name;
        icon.Sprite = item.GetSprite();
        RarityMark.Show(grade, item.DisplayRarity);
        // The place in the VoidChunk list gives the stars: the first chunk gets 1, the third 3. An
        // item outside the list is at -1 and so gets none.
        ShowStars(Array.IndexOf([.. GameConfig.VoidChunk], item.ID) + 1);
        typeIcon.GameObject.SetActive(false);
    }

    public void DoneAnimation() => fxObjs.ForEach(static obj => obj.SetActive(false));

    public void Clear()
    {
        // The effects are on but unseen while the card is hidden, and appear together with it.
        fxObjs.ForEach(static obj => obj.SetActive(true));
        GameObject.SetActive(false);
    }

    private void ShowStars(int count)
    {
        for (var i = 0; i < levelImages.Length; i++)
        {
            // A count of 3 lights indexes 0 to 2; a count above the number of images lights them
            // all.
            levelImages[i].GameObject.SetActive(i < count);
        }
    }
}
