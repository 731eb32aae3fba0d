/*
 * Picks one job by the shape of the command line and returns its exit code. Baking reports its
 * errors on the error stream and answers 1 if there were any; arguments that fit no pattern print
 * the usage and answer 2.
 */
using System.Diagnostics;
using Ostrelle.Baker;

// The order matters: the last pattern but one takes any three arguments, so "--icon CONTENT FILE"
// would be baked if it stood above the options.
return args switch
{
    ["--show", var bundle, var png, .. var names] => Show(bundle, png, names),
    ["--publish", var data] => Publish(data),
    ["--icon", var content, var icon] => IconFile.Write(content, icon),
    ["--hear", var sounds, var folder, .. var names] => WaveFile.WriteAll(sounds, folder, names),
    [var content, var data, var cache] => Bake(Path.GetFullPath(content), Path.GetFullPath(data), Path.GetFullPath(cache)),
    _ => Explain(),
};

// An I/O or access failure is also recognised one level down, as the inner exception of another,
// and printed in the same "file(line): error:" form that MuildBuild-style tools read.
static int Bake(string content, string data, string cache)
{
    var clock = Stopwatch.StartNew();
    try
    {
        using var baker = new ContentBaker(content, data, cache);
        var errors = baker.Run();
        foreach (var error in errors) Console.Error.WriteLine(error);
        if (baker.Imported > 0) Console.WriteLine($"Baked {baker.Imported} changed sources in {clock.Elapsed.TotalSeconds:0.0} s.");
        return errors.Count > 0 ? 1 : 0;
    }
    catch (Exception e) when ((e.InnerException ?? e) is IOException or UnauthorizedAccessException)
    {
        // A full disk, most of the time. What has been baked so far is kept.
        Console.Error.WriteLine($"{data}(1): error: {(e.InnerException ?? e).Message}");
        return 1;
    }
}

static int Show(string file, string png, string[] names)
{
    if (Bundle.Open(file, out var error) is not { } bundle)
    {
        Console.Error.WriteLine(error);
        return 1;
    }
    // The first ".." only takes off the file's name: "/game/data/rooms/x" gives "/game". It is set
    // before the sheet is drawn.
    ShippedData.Folder = Path.GetFullPath(Path.Combine(file, "..", "..", ".."));
    ContactSheet.Write(bundle, png, names);
    return 0;
}

static int Publish(string data)
{
    PlayersData.Make(data);
    return 0;
}

static int Explain()
{
    Console.Error.WriteLine("""
        Usage: Ostrelle.Baker CONTENT DATA CACHE
               Ostrelle.Baker --show BUNDLE PNG [PARTS OF NAMES]    shows the pictures of a bundle
               Ostrelle.Baker --publish DATA                        turns a copy of the baked data into one for players
               Ostrelle.Baker --icon CONTENT FILE                   draws the game's icon as .ico, .icns or .png
               Ostrelle.Baker --hear FILE.sounds FOLDER [PARTS OF NAMES]  writes sounds as files to listen to
        """);
    return 2;
}
