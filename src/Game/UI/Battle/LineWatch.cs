using GameLogic;

namespace Brindlex.UI;

/// <summary>What a window orders while the line to the battle is cut is lost: it asks here when that can be told once more.</summary>
internal struct LineWatch
{
    private bool wasCut;

    /// <summary>True once after each cut; asked in every frame.</summary>
    public bool HasReturned()
    {
        var (before, now) = (wasCut, Services.BattleLink.DisableSendFrame);
        wasCut = now;
        return before && !now;
    }
}
