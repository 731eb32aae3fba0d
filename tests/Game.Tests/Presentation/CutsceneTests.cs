/*
 * Runs the shipped cutscenes through CutsceneManager and checks their order, who appears in which
 * shirt, and what the camera shows. StartMovie only begins loading, so the tests step the engine
 * until the film is alive, and often some steps more until the men are dressed. The starts and
 * ends of films are collected in heard. Outfits are built by Wear from a shirt's short name, and
 * ShirtOf reads the same short name back from the scene.
 */
namespace Ostrelle.Game.Tests;

public sealed class CutsceneTests : GameTest
{
    private const string Opening = "cutscenes.gpak/PfPlayer_Cutscene";
    private const string Warmup = "cutscenes.gpak/PfPlayer_Warmup";

    private readonly List<string> heard = [];

    public CutsceneTests()
    {
        ResourceManager.Init();
        GameDataConfig.Init();
        ArticleCatalogue.LoadCatalogues("catalogue.gpak");
        new SceneObject("Content").Add<ContentLoader>(static content =>
            content._skinLoader = Bundle.Open(Path.Combine(ShippedData.Files, Footballer.Bundle), out _).Get<SceneObject>("SkinLoader").Clone().Get<SkinLoader>());
        // Configuration and catalogue load over several frames; Wear looks up articles in the
        // catalogue and can only be used afterwards.
        StepUntil(static () => GameDataConfig.pIsReady && ArticleCatalogue.pIsReady);
        CutsceneManager.OnMovieStart.Add(movie => heard.Add("starts " + movie.GetType().Name));
        // The ending film still counts as the current one while its end is announced, so its name
        // can be noted. With no film at all the entry is just "ends " with nothing behind it.
        CutsceneManager.OnMovieFinished.Add(() => heard.Add("ends " + (CutsceneManager.IsMovieAlive() ? CutsceneManager.mCurrentCutscene.GetType().Name : "")));
    }

    [Fact]
    public void The_opening_leads_to_the_warmup()
    {
        // The parameters are given by position: stage, the player's outfit, what the opponents
        // wear, a further entry, and a count, which is the number of opponents plus one wherever
        // opponents are passed by outfit.
        CutsceneManager.StartMovie(Opening, null, [(int)Stage.National, Wear("Royal"), null, Wear("Night"), 1]);
        StepUntil(static () => CutsceneManager.IsMovieAlive());
        Step(10);
        Assert.Equal("Royal", ShirtOf("Home4"));
        StepSeconds(3.2f);
        // Nobody starts the warmup here: the end of the opening does.
        Assert.Equal(["starts CutsceneMatchStart", "ends CutsceneMatchStart", "starts CutSceneWarmup"], heard);
        // Only one avatar is left, so the opening has taken its people along.
        Assert.Single(Scenes.FindAll<CutSceneAvatar>());
        var flight = CutsceneManager.GetCurrentMovie<CutSceneWarmup>().mCameraController;
        Assert.Equal((int)Stage.National, flight.GetInt("Stages"));
        StepSeconds(2.7f);
        Assert.InRange(flight.NormalizedTime, 0.3f, 0.34f);
        CutsceneManager.StopMovie();
        // StopMovie takes effect with the next step; until then the film still counts as alive.
        Assert.True(CutsceneManager.IsMovieAlive());
        Step();
        Assert.False(CutsceneManager.IsMovieAlive());
        Assert.Equal("ends CutSceneWarmup", heard[^1]);
    }

    [Fact]
    public void The_flight_into_the_stadium_ends_at_the_players()
    {
        CutsceneManager.StartMovie(Warmup, null, [(int)Stage.SnowCliff, Wear("Royal"), null, null, 1]);
        StepUntil(static () => CutsceneManager.IsMovieAlive());
        var film = CutsceneManager.GetCurrentMovie<CutSceneWarmup>();
        var camera = film.GetInChildren<AimedCamera>().Transform;
        film.FlyIn();
        Step();
        // The flight starts more than 45 units before the origin and is to stop between 20 and 18
        // units before it, where the players stand.
        Assert.True(camera.Position.Z < -45);
        StepSeconds(2.5f);
        Assert.InRange(camera.Position.Z, -20, -18);
    }

