/*
 * Stages one moment of a career match over the stadium, picked by the last word of the scene's
 * name. Build makes the scene and hands the moment to its director. Play then loads the game's
 * data, sets up a level, clones the match screens and, a frame later, lets Act bring them to that
 * moment. The order matters: the screens are wired to managers that BeginLevel creates, and Find
 * searches beneath the root that Open makes. Shoot feeds kicks into static events and the static
 * match state, from which the score comes.
 */
using System.Collections;
using System.Numerics;

namespace Ostrelle.Desktop;

/// <summary>
/// The screens of a match over a free kick in the stadium, in the middle of a level: "match-goal", "match-passed" (with nothing of what hangs there), "match-miss",
/// "match-fire" (a powerup), "match-time" (against the clock), "match-combo", "match-max" (no more of it can be had), "match-target", "match-round",
/// "match-bonus", "match-count", "match-over" (the time is up), "match-pause", "match-won", "match-perfect"
/// (with all three balls), "match-kicks" (more kicks are offered), "match-step" (the same for a second round), "match-lost",
/// "match-rounds" (lost, with several rounds).
/// </summary>
internal static class MatchScreensScene
{
    public static SceneObject Build(string name)
    {
        // The four moments after the match take the stadium with "-empty" at the end: "match-won"
        // opens "stadium-national-kick-empty", "match-goal" opens "stadium-national-kick".
        var scene = StadiumScene.Build("stadium-national-kick" + (name is "match-won" or "match-perfect" or "match-lost" or "match-rounds" ? "-empty" : ""));
        // "match-goal" becomes "goal", the word that BeginLevel and Act compare with. A word
        // without a case in Act gets the opening kicks and nothing else.
        new SceneObject("Director", scene).Add<Director>(d => d.Moment = name.Split('-')[^1]);
        return scene;
    }

    private sealed class Director : Component
    {
        /// <summary>A level with goals, score and stars to reach.</summary>
        private static readonly QuestSagaRoundData asked = new()
        {
            _Type = Quest_Type.SHOOT, _NumberOfShots = 8, _Goals = 5, _Score = 400, _CollectStarsCount = 12,
        };

        public string Moment { get; set; } = "";

        /// <summary>
        /// Null until Open has run, so Find must not be called before that.
        /// </summary>
        private SceneObject screens = null!;

        protected override void OnBegin() => StartRoutine(Play());

        private IEnumerator Play()
        {
            yield return ScreenStage.Load();
            ScreenStage.AddSkins(Object.Parent);
            ScoringSystem.LoadScoreSetup();
            BeginLevel();
            Open();
            // The cloned screens get a frame to begin before Act drives them.
            yield return null;
            Act();
        }

        /// <summary>
        /// Builds the level from the inside out: the asked goals go into a round, the rounds into a
        /// quest, and the quest into the match that the stage manager gets.
        /// </summary>
        private void BeginLevel()
        {
            var isTimed = Moment == "time";
            // Against the clock, the shared level is changed in place before the round takes it
            // up: its type and its timer of 60 are replaced, while goals, score and stars stay as
            // they are.
            if (isTimed) (asked._Type, asked._Timer) = (Quest_Type.TIMER, 60);
            // Eight scenarios go with the _NumberOfShots of 8 above; change both together.
            var round = new RoundData { pScenariosData = [.. Enumerable.Range(0, 8).Select(static _ => new ScenarioData())] };
            round.SetRoudData(new QuestRoundData { _SagaRound = [asked], _EnergyData = new() { _LivesDeduction = 4 } });
            // "round" and "bonus" need more than one round and list the same object twice. "step"
            // and "rounds" put the open round between two that count as played.
            var quest = new ZVQuestData
            {
                _RoundData = Moment switch
                {
                    "round" or "bonus" => [round, round],
                    "step" or "rounds" => [MakeWonRound(), round, MakeWonRound()],
                    _ => [round],
                }
            };
            // Index 1 is the middle one of the three rounds, the one that is still open.
            if (Moment is "step" or "rounds") StageManager.pCurrentRound = 1;
            quest.SetXMLQuestData(new ZVQuest { _BallRange = [150, 400, 800] });
            StageManager.CurrentMatchType = MatchData.Type.Career;
            new SceneObject("StageManager", Object).Add<StageManager>(s => s._NumStages = 0)
                .SetMatches(Stage.Street, [new MatchData { _QuestData = quest }]);
            new SceneObject("QuestManager", Object).Add<QuestManager>();
            StageManager.matchStateData = new MatchStateData(MatchData.Type.Career);
        }

