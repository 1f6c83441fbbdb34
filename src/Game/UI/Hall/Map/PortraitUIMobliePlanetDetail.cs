/*
 * Shows one planet with its picture, its text and a card for each chapter, then opens the furthest
 * unlocked card. ShowPlanet merely stores the planet and WindowOnShow draws it, so the planet must
 * be set before the window is shown.
 */
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A planet with all its chapters.</summary>
public sealed class PortraitUIMobliePlanetDetail : UIWindowBase
{
    public PlanetView planetImage;
    public Label planetNameLabel;
    public Label planetDesc;
    public ScrollRect scrollRect;

    /// <summary>At least as many as a planet has chapters.</summary>
    public PortraitUIMobileLevelSlot[] levelSlots;

    /// <summary>Who lives there, a node for each planet.</summary>
    public GameObject[] grounds;

    /// <summary>
    /// Planet 1 is drawn if the window is shown before ShowPlanet was called.
    /// </summary>
    private Planet planet = new(1);

    public void ShowPlanet(Planet shown) => planet = shown;

    public void Close() => window.OnBtnBack();

    public override void WindowOnShow()
    {
        base.WindowOnShow();
        RefreshUI();
    }

    /// <summary>Opens a chapter's card and brings it into view.</summary>
    public void ShowLevelBtnGroup(int index)
    {
        PortraitUIMobileLevelSlot.nowSlot.Value = levelSlots[index];
        scrollRect.Reveal(levelSlots[index].GetComponent<UIRect>(), false);
    }

    private void RefreshUI()
    {
        planetNameLabel.Text = planet.Row.PlanetName;
        planetDesc.Text = planet.Row.PlanetDesc;
        planetImage.Art = planet.Row.PlanetIconPath;
        planetImage.Mended = planet.MendedPieces;
        for (var i = 0; i < grounds.Length; i++)
        {
            // Planets count from 1, the nodes from 0.
            grounds[i].SetActive(i == planet.index - 1);
        }

        var last = 0;
        for (var i = 0; i < levelSlots.Length; i++)
        {
            levelSlots[i].GameObject.SetActive(i < planet.chapters.Count);
            if (i < planet.chapters.Count)
            {
                levelSlots[i].RefreshUI(planet, planet.chapters[i]);
                // Locked is valid only after RefreshUI has given the card its chapter. With three
                // of five cards open this ends at 2; with none open it stays 0.
                last = levelSlots[i].Locked ? last : i;
            }
        }

        ShowLevelBtnGroup(last);
    }
}
