namespace Ostrelle.Game;

/// <summary>Where the tools keep the texts to translate.</summary>
public sealed class LocPrefs
{
    public const string LOC_FOLDER = "Localization";
    public const string LOC_RESOURCES_FOLDER = "Localization/Resources";

    /// <summary>Stands for a line break in the tables.</summary>
    public const string NEWLINE_REPLACEMENT = " \\n ";
    public const string JSON_FILE_NAME = "LocData.json";
    public const int MD5_HASH_LENGTH = 32;

    public bool other;
}
