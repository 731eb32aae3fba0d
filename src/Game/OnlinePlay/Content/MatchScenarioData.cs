namespace Ostrelle.Game;

/// <summary>Names a shot by its pool and its place there. Players of an online match exchange these.</summary>
public sealed class MatchScenarioData
{
    public int MatchID;
    public int ScenarioID;
}
