using System.IO;
using System.Linq;
using System.Text;
using System.Xml;
using System.Xml.Linq;

namespace Gravenmoor.Content.Steps;

/// <summary>Screens and their parts: ui/ANY/NAME.xml becomes "UI/ANY/NAME". A window that is good for broad screens too is found in their folder as well.</summary>
public sealed class LayoutStep : ContentStep
{
    private const string Broad = "Landscape";

    /// <summary>Attributes that are looked at before there is a widget to refuse them.</summary>
    private static readonly string[] switches = ["active", "broad", "loop", "page", "template"];

    public override string[] Inputs => ["ui"];

    public override void Run(ContentContext context)
    {
        foreach (var file in context.Files("ui", "*.xml"))
        {
            try
            {
                var root = XDocument.Load(file, LoadOptions.SetLineInfo).Root;
                foreach (var attribute in root.DescendantsAndSelf().Attributes().Where(static attribute => switches.Contains(attribute.Name.LocalName) && attribute.Value is not ("true" or "false") && !attribute.Value.StartsWith('$')))
                {
                    context.Error(file, ((IXmlLineInfo)attribute).LineNumber, $"{attribute}: true or false");
                }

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
