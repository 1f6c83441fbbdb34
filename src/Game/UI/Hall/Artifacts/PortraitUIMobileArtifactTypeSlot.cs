using System;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A small bar with a picture: the energy for one kind of talents, or the marks of one brand.</summary>
public sealed class PortraitUIMobileArtifactTypeSlot : Component
{
    /// <summary>So much energy makes talents of its kind stronger by a step.</summary>
    private const int energyStep = 20;

    /// <summary>Brands have three steps, each of so many marks.</summary>
    private const int brandStep = 3;

    private const int mostBrands = 9;

    public ValueBar energyBar;
    public Label valueLabel;
    public Image icon;

    private Action tell;

    public void ShowEnergy(VoidArtifactType type, int energy)
    {
        SetBarValue(energy % energyStep, energyStep, StringPool.GetCachedString(energy));
        icon.Sprite = Sprites.Get(PortraitUIMobileArtifactDetailPanel.TypeIconOf(type));
        tell = () => PortailtHallUIManager.instance?.ShowCommonInfo(Texts.Get("Energy_" + type), Texts.Format("Energy_Text", energy, energyStep), GameObject);
    }

    public void ShowBrand(BrandData brand, int count)
    {
        var next = Math.Min((count / brandStep + 1) * brandStep, mostBrands);
        SetBarValue(count, next, $"{count}/{next}");
        icon.Sprite = Sprites.Get(BrindlexConfig.Instance.modBrandTypeIcon[brand.type]);
        tell = () => PortailtHallUIManager.instance?.ShowBrandInfo(brand, GameObject);
    }

    /// <summary>A word about it, beside it.</summary>
    public void ClickShowInfo() => tell();

    private void SetBarValue(int value, int most, string label)
    {
        (energyBar.Max, energyBar.Value) = (most, Math.Min(value, most));
        valueLabel.Text = label;
    }
}