    /// <summary>On a busy machine it was loaded when the match had begun, and stayed over it.</summary>
    [Fact]
    public void A_cutscene_that_comes_too_late_is_not_shown()
    {
        CutsceneManager.StartMovie(Warmup, null, [(int)Stage.National, Wear("Royal"), null, null, 1]);
        Assert.False(CutsceneManager.IsMovieAlive());
        // The film is still loading when it is cleared. Two hundred steps give it time to arrive,
        // and neither a start nor an end may be heard.
        CutsceneManager.Clear();
        Step(200);
        Assert.Empty(heard);
        // Clearing drops only the request that was pending: the same film can be asked for again
        // and is shown.
        CutsceneManager.StartMovie(Warmup, null, [(int)Stage.National, Wear("Royal"), null, null, 1]);
        StepUntil(static () => CutsceneManager.IsMovieAlive());
        Assert.Equal(["starts CutSceneWarmup"], heard);
    }

    [Fact]
    public void Who_waits_for_a_cutscene_that_cant_be_loaded_goes_on()
    {
        CutsceneManager.StartMovie("cutscenes.gpak/Nowhere", null, null);
        StepUntil(() => heard.Count > 0);
        // The end is announced without a film ever having started, since code that waits for it
        // would otherwise wait forever.
        Assert.Equal(["ends "], heard);
        Assert.Contains(Logged, static entry => entry.Text.Contains("FATAL ERROR!!! Failed to load the Cutscene data, cutscenes.gpak/Nowhere"));
    }

    [Fact]
    public void Without_cutscenes_every_stop_is_an_end()
    {
        CutsceneManager.StopMovie();
        // With cutscenes enabled and none running there is nothing to end. Once they are switched
        // off, the same call announces an end at once, so that the caller can go on.
        Assert.Empty(heard);
        GameDataConfig.SetBool("EnableCutscene", false);
        CutsceneManager.StopMovie();
        Assert.Equal(["ends "], heard);
    }

    /// <summary>
    /// One or two opponents walk out with all three teams in the first one's shirt; only three
    /// bring a team each. The warmup instead shows each opponent in his own shirt, and only as many
    /// places as there are opponents.
    /// </summary>
    [Theory]
    [InlineData("Ember", "Ember Ember Ember", "Ember")]
    [InlineData("Ember Meadow", "Ember Ember Ember", "Ember Meadow")]
    [InlineData("Ember Meadow Night", "Ember Meadow Night", "Ember Meadow Night")]
    public void Opponents_bring_their_teams(string shirts, string teams, string players)
    {
        var outfits = Array.ConvertAll(shirts.Split(' '), Wear);
        object[] parameters = [(int)Stage.Street, Wear("Royal"), outfits, null, outfits.Length + 1];
        CutsceneManager.StartMovie(Opening, null, parameters);
        StepUntil(static () => CutsceneManager.IsMovieAlive());
        Step(10);
        Assert.Equal(teams.Split(' '), new[] { "First1", "Second1", "Third4" }.Select(ShirtOf));
        // Started while the opening is still running, the warmup takes its place.
        CutsceneManager.StartMovie(Warmup, null, parameters);
        Step(10);
        var film = CutsceneManager.GetCurrentMovie<CutSceneWarmup>();
        // The flight knows two settings here: 2 for a single opponent, and 4 for two as well as
        // for three.
        Assert.Equal(outfits.Length > 1 ? 4 : 2, film.mCameraController.GetInt("Players"));
        Transform[] places = [film._Opponents1, film._Opponents2, film._Opponents3];
        Assert.Equal(players.Split(' '), places.Where(static place => place.Object.Active).Select(static place => ShirtOf(place.Object)));
        var clips = Scenes.FindAll<CutScenePlayer>().Select(static man => man._Animation.States.First(static state => state.Enabled).Name);
        // One opponent makes two different clips and three make four, so the men do not all move
        // alike.
        Assert.Equal(outfits.Length + 1, clips.Distinct().Count());
    }

    [Fact]
    public void Opponents_without_names_walk_out_in_what_their_wall_wears()
    {
        var cloth = Bundle.Open(Path.Combine(ShippedData.Files, "defaultavataritems.gpak"), out _).Get<Material>("Harbour_Shirt_01");
        // The third parameter may also be the outfit of a wall. Its shirt is a plain material,
        // whose name ShirtOf shortens to Harbour.
        var wall = new SceneObject("Outfit").Add<DefenderOutfit>(outfit => outfit.shirt = [cloth]);
        CutsceneManager.StartMovie(Opening, null, [(int)Stage.Street, Wear("Royal"), wall, null, 1]);
        StepUntil(static () => CutsceneManager.IsMovieAlive());
        Step(10);
        Assert.Equal(["Royal", "Harbour", "Harbour"], new[] { "Home4", "First1", "Second1" }.Select(ShirtOf));
    }

