using System.IO;
using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Gravenmoor.Content.Steps;

/// <summary>Screens and their parts: ui/ANY/NAME.xml becomes "UI/ANY/NAME". A window that is good for broad screens too is found in their folder as well.</summary>
public sealed class LayoutStep : ContentStep
{
    private const string Broad = "Landscape";

    public override string[] Inputs => ["ui"];

    public override void Run(ContentContext context)
    {
        foreach (var file in context.Files("ui", "*.xml"))
        {
            try
            {
                var root = XDocument.Load(file).Root;
                var name = Path.ChangeExtension(Path.GetRelativePath(Path.Combine(context.Source, "ui"), file), null).Replace('\\', '/');
                context.Write($"UI/{name}", File.ReadAllBytes(file));
                if ((string)root.Attribute("broad") == "true")
                {
                    WriteBroad(context, name);
                }
            }
            catch (XmlException e)
            {
                context.Error(file, e.LineNumber, e.Message);
            }
        }
    }

    /// <summary>The same window with all the width that there is, unless that folder has one of its own.</summary>
    private static void WriteBroad(ContentContext context, string name)
    {
        var own = $"{Broad}/{Path.GetFileName(name)}";
        if (!File.Exists(Path.Combine(context.Source, "ui", own + ".xml")))
        {
            context.Write($"UI/{own}", new UTF8Encoding(false).GetBytes($"<use file=\"{name}\" widest=\"4000\"/>"));
        }
    }
}
