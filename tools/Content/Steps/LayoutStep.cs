using System.IO;
using System.Xml;
using System.Xml.Linq;

namespace Gravenmoor.Content.Steps;

/// <summary>Screens and their parts: ui/ANY/NAME.xml becomes "UI/ANY/NAME".</summary>
public sealed class LayoutStep : ContentStep
{
    public override string[] Inputs => ["ui"];

    public override void Run(ContentContext context)
    {
        foreach (var file in context.Files("ui", "*.xml"))
        {
            try
            {
                XDocument.Load(file);
                var name = Path.ChangeExtension(Path.GetRelativePath(Path.Combine(context.Source, "ui"), file), null).Replace('\\', '/');
                context.Write($"UI/{name}", File.ReadAllBytes(file));
            }
            catch (XmlException e)
            {
                context.Error(file, e.LineNumber, e.Message);
            }
        }
    }
}
