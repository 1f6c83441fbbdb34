/*
 * Shows one planet of the map and answers a tap on it. Awake hooks the button to ShowPlanetDetail,
 * which reads the planet that RefreshUI stored, so RefreshUI has to come before the first tap. A
 * locked planet gives a hint instead of opening.
 */
using System.Text;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>A planet on the map. A tap opens its chapters.</summary>
public sealed class PlanetSlot : Component
{
    private static readonly Color locked = Color.Hex("#7C6A92");
    /// <summary>
    /// Must stay in falling order, with pairs such as CM and IV in their places, because intToRoman
    /// takes the largest value that fits.
    /// </summary>
    private static readonly (int Value, string Symbol)[] romans =
    [
        (1000, "M"), (900, "CM"), (500, "D"), (400, "CD"), (100, "C"), (90, "XC"), (50, "L"), (40, "XL"), (10, "X"), (9, "IX"), (5, "V"), (4, "IV"), (1, "I"),
    ];

    public PlanetView view;
    public GameObject lockImage;

    /// <summary>The chosen agent stands on the planet that the player has reached.</summary>
    public SkeletonGraphic hero;

    public Planet planet { get; private set; }

    public static string intToRoman(int num)
    {
        var text = new StringBuilder();
        foreach (var (value, symbol) in romans)
        {
            // 14 takes X, leaving 4, which takes IV. Zero and negative numbers give an empty text.
            for (; num >= value; num -= value)
            {
                text.Append(symbol);
            }
        }

        return text.ToString();
    }

    public void RefreshUI(Planet shown)
    {
        planet = shown;
        lockImage.SetActive(planet.IsLocked);
        // A locked planet counts all its pieces as mended, so this tint and the lock set it apart
        // from a finished one.
        view.Color = planet.IsLocked ? locked : Color.White;
        view.Art = planet.Row.PlanetIconPath;
        view.Mended = planet.MendedPieces;
        hero.GameObject.SetActive(planet.index == ChapterDataManager.Instance.GetCurrentPlanet());
        // Chosen before Initialize, so that the skeleton is set up with this skin.
        hero.InitialSkinName = UIMobilePlayerDisplay.GetIdleSkinName(PlayerSaveData.Current.lastSelectIndex);
        hero.Initialize();
    }

    public void ShowPlanetDetail()
    {
        // Worked out anew from the player's progress at each tap, not taken from the last refresh.
        if (planet.IsLocked)
        {
            UIManager.Instance.commonHint.ShowErrorHint(Texts.Get($"NoticeError_Unlock_After_Pass_Planet_0{planet.index}"));
        }
        else
        {
            FmodPlayer.PlayEventOneShot(System.Numerics.Vector3.Zero, BrindlexConfig.Instance.onClickPlanetSFX);
            PortailtHallUIManager.instance?.ShowPlaneDetail(planet);
        }
    }

    protected override void Awake() => GetComponent<Button>().OnClick += ShowPlanetDetail;
}
