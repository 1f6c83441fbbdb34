using System.Globalization;
using System.Runtime.CompilerServices;

namespace Gravenmoor;

/// <summary>What a program writes, sends and stores is the same on every system; only the language that it begins in follows the player's.</summary>
internal static class InvariantCulture
{
    [ModuleInitializer]
    internal static void Begin() => CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
}
