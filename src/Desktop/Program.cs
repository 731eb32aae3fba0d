using Ostrelle.Desktop;

return new DesktopProgram(CommandLine.Parse(args)).Run();
