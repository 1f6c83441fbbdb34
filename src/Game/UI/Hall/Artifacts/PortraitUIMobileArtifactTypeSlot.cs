using System;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A small bar with a picture: the energy for one kind of talents, or the marks of one brand.</summary>
public sealed class PortraitUIMobileArtifactTypeSlot : Component
{
    /// <summary>So much energy makes talents of its kind stronger by a step, which the bar shows; 0 shows the energy out of the most there can be.</summary>
    public int energyStep;

    /// <summary>Brands show their marks and how many the next step takes; else only how many steps they have come.</summary>
    public bool countsMarks;

    /// <summary>Brands have three steps, each of so many marks.</summary>
    private const int brandStep = 3;

    private const int mostBrands = 9;
    private const int mostSteps = 5;

    public ValueBar energyBar;
    public Label valueLabel;
    public Image icon;

    private Action tell;

    public void ShowEnergy(VoidArtifactType type, int energy)
    {
        var most = energyStep > 0 ? energyStep : GameConfig.Max_EnergyNum;
        SetBarValue(energyStep > 0 ? energy % energyStep : energy, most, StringPool.GetCachedString(energy));
        icon.Sprite = Sprites.Get(PortraitUIMobileArtifactDetailPanel.TypeIconOf(type));
        tell = () => PortailtHallUIManager.instance?.ShowCommonInfo(Texts.Get("Energy_" + type), energyStep > 0 ? Texts.Format("Energy_Text", energy, energyStep) : $" {energy}/{most}", GameObject);
    }

    public void ShowBrand(BrandData brand, int count)
    {
        var next = Math.Min((count / brandStep + 1) * brandStep, mostBrands);
        var steps = (count - brandStep) / brandStep;
        SetBarValue(countsMarks ? count : steps, countsMarks ? next : mostSteps, countsMarks ? $"{count}/{next}" : StringPool.GetCachedString(steps));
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
