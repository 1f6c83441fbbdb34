using Brindlex.Table;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The sign of a rarity: a shape of its own with the letter, since colours alone do not tell it to all eyes.</summary>
internal static class RarityMark
{
    /// <summary>A relic's own rarities begin higher than those of all other things.</summary>
    public static Rarity Of(VoidArtifactRarity relic) => relic switch
    {
        VoidArtifactRarity.Legend => Rarity.S,
        VoidArtifactRarity.Epic => Rarity.A,
        _ => Rarity.B,
    };

    /// <param name="rarity">None hides the sign.</param>
    public static void Show(Image mark, Rarity? rarity)
    {
        mark.GameObject.SetActive(rarity != null);
        if (rarity != null)
        {
            var letter = rarity.ToString();
            mark.Sprite = Sprites.Get("icons/grade_" + letter.ToLowerInvariant());
            mark.GetComponentInChildren<Label>(true).Text = letter;
        }
    }
}
