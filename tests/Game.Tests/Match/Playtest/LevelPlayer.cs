namespace Ostrelle.Game.Tests;

/// <param name="Kicks">After so many he had what the level asks for.</param>
internal readonly record struct LevelWin(int Kicks, int Score, int Balls);

/// <summary>
/// Plays levels with the real kick, keeper and wall. Scores, items and targets are counted by the game's own rules; powerups,
/// patterns to trace and bought kicks are left out.
/// </summary>
internal sealed class LevelPlayer : PlayersTest
{
    /// <summary>The flight and the pause after it, while the clock goes on.</summary>
    private const float SecondsBetweenKicks = 2.3f;

    private const float DuelSeconds = 60;

    private const int WindowWidth = 1280, WindowHeight = 720;

    /// <summary>How near the ball must come to an item.</summary>
    private const float ItemRadius = 0.55f;

    private const float HalfGoal = 3.66f;

    private static readonly Vector2 topCorner = new(3.1f, 2.15f);

    /// <summary>A kick or so many seconds left over add so much to the factor of the last shot.</summary>
    private const int ClimaxFactor = 5;
    private const float SecondsPerFactor = 3;

    private readonly ScoringSystem combo = new();
    private Vector3 aim, lastPlace;

    /// <summary>What a multiplier that the ball has met adds to the combo; the shot itself forgets it with the goal.</summary>
    private int collectedFactor;

    public LevelPlayer(PlayerSkill skill)
    {
        Skill = skill;
        ShippedCareer.Load();
        (Screen.Width, Screen.Height) = (WindowWidth, WindowHeight);
        Prepare();
        // Everybody begins with it, and it is the later choice over his shoes.
        var ball = CatalogueManager.GetDefaultArticleByType(ArticleType.ball);
        Shot.Get<ScenarioLogic>().UseBall(ball._SpeedFactor, ball._CurlAmount);
        // A stroke that goes nowhere or leans too far is drawn once more.
        Shot.Get<FlickInterpreter>().OnFlickRefused.Add(_ => Draw(aim));
    }

    public PlayerSkill Skill { get; set; }

    private static MatchStateData Match => StageManager.matchStateData;

    /// <summary>The games that he wins, of so many.</summary>
    public List<LevelWin> WinGames(int level, int games)
    {
        // Once for all of them: games with neighbouring seeds would begin alike.
        Chance.Seed(level);
        return [.. Enumerable.Range(0, games).Select(_ => Win(level)).OfType<LevelWin>()];
    }

    /// <summary>None if he loses.</summary>
    public LevelWin? Win(int level)
    {
        combo.Init();
        var needed = 0;
        for (var i = 0; i == 0 || QuestManager.Instance.CanStartNextRound(); i++)
        {
            var round = BeginRound(level, i);
            var (kicks, kick) = (CountKicks(round), 0);
            while (kick < kicks && !round.IsRoundCompleted()) Kick(round, kick++);
            if (!round.IsRoundCompleted()) return null;
            needed += kick;
            if (!QuestManager.Instance.CanStartNextRound()) KickForAll(round, kicks - kick);
        }
        return new(needed, QuestManager.Instance.GetTotalScenarioScore(), QuestManager.Instance.GetBallsCollected());
    }

    /// <summary>The goals, points, stars and items of a round that is played to its last kick.</summary>
    public int[] PlayOut(int level, int index)
    {
        combo.Init();
        var round = BeginRound(level, index);
        for (var kick = 0; kick < CountKicks(round); kick++) Kick(round, kick);
        return [Match.goals, QuestManager.Instance.GetScore(), round.pCollecedtStarsCount, round.CollectData.Sum(static item => item.GetCollectCount())];
    }

    /// <summary>His points in the minute of an online match.</summary>
    public int PlayDuel(List<ScenarioData> shots)
    {
        StageManager.CurrentMatchType = MatchData.Type.RealTimeMultiplayer;
        StageManager.matchStateData = new MatchStateData(MatchData.Type.RealTimeMultiplayer);
        combo.Init();
        Shot.Get<ScenarioLogic>().OnFinalScenarioOver();
        var round = new RoundData { _Scenarios = shots };
        for (var (kick, left) = (0, DuelSeconds); left > 0; left -= SecondsBetweenKicks + Skill.SecondsToAim) Kick(round, kick++);
        return Match.matchScoreRecord.scenarioScores.Sum(static shot => shot.score);
    }

    public void BringPowerups() => Bundle.Open(Path.Combine(ShippedData.Files, "powerups.gpak"), out _).Get<SceneObject>("Powerups").Clone();

    /// <summary>The stars of a single shot with a powerup.</summary>
    public int Shoot(ScenarioData shot, Aim aim, PowerupType powerup)
    {
        var behind = Shadow(shot) < 0 ? -1 : 1;
        var side = aim switch
        {
            Aim.PastWall => -behind * Skill.Corner,
            Aim.BehindWall => behind * Skill.Corner,
            Aim.BesideGoal => behind * (HalfGoal + 1),
            _ => 0,
        };
        return Shoot(shot, new Vector3(side, Chance.Range(0.5f, 2.1f), 0), powerup);
    }

    /// <summary>The stars of a single shot toward a point.</summary>
    public int Shoot(ScenarioData shot, Vector3 target, PowerupType powerup = PowerupType.Undefined)
    {
        Shot.data = shot;
        Begin();
        if (powerup != PowerupType.Undefined) PowerupManager.ActivatePowerup(powerup, 0, forceFree: true);
        Draw(target);
        var stars = Play();
        Finger.Release();
        Step(2);
        return stars;
    }

