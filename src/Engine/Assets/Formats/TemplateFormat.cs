namespace Ostrelle.Engine;

/// <summary>A sleeping object tree, read from its text at the first use and cloned by its users.</summary>
internal sealed class TemplateFormat : TextualFormat<SceneObject>
{
    public const string KindName = "Template";

    public override string Kind => KindName;

    public override SceneObject? Read(AssetReader reader)
    {
        var template = TemplateLoader.Load(reader.Text(), reader.Source, reader.Find);
        foreach (var message in template.Messages) Log.Error(message.ToString());
        return template.Root;
    }
}
