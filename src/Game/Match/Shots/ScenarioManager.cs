namespace Ostrelle.Game;

/// <summary>Knows the shots that matches are made of.</summary>
public sealed class ScenarioManager : WaitList;
