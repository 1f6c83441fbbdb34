using System.Collections.Generic;
using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Its open list leaves touches elsewhere to the screen.</summary>
public sealed class UIDropdownEX : Dropdown
{
    protected override GameObject CreateBlocker(Canvas canvas) => null;

    protected override void SetNavigation(IReadOnlyList<Toggle> rows)
    {
        if (rows.Count > 0)
        {
            rows[0].AutoNavigation = rows.Count > 1;
        }
    }
}
