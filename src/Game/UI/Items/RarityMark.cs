using Brindlex.Table;
using Gravenmoor.Engine;

namespace Brindlex.UI;

/// <summary>The sign of a rarity: a shape of its own with the letter, since colours alone do not tell it to all eyes.</summary>
internal static class RarityMark
{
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
