using System.Globalization;
using System.Text.Json;

namespace Ostrelle.Game;

/// <summary>
/// The host's challenge. It lies on the device, one at a time, and stays there until its time is over, answered or not. The
/// more of them the player has taken up, the further he gets about.
/// </summary>
public static class HostChallengeSystem
{
    public const string HostChallengeKey = "HostChallenge";
    public const string FirstHostChallengeKey = "FirstHostChallenge";

    /// <summary>The preference that counts those that the player has taken up.</summary>
    public const string TotalHostChallengeMatchesKey = "TotalHostChallengeMatches";

    /// <summary>The profile's custom value with the player's latest scores.</summary>
    public const string PlayerStatsKey = "MultiplayerStatsKey";

    private const string Arenas = "onevsonedata.gpak/OneVsOne";

    private static (string Text, ZVChallengeData Challenge) last;

    /// <summary>An end further off than any challenge lasts comes from a clock that ran ahead.</summary>
    private static bool IsDue => GetHostChallenge() is not { } challenge || challenge.HasExpired() || challenge.ChallengeExpiryTime > ServerTime.pCurrentTime.AddMinutes(challenge.ExpiryTime);

    /// <summary>None if there is none. It is asked for every few seconds and read only when it has changed.</summary>
    public static ZVChallengeData GetHostChallenge()
    {
        var text = Preferences.GetText(HostChallengeKey);
        if (text != last.Text) last = (text, Stored.Get<ZVChallengeData>(HostChallengeKey));
        return last.Challenge;
    }

    public static void Keep(ZVChallengeData challenge) => Stored.Keep(HostChallengeKey, challenge);

    /// <summary>The player has taken one up.</summary>
    public static void CountAnswer() => Preferences.Set(TotalHostChallengeMatchesKey, Preferences.GetInt(TotalHostChallengeMatchesKey) + 1);

    public static void Init(HostSettings settings)
    {
        if (!IsDue) return;
        var rivals = MultiplayerData.File;
        if (!rivals.IsSettled) rivals.OnSettled.AddForNext(() => Init(settings));
        if (!rivals.IsSettled) rivals.Load();
        else if (rivals.Record is not null) ResourceManager.Load<ZVMatchArenaSettings>(Arenas, arenas =>
        {
            if (!arenas) ZVDebug.LogError("Failed to load the PWF data xml " + Arenas);
            else if (IsDue) Post(settings, rivals.Record, arenas);
        });
    }

    /// <summary>Nothing comes of it if something is missing for the city that was drawn.</summary>
    private static void Post(HostSettings settings, MultiplayerData data, ZVMatchArenaSettings arenas)
    {
        if (settings.HostNames.Count == 0 || ChooseStage(settings.Challenge.AllowedStages) is not { } stage) return;
        if (data._Tier.ElementAtOrDefault(stage) is not { _BotProfileData: [var first, ..] } tier || arenas._Arena.ElementAtOrDefault(stage) is not { } arena) return;
        var match = new MultiplayerMatch().GenerateRandomMatchData(stage);
        if (match._Scenarios.Length == 0) return;
        var average = GetAverage(tier._Name, data._MinRoundsForAvgScore);
        var rival = Array.Find(tier._BotProfileData, profile => profile._PlayerScoreRange.IsInRange(average)) ?? first;
        var minutes = GameDataConfig.GetInt("HostChallengeExpiryTime", settings.Challenge.ChallengesFrequency);
        Keep(new ZVChallengeData
        {
            ChallengeID = Guid.NewGuid().ToString(), ChallengeOwnerUUID = settings.HostUserID, Challenger = settings.HostUserID, ChallengerName = Chance.Pick(settings.HostNames),
            OpponentName = UserData.GetName(), Receivers = [UserData.GetPlayerID()], ChallengerScore = (long)Math.Round(DrawScore(rival._ScoreRange) / 10m) * 10,
            MatchData = match, BetAmount = arena._BetAmount, RewardAmount = arena._WinnerAmount,
            ExpiryTime = minutes, ChallengeExpiryTime = ServerTime.pCurrentTime.AddMinutes(minutes),
        });
    }

    private static int? ChooseStage(List<int> allowed)
    {
        var answered = Preferences.GetInt(TotalHostChallengeMatchesKey, -1);
        if (answered < 0) return 0;
        var choices = answered < 3 ? 1 : answered <= 10 ? 2 : allowed.Count;
        return choices > 0 && choices <= allowed.Count ? allowed[Chance.Range(0, choices)] : null;
    }

    /// <summary>Everybody's first one is alike.</summary>
    private static int DrawScore(IntRange usual)
    {
        if (Preferences.Has(FirstHostChallengeKey)) return usual.GetRandomValue();
        Preferences.Set(FirstHostChallengeKey, 1);
        var ends = GameDataConfig.GetString("FirstHostChallengeScoreRange", "300-400").Split('-');
        return Chance.Inclusive(int.Parse(ends[0], CultureInfo.InvariantCulture), int.Parse(ends[^1], CultureInfo.InvariantCulture));
    }

    private static int GetAverage(string arena, int rounds)
    {
        if (UserData.GetString(PlayerStatsKey) is not { Length: > 0 } text) return 0;
        try
        {
            var latest = (Json.Read<MultiplayerStats>(text)._PrevMatchesScores.GetValueOrDefault(arena) ?? []).TakeLast(rounds).ToArray();
            return latest.Length == 0 ? 0 : latest.Sum() / latest.Length;
        }
        catch (JsonException e)
        {
            ZVDebug.LogException(e);
            return 0;
        }
    }
}
