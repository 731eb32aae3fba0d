/*
 * Checks levels that were read without errors and reports breaches at the line of the recipe they
 * belong to, changing nothing. The public Check for a city goes down through levels and rounds to
 * the shots, then looks for names used twice and, for one city, at the lessons. The rules don't
 * stop at the first breach, so one run can show several. The Check for a single shot needs no
 * level or round.
 */
namespace Ostrelle.Baker;

/// <summary>What makes a level playable. Most of it can't be seen in the recipe and would show only in a match.</summary>
internal static class LevelRules
{
    private const int LevelsOfACity = 20;
    private const int LeastSeconds = 60;
    private const int MostTargets = 3;
    private const float Nearest = 18;
    private const float Farthest = 32;
    private const float Widest = 12;

    /// <summary>A header flies so slowly that a longer way takes more time than a shot has.</summary>
    private const float FarthestHeader = 20;

    /// <summary>The lessons of the first levels need what they speak of, by the level's place.</summary>
    private static readonly (int Place, string Need, Func<Level, bool> Holds)[] lessons =
    [
        (0, "one round that begins with the shots 'as Scenario_1_Flick' and 'as Scenario_2_Curl'",
            static level => level.Rounds is [{ Shots: [{ Name: "Scenario_1_Flick" }, { Name: "Scenario_2_Curl" }, ..] }]),
        (2, "points to reach", static level => level.Rounds[0].Points > 0),
        (3, "items to collect", static level => level.Rounds[0].Items.Count > 0),
        (4, "a keeper and walls, for the fire ball", HasDefence),
        (5, "a keeper and walls, for three balls at once", HasDefence),
        (6, "a keeper and walls, for the freeze ball", HasDefence),
        (7, "a round against the clock", static level => level.Rounds[0].IsTimed),
    ];

    public static void Check(string city, List<Level> levels, Action<int, string> report)
    {
        if (levels.Count != LevelsOfACity) report(levels.Count > 0 ? levels[^1].Line : 1, $"A city has {LevelsOfACity} levels, this one {levels.Count}.");
        foreach (var level in levels)
        {
            if (level.Rounds.Count == 0) report(level.Line, "A level needs a round, such as '5 kicks: 3 goals'.");
            // The first ball is worked out from the rounds: 3 goals and 6 stars make 10 * (3 + 2)
            // = 50. Equal scores are refused too, so 20 goals, worth 200, clash with the usual 200
            // for the second ball.
            if (level.FirstBall >= level.MoreBalls[0] || level.MoreBalls[0] >= level.MoreBalls[1]) report(level.Line, "Each ball needs more points than the one before it.");
            foreach (var round in level.Rounds) Check(round, report);
        }
        // Names are compared across all levels, because each becomes the title of an asset. Shots
        // without one are left out; LevelImporter names them later.
        foreach (var shots in levels.SelectMany(static level => level.Rounds).SelectMany(static round => round.Shots).Where(static shot => shot.Name.Length > 0).GroupBy(static shot => shot.Name))
            if (shots.Count() > 1) report(shots.Last().Line, $"There are several shots named '{shots.Key}'.");
        if (city != "Street") return;
        // Places count from 0, the report from 1. The tests for the level and its rounds must come
        // before "holds", which reads the first round.
        foreach (var (place, need, holds) in lessons)
            if (place < levels.Count && levels[place].Rounds.Count > 0 && !holds(levels[place])) report(levels[place].Line, $"The lesson of level {place + 1} needs {need}.");
    }

    public static void Check(Shot shot, Action<int, string> report)
    {
        // Both ends are allowed: 18 and 32 pass.
        if (shot.Distance is < Nearest or > Farthest) report(shot.Line, $"A shot lies {Nearest} to {Farthest} metres before the goal.");
        // The side is negative on one side of the goal, hence the absolute value.
        if (Math.Abs(shot.Side) > Widest) report(shot.Line, $"A shot lies at most {Widest} metres to a side.");
        if (shot.Kick == "Header" && shot.Ball.Length() > FarthestHeader) report(shot.Line, $"A header from more than {FarthestHeader} metres doesn't arrive in time.");
    }

    private static void Check(Round round, Action<int, string> report)
    {
        if (round.IsTimed && round.Length < LeastSeconds) Complain($"A timed round needs {LeastSeconds} seconds: a shot takes five and the aiming.");
        if (round.Shots.Count == 0) Complain("A round needs shots.");
        // With 5 kicks, 4 shots are too few and 7 are fine. A timed round is left out, as its
        // length is in seconds and says nothing about the number of shots.
        if (!round.IsTimed && round.Shots.Count < round.Length) Complain($"{round.Length} kicks need as many shots; here are {round.Shots.Count}. More are spare ones, for kicks that the player buys.");
        // The amounts are added up, so "0 goals" alone asks for nothing; items count by entry,
        // whatever their number.
        if (round.Counts.Values.Sum() + round.Items.Count == 0) Complain("The round asks for nothing.");
        // Here the kinds count, not the amounts: "3 goals, 200 points" are two targets.
        if (round.Counts.Count + round.Items.Count > MostTargets) Complain($"The screen has no room for more than {MostTargets} targets.");
        if (!round.IsTimed) CheckReach(round, Complain);
        CheckPlaces(round, report);
        foreach (var shot in round.Shots) Check(shot, report);

        void Complain(string text) => report(round.Line, text);
    }

    private static void CheckReach(Round round, Action<string> complain)
    {
        // A kick brings at most one goal and three stars, so 5 kicks allow 5 goals and 15 stars.
        if (round.Goals > round.Length || round.Stars > round.Length * 3) complain($"{round.Length} kicks can't bring that much.");
        // Spare shots beyond the round's length may never be played, so they can't help to reach a
        // target.
        var played = round.Shots.Take(round.Length);
        // The first kind asked for is found at the places given by "item". The pattern also passes
        // over rounds without items.
        if (round.Items is [var (_, count), ..] && played.Count(static shot => shot.Item is not null) < count)
            complain($"To collect {count} items, as many of the first {round.Length} shots must have an 'item X,Y'.");
        // Further kinds count by the shots that name them among their extras; a shot that names
        // one twice still counts once.
        foreach (var (kind, more) in round.Items.Skip(1))
            if (played.Count(shot => shot.Extras.Exists(extra => extra.Kind == kind)) < more) complain("Of a second kind to collect each shot names its own, such as 'bottle 1,2'.");
    }

    private static void CheckPlaces(Round round, Action<int, string> report)
    {
        foreach (var shot in round.Shots)
        {
            if (shot.Item is not null && round.Items.Count == 0) report(shot.Line, "The shot has an item and the round collects none.");
            if (shot.Bonus is not null && round.Bonus is null) report(shot.Line, "The shot has a place for a bonus and the round has none.");
        }
        // TrueForAll holds for an empty list, so a round with a bonus and no shots is reported
        // here too.
        if (round.Bonus is not null && round.Shots.TrueForAll(static shot => shot.Bonus is null)) report(round.Line, "No shot of the round has a place for its bonus: 'bonus X,Y'.");
    }

    /// <summary>
    /// Needs a level with at least one round. Keeper 0 means an empty goal, and one shot with a
    /// wall in the first round is enough.
    /// </summary>
    private static bool HasDefence(Level level) => level.Keeper > 0 && level.Rounds[0].Shots.Exists(static shot => shot.Wall > 0);
}
