namespace Ostrelle.Desktop;

/// <summary>
/// What the archive holds beside the program. Who opens the game inside its zip has only the program unpacked, without the
/// data and without the libraries that would draw any message.
/// </summary>
internal static class Unpacking
{
    /// <summary>Call it before anything is read or drawn.</summary>
    /// <returns>What the player has to do, or none.</returns>
    public static string? FindMissing() => Directory.Exists(ShippedData.Folder) ? null : ProgramTexts.Get("unpack_first");
}
