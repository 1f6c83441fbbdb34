using System;
using Gravenmoor.Content.Yaml;
using YamlDotNet.Core;
using YamlDotNet.Serialization;
using YamlDotNet.Serialization.NamingConventions;

namespace Gravenmoor.Content;

/// <summary>Small texts that are not records of the game: sounds and effects. Keys are written with underscores.</summary>
internal static class YamlText
{
    public static T Read<T>(string yaml)
    {
        try
        {
            return new DeserializerBuilder().WithNamingConvention(UnderscoredNamingConvention.Instance).Build().Deserialize<T>(yaml);
        }
        catch (YamlException e)
        {
            throw new FormatException(e.InnerException is InvalidOperationException ? YamlFile.OpenBracket : e.InnerException?.Message ?? e.Message, e);
        }
    }
}
