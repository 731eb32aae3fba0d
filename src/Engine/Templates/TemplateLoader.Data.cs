using System.Xml;

namespace Ostrelle.Engine;

/// <summary>Data assets are written like the records in templates: the root element is the class, its members follow.</summary>
public sealed partial class TemplateLoader
{
    internal static IReadOnlyList<TemplateMessage> Fill(DataAsset asset, string text, string file, AssetFinder findAsset)
    {
        var loader = new TemplateLoader(TemplateLibrary.Shared, findAsset);
        try
        {
            loader.FillRecord(asset, MarkupNode.Read(new StringReader(text), file));
        }
        catch (XmlException e)
        {
            loader.messages.Add(new TemplateMessage(file, e.LineNumber, e.Message));
        }
        return loader.messages;
    }
}
