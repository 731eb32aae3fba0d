/*
 * Sets up the endless practice once the bundle with the players has loaded. Open builds the pitch
 * and its round, then ties the finger's trail, the keys and the hud to that round, and last adds
 * the camera flight and the crowd. The hud must be assigned before the bundle arrives, since Open
 * uses it.
 */
namespace Ostrelle.Game;

/// <summary>Free kicks without end, straight from the main menu. The scene waits until the players have come.</summary>
public sealed class PracticeGround : WaitList
{
    /// <summary>Green, whatever the city says: the kicker wears red here.</summary>
    private static readonly OutfitData keeperOutfit =
        new() { shirt = new Shirt { ID = "Keeper_Shirt" }, shorts = new Shorts { ID = "Keeper_Shorts" }, socks = new Socks { ID = "Keeper_Socks" } };

    public PracticeHud hud;

    protected override void OnWake() => ResourceManager.Load<Bundle>(Footballer.Bundle, OnPlayersLoaded);

    private void OnPlayersLoaded(Bundle players)
    {
        if (players) Open(players);
        // Also set when the bundle failed to load, so that the wait ends in either case; there is
        // then no round.
        _IsReady = true;
    }

    private void Open(Bundle players)
    {
        var round = Object.Add<PracticeRound>(r => r.shot = PracticePitch.Build(20, 0, players));
        round.shot.keeper.goalieBody.UpdateOutfit(keeperOutfit);
        new SceneObject("Finger").Add<FingerTrail>().Show(players.Get<Material>("powerups.gpak/Streak"));
        Object.Add<PracticeKeys>(k => (k.round, k.hud) = (round, hud));
        hud.Follow(round);
        // PracticePitch puts the shot on the same object as its logic, so it can be asked for
        // here.
        var logic = round.shot.Get<ScenarioLogic>();
        PracticePitch.AddFlight(logic.cam);
        StageManager.shouldIntroduceStage = true;
        var crowd = logic.matchCrowdAudio = Object.Add<CrowdAudioController>();
        crowd.Initialize(new MatchData { stage = StageManager.currentStage });
        ResourceManager.OnLoadLevelRequested.Add(this, _ => crowd.DeInit());
    }
}
