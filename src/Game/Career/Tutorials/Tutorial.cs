namespace Ostrelle.Game;

/// <summary>A lesson; its object's name is its id.</summary>
public sealed class Tutorial : BaseBehaviour;
