/*
 * Plays one online tournament per seed on the hand-stepped clock of the base class. Run brings the
 * people in one after another, plans at most one kind of trouble for each, then advances frame by
 * frame: due mishaps first, then drops tied to the final whistle, then a step of server and games.
 * When everybody has been through for long enough, Check compares what the games recorded. The
 * kind of game, the people and the troubles come from one generator in a fixed order, so an added,
 * removed or moved draw gives every seed another tournament.
 */
using System.Globalization;

namespace Ostrelle.Game.Tests;

/// <summary>
/// A whole tournament between one to four games and bots, drawn from a seed: its kind, how slow each line is, who drops out and
/// comes back, who leaves, who is killed. It has to end for everybody, with the same winners and the right balances.
/// </summary>
internal sealed class RandomMatch : OnlineMatchTest
{
    private const float LongestTime = 900;

    /// <summary>So long after the last result, nobody wants a rematch any more.</summary>
    private const float Silence = 25;

    private static readonly GameType[] kinds = [GameType.OneVsOne, GameType.OneVsThree, GameType.TwoRounds, GameType.ThreeRounds];

    private readonly int seed;
    private readonly Random chance;
    private readonly List<Member> members = [];
    /// <summary>
    /// Must be sorted by time whenever Run looks at it, because Run tests and removes only the
    /// first entry.
    /// </summary>
    private readonly List<(float Time, string What, Action Act)> mishaps = [];
    private readonly List<string> story = [];
    /// <summary>
    /// Set once a mishap that harms a line has really begun, not when it is planned. Check accepts
    /// a called-off match only then; somebody leaving by himself doesn't count.
    /// </summary>
    private bool hasBrokenLine;

    private RandomMatch(int seed) => (this.seed, chance) = (seed, new Random(seed));

    private sealed record Member(GameClient Client, List<string> Results)
    {
        /// <summary>He has gone by himself, or will never be heard of again.</summary>
        public bool HasGone { get; set; }
        public bool IsKilled { get; set; }

        /// <summary>The seconds that are left of each of his periods when his line breaks, negative after the final whistle, and how long it is down.</summary>
        public (float Left, float Length)? Whistle { get; set; }
        /// <summary>
        /// What AwaitWhistle saw in the frame before, so that it can notice the moment of crossing.
        /// </summary>
        public bool IsBeforeWhistle { get; set; }
    }

    /// <summary>Throws with the whole story if anything is wrong.</summary>
    public static void Play(int seed)
    {
        new RandomMatch(seed).Run();
    }

    /// <summary>Prints each failure, and how many there were.</summary>
    public static void PlayAll(int first, int last)
    {
        var failures = 0;
        for (var seed = first; seed <= last; seed++)
            try
            {
                Play(seed);
            }
            catch (InvalidOperationException e)
            {
                // Only what Fail throws, or another exception of that type, is counted; the next
                // seed then goes on. Anything else ends the whole series.
                failures++;
                Console.WriteLine(e.Message);
            }
        Console.WriteLine($"{last - first + 1} tournaments, {failures} failed");
    }

    private void Run()
    {
        var game = kinds[chance.Next(kinds.Length)];
        // The upper bound is exclusive: one or two people for OneVsOne, otherwise one to four.
        var people = chance.Next(1, game == GameType.OneVsOne ? 3 : 5);
        var points = chance.Next(2) == 0 ? new[] { 0, 10, 20, 30 } : [0, 10];
        story.Add($"{game} with {people} people");
        for (var i = 0; i < people; i++) Enter(game, points);
        // Planned only after all have entered, so the times count from the start of the loop below
        // and not from each one's arrival.
        for (var i = 0; i < people; i++) PlanMishap(members[i], i);
        mishaps.Sort(static (a, b) => a.Time.CompareTo(b.Time));
        for (var (time, silence) = (0f, 0f); silence < Silence; time += FrameTime)
        {
            if (time > LongestTime) Fail("It never ends");
            // Mishaps act between two steps, since one of them removes a game from Clients, which
            // Step is enumerating while it runs.
            for (; mishaps.Count > 0 && mishaps[0].Time <= time; mishaps.RemoveAt(0))
            {
                story.Add($"{time:0.0}: {mishaps[0].What}");
                mishaps[0].Act();
            }
            foreach (var member in members) AwaitWhistle(member, time);
            Step(FrameTime);
            // A single person who is not through, for example because a rematch has begun, sets
            // the silence back to zero. Those who have gone are not waited for.
            silence = members.TrueForAll(static member => member.HasGone || IsThrough(member.Client)) ? silence + FrameTime : 0;
        }
        Check();
    }

    private void Enter(GameType game, int[] points)
    {
        var results = new List<string>();
        // The list is shared with the member, so Check can read what was written into it. The wish
        // for a rematch is 0 or 1: he refuses each one or, up to his limit of rounds, agrees.
        var client = Enter(game, results, chance.Next(), points, wantsRematch: chance.Next(2));
        members.Add(new Member(client, results));
        // Zero to 500 milliseconds, set only after he has entered, so a slow line doesn't hold up
        // his entry.
        client.Line.Delay = TimeSpan.FromMilliseconds(chance.Next(0, 501));
        Step((float)chance.NextDouble() * 2);
    }

