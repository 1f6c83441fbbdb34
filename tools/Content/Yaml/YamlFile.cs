using System.IO;
using YamlDotNet.Core;
using YamlDotNet.RepresentationModel;

namespace Gravenmoor.Content.Yaml;

public static class YamlFile
{
    /// <summary>The file's document, or nothing when it is empty or not readable.</summary>
    public static YamlNode Load(ContentContext context, string file)
    {
        try
        {
            var yaml = new YamlStream();
            using var reader = new StreamReader(file);
            yaml.Load(reader);
            return yaml.Documents.Count == 0 ? null : yaml.Documents[0].RootNode;
        }
        catch (YamlException e)
        {
            context.Error(file, e.Start.Line, e.InnerException?.Message ?? e.Message);
            return null;
        }
    }
}
