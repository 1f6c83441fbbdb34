/*
 * Loads the XML documentation that lies beside the assembly of Scene once, on first use, and looks
 * up the summary of a type, field or property by its documentation id.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Reflection;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using GameLogic;

namespace Gravenmoor.Content.Tags;

/// <summary>What the comments of the rules say, as the compiler keeps it beside them.</summary>
internal static partial class Comments
{
    private static readonly Dictionary<string, string> summaries = XDocument.Load(Path.ChangeExtension(typeof(Scene).Assembly.Location, ".xml")).Descendants("member")
        .Where(static member => member.Element("summary") != null).ToDictionary(static member => (string)member.Attribute("name"), static member => Read(member.Element("summary")));

    /// <summary>
    /// A nested type Outer+Inner has the id "T:Outer.Inner" after its namespace, a field "F:" and
    /// its class. Without a summary the result is null, which callers can use to fall back.
    /// </summary>
    public static string Of(MemberInfo member) =>
        summaries.GetValueOrDefault(member is Type type ? "T:" + NameOf(type) : $"{(member is FieldInfo ? 'F' : 'P')}:{NameOf(member.DeclaringType)}.{member.Name}");

    private static string NameOf(Type type) => type.FullName.Replace('+', '.');

    /// <summary>
    /// An empty element gives the last part of its first attribute: a cref of "T:GameLogic.Scene"
    /// reads as "Scene".
    /// </summary>
    private static string Read(XElement summary) => Spaces().Replace(string.Concat(summary.Nodes().Select(static node => node is XElement element
        ? element.Value.Length > 0 ? element.Value : ((string)element.Attributes().First()).Split('.', ':')[^1]
        : node.ToString())), " ").Trim();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Spaces();
}
