/*
 * Passes plain text on unchanged as a TextAsset; MarkupImporter takes the longer endings such as
 * ".ui.xml".
 */
namespace Ostrelle.Baker;

[Imports(".txt .csv .json .xml")]
public sealed class TextImporter : Importer
{
    public override void Import(Source source) => source.AddText(nameof(TextAsset), source.Text());
}
