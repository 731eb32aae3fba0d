namespace Ostrelle.Game;

/// <summary>The looks of skin by type of player.</summary>
public sealed class SkinLoader : Component;
