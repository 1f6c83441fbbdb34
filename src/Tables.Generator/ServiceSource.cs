/*
 * Generates the client half of a service class from the call names in its attribute. Create writes
 * the constructor with the invoker and joins what Call returns for each name. Call reads the
 * properties of the XArgs record and turns them into method parameters and an object initializer,
 * with Record and Parameters building those two texts. All generated methods end in the invoker,
 * under the name "service.call".
 */
using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis;

namespace Tables.Generator;

/// <summary>The operations of a service class: for each call, with its records XArgs and XReply, ways to ask and wait for the answer or be called back.</summary>
internal static class ServiceSource
{
    /// <summary>
    /// Properties with these names can be filled from the invoker. The switch in Call repeats the
    /// names, so a new one has to be added in both places.
    /// </summary>
    private static readonly string[] identity = ["Appid", "Userid"];

    public static GeneratedSource Create(INamedTypeSymbol service, AttributeData marked, Compilation compilation)
    {
        var space = service.ContainingNamespace.ToDisplayString();
        var calls = marked.ConstructorArguments[0].Values.Select(value => Call(service.Name, space, (string)value.Value, compilation));
        var source = $$"""
            namespace {{space}};

            partial class {{service.Name}}(global::wend_core.IHttpServiceInvoker invoker)
            {
                private readonly global::wend_core.IHttpServiceInvoker mInvoker = invoker;
            {{string.Concat(calls)}}}
            """;
        return new GeneratedSource(service.ToDisplayString(), source);
    }

    private static string Call(string service, string space, string call, Compilation compilation)
    {
        var record = compilation.GetTypeByMetadataName($"{space}.{call}Args");
        if (record == null)
        {
            // Only this call is replaced by an error; the others are still generated.
            return $"#error {service}.{call}: there is no {call}Args\n";
        }

        var args = $"global::{space}.{call}Args";
        var response = $"global::{space}.Response<global::{space}.{call}Reply>";
        var callback = $"global::System.Action<{response}> cb";
        // Only properties declared in the record itself count, as GetMembers leaves out inherited
        // ones.
        var members = record.GetMembers().OfType<IPropertySymbol>().ToList();
        var own = members.Where(member => identity.Contains(member.Name)).ToList();
        var others = members.Except(own).ToList();
        // With Appid, Userid and Count, this takes all three from parameters, while the next one
        // takes only Count from a parameter and the other two from the invoker.
        var given = Record(args, members, member => "@" + Camel(member.Name));
        var filled = Record(args, members, member => member.Name switch { "Appid" => "mInvoker.AppId", "Userid" => "mInvoker.UserId", _ => "@" + Camel(member.Name) });

        var source = $"""

                public global::wend_core.HttpRequest {call}Async({args} parameters, {callback}) => mInvoker.CallAsync("{service}.{call}", parameters, cb);
                public global::wend_core.HttpRequest {call}Async({Parameters(others, callback)}) => {call}Async({filled}, cb);
                public {response} {call}({Parameters(others)}) => mInvoker.Call<global::{space}.{call}Reply>("{service}.{call}", {filled});

            """;
        // Without identity properties these overloads would have the same signatures as those
        // above, and the class would not compile. Otherwise identity parameters come first,
        // wherever the record declares them.
        return own.Count == 0 ? source : source + $"""
                public global::wend_core.HttpRequest {call}Async({Parameters(own.Concat(others), callback)}) => {call}Async({given}, cb);
                public {response} {call}({Parameters(own.Concat(others))}) => mInvoker.Call<global::{space}.{call}Reply>("{service}.{call}", {given});

            """;
    }

    private static string Record(string type, IEnumerable<IPropertySymbol> members, System.Func<IPropertySymbol, string> value) =>
        $"new {type} {{ {string.Join(", ", members.Select(member => $"{member.Name} = {value(member)}"))} }}";

    private static string Parameters(IEnumerable<IPropertySymbol> members, string last = null) =>
        string.Join(", ", members.Select(member => $"{member.Type.ToDisplayString(SymbolDisplayFormat.FullyQualifiedFormat)} @{Camel(member.Name)}").Concat(last == null ? [] : [last]));

    /// <summary>
    /// Callers put @ before the result, so that a property such as Event, which becomes the keyword
    /// event, is still a valid parameter name.
    /// </summary>
    private static string Camel(string name) => char.ToLowerInvariant(name[0]) + name.Substring(1);
}
