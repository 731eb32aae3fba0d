namespace Ostrelle.Game;

/// <summary>The goalkeeper of a shot.</summary>
public sealed class GoalieController : BaseBehaviour;
