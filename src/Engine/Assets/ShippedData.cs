namespace Ostrelle.Engine;

/// <summary>The data folder beside the program, which the content is baked into.</summary>
public static class ShippedData
{
    public static string Folder { get; set; } = Path.Combine(AppContext.BaseDirectory, "data");

    /// <summary>Where the bundles and data files lie.</summary>
    public static string Files => Path.Combine(Folder, "en-US", "Data");
}
