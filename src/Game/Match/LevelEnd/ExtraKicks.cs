namespace Ostrelle.Game;

/// <summary>Kicks that are given in a round that has none left.</summary>
internal static class ExtraKicks
{
    /// <summary>They take the last places of the round, and the next shot is the first of them.</summary>
    /// <returns>How many there are; the round has no room for more than it began with.</returns>
    public static int Add(RoundData round, MatchStateData match, int count)
    {
        var shots = Pick(round, StageManager.pCurrentScenarioCount, Math.Min(count, round.pScenariosData.Count));
        StageManager.pCurrentScenarioCount += shots.Count;
        var first = round.pScenariosData.Count - shots.Count;
        for (var i = 0; i < shots.Count; i++) round.pScenariosData[first + i] = shots[i];
        match.currentScenario = first - 1;
        return shots.Count;
    }

    /// <summary>New shots come first, then those that the player has missed, then those that he has scored.</summary>
    /// <param name="firstNew">The first of the round's shots that has not been played.</param>
    internal static List<ScenarioData> Pick(RoundData round, int firstNew, int count)
    {
        var picked = round._Scenarios.Skip(firstNew).Take(count).ToList();
        foreach (var played in new[] { round.pFailedScenarios, round.pSuccessfulScenarios })
        {
            var again = Math.Min(count - picked.Count, played.Count);
            picked.AddRange(played.Take(again));
            played.RemoveRange(0, again);
        }
        return picked;
    }
}
