/*
 * Exercises the static AudioController against the short clips that AudioTest provides: effects,
 * speech, music, muting, categories and weighted choice. Time moves only when a test steps the
 * engine, so the clip lengths given in AudioTest decide when a sound is over. Sources are pooled,
 * and many checks therefore compare the returned source itself and not only what is heard.
 */
namespace Ostrelle.Game.Tests;

public sealed class AudioControllerTests : AudioTest
{
    [Fact]
    public void An_effect_is_heard_after_its_delay_and_then_frees_its_source()
    {
        // Kick lasts 0.5 s, at pitch 1.2 about 0.42 s, so with the delay it ends near 1.22 s: the
        // source is still active at 1.2 s and free at 1.35 s.
        var source = AudioController.PlaySFX("Kick", volume: 0.5f, pitch: 1.2f, delay: 0.8f);
        Assert.Equal(("Audio: Kick", 0.5f, 1.2f), (source.Name, source.Volume, source.Pitch));
        Assert.Same(SoundSystem.Effects, source.Group);
        StepSeconds(1.2f);
        Assert.True(source.Object.Active);
        StepSeconds(0.15f);
        Assert.False(source.Object.Active);
        // The freed source is handed out again, so Kick must no longer be reported as playing on
        // it.
        Assert.Same(source, AudioController.PlaySFX("Cheer"));
        Assert.False(AudioController.IsPlayingSound("Kick"));
        Assert.True(AudioController.IsPlayingSound("Cheer"));
    }

    [Fact]
    public void What_cannot_play_gives_none()
    {
        Assert.Null(AudioController.PlaySFX("Missing"));
        Assert.Null(AudioController.PlaySFX(""));
        Assert.Null(AudioController.PlaySFX(Array.Empty<string>()));
        // With 0 as its second argument the line is not spoken, with 100 it is.
        Assert.Null(AudioController.PlayVO("Kick", 0));
        Assert.NotNull(AudioController.PlayVO("Kick", 100));
        // Clips are found whatever the case of the name, and the sound is then known as Kick too.
        Assert.NotNull(AudioController.PlaySFX("KICK"));
        Assert.True(AudioController.IsPlayingSound("Kick"));
    }

    [Fact]
    public void Muted_effects_do_not_start_muted_music_plays_on_in_silence()
    {
        AudioController.ToggleSoundMute();
        AudioController.ToggleMusicMute();
        Assert.Null(AudioController.PlaySFX("Kick"));
        Assert.Null(AudioController.PlayVO("Kick"));
        Assert.True(AudioController.PlayMusic("Loop").IsPlaying);
        // Muting turns a group down to -80 decibels; speech has its own switch and stays at 0.
        Assert.Equal((-80f, -80f, 0f), (SoundSystem.Effects.Decibels, AudioController.MusicVolume, SoundSystem.Speech.Decibels));

        AudioController.ToggleMusicMute();
        AudioController.VOMuted = true;
        // A second Init stands for the next start of the game. The effects' mute comes back from
        // the preferences, while that of speech does not. Unmuted music leaves no key behind, so
        // Has tells muted from unmuted.
        Start();
        Assert.Equal((true, false, false), (AudioController.SoundMuted, AudioController.MusicMuted, AudioController.VOMuted));
        Assert.Equal((true, false), (Preferences.Has("SoundMuted"), Preferences.Has("MusicMuted")));
    }

    [Fact]
    public void Music_that_is_held_already_starts_anew_on_its_source()
    {
        var source = AudioController.PlayMusic("Loop", "MainMenu", volume: 0.5f);
        StepSeconds(0.4f);
        // The clip is already held under MainMenu, so the call rewinds that source to sample 0 and
        // ignores the new category. Other is never created, which is why its lookup gives null.
        Assert.Same(source, AudioController.PlayMusic("Loop", "Other"));
        Assert.Equal(0, source.Samples);
        Assert.Equal([source], AudioController.GetAudioSourceByCategory("MainMenu"));
        Assert.Null(AudioController.GetAudioSourceByCategory("Other"));
        // Five seconds outlast the one-second clip, so it is still heard only because music loops
        // unless told otherwise.
        StepSeconds(5);
        Assert.True(AudioController.IsPlayingMusic("Loop"));
        AudioController.StopAllMusic();
        Assert.False(AudioController.IsPlayingMusic("Loop"));
    }

    /// <summary>Its source used to be free before its end was noticed: an effect could take it, and the loop never came.</summary>
    [Fact]
    public void The_end_of_music_is_announced_once_whatever_starts_meanwhile()
    {
        var ended = new List<string>();
        AudioController.OnSoundEvent.Add((name, what) => ended.Add($"{name} {what}"));
        var intro = AudioController.PlayMusic("Intro", "MainMenu", loop: false);
        for (var i = 0; i < 70; i++)
        {
            Step();
            // Until the end is announced, no effect may be given the intro's source. Afterwards
            // the comparison is with null, which only asks that the effect plays, on whatever
            // source.
            Assert.NotSame(ended.Count == 0 ? intro : null, AudioController.PlaySFX("Step"));
        }
        Assert.Equal(["Intro End"], ended);
        // A category that has been used stays known when its sounds are over: the result is empty,
        // not null as for an unknown one.
        Assert.Empty(AudioController.GetAudioSourceByCategory("MainMenu"));
    }

    [Fact]
    public void A_category_stops_as_a_whole()
    {
        var loop = AudioController.PlaySFX("Cheer", loop: true, "Crowd");
        AudioController.PlaySFX("Kick", category: "Crowd");
        AudioController.PlaySFX("Kick");
        // The Kick of the category ends after 0.5 s, so at 0.6 s only the looping Cheer keeps it
        // playing.
        StepSeconds(0.6f);
        Assert.True(AudioController.IsPlayingCategory("Crowd"));
        AudioController.StopCategory("Crowd");
        Assert.False(AudioController.IsPlayingCategory("Crowd"));
        Assert.False(loop.Object.Active);
        Assert.Empty(Logged);
        AudioController.StopCategory("Unheard");
        Assert.Equal((LogKind.Warning, "Warning! StopCategory Category Unheard not found"), Assert.Single(Logged));
    }

    [Fact]
    public void A_second_service_gives_way_and_the_first_outlives_the_scene()
    {
        var second = new SceneObject("Second");
        second.Add<AudioController>();
        Step();
        // A destroyed object counts as false; the newcomer is gone after one step, and the first
        // service still plays.
        Assert.False(second);
        Assert.NotNull(AudioController.PlaySFX("Kick"));
    }

    /// <summary>
    /// The expected share is inTotal / (first + second): 49 / 50 = 0.98 and 99 / 200 = 0.495. An
    /// item of weight 0 is thus still drawn about once in fifty.
    /// </summary>
    [Theory]
    [InlineData(0, 50, "b", 49)]
    [InlineData(100, 100, "b", 99)]
    public void Items_are_drawn_by_weight(int first, int second, string wanted, int inTotal)
    {
        var items = new List<AudioItem> { new() { Name = "a", Probability = first }, new() { Name = "b", Probability = second } };
        var draws = Enumerable.Range(0, 20000).Count(_ => AudioController.GetRandomAudioItem(items).Name == wanted);
        // With 20000 draws the share strays by about 0.0035 at most in one standard deviation, so
        // 0.015 leaves room for chance and still tells 0.98 from 1.
        Assert.Equal((float)inTotal / (first + second), draws / 20000f, 0.015f);
    }
}
