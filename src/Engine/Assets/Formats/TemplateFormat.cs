namespace Ostrelle.Engine;

/// <summary>A sleeping object tree, read from its text at the first use and cloned by its users.</summary>
internal sealed class TemplateFormat : TextualFormat<SceneObject>
{
    public override string Kind => "Template";

    public override SceneObject? Read(AssetReader reader)
    {
        if (TemplateLibrary.Shared.IsEmpty && reader.Bundle.Shared is { } shared) TemplateLibrary.Shared = ReadParts(shared);
        var template = TemplateLoader.Load(reader.Text(), reader.Source, reader.Find);
        foreach (var message in template.Messages) Log.Error(message.ToString());
        return template.Root;
    }

    /// <summary>The files "parts…" of the shared bundle hold what all screens are built from.</summary>
    private static TemplateLibrary ReadParts(Bundle shared)
    {
        var library = new TemplateLibrary();
        foreach (var name in shared.Names)
            if (name.StartsWith("parts", StringComparison.Ordinal) && shared.Get<TextAsset>(name) is { } parts)
                foreach (var message in library.Add(parts.Text, shared.SourceOf(name))) Log.Error(message.ToString());
        return library;
    }
}