    public enum Aim
    {
        PastWall, BehindWall, AtKeeper, BesideGoal,
    }

    /// <summary>With a keeper who has seen none of his strokes.</summary>
    private RoundData BeginRound(int level, int index)
    {
        Shot.Get<ScenarioLogic>().OnFinalScenarioOver();
        return MatchTest.Play(level, index);
    }

    private int CountKicks(RoundData round) =>
        round.Type == Quest_Type.SHOOT ? round.NumberOfShots : 1 + (int)(round.Timer / (SecondsBetweenKicks + Skill.SecondsToAim));

    /// <summary>The last shot of a level that was won early, at an open goal.</summary>
    private void KickForAll(RoundData round, int kicksLeft)
    {
        if (kicksLeft == 0) return;
        var steps = round.Type == Quest_Type.SHOOT ? kicksLeft : (int)(kicksLeft * (SecondsBetweenKicks + Skill.SecondsToAim) / SecondsPerFactor);
        if (Shoot(PracticeRound.MakeShot(new Vector3(0, 0, -18), difficulty: 0, wall: 0), new Vector3(Skill.Corner, 2.1f, 0)) is > 0 and var zone)
            Match.GoalKickResult(zone, steps * ClimaxFactor);
    }

    private void Kick(RoundData round, int index)
    {
        var shot = round._Scenarios[index % round._Scenarios.Count];
        Shot.data = shot;
        shot.gesture = GesturePattern.None;
        Begin();
        var target = ChooseTarget(round, shot);
        Draw(target);
        (lastPlace, collectedFactor) = (Shot.ball.Transform.Position, 0);
        var zone = Play(() => Collect(round, shot));
        if (zone > 0)
        {
            combo.OnGoal(zone);
            Match.GoalKickResult(zone, combo.pCurrentMultiplier + collectedFactor, bonus: MatchLogic.mScoreBonus);
            MatchLogic.mScoreBonus = 0;
        }
        else
        {
            combo.OnMiss();
            Match.MissedKickResult();
        }
        ScenarioLogic.mScoreMultiplier = 0;
        Match.currentScenario++;
        Finger.Release();
        Step(2);
    }

    private static CollectibleType KindOf(RoundData round, ScenarioData shot, int item) => item switch
    {
        0 => round.CollectData.Count > 0 ? round.CollectData[0]._Type : CollectibleType.NONE,
        1 => CollectibleType.NONE,
        _ => shot._CollectibleData[item]._Type,
    };

    /// <summary>Missing items first; else the upper half of the corner that the wall leaves open, if he sees it.</summary>
    private Vector3 ChooseTarget(RoundData round, ScenarioData shot)
    {
        for (var i = 0; i < shot._CollectibleData.Count; i++)
            if (round.CollectData.Exists(item => item._Type == KindOf(round, shot, i) && item.GetCollectCount() < item._CollectCount))
                return shot._CollectibleData[i]._StartingPosition;
        var open = Shadow(shot) is var shadow && MathF.Abs(shadow) > 0.4f ? -MathF.Sign(shadow) : Chance.Value < 0.5f ? -1 : 1;
        if (Chance.Value < Skill.Oversight) open = -open;
        if (Skill.Insight > 0 && Chance.Value < Skill.Insight) return new Vector3(open * topCorner.X, topCorner.Y, 0);
        return new Vector3(open * Chance.Range(Skill.Corner - 0.8f, Skill.Corner + 0.5f), Chance.Range(1.3f, 2.2f), 0);
    }

    /// <summary>Where the wall hides the goal line, as the mean of all men.</summary>
    private float Shadow(ScenarioData shot)
    {
        if (shot.obstacles.Count == 0) return 0;
        var ball = Shot.ballPlace;
        return shot.obstacles.Average(man => ball.X + (man.position.X - ball.X) * ball.Z / (ball.Z - man.position.Z));
    }

    /// <summary>He rests on the ball before he draws: there he is off by little. A wrist bends the way out, seldom in.</summary>
    private void Draw(Vector3 target)
    {
        aim = target;
        var off = Skill.Scatter / WindowHeight;
        var bend = new Vector2(MathF.Sign(target.X) * Chance.Range(-0.2f, 0.6f) * off / Camera.Main.Aspect, 0);
        DrawByHand(BallOnScreen(Shot) + Beside(off / 4), OnScreen(target) + Beside(off), Chance.Range(12, 24), bend);
    }

    /// <summary>Anywhere on a disc whose radius is a part of the picture's height.</summary>
    private static Vector2 Beside(float radius)
    {
        var (sin, cos) = MathF.SinCos(Chance.Range(0, MathF.Tau));
        return MathF.Sqrt(Chance.Value) * radius * new Vector2(cos / Camera.Main.Aspect, sin);
    }

    private void Collect(RoundData round, ScenarioData shot)
    {
        var place = Shot.ball.Transform.Position;
        for (var i = 0; i < shot._CollectibleData.Count; i++)
        {
            var item = shot._CollectibleData[i]._StartingPosition;
            if (lastPlace.Z >= item.Z || place.Z < item.Z) continue;
            var crossing = Vector3.Lerp(lastPlace, place, (item.Z - lastPlace.Z) / (place.Z - lastPlace.Z));
            if (Vector3.Distance(crossing, item) >= ItemRadius) continue;
            QuestManager.Instance.ItemCollected(null, KindOf(round, shot, i), item, null);
            collectedFactor = Math.Max(collectedFactor, ScenarioLogic.mScoreMultiplier);
        }
        lastPlace = place;
    }
}
