using Ostrelle.Desktop;

PackedLibraries.Find();
return new DesktopProgram(CommandLine.Parse(args)).Run();
