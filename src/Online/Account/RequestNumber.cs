using System.Globalization;

namespace Brindlex;

/// <summary>What a request that changes the account is known by, however often it is asked.</summary>
/// <param name="Series">Of the game that asks, from one login to the next.</param>
/// <param name="Heard">All numbers of the series before this one have been answered.</param>
public readonly record struct RequestNumber(string Series, long Number, long Heard)
{
    /// <summary>Under this name the head of a request carries it.</summary>
    public const string Meta = "once";

    private const int longestSeries = 32;

    public static bool TryParse(string text, out RequestNumber number)
    {
        number = default;
        if (text?.Split(':') is not [{ Length: > 0 and <= longestSeries } series, var own, var heard]
            || !long.TryParse(own, NumberStyles.None, CultureInfo.InvariantCulture, out var value)
            || !long.TryParse(heard, NumberStyles.None, CultureInfo.InvariantCulture, out var before))
        {
            return false;
        }

        number = new RequestNumber(series, value, before);
        return true;
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Series}:{Number}:{Heard}");
}
