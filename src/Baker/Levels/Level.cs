namespace Ostrelle.Baker;

/// <summary>A level as its recipe says it.</summary>
internal sealed record Level(string Name, int Line)
{
    /// <summary>No goal brings fewer points.</summary>
    private const int LeastGoal = 10;

    /// <summary>How good the keeper is, from 1 to 11; 0 leaves the goal empty.</summary>
    public int Keeper { get; set; } = 1;

    public int Energy { get; set; } = 4;

    /// <summary>What the wall wears.</summary>
    public string Outfit { get; set; } = "";

    /// <summary>The scores that earn the second and the third ball.</summary>
    public int[] MoreBalls { get; set; } = [200, 400];

    /// <summary>The first ball comes with what the level asks for.</summary>
    public int FirstBall => Math.Max(LeastGoal, Rounds.Sum(static round => Math.Max(round.Points, LeastGoal * (round.Goals + round.Stars / 3))));

    public List<Prize> Gifts { get; } = [];

    public List<Round> Rounds { get; } = [];
}

/// <param name="Kind">As the game's data files name it.</param>
internal sealed record Prize(string Kind, string Amount);

/// <param name="IsTimed">Whether the length counts seconds, not kicks.</param>
internal sealed record Round(int Line, bool IsTimed, int Length)
{
    /// <summary>How much of what it asks for, by the words for it.</summary>
    public Dictionary<string, int> Counts { get; } = [];

    public int Goals => Counts.GetValueOrDefault("goal");

    public int Points => Counts.GetValueOrDefault("point");

    public int Stars => Counts.GetValueOrDefault("star");

    /// <summary>Items to collect, by their kind.</summary>
    public List<(string Kind, int Count)> Items { get; } = [];

    /// <summary>An item that turns up by chance in shots that have a place for it.</summary>
    public (string Kind, float Chance, int Most)? Bonus { get; set; }

    public List<Shot> Shots { get; } = [];
}
