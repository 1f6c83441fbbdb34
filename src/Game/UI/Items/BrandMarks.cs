using System.Collections.Generic;
using GameLogic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>The marks of a chip or mod as a row of small pictures.</summary>
internal static class BrandMarks
{
    /// <summary>One picture for each mark; the others are hidden.</summary>
    public static void Show(Image[] icons, IReadOnlyList<BrandType> brands)
    {
        for (var i = 0; i < icons.Length; i++)
        {
            icons[i].GameObject.SetActive(i < (brands?.Count ?? 0));
            if (icons[i].GameObject.ActiveSelf)
            {
                icons[i].Sprite = Sprites.Get(BrindlexConfig.Instance.modBrandTypeIcon[brands[i]]);
            }
        }
    }
}
