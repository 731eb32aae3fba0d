using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// What the stands let themselves hear about each shot, on top of their murmur: a drum while the player aims, the breath
/// that they draw as the ball flies, and a word of their own for each end. When things go well a stand sings.
/// </summary>
public sealed class CrowdVoice : Component
{
    private const string Drum = "Crowd_Drum";
    internal const string ClapIn = "Crowd_ClapIn";
    private const string Breath = "Crowd_Breath";

    /// <summary>Seconds of aiming until the drum sets in.</summary>
    private const float DrumDelay = 0.8f;

    /// <summary>In the fanfare.</summary>
    private const float LastChord = 0.9f;

    /// <summary>So many goals in a row make a stand sing.</summary>
    private const int SongStreak = 2;

    /// <summary>The middles of the stands: left and right of the pitch, and behind the goal.</summary>
    private static readonly Vector3[] stands = [new(-36, 6, -24), new(36, 6, -24), new(8, 7, 16)];

    private static readonly string[] cheers = ["Crowd_Cheer_3", "Crowd_Cheer_4", "Crowd_Cheer_5"];
    private static readonly string[] songs = ["Chant_Ole", "Chant_Drums", "Chant_Hey"];

    private SoundSource tension;
    private Routine drumming;
    private int streak;

    /// <summary>Leaving a match stops all effects, and the pool may have lent the source to another sound.</summary>
    private bool IsDrumming => tension && tension.Clip && tension.Clip.Name is Drum or ClapIn;

    /// <param name="strength">From 1; more than there are cheers sounds like the loudest.</param>
    internal static void Cheer(int strength) => AudioController.PlaySFX(cheers[Math.Min(strength, cheers.Length) - 1]);

    /// <summary>For what a whole city or cup was played for: the stands fall in with the fanfare's last chord.</summary>
    internal static void Celebrate()
    {
        AudioController.PlaySFX(Sounds.Win);
        AudioController.PlaySFX(cheers[^1], delay: LastChord);
    }

    protected override void OnBegin()
    {
        ScenarioLogic.OnAcceptingSwipes.Add(HandleOnAcceptingSwipes);
        ScenarioLogic.OnKick.Add(HandleOnKick);
        Goal.OnEnd.Add(HandleOnShotEnd);
        Goal.OnCheer.Add(HandleOnCheer);
    }

    /// <summary>Whoever pauses wants quiet; the beat goes on with the shot.</summary>
    protected override void OnFrame()
    {
        if (!IsDrumming) return;
        if (PauseManager.PauseCallCount > 0) tension.Pause();
        else tension.Resume();
    }

    private void HandleOnAcceptingSwipes(bool isOpen)
    {
        StopRoutine(drumming);
        if (isOpen) drumming = StartRoutine(Beat());
        else EndTension();
    }

    private IEnumerator Beat()
    {
        yield return Wait.Seconds(DrumDelay);
        tension = AudioController.PlaySFX(CrowdMood.IsLastKick ? ClapIn : Drum, loop: true);
    }

    private void HandleOnKick()
    {
        StopRoutine(drumming);
        AudioController.PlaySFX(Breath);
        EndTension();
    }

    private void EndTension()
    {
        if (IsDrumming) AudioController.Stop(tension);
        tension = null;
    }

    private void HandleOnShotEnd(ShotEnd end)
    {
        if (end != ShotEnd.Goal) streak = 0;
        AudioController.PlaySFX(end switch
        {
            ShotEnd.Post => "Crowd_Gasp",
            ShotEnd.Saved => "Crowd_Saved",
            _ => "",
        });
    }

    private void HandleOnCheer()
    {
        Cheer(++streak);
        if (streak >= SongStreak && !Array.Exists(songs, AudioController.IsPlayingSound)) SingFrom(Chance.Pick(stands), Chance.Pick(songs));
    }

    /// <summary>It begins somewhere, once the roar has passed.</summary>
    private static void SingFrom(Vector3 stand, string song)
    {
        var source = AudioController.PlaySFX(song, delay: 1.8f);
        if (!source) return;
        source.Transform.Position = stand;
        (source.SpatialBlend, source.MinDistance, source.MaxDistance) = (0.85f, 30, 160);
    }
}
