/*
 * Runs a timed duel on the practice pitch and keeps its clock. PracticeKeys hands over the round,
 * and once "MultiplayerData.xml" has settled, Begin takes the first tier's time and draws a bot
 * from it. From then on each frame moves the clock, the bot and the labels, while the player's
 * shots come in through the round's OnOver. End settles the result, and Leave gives the round its
 * own pauses back.
 */
namespace Ostrelle.Game;

/// <summary>On the practice pitch, for developers: a duel against a <see cref="MultiplayerBot"/>, who needs neither network nor service.</summary>
public sealed class BotDuel : ZVUI
{
    /// <summary>Who is faster gets more shots.</summary>
    private const float ShotPause = 0.8f;

    /// <summary>Seconds in which one sees how it has ended.</summary>
    private const float ResultTime = 4;

    public SceneObject _Cards;

    /// <summary>The player's own first.</summary>
    public List<UITurnPlayer> _Players = [];
    public Label _Seconds;
    public Label _Result;

    private PracticeRound round;

    /// <summary>Those of the round without a duel.</summary>
    private (float Goal, float Miss) pauses;
    private MultiplayerBot bot;
    private MultiplayerScoreCard own;
    private MultiplayerTier arena;
    /// <summary>
    /// Seconds to play, and the only sign that a duel is running: Begin sets it, OnFrame counts it
    /// down.
    /// </summary>
    private float left;

    [Runtime] public bool IsRunning => left > 0;

    protected override void OnWake()
    {
        base.OnWake();
        _Cards.SetActive(false);
        PracticeKeys.OnDuel.Add(this, Prepare);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!IsRunning) return;
        left -= Clock.Delta;
        bot.OnUpdate();
        // After the bot's move and before End, so that a shot in the last frame still shows.
        ShowScores();
        if (left <= 0) End();
    }

    private void Prepare(PracticeRound inRound)
    {
        if (IsRunning) return;
        // Read for the first duel only: a second one that begins before Leave would find ShotPause
        // here and keep it as the round's own.
        if (!round) pauses = (inRound.goalPause, inRound.missPause);
        round = inRound;
        if (MultiplayerData.File.IsSettled) Begin();
        else
        {
            MultiplayerData.File.OnSettled.AddForNext(Begin);
            MultiplayerData.File.Load();
        }
    }

    private void Begin()
    {
        // The load may end when this screen is gone, or bring no record or no tier; then no duel
        // begins.
        if (!this || MultiplayerData.File.Record is not { _Tier: [var first, ..] } data) return;
        arena = first;
        bot = new MultiplayerBot(Chance.Pick(arena._BotProfileData), null, data._BotsCoinsRange);
        own = new MultiplayerScoreCard { _Name = Localization.Get("you") };
        left = arena._Duration;
        (round.goalPause, round.missPause) = (ShotPause, ShotPause);
        round.OnOver.AddOnce(CountShot);
        round.Next();
        bot.StartMatch();
        _Cards.SetActive(true);
        _Result.Text = "";
    }

    private void CountShot(PracticeRound inRound)
    {
        // Stars is the index into the bot's own table, so both are paid by the same values.
        if (IsRunning) own.Count(bot.mScoringValues[round.shot.Stars]);
    }

    private void ShowScores()
    {
        _Players[0].Show(own._Name, own._Score, own._Score > bot.pScoreCard._Score);
        _Players[1].Show(bot.pScoreCard._Name, bot.pScoreCard._Score, bot.pScoreCard._Score > own._Score);
        // Rounded up: 0.4 seconds still show as 1, and 0 appears only when time is up.
        _Seconds.Text = Localization.Number((int)MathF.Ceiling(Math.Max(left, 0)));
    }

    private void End()
    {
        // The result is the bot's: at 300 to 250 for the player his card says Lost, while the
        // label takes "youWin".
        var (result, text) = own._Score.CompareTo(bot.pScoreCard._Score) switch
        {
            > 0 => (MultiplayerMatchResult.Lost, "youWin"),
            < 0 => (MultiplayerMatchResult.Won, "you_lose"),
            _ => (MultiplayerMatchResult.Tie, "matchDraw"),
        };
        bot.EndMatch(result, result == MultiplayerMatchResult.Won ? arena._Reward : 0);
        _Result.Key = text;
        Delay(Leave, ResultTime);
    }

    /// <summary>The pitch is as before, unless the next duel has begun.</summary>
    private void Leave()
    {
        if (IsRunning) return;
        _Cards.SetActive(false);
        (round.goalPause, round.missPause) = pauses;
    }
}
