/*
 * Builds a small sound bundle, starts the audio service on it and waits until it is ready, before
 * each test of a derived class. The numbers beside the clip names are lengths in seconds, on which
 * those tests base their timing.
 */
namespace Ostrelle.Game.Tests;

/// <summary>The audio service with a few clips, ready to play.</summary>
public abstract class AudioTest : GameTest
{
    private readonly TemporaryData data;

    protected AudioTest()
    {
        data = new TemporaryData();
        data.AddManifest(("sounds.gpak", "1", []), ("resources.gpak", "2", [])).AddBundle("resources.gpak")
            .AddSounds(("Kick", 0.5f), ("Cheer", 2), ("Intro", 1), ("Loop", 1), ("Step", 0.2f), ("Env_National", 1), ("NationalMulligan", 1), ("Pitch4Intro", 1), ("Pitch4Loop", 1),
                ("Chant_Ole", 1), ("Chant_Drums", 1), ("Chant_Hey", 1), ("Crowd_Drum", 1));
        ResourceManager.Init();
        new SceneObject("Audio").Add<AudioController>();
        Step(5);
        Start();
        // Messages from starting up are dropped, so that a test can count its own.
        Logged.Clear();
    }

    protected static void Start()
    {
        // Can be called again within a test to have the service read its settings anew.
        AudioController.Init();
        Step(5);
        Assert.True(AudioController.pIsReady);
    }

    public override void Dispose()
    {
        data.Dispose();
        base.Dispose();
    }
}
