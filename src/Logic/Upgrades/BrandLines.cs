using System.Linq;

namespace GameLogic;

/// <summary>How the marks of a chip or weapon are told.</summary>
internal static class BrandLines
{
    /// <summary>One for each kind, in the order in which they come.</summary>
    public static IEnumerable<string> Of(BrandType[] brands, Func<BrandType, string> nameOf) =>
        (brands ?? []).GroupBy(static brand => brand).Select(same => $"<color='{ColorOf(same.Key)}'>{nameOf(same.Key)}*{same.Count()}</color>");

    private static string ColorOf(BrandType brand) => brand switch
    {
        BrandType.Vitality => "yellow",
        BrandType.Bomb => "#FF7B00",
        BrandType.Heart => "red",
        BrandType.Sword => "grey",
        _ => "white",
    };
}
