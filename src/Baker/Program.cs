using System.Diagnostics;
using Ostrelle.Baker;

if (args.Length != 3)
{
    Console.Error.WriteLine("Usage: Ostrelle.Baker CONTENT DATA CACHE");
    return 2;
}
var clock = Stopwatch.StartNew();
var baker = new ContentBaker(Path.GetFullPath(args[0]), Path.GetFullPath(args[1]), Path.GetFullPath(args[2]));
var errors = baker.Run();
foreach (var error in errors) Console.Error.WriteLine(error);
if (baker.Imported > 0) Console.WriteLine($"Baked {baker.Imported} changed sources in {clock.Elapsed.TotalSeconds:0.0} s.");
return errors.Count > 0 ? 1 : 0;
