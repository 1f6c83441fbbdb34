using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;

namespace Tables.Generator;

/// <summary>The list of the battle protocol's messages. Each has its number by its name, so one without a number does not compile.</summary>
internal static class CommandSource
{
    private const string Space = "pto";
    private const string Prefix = Space + " ";

    /// <summary>"pto class"; nothing for messages of other servers.</summary>
    public static string Entry(INamedTypeSymbol message) =>
        message.AllInterfaces.Any(static face => face.ToDisplayString() == Space + ".ICommand") ? Prefix + message.Name : "";

    public static string List(ImmutableArray<GeneratedSource> messages) =>
        $$"""
        namespace {{Space}};

        static partial class RequestTypes
        {
            private static partial BattleMessage[] CreateAll() =>
            [
        {{string.Concat(messages.Select(static message => message.ListEntry).Where(static entry => entry.StartsWith(Prefix, System.StringComparison.Ordinal))
            .Select(static entry => entry.Substring(Prefix.Length)).OrderBy(static name => name, System.StringComparer.Ordinal).Select(static name => $"        Message<{name}>(ERequestTypes.E{name}),\n"))}}    ];
        }
        """;
}
