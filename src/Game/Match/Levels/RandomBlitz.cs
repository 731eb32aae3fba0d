namespace Ostrelle.Game;

/// <summary>The shots of a blitz, picked from the levels of one city.</summary>
public sealed class RandomBlitz
{
    public int stage;
    public List<RandomScenarioData> randomScenarios = [];
}

/// <summary>A shot by the city's level and its place there.</summary>
public sealed class RandomScenarioData
{
    public int match;
    public int scenario;
}
