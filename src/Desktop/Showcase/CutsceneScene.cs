/*
 * Plays a cut-scene on its own, without the match that normally leads to it. Build reads the city
 * from the words of the name and puts stadium, skins and a Director into the scene. The Director
 * starts the loading of data, outfits and catalogue, and its routine waits for all three. It then
 * either shows a result, through ShowResult, or starts the opening or the warm-up with invented
 * players.
 */
using System.Collections;

namespace Ostrelle.Desktop;

/// <summary>
/// Cut-scenes in a stadium: "cutscene" for the way from the opening to the warm-up. More words of the name choose the
/// city, the warm-up or the result alone ("warmup", "won", "lost"), the number of players, the opening's second film
/// ("b") and the flight that comes with an online match's count-down ("flight").
/// </summary>
internal static class CutsceneScene
{
    public static SceneObject Build(string name)
    {
        var words = name.Split('-');
        var scene = SceneObject.Template(name);
        // Words are compared with the lower-case names of the stages. If several match, the first
        // in the enum's order counts; if none does, it is National.
        var city = Enum.GetNames<Stage>().FirstOrDefault(s => words.Contains(s.ToLowerInvariant())) ?? nameof(Stage.National);
        FigureScene.Open(city.ToLowerInvariant() + ".gpak").Get<SceneObject>(city)!.CloneAsleep().SetParent(scene, keepWorldPose: false);
        var skins = FigureScene.Open(Footballer.Bundle).Get<SceneObject>("SkinLoader")!.CloneAsleep();
        skins.SetParent(scene);
        // The loader gets its skin loader while the scene is put together, before the Director
        // begins to load anything.
        new SceneObject("Content", scene).Add<ContentLoader>(c => c._skinLoader = skins.Get<SkinLoader>()!);
        new SceneObject("Director", scene).Add<Director>(d => (d.Words, d.City) = (words, Enum.Parse<Stage>(city)));
        return scene;
    }

    private sealed class Director : Component
    {
        public string[] Words = [];
        public Stage City;

        protected override void OnBegin()
        {
            Transfer.ReadsInPlace = true;
            ResourceManager.Init();
            GameDataConfig.Init();
            ArticleCatalogue.LoadCatalogues("catalogue.gpak");
            StartRoutine(Run());
        }

        private IEnumerator Run()
        {
            yield return Wait.Until(static () => ResourceManager.pIsReady && ArticleCatalogue.pIsReady && GameDataConfig.pIsReady);
            // Words that are no number count as 0, so "cutscene-won-3" gives 3 and plain
            // "cutscene" gives 0. Split returns at least one word, so Max has something to work
            // on.
            var count = Words.Select(static w => int.TryParse(w, out var n) ? n : 0).Max();
            // A fixed seed makes the random choices repeat, so that two runs can be compared.
            Chance.Seed(7);
            if (Words.Contains("won") || Words.Contains("lost"))
            {
                ShowResult(count, Words.Contains("won"));
                yield break;
            }
            // The count includes the player himself: 4 takes all three shirts, while 1 or 0 takes
            // none, as Take accepts a negative number.
            OutfitData[] opponents = [.. new[] { "Ember_Shirt_01", "Meadow_Shirt_01", "Night_Shirt_01" }.Take(count - 1).Select(FigureScene.Wear)];
            var film = Words.Contains("warmup") ? "PfPlayer_Warmup" : "PfPlayer_Cutscene";
            // Registered before the film starts, so that its start isn't missed. Each test of the
            // type picks out the one film that its word is for.
            CutsceneManager.OnMovieStart.Add(this, scene =>
            {
                if (scene is CutsceneMatchStart opening) opening.mCameraController.Set(CutsceneMatchStart.ANIM_PARAM_TYPE, Words.Contains("b") ? 1 : 0);
                if (scene is CutSceneWarmup warmUp && Words.Contains("flight")) warmUp.FlyIn();
            });
            // The values travel as a list of mixed types, so the compiler checks neither their
            // order nor their types against what the film expects.
            CutsceneManager.StartMovie("cutscenes.gpak/" + film, null, [(int)City, FigureScene.Wear("Royal_Shirt_01"), opponents, FigureScene.Wear("Keeper_Shirt"), Math.Max(count, 1)]);
        }

        private void ShowResult(int count, bool hasWon)
        {
            var winner = new SceneObject("Winner", Object).Add<Winner>();
            // "0" is the id that the loop below gives to the first opponent, so for "lost" the
            // winner is one of those on show from two players on.
            winner.UserID = hasWon ? "me" : "0";
            winner.IsMe = hasWon;
            var mannequin = new SceneObject("Opponents", Object).Add<ChallengerMannequin>(static m => m._ChallengerTemplate = Opponent());
            var player = Opponent().Clone().Get<PrototypeChallenger>()!;
            player.LoadOutfit(FigureScene.Wear("Royal_Shirt_01"));
            // Starts at 1 because the player himself is counted. The three shirts are enough for
            // four players at most.
            for (var i = 1; i < count; i++)
            {
                var id = (i - 1).ToString();
                mannequin.CreateNewChallenger(id);
                mannequin.LoadChallengerOutfit(id, FigureScene.Wear(new[] { "Ember_Shirt_01", "Meadow_Shirt_01", "Night_Shirt_01" }[i - 1]), static _ => { });
            }
            CutsceneManager.StartMovie("cutscenes.gpak/PfCutScenePostMatch", null, [(int)City, player, mannequin.GetAllChallenger().ToArray(), winner]);
        }

        private static SceneObject Opponent() => FigureScene.Open(Footballer.Bundle).Get<SceneObject>("Challenger")!;
    }

    /// <summary>The best of an online match that never was.</summary>
    private sealed class Winner : KOTournamentPlayer
    {
        public bool IsMe;

        public override bool IsLocal => IsMe;

        /// <summary>No room keeps it.</summary>
        public override string UserID { get; set; } = "";
    }
}