        /// <summary>
        /// Makes a round that has been played: three goals are asked, and three equal score records
        /// stand in Played. Each call gives a new object, so the first and the third round share
        /// nothing.
        /// </summary>
        private static RoundData MakeWonRound()
        {
            var round = new RoundData();
            round.SetRoudData(new QuestRoundData { _SagaRound = [new() { _Type = Quest_Type.TIMER, _Timer = 60, _Goals = 3 }] });
            round.Played = new() { scenarioScores = [.. Enumerable.Repeat(new ScenarioScoreRecord(2, 1, 0), 3)] };
            return round;
        }

        /// <summary>
        /// Clones those objects of the pack that have a GuiPanel of their own, then links the HUD
        /// with the pause menu and the quest manager. The cloning has to come first, since Find
        /// looks among the clones.
        /// </summary>
        private void Open()
        {
            screens = ScreenStage.AddRoot(Object.Parent!);
            foreach (var screen in FigureScene.Open("match.gpak").GetAll<SceneObject>())
                if (screen.Get<GuiPanel>()) screen.Clone(screens);
            var hud = Find<Hud>();
            hud._PauseMenu = Find<PauseMenu>();
            // The quest manager gets its objective display before it updates the quest list.
            QuestManager.Instance._UiTargetObjective = hud._TargetObjective;
            QuestManager.Instance.UpdateCurrentQuestList();
            hud.Show(false);
        }

        private void Act()
        {
            var hud = Find<Hud>();
            // Each moment starts from goals in zones 2, 3 and 1 with a miss before the last: four
            // of the eight kicks, three of the five goals asked, and 2 + 3 + 0 + 1 = 6 raised
            // through OnStarsCollected against the 12 asked.
            foreach (var zone in new[] { 2, 3, 0, 1 }) Shoot(zone);
            switch (Moment)
            {
                case "goal":
                    Shoot(3);
                    // Together with the kick above this makes five goals, as many as the level
                    // asks. It goes straight to the match state because Shoot passes on nothing
                    // but the zone.
                    StageManager.matchStateData.GoalKickResult(3, 2, new Vector2(2.6f, 1.9f));
                    hud.shotFeedBackPanel.HandleOnGoal();
                    break;
                case "passed":
                    Shoot(3);
                    StageManager.matchStateData.GoalKickResult(3, 5);
                    hud.shotFeedBackPanel.HandleOnGoal();
                    hud.shotFeedBackPanel.Remind("goal_without_item");
                    break;
                case "miss":
                    // The panel alone is told of this miss; the match state stays at the four
                    // opening kicks.
                    hud.shotFeedBackPanel.HandleOnMiss();
                    hud.shotFeedBackPanel.Explain("miss_blocked");
                    break;
                case "fire": PowerupManager.OnPowerupActivated.Raise(PowerupType.FireBall); break;
                case "time": QuestTimer.OnTimerUpdate.Raise(8.4f, 0, false, true); break;
                case "combo":
                    StageManager.matchStateData.GoalKickResult(3, 3);
                    // The HUD takes the multiplier from the scoring system it is handed, so a new
                    // one with the wanted numbers does, here 3 with 3.6 in progress.
                    hud.OnPlayerShotCompleted(new ScoringSystem { pCurrentMultiplier = 3, pMultiplierInProgress = 3.6f }, isGoal: true);
                    hud.mulliganPanel.AnimateMulliganIn();
                    break;
                case "max": hud.OnPlayerShotCompleted(new ScoringSystem { pCurrentMultiplier = 4, pMultiplierInProgress = 5 }, isGoal: true); break;
                case "target": Find<UiObjectivePanel>().Show(true); break;
                case "round": Find<BonusPopUp>().ShowRoundBegins(); break;
                case "bonus": Find<BonusPopUp>().Show(true); break;
                case "count": Find<CountDown>().ShowCountDown(); break;
                case "over": Find<CountDown>().ShowTimesUp(); break;
                case "pause": Find<PauseMenu>().Show(true); break;
                case "kicks": Find<OutOfKicksPanel>().Show(true); break;
                case "step": Find<UiRoundFail>().Show(true); break;
                case "lost" or "rounds":
                    // The HUD goes before the panel opens; from here on neither the variable nor
                    // Find can be used for it.
                    hud.Object.DestroyNow();
                    MakeFootballer().SitFor(FigureScene.Open("match.gpak").Get<SceneObject>("Loser")!.Clone(Object.Parent), PositionMode.FailMatch);
                    // Picked by its type, since Find would otherwise take the first panel of this
                    // class.
                    Find<PostMatchFailPanel>(static panel => panel._Type == PostMatchFailPanel.FailPanelType.LevelFail).Show(true);
                    break;
                case "won" or "perfect": Win(Moment == "perfect"); break;
            }
        }

