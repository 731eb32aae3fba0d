namespace Ostrelle.Game;

/// <summary>Stands between the kicker and the goal.</summary>
public sealed class Defender : BaseBehaviour;
