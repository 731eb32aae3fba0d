namespace Ostrelle.Game.Tests;

/// <summary>People who play tournaments against each other, each with a game of his own.</summary>
public abstract class OnlineMatchTest : OnlineTest
{
    protected const int Cash = 1000, Fee = 10, Prize = 100, SecondPrize = 7;

    protected override float FrameTime => 0.1f;

    /// <summary>Starts a game and has its player look for a match, in which he scores with these points.</summary>
    private protected GameClient Enter(GameType game, List<string> results, int randomness = 1, int[] points = null, float wantsRematch = 0)
    {
        var (kind, seats) = ((int)game, game switch { GameType.OneVsOne => 2, GameType.ThreeRounds => 8, _ => 4 });
        var perMatch = game == GameType.OneVsThree ? 4 : 2;
        var client = Start();
        client.Do(() =>
        {
            Chance.Seed(randomness);
            TutorialManager._TutorialsComplete = true;
            UserData.pInstance.SoftCurrency = Cash;
            Log.Written.Add((text, details, severity) =>
            {
                if (severity == LogKind.Exception) results.Add(text + details);
            });
            OnlinePerson.Begin((GameType)kind, new ZVMatchArenaSettings.ZVMatchAreana
            {
                _PlayersCount = seats, _PlayersPerMatch = perMatch, _PlayDuration = 15, _ExtraTimeOnMatchTie = 5, _CountDownTime = 1, _PreMatchDuration = 1,
                _BotJoinFrequency = new FloatRange { _Min = 1, _Max = 3 }, _BetAmount = Fee, _WinnerAmount = Prize, _RunnerUpAmount = SecondPrize,
            }, results, points ?? [0, 10, 20, 30], wantsRematch);
        });
        return client;
    }

    /// <summary>Against bots, which he beats easily.</summary>
    private protected GameClient ReachFinal()
    {
        var client = Enter(GameType.TwoRounds, [], points: [101]);
        Until(() => client.Do(static () => ZVMatch.mLocalMatch is KOTournamentStageMatch { pStage: TournamentStages.Final } final && final.GetStatus() == ZVMatch.Status.Started), 100);
        return client;
    }

    /// <summary>He has his last result of this round, or has left.</summary>
    private protected static bool IsThrough(GameClient client) => client.Do(static () => OnlinePerson.Current is var person && (!person || person.Outcome.Length > 0));
}