    /// <summary>Half of the people have some trouble, at any time from the search to the results.</summary>
    private void PlanMishap(Member member, int index)
    {
        // All three are drawn before the case is known. The time is below 60 seconds and the
        // length from 1 to 29. Draws 4, 5 and 7 below plan nothing.
        var (time, line, length) = ((float)chance.NextDouble() * 60, member.Client.Line, 1 + (float)chance.NextDouble() * 28);
        switch (chance.Next(8))
        {
            case 0:
                DropOut(member, time, length);
                break;
            case 1:
                // The line stays up but carries nothing, for 7 to 35 seconds; unlike in DropOut,
                // nobody tells the game to disconnect.
                Plan(time, $"the line of {index} is silent for {length + 6:0.0}", () => hasBrokenLine = line.IsCut = true);
                Plan(time + length + 6, $"the line of {index} works", () => line.IsCut = false);
                break;
            case 2:
                Plan(time, $"{index} leaves", () =>
                {
                    member.HasGone = true;
                    member.Client.Do(static () =>
                    {
                        if (OnlinePerson.Current) OnlinePerson.Current.DeInit();
                    });
                });
                break;
            case 3:
                Plan(time, $"{index} is killed", () =>
                {
                    (member.HasGone, member.IsKilled) = (true, true);
                    // Without a goodbye: the line goes dead and his game is no longer stepped, so
                    // the others and the server have to notice his absence themselves.
                    hasBrokenLine = line.IsCut = true;
                    Clients.Remove(member.Client);
                });
                break;
            case 6:
                // Maps 0 to 60 onto -2 to 2 seconds left: 45 gives 1 second before the whistle, 15
                // gives 1 second after it.
                member.Whistle = (time / 15 - 2, length);
                break;
        }
    }

    private void AwaitWhistle(Member member, float time)
    {
        if (member.HasGone || member.Whistle is not { } whistle) return;
        // TimeLeft is float.MaxValue while no match of his is running, so this turns true again
        // between matches and the drop can happen in each of them.
        var isBefore = member.Client.Do(static () => OnlinePerson.TimeLeft) > whistle.Left;
        if (member.IsBeforeWhistle && !isBefore)
        {
            DropOut(member, time, whistle.Length);
            // DropOut appends at the end, behind later mishaps. The drop itself is due in the next
            // frame, as this frame's mishaps have already run.
            mishaps.Sort(static (a, b) => a.Time.CompareTo(b.Time));
        }
        member.IsBeforeWhistle = isBefore;
    }

    private void DropOut(Member member, float time, float length)
    {
        var index = members.IndexOf(member);
        Plan(time, $"{index} drops out for {length:0.0}", () =>
        {
            // Refused before the disconnect, or the game could be back at once.
            hasBrokenLine = member.Client.Line.IsRefused = true;
            member.Client.Do(static () => RoomNetwork.Client.Disconnect());
        });
        Plan(time + length, $"{index} can connect", () => member.Client.Line.IsRefused = false);
    }

    private void Plan(float when, string what, Action act) => mishaps.Add((when, what, act));

    private void Check()
    {
        var results = new Dictionary<string, string>();
        foreach (var member in members.Where(static member => !member.HasGone))
        {
            foreach (var result in member.Results)
            {
                if (result.Contains("Exception", StringComparison.Ordinal)) Fail("Something was thrown");
                // Splits at the last space: "abcdef 0 Final1 2" becomes the match "abcdef 0
                // Final1" and the winner "2".
                var (match, winner) = (result[..result.LastIndexOf(' ')], result[(result.LastIndexOf(' ') + 1)..]);
                // The first to report a match sets its winner and later ones must agree. Who found
                // no way back is left out, but his balance is still checked below.
                if (!member.Client.Do(static () => OnlinePerson.IsLost) && !results.TryAdd(match, winner) && results[match] != winner) Fail($"{match} has been won by {results[match]} and {winner}");
            }
            var account = member.Client.Do(static () => OnlinePerson.Account);
            var cash = member.Client.Do(static () => UserData.pInstance.SoftCurrency);
            if (cash != Cash + account) Fail($"The balance is {cash} and should be {Cash + account}");
            if (!hasBrokenLine && member.Client.Do(static () => OnlinePerson.WasCalledOff)) Fail("A match was called off though all lines held");
        }
    }

    private void Fail(string what)
    {
        // A killed game is not asked for its state; only the results it had written are shown.
        var states = members.Select(static (member, i) => $"{i}: " + (member.IsKilled ? "killed" : member.Client.Do(static () => OnlinePerson.Current ? OnlinePerson.Current.Describe() : "gone"))
            + " " + string.Join("; ", member.Results));
        throw new InvalidOperationException(string.Create(CultureInfo.InvariantCulture, $"Seed {seed}: {what}\n{string.Join('\n', story)}\n{string.Join('\n', states)}"));
    }
}
