namespace Ostrelle.Engine;

/// <summary>A sleeping object tree, read from its text at the first use and cloned by its users.</summary>
internal sealed class TemplateFormat : TextualFormat<SceneObject>
{
    public override string Kind => "Template";

    public override SceneObject? Read(AssetReader reader)
    {
        TakeParts(reader.Bundle);
        var template = TemplateLoader.Load(reader.Text(), reader.Source, reader.Find);
        foreach (var message in template.Messages) Log.Error(message.ToString());
        return template.Root;
    }

    /// <summary>Makes known what the templates of a bundle may be built from.</summary>
    internal static void TakeParts(Bundle bundle)
    {
        if (TemplateLibrary.Shared.IsEmpty && bundle.Shared is { } shared) TemplateLibrary.Shared = ReadParts(shared);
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
