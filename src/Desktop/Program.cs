/*
 * Sets up library lookup, then runs the game for its exit code.
 */
using Ostrelle.Desktop;

LibraryMemory.ShareArenas();
PackedLibraries.Find();
Terminal.Join();
// Unpacking is checked only when no system library is missing.
if ((SystemLibraries.FindMissing() ?? Unpacking.FindMissing()) is { } missing)
{
    Terminal.Complain(missing);
    return 1;
}
return new DesktopProgram(CommandLine.Parse(args)).Run();
