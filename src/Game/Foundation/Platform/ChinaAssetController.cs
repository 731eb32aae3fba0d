namespace Ostrelle.Game;

/// <summary>Marks what an edition for China would replace.</summary>
public sealed class ChinaAssetController : Component;
