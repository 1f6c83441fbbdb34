using System;
using System.IO;
using System.Text.RegularExpressions;
using YamlDotNet.Core;
using YamlDotNet.RepresentationModel;

namespace Gravenmoor.Content.Yaml;

public static class YamlFile
{
    /// <summary>The library only says that it has lost its way.</summary>
    public const string OpenBracket = "a bracket is not closed";

    /// <summary>The file's document, or nothing when it is empty or not readable.</summary>
    public static YamlNode Load(ContentContext context, string file)
    {
        using var reader = new StreamReader(file);
        var parser = new Parser(reader);
        try
        {
            var yaml = new YamlStream();
            yaml.Load(parser);
            return yaml.Documents.Count == 0 ? null : yaml.Documents[0].RootNode;
        }
        catch (AnchorNotFoundException e)
        {
            // The library knows neither its line nor more than its name, in quotes.
            var name = e.Message.Split('\'')[1];
            context.Unreadable(file, context.PlaceOf(file, $@"\*{Regex.Escape(name)}\b").Line, $"*{name} stands for &{name}, which is not in this file");
            return null;
        }
        catch (YamlException e)
        {
            context.Unreadable(file, e.Start.Line, e.InnerException?.Message ?? e.Message);
            return null;
        }
        catch (Exception e) when (e.GetBaseException() is InvalidOperationException or ArgumentException)
        {
            context.Unreadable(file, parser.Current?.End.Line ?? 1, e.GetBaseException() is ArgumentException ? "a key is missing" : OpenBracket);
            return null;
        }
    }
}
