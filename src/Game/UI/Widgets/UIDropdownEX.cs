using Gravenmoor.Engine;

namespace Brindlex;

/// <summary>Its list stays open while the player does something else on the page.</summary>
public sealed class UIDropdownEX : Dropdown
{
    protected override bool ClosesOutside => false;
}
