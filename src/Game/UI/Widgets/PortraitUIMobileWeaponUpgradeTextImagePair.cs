using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A text with a picture beside it; its colour can be changed for a while.</summary>
public sealed class PortraitUIMobileWeaponUpgradeTextImagePair : Component, IRedDotEntity
{
    public Label Desc;
    public Image Enable;
    [Optional] public GameObject hintObj;
    public RedDotRule redDotRule = RedDotRule.StillExist;

    private Color? orginalColor;

    public void SetText(string text) => Desc.Text = text;

    public void SetSprite(Sprite sprite) => Enable.Sprite = sprite;

    /// <param name="set">False brings back the colour from before.</param>
    public void SetTextColor(Color color, bool set)
    {
        if (set)
        {
            orginalColor ??= Desc.Color;
            Desc.Color = color;
        }
        else if (orginalColor is { } before)
        {
            Desc.Color = before;
        }
    }

    public GameObject GetHint() => hintObj;

    public RedDotRule GetRule() => redDotRule;
}
