/*
 * Generates the numbered list of purchase messages and the request methods of the task service.
 * Entry reduces a message to a short text that travels in GeneratedSource.ListEntry, and List
 * parses these texts again, so the two must agree on the format. Service takes another path: it
 * looks up the request types in the compilation itself and writes one method for each request
 * interface they declare.
 */
using System.Collections.Generic;
using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;

namespace Tables.Generator;

/// <summary>The logic server's messages by their numbers, and a method of the task service for each request.</summary>
internal static class RequestSource
{
    private const string Space = "purchase";
    private const string Prefix = Space + " ";
    private const string RequestPrefix = "PlayerRequest";

    /// <summary>"purchase number class"; nothing for messages of other servers.</summary>
    public static string Entry(INamedTypeSymbol message, AttributeData marked) =>
        message.AllInterfaces.Any(static face => face.Name == "IPurchaseCommand") ? $"{Prefix}{marked.ConstructorArguments[0].Value} {message.Name}" : "";

    public static string List(ImmutableArray<GeneratedSource> messages)
    {
        // An entry such as "purchase 12 PlayerRequestLogin" splits into prefix, number and name.
        // Sorting by number and then name puts equal numbers side by side for the check below, and
        // keeps the output the same whatever order the messages come in.
        var all = messages.Where(static message => message.ListEntry.StartsWith(Prefix, System.StringComparison.Ordinal)).Select(static message => message.ListEntry.Split(' '))
            .Select(static entry => (Id: int.Parse(entry[1]), Name: entry[2])).OrderBy(static message => message.Id).ThenBy(static message => message.Name, System.StringComparer.Ordinal).ToList();
        var max = all.Count == 0 ? 1 : all[all.Count - 1].Id + 1;
        // With the numbers 1, 2 and 2 the last two messages give one error, which offers 3 as
        // free. Numbers below 1 have an error of their own and are not compared. Each error ends
        // its line, because a directive needs a line to itself.
        var errors = all.Where(message => message.Id < 1).Select(message => $"#error {message.Name} needs a number: [Message({max})]\n")
            .Concat(all.Zip(all.Skip(1), (one, other) => one.Id > 0 && one.Id == other.Id ? $"#error {one.Name} and {other.Name} have the same number; {max} is free\n" : ""));
        return $$"""
            {{string.Concat(errors)}}namespace {{Space}};

            static partial class PurchaseTypes
            {
                /// <summary>Above every id in use.</summary>
                public const int Max = {{max}};

                private static partial PurchaseMessage[] CreateAll() =>
                [
            {{string.Concat(all.Select(static message => $"        Message<{message.Name}>({message.Id}),\n"))}}    ];
            }
            """;
    }

    /// <summary>The other half of the task service; nothing in a project that has none.</summary>
    public static string Service(Compilation compilation)
    {
        var request = compilation.GetTypeByMetadataName(Space + ".IRequest`1");
        // The interface may come from a reference, but TaskService must be in this very assembly,
        // as a partial class cannot be spread over two.
        return request == null || compilation.Assembly.GetTypeByMetadataName("Brindlex.TaskService") == null ? "" : $$"""
            namespace Brindlex;

            partial class TaskService
            {
            {{string.Concat(Requests(request).Select(static asked => Method(asked.Name, asked.Reply)))}}}
            """;
    }

    /// <summary>
    /// Only types directly in the namespace that name the interface themselves are found; one that
    /// inherits it from a base class is not. The reply is passed on by its bare name, so Method
    /// expects it in the same namespace.
    /// </summary>
    private static IEnumerable<(string Name, string Reply)> Requests(INamedTypeSymbol request) =>
        from type in request.ContainingNamespace.GetTypeMembers()
        from face in type.Interfaces
        where SymbolEqualityComparer.Default.Equals(face.OriginalDefinition, request)
        orderby type.Name
        select (type.Name, face.TypeArguments[0].Name);

    private static string Method(string request, string reply)
    {
        // PlayerRequestLogin becomes LoginAsync; a name without the prefix is used whole.
        var name = request.StartsWith(RequestPrefix, System.StringComparison.Ordinal) ? request.Substring(RequestPrefix.Length) : request;
        return $"""
                public void {name}Async(global::{Space}.{request} request, global::MarlowNet.RpcCallback<global::{Space}.{reply}> callback = null, bool keepOneInstance = true) =>
                    InvokeMethod(request, keepOneInstance, callback);

            """;
    }
}
