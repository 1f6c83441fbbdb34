/*
 * Parses each display only to prove that it is well-formed XML, then copies the file's own bytes
 * to the output, so comments and layout survive.
 */
using System.IO;
using System.Xml;
using System.Xml.Linq;

namespace Gravenmoor.Content.Steps;

/// <summary>Written display templates: content/displays/NAME.xml becomes "Displays/NAME".</summary>
public sealed class DisplayStep : ContentStep
{
    public override string[] Inputs => ["displays"];

    public override void Run(ContentContext context)
    {
        foreach (var file in context.Files("displays", "*.xml"))
        {
            try
            {
                XDocument.Load(file);
                // Subfolders stay in the name: displays/monsters/jar.xml gives "monsters/jar",
                // with "/" on every system.
                var name = Path.ChangeExtension(Path.GetRelativePath(Path.Combine(context.Source, "displays"), file), null).Replace('\\', '/');
                context.Write($"Displays/{name}", File.ReadAllBytes(file));
            }
            catch (XmlException e)
            {
                context.Error(file, e.LineNumber, e.Message);
            }
        }
    }
}
