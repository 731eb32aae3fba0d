namespace Ostrelle.Game;

/// <summary>The tile of a level on the career map.</summary>
public sealed class MapSlot : BaseBehaviour;
