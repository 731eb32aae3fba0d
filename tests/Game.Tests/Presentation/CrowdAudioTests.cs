/*
 * Checks how CrowdAudioController shapes the stadium's sound: pitch and silence around a kick,
 * songs, goal lines, excitement and the end of a match. The constructor initializes a National
 * match, which starts the looping Env_National clip that many tests look up as the murmur. Pitch
 * and mute are driven through UpdateCrowdPitch, and the muting also depends on the match state
 * held by StageManager.
 */
namespace Ostrelle.Game.Tests;

public sealed class CrowdAudioTests : AudioTest
{
    private readonly CrowdAudioController crowd;

    public CrowdAudioTests()
    {
        crowd = new SceneObject("Crowd").Add<CrowdAudioController>(c => c.succesfulGoalSounds = ["Kick", "Cheer", "Intro"]);
        crowd.Initialize(new MatchData { stage = Stage.National });
    }

    /// <summary>The stadium slows down while the kicker waits; the finger can only wind it up until it leads.</summary>
    [Fact]
    public void The_finger_winds_the_slowed_stadium_up_again()
    {
        // The clip's name is made of Env_ and the stage, so it fits the match set up in the
        // constructor.
        var murmur = Scenes.FindAll<SoundSource>().Single(source => source.Clip is { Name: "Env_National" });
        crowd.StartBulletTimeAudio();
        // Gives the slowdown time to reach bulletTimeAudioScale before the finger takes over.
        StepSeconds(2);
        // The order matters. A request of 0.2 lies below the slowed pitch and changes nothing; 0.8
        // lies above it and leads. From then on the finger is followed down again, but 0.1 is
        // heard as 0.3.
        AssertPitch(0.2f, crowd.bulletTimeAudioScale);
        AssertPitch(0.8f, 0.8f);
        AssertPitch(0.1f, 0.3f);
        AssertPitch(1, 1);

        void AssertPitch(float asked, float heard)
        {
            crowd.UpdateCrowdPitch(asked);
            Assert.Equal(heard, murmur.Pitch, 3);
        }
    }

    [Theory]
    [InlineData(2, true)]
    [InlineData(1, false)]
    public void The_stadium_falls_silent_while_the_last_kick_is_under_way(int shot, bool isSilent)
    {
        // Shots count from 0, so of three scenarios number 2 is the last and number 1 is not.
        StageManager.matchStateData = new MatchStateData(MatchData.Type.Career) { currentScenario = shot };
        StageManager.SetBlitzMatchData(new MatchData { scenarios = [.. Enumerable.Repeat(new ScenarioData(), 3)] });
        var murmur = Scenes.FindAll<SoundSource>().Single(source => source.Clip is { Name: "Env_National" });
        AssertSilent(0.4f, isSilent);
        // Both 1 and 0 bring the sound back, so a flick that came to nothing does not leave the
        // stadium mute.
        AssertSilent(1, false);
        AssertSilent(0.4f, isSilent);
        AssertSilent(0, false); // the flick was none

        void AssertSilent(float flick, bool expected)
        {
            crowd.UpdateCrowdPitch(flick);
            Assert.Equal(expected, murmur.IsMuted);
        }
    }

    /// <summary>The stadium is set up anew after an offer, while its song goes on.</summary>
    [Fact]
    public void The_song_of_a_large_stadium_begins_once_and_then_comes_round()
    {
        var songs = new List<string>();
        // Notes each clip as its source starts; a loop that comes round is no new start.
        SoundSystem.Started.Add(source => songs.Add(source.Clip.Name));
        // Each round lasts 1.5 s and the intro 1 s, so the loop is under way when Initialize is
        // called the second and third time. A restart would show up as a further name in the list.
        for (var i = 0; i < 3; i++)
        {
            crowd.Initialize(new MatchData { stage = Stage.OverSea });
            StepSeconds(1.5f);
        }
        Assert.Equal(["Pitch4Intro", "Pitch4Loop"], songs);
        // Shot 1 is the last of two, and the song has to fall silent with the rest.
        StageManager.matchStateData = new MatchStateData(MatchData.Type.Career) { currentScenario = 1 };
        StageManager.SetBlitzMatchData(new MatchData { scenarios = [new ScenarioData(), new ScenarioData()] });
        crowd.UpdateCrowdPitch(0.4f);
        Assert.True(Scenes.FindAll<SoundSource>().Single(static source => source.Clip is { Name: "Pitch4Loop" }).IsMuted);
    }

    [Fact]
    public void Excited_stands_are_louder_than_they_were_at_the_kick_off()
    {
        var murmur = Scenes.FindAll<SoundSource>().Single(source => source.Clip is { Name: "Env_National" });
        var before = murmur.Volume;
        crowd.crowdManager = CrowdManager.Instance;
        // The controller gets its crowd manager only now, so it is initialized again before the
        // excitement is raised.
        crowd.Initialize(new MatchData { stage = Stage.National });
        CrowdManager.Instance.Excitement = 0.5f;
        StepSeconds(1.5f);
        Assert.InRange(murmur.Volume, before + 0.1f, 1.5f);
    }

    [Fact]
    public void Every_line_is_heard_once_before_one_comes_again()
    {
        // Three goals for three lines, with no step between them, so none has ended when they are
        // checked. A line drawn twice would leave another unheard.
        for (var i = 0; i < 3; i++) crowd.AddGoal(isStreak: true);
        Assert.All(crowd.succesfulGoalSounds, line => Assert.True(AudioController.IsPlayingSound(line)));
    }

    [Fact]
    public void A_match_that_was_left_is_silent()
    {
        Assert.True(AudioController.IsPlayingMusic("Env_National"));
        crowd.DeInit();
        Assert.False(AudioController.IsPlayingMusic("Env_National"));
    }

    [Fact]
    public void The_stands_are_heard_when_a_shot_is_taken_again()
    {
        // The clip's name is the stage followed by Mulligan.
        crowd.DoRewind();
        Assert.True(AudioController.IsPlayingSound("NationalMulligan"));
    }
}
