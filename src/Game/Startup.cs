namespace Ostrelle.Game;

/// <summary>Where the game begins: names its scenes and starts the first one.</summary>
public static class Startup;