        /// <summary>
        /// Runs up a score, leaves the records of a won match behind and enters the state that
        /// follows it. The score has to be complete before it is copied into the career progress
        /// below.
        /// </summary>
        private void Win(bool hasAllBalls)
        {
            // With the four opening kicks this makes 12 kicks and 11 goals, or 29 kicks and 28
            // goals for all three balls.
            for (var i = 0; i < (hasAllBalls ? 25 : 8); i++) Shoot(3);
            Find<Hud>().Object.DestroyNow();
            PlayerIOManager.UserData.pCareerProgress.Insert(0, new MatchInfo { highScore = (uint)StageManager.matchStateData.matchScoreRecord.Score });
            (StageManager.oldMatchBalls, StageManager.newMatchBalls) = ([false, false, false], [1, 0, 0]);
            if (hasAllBalls) StageManager.newMatchBalls = [1, 1, 1];
            QuestManager.Instance.GetRewards().Add(new(ItemListType.CASH, 5));
            MakeFootballer();
            var states = new SceneObject("States", Object.Parent);
            // The machine does not start by itself, because the logic for its second state is
            // added only afterwards.
            var machine = states.Add<GraskFSM>(static fsm => (fsm.autoInit, fsm._states) = (false, [new("Start", 0), new(States.PostMatch, 1)]));
            new SceneObject("PostMatchLogic", states).Add<PostMatchLogic>(logic =>
                (logic.stateID, logic.postMatchPanel, logic.portraitCam) = (States.PostMatch, Find<PostMatchPanel>(), FigureScene.Open("match.gpak").Get<SceneObject>("Winner")!.Clone(states)));
            // Comes last: by now the logic has its state, its panel and the cloned portrait
            // camera.
            machine.ChangeState(States.PostMatch);
        }

        /// <summary>Without a face of his own he would neither laugh nor grieve.</summary>
        private PlayerModelAligner MakeFootballer()
        {
            var player = FigureScene.Open(Footballer.Bundle).Get<SceneObject>("Avatar")!.Clone(Object.Parent).Get<PlayerModelAligner>()!;
            var mannequin = player.Get<Mannequin>()!;
            foreach (var (type, id) in new[] { (ArticleType.skin, "skinMedium"), (ArticleType.face, "Enzo"), (ArticleType.hair, "Quiff") })
                mannequin[type] = CatalogueManager.GetArticleList(type).Find(article => article.ID == id);
            return player;
        }

        /// <summary>
        /// Plays one kick without a ball. Zone 0 is a miss; it still raises both events, the second
        /// with 0, before the miss is recorded.
        /// </summary>
        private static void Shoot(int zone)
        {
            ScenarioLogic.OnKick.Raise();
            Goal.OnStarsCollected.Raise(zone);
            if (zone > 0) StageManager.matchStateData.GoalKickResult(zone);
            else StageManager.matchStateData.MissedKickResult();
        }

        /// <summary>
        /// Inactive screens are searched too. Without a condition the first match is taken; if
        /// there is none, the result is null despite the return type, and the caller fails on its
        /// first use.
        /// </summary>
        private T Find<T>(Predicate<T>? match = null) where T : Component => screens.GetAllInChildren<T>(includeInactive: true).Find(match ?? (static _ => true))!;
    }
}
