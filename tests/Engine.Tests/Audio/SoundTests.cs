/*
 * Plays clips and checks their time and their samples by number. Without a device, stepping the
 * engine moves a sound on; with HasDevice set, it moves by the frames that Mix or Fill draws, so
 * the order and size of these calls are the clock. Source makes a clip of one constant level, so
 * any gain or glide can be read straight from a sample. Buffers hold left and right in turn: index
 * 100 is the left side of frame 50.
 */
namespace Ostrelle.Engine.Tests;

public sealed class SoundTests : EngineTest
{
    /// <summary>
    /// The default level 16384 is half of a 16-bit sample's full scale and is heard as 0.5.
    /// </summary>
    private static SoundSource Source(float seconds, bool loops = false, int rate = 44100, short level = 16384) =>
        new SceneObject("Sound").Add<SoundSource>(s =>
        {
            s.Clip = new SoundClip([.. Enumerable.Repeat(level, (int)(seconds * rate))], rate);
            s.Loops = loops;
        });

    [Fact]
    public void Without_a_device_a_clip_ends_in_real_time_after_its_delay()
    {
        var source = Source(0.5f);
        // The game's clock stands still, yet the sound must end. It is over after 0.25 + 0.5 =
        // 0.75 s, between the two checks at 0.7 and 0.8.
        Clock.Scale = 0;
        source.Play(delay: 0.25f);
        Assert.True(source.IsPlaying);
        StepSeconds(0.7f);
        Assert.True(source.IsPlaying);
        StepSeconds(0.1f);
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void Pause_loop_and_pitch_keep_their_time()
    {
        var source = Source(0.5f, loops: true);
        source.Pitch = 2;
        source.Play();
        StepSeconds(0.3f);
        Assert.True(source.IsPlaying);
        // At double pitch 0.3 s cover 0.6 s of the clip, which is once round its 0.5 s and 0.1 s
        // more.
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
    public void The_mix_adds_up_and_ends_exactly()
    {
        SoundSystem.HasDevice = true;
        var (first, second) = (Source(100 / 44100f), Source(1));
        second.Group = SoundSystem.Effects;
        // This many decibels halve the level, so the second sound adds 0.5 * 0.5 = 0.25.
        SoundSystem.Effects.Decibels = -6.0206f;
        first.Play();
        second.Play();
        var buffer = new float[400];
        SoundSystem.Mix(buffer);
        Assert.Equal(0.5f + 0.25f, buffer[100], 0.001f);
        // Frame 100 is the first after the end of the short clip, so nothing of it may be left
        // here.
        Assert.Equal(0.25f, buffer[2 * 100], 0.001f);
        Assert.False(first.IsPlaying);
        Assert.True(second.IsPlaying);
    }

    [Fact]
    public void Behind_a_minimised_window_sounds_go_on_in_silence()
    {
        SoundSystem.HasDevice = true;
        Application.RunInBackground(this, true);
        var source = Source(1);
        source.Play();
        var buffer = new float[200];
        SoundSystem.Mix(buffer);
        for (var i = 0; i < 2; i++)
        {
            Application.FollowWindow(focused: false, minimised: true);
            Step();
            SoundSystem.Mix(buffer);
        }
        SoundSystem.Mix(buffer);
        Assert.All(buffer, static sample => Assert.Equal(0, sample));
        // Four calls of 100 frames each were drawn, and all of them count, though the last was
        // silent.
        Assert.Equal(400, source.Samples);
        Application.FollowWindow(focused: true, minimised: false);
        Step();
        SoundSystem.Mix(buffer);
        Assert.Equal(0.5f, buffer[^1], 0.01f);
    }

    [Fact]
    public void What_plays_when_a_device_comes_is_heard_from_there_on()
    {
        var source = Source(1, loops: true);
        source.Play();
        StepSeconds(0.5f);
        SoundSystem.HasDevice = true;
        var buffer = new float[200];
        SoundSystem.Mix(buffer);
        // The sound has been running for half a second and is at its full level within these 100
        // frames.
        Assert.Equal(0.5f, buffer[^1], 0.01f);
        Assert.Equal(0.5f, source.Time, 0.05f);
    }

    [Fact]
    public void A_stopped_sound_glides_out_and_its_source_plays_on()
    {
        SoundSystem.HasDevice = true;
        var source = Source(1);
        source.Play();
        var buffer = new float[200];
        SoundSystem.Mix(buffer);
        source.Stop();
        SoundSystem.Mix(buffer);
        // Halfway down at frame 50, so the glide takes about 100 frames and is over when the next
        // buffer begins.
        Assert.InRange(buffer[100], 0.2f, 0.3f);
        SoundSystem.Mix(buffer);
        Assert.Equal(0, buffer[0]);
        Step();
        source.Play();
        Assert.True(source.IsPlaying);
    }

    [Fact]
    public void A_sound_takes_its_time_to_come_and_to_go()
    {
        SoundSystem.HasDevice = true;
        var source = Source(1);
        source.Glide = 1000 / 44100f;
        source.Play();
        Assert.Equal(0.25f, Mix(500)[^1], 0.01f);
        Mix(500);
        Assert.Equal(0.5f, Mix(100)[^1], 0.01f);
        // The sound outlives its object and still takes its 1000 frames to fade: half the level
        // after 500, silence once they are over.
        source.Object.DestroyNow();
        Assert.Equal(0.25f, Mix(500)[^1], 0.01f);
        Mix(501);
        Assert.All(Mix(100), static sample => Assert.Equal(0, sample));
    }

    [Fact]
    public void A_loop_that_begins_at_the_height_of_its_wave_sets_in_without_a_click()
    {
        SoundSystem.HasDevice = true;
        Source(1, loops: true).Play();
        var heard = Mix(500);
        // Compares each sample with the next of the same side. A step of at most 0.002 means that
        // the rise to 0.5 takes 250 frames or more.
        Assert.All(heard.Zip(heard[2..]), static pair => Assert.InRange(pair.Second - pair.First, 0, 0.002f));
        Assert.Equal(0.5f, Mix(1)[0], 0.01f);
    }

    [Fact]
    public void A_pause_glides_out_and_comes_back_where_it_was()
    {
        SoundSystem.HasDevice = true;
        var source = Source(1);
        source.Play();
        Mix(200);
        source.Pause();
        var fading = Mix(200);
        Assert.InRange(fading[200], 0.2f, 0.3f);
        Assert.Equal(0, fading[^1], 0.01f);
        Assert.All(Mix(200), sample => Assert.Equal(0, sample));
        // The clip runs on while it fades, so the 200 frames of the glide count, but the 200
        // silent ones after it do not.
        Assert.Equal(400, source.Samples);
        source.Resume();
        Assert.InRange(Mix(200)[200], 0.2f, 0.3f);
        Assert.Equal(600, source.Samples);
    }

    [Fact]
    public void What_is_stopped_before_its_delay_is_over_is_never_heard()
    {
        SoundSystem.HasDevice = true;
        var source = Source(1);
        source.Play(delay: 100 / 44100f);
        source.Stop();
        Assert.All(Mix(200), sample => Assert.Equal(0, sample));
    }

    [Fact]
    public void A_loop_goes_over_its_seam_without_a_step_at_any_pitch()
    {
        SoundSystem.HasDevice = true;
        var tone = Enumerable.Range(0, 441).Select(i => (short)(16000 * Math.Sin(i * Math.Tau / 441))).ToArray();
        var source = Source(1, loops: true);
        source.Clip = new SoundClip(tone, 22050);
        source.Pitch = 0.83f;
        source.Play();
        var heard = Mix(8000).Where((_, i) => i % 2 == 0).ToArray();
        // The wave stays below 0.5 and has 441 samples, so this is its steepest step per sample,
        // halved because the clip has half the device's rate. The pitch below 1 leaves some room.
        // 8000 frames pass the seam about seven times.
        var steepest = 0.5f * (float)Math.Tau / 441 / 2;
        Assert.All(heard.Zip(heard[1..]), pair => Assert.InRange(Math.Abs(pair.First - pair.Second), 0, steepest));
    }

    [Fact]
    public void Loud_moments_are_turned_down_whole_and_leave_room_below_full_scale()
    {
        SoundSystem.HasDevice = true;
        // Together 3 * 30000 + 2 * 20000 = 130000, nearly four times full scale.
        for (var i = 0; i < 5; i++) Source(0.2f, level: (short)(i % 2 == 0 ? 30000 : 20000)).Play();
        // The limiter gives its sound out later by Ahead frames, so these are drawn off before
        // anything is checked.
        Fill(Limiter.Ahead);
        var loud = Fill(4096);
        Assert.All(loud, sample => Assert.InRange(sample, 0.7f, 0.8f));
        Fill(20000);
        Source(2).Play();
        Fill(Limiter.Ahead);
        // The level is still held down after the loud moment and needs the long Fill below to come
        // back to 0.5.
        Assert.InRange(Fill(4096)[0], 0.2f, 0.45f);
        Fill(60000);
        Assert.Equal(0.5f, Fill(4096)[0], 0.001f);
    }

    [Theory]
    [InlineData(1000)] // the peak begins a block
    [InlineData(64)]
    [InlineData(999)]
    public void A_peak_is_met_without_a_step_wherever_the_device_cuts(int block)
    {
        // The peak fills frames 1000 to 1099. Blocks of 1000 begin with it, blocks of 999 have it
        // from their second frame, and blocks of 64 meet it in their middle.
        var signal = Enumerable.Range(0, 8000).Select(static i => i is >= 2000 and < 2200 ? 3f : 0.5f).ToArray();
        var limiter = new Limiter();
        foreach (var frames in signal.Chunk(2 * block).Select(static (part, i) => (part, i)))
        {
            limiter.Apply(frames.part);
            // Chunk gives copies and reads on lazily, so writing each block back to its own place
            // does not touch those still to come.
            frames.part.CopyTo(signal, frames.i * 2 * block);
        }
        Assert.All(signal, static sample => Assert.InRange(sample, 0, 0.8f));
        // With the delay skipped, these are the 1000 frames before the peak, left side only.
        var before = signal.Skip(2 * Limiter.Ahead).Take(2000).Where(static (_, i) => i % 2 == 0).ToArray();
        Assert.All(before.Zip(before[1..]), static pair => Assert.InRange(pair.First - pair.Second, -0.001f, 0.01f));
        // The gain must be down before the peak arrives: bringing 3 to 0.8 turns 0.5 into about
        // 0.133.
        Assert.InRange(before[^1], 0.12f, 0.15f);
    }

    [Theory]
    [InlineData(0, 0, 1, 1)]
    [InlineData(1, 0, 0.2f, 1)]
    [InlineData(-6, 0, 0.5f, 0.1f)]
    [InlineData(0, 6, 0.5f, 0.5f)]
    [InlineData(0, 40, 0, 0)]
    public void A_sound_with_a_place_is_heard_from_there(float x, float z, float left, float right)
    {
        SoundSystem.HasDevice = true;
        var camera = new SceneObject("Camera") { Tag = Camera.MainTag };
        camera.Add<Camera>();
        (camera.Transform.Position, camera.Transform.Euler) = (new(5, 0, 0), new(0, 90, 0));
        var source = Source(1);
        (source.SpatialBlend, source.MinDistance, source.MaxDistance) = (1, 1, 11);
        // The camera stands at x = 5 and is turned by 90 degrees, so ahead of it is +x and to its
        // right is -z. The rows give the place as seen from the camera: x to the right, z ahead.
        source.Transform.Position = new Vector3(5 + z, 0, -x);
        source.Play();
        var heard = Mix(100);
        // At a distance of 6 the level is (11 - 6) / (11 - 1) = 0.5, and the far ear gets a fifth
        // of it. All is halved again by the clip's own level.
        Assert.Equal((left / 2, right / 2), (heard[100], heard[101]), (a, b) => MathF.Abs(a.Item1 - b.Item1) + MathF.Abs(a.Item2 - b.Item2) < 0.001f);
    }

    /// <summary>What a device gets.</summary>
    private static float[] Fill(int frames)
    {
        var buffer = new float[frames * 2];
        SoundSystem.Fill(buffer);
        return buffer;
    }

    /// <summary>
    /// Each call draws the next frames, so calls in a row hear one sound go on. The limiter's delay
    /// does not show here, as it does with Fill.
    /// </summary>
    private static float[] Mix(int frames)
    {
        var buffer = new float[frames * 2];
        SoundSystem.Mix(buffer);
        return buffer;
    }
}
