using System.Diagnostics;
using Ostrelle.Baker;

switch (args)
{
    case ["--show", var bundleFile, var png, .. var names]:
        if (Bundle.Open(bundleFile, out var error) is not { } bundle)
        {
            Console.Error.WriteLine(error);
            return 1;
        }
        ShippedData.Folder = Path.GetFullPath(Path.Combine(bundleFile, "..", "..", ".."));
        ContactSheet.Write(bundle, png, names);
        return 0;
    case [var content, var data, var cache]:
        var clock = Stopwatch.StartNew();
        var baker = new ContentBaker(Path.GetFullPath(content), Path.GetFullPath(data), Path.GetFullPath(cache));
        var errors = baker.Run();
        foreach (var message in errors) Console.Error.WriteLine(message);
        if (baker.Imported > 0) Console.WriteLine($"Baked {baker.Imported} changed sources in {clock.Elapsed.TotalSeconds:0.0} s.");
        return errors.Count > 0 ? 1 : 0;
    default:
        Console.Error.WriteLine("Usage: Ostrelle.Baker CONTENT DATA CACHE\n       Ostrelle.Baker --show BUNDLE PNG [PARTS OF NAMES]    shows the sprites of a bundle");
        return 2;
}