    /// <summary>The headline fills a strip below the upper edge.</summary>
    [Theory]
    [InlineData(1280, 720)]
    [InlineData(620, 1100)]
    public void A_lost_match_shows_loser_and_winner_below_its_headline(int width, int height)
    {
        (Screen.Width, Screen.Height) = (width, height);
        var avatars = Bundle.Open(Path.Combine(ShippedData.Files, Footballer.Bundle), out _).Get<SceneObject>("Challenger");
        PrototypeChallenger[] opponents = [avatars.Clone().Get<PrototypeChallenger>()];
        // This film takes challengers that already stand in the scene, where the others take
        // outfits.
        CutsceneManager.StartMovie("cutscenes.gpak/PfCutScenePostMatch", null, [(int)Stage.National, avatars.Clone().Get<PrototypeChallenger>(), opponents, null]);
        StepUntil(static () => CutsceneManager.IsMovieAlive());
        var film = CutsceneManager.GetCurrentMovie<CutscenePostMatch>();
        var camera = film.GetInChildren<Camera>();
        // Looks every 0.4 s, because the camera moves and each moment has to keep both men in the
        // picture.
        for (var time = 0f; time < 2.8f; time += 0.4f)
        {
            StepSeconds(0.4f);
            foreach (var place in (Transform[])[film._LocalPlayerPos, film._OpponentsPlayerPos[0]])
            {
                // A point 1.85 above a man's place stands for his head.
                var head = camera.WorldToViewport(place.Position + new Vector3(0, 1.85f, 0));
                Assert.InRange(head.X, 0.15f, 0.88f);
                // The viewport runs from 0 at the bottom to 1 at the top, so 0.76 leaves about the
                // upper quarter to the headline.
                Assert.InRange(head.Y, 0.4f, 0.76f);
            }
        }
    }

    /// <summary>The film ends on the winner's face.</summary>
    [Theory]
    [InlineData(PositionMode.PostChallenge, "Joy")]
    [InlineData(PositionMode.FailChallenge, "Sad")]
    public void An_opponents_face_shows_how_the_match_has_ended(PositionMode result, string expression)
    {
        var opponent = Bundle.Open(Path.Combine(ShippedData.Files, Footballer.Bundle), out _).Get<SceneObject>("Challenger").Clone().Get<PrototypeChallenger>();
        opponent.LoadOutfit(Wear("Night"));
        // The face comes with the outfit, so the mode is set only when that is ready.
        StepUntil(() => opponent.pIsOutfitReady);
        opponent.SetPositionMode(result);
        StepSeconds(1.5f);
        var head = Footballer.RendererOf(opponent.Object, Footballer.Skin);
        // The shape is found by its name, as its index depends on the mesh. After 1.5 s its weight
        // must be at least 80 of 100.
        Assert.InRange(head.GetShape(Array.FindIndex(head.Mesh.Shapes, shape => shape.Name == expression)), 80, 100);
    }

    /// <summary>
    /// Makes an outfit from a short name: Royal becomes the article Royal_Shirt_01. The face is the
    /// catalogue's default.
    /// </summary>
    private static OutfitData Wear(string shirt) => new()
    {
        shirt = (Shirt)CatalogueManager.GetArticleByID(ArticleType.shirt, shirt + "_Shirt_01"),
        Face = (Face)CatalogueManager.GetDefaultArticleByType(ArticleType.face),
    };

    private static string ShirtOf(string place) => ShirtOf(Scenes.Find(place));

    /// <summary>
    /// Cuts off the ending that Wear adds, so that results compare directly with the names put in.
    /// </summary>
    private static string ShirtOf(SceneObject place) => place.FindDeep(Footballer.Shirt).Get<SkinnedRenderer>().SharedMaterial.Name.Replace("_Shirt_01", "");

    private static void StepUntil(Func<bool> isTrue)
    {
        // The condition is asked before each step, so one that already holds costs no frame. After
        // 200 steps the loop gives up and the assertion fails the test instead of letting it hang.
        for (var frame = 0; frame < 200 && !isTrue(); frame++) Step();
        Assert.True(isTrue());
    }
}
