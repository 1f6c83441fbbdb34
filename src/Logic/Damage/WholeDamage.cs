namespace GameLogic;

/// <summary>
/// Makes whole hit points of shares of damage. What was rounded away counts with the next hit, so that a tenth less of
/// many small ticks is a tenth less in all, as it is of heavy blows.
/// </summary>
public struct WholeDamage
{
    /// <summary>What earlier hits still owe; below 0 what they took too much.</summary>
    private FP owed;

    public int Of(FP damage)
    {
        damage += owed;
        var whole = FP.Floor(damage + FP.Half).AsInt();
        owed = damage - whole;
        return whole;
    }
}
