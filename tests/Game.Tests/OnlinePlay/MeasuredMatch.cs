using System.Diagnostics;
using System.Globalization;

namespace Ostrelle.Game.Tests;

/// <summary>A duel of two people, each with a whole game without screens. The bench "online-match-speed" starts it.</summary>
internal sealed class MeasuredMatch : OnlineMatchTest
{
    private const int Runs = 5;

    private float passed;

    protected override float FrameTime => 1f / 30;

    /// <summary>Prints how many times faster than in reality the quickest of a few matches is played.</summary>
    public static void Print()
    {
        var best = 0.0;
        for (var i = 0; i < Runs; i++) best = Math.Max(best, new MeasuredMatch().Play(seed: i));
        Console.WriteLine(best.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>From the search for an opponent to the result.</summary>
    private double Play(int seed)
    {
        Enter(GameType.OneVsOne, [], seed);
        Enter(GameType.OneVsOne, [], seed + Runs);
        var start = Stopwatch.GetTimestamp();
        for (; !Clients.TrueForAll(IsThrough); passed += FrameTime) Step(FrameTime);
        return passed / Stopwatch.GetElapsedTime(start).TotalSeconds;
    }
}
