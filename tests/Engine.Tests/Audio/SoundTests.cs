namespace Ostrelle.Engine.Tests;

public sealed class SoundTests : EngineTest
{
    private static SoundSource Source(float seconds, bool loops = false, int rate = 44100, short level = 16384) =>
        new SceneObject("Sound").Add<SoundSource>(s =>
        {
            s.Clip = new SoundClip([.. Enumerable.Repeat(level, (int)(seconds * rate))], rate);
            s.Loops = loops;
        });

    [Fact]
    public void WithoutADeviceAClipEndsInRealTimeAfterItsDelay()
    {
        var source = Source(0.5f);
        Clock.Scale = 0;
        source.Play(delay: 0.25f);
        Assert.True(source.IsPlaying);
        StepSeconds(0.7f);
        Assert.True(source.IsPlaying);
        StepSeconds(0.1f);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void PauseLoopAndPitchKeepTheirTime()
    {
        var source = Source(0.5f, loops: true);
        source.Pitch = 2;
        source.Play();
        StepSeconds(0.3f);
        Assert.True(source.IsPlaying);
        Assert.Equal(0.1f, source.Time, 0.02f);
        source.Pause();
        Assert.False(source.IsPlaying);
        StepSeconds(1);
        source.Resume();
        Assert.Equal(0.1f, source.Time, 0.02f);
        source.Object.SetActive(false);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void TheMixAddsUpAndEndsExactly()
    {
        SoundSystem.HasDevice = true;
        var (first, second) = (Source(100 / 44100f), Source(1));
        second.Group = SoundSystem.Effects;
        SoundSystem.Effects.Decibels = -6.0206f;
        first.Play();
        second.Play();
        var buffer = new float[400];
        SoundSystem.Mix(buffer);
        Assert.Equal(0.5f + 0.25f, buffer[100], 0.02f); // the limiter bends what is above 0.7
        Assert.Equal(0.25f, buffer[2 * 100], 0.001f);
        Assert.False(first.IsPlaying);
        Assert.True(second.IsPlaying);
    }

    [Fact]
    public void AStoppedSoundGlidesOutAndItsSourcePlaysOn()
    {
        SoundSystem.HasDevice = true;
        var source = Source(1);
        source.Play();
        var buffer = new float[200];
        SoundSystem.Mix(buffer);
        source.Stop();
        SoundSystem.Mix(buffer);
        Assert.InRange(buffer[100], 0.2f, 0.3f);
        SoundSystem.Mix(buffer);
        Assert.Equal(0, buffer[0]);
        Step();
        source.Play();
        Assert.True(source.IsPlaying);
    }
}
