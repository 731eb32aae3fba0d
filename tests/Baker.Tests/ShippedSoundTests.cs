/*
 * Measures the samples of the built sound bundle against fixed limits for peaks, seams, silence
 * and loudness. Two lazy tables feed the tests: the unpacked clips and the recipes read from the
 * source tree, joined by name, so a clip without a recipe throws wherever a rule needs one. Check
 * runs a rule over all clips and reports their faults together. The tests that compare several
 * clips mix them first through LoudnessOf. The bundle must have been built before.
 */
using System.Runtime.CompilerServices;

namespace Ostrelle.Baker.Tests;

/// <summary>What every sound of the game must keep to, whoever wrote its recipe.</summary>
public sealed class ShippedSoundTests
{
    /// <summary>Each sound of its own with its samples, which are unpacked once for all tests.</summary>
    private static readonly Lazy<Dictionary<string, (SoundClip Clip, short[] Samples)>> sounds = new(() =>
        Bundle.Open(Path.Combine(Path.GetDirectoryName(Here())!, "../../obj/content/data/en-US/Data/sounds.gpak"), out _)!.GetAll<SoundClip>()
            .Where(static clip => clip.Original.Length == 0).AsParallel().ToDictionary(static clip => clip.Name, static clip => (clip, clip.Samples)));

    /// <summary>
    /// Two recipes of one name throw here. Lazy keeps the exception, so one bad recipe fails all
    /// tests that ask for this table.
    /// </summary>
    private static readonly Lazy<Dictionary<string, Piece>> pieces = new(() => Pieces().ToDictionary(p => p.Name));

    /// <summary>A train that was meant to fade for six seconds used to be gone between two clacks of its wheels.</summary>
    [Theory]
    [InlineData("0>1:0.2>0", true)]
    [InlineData("0>1:6>0:4", false)]
    public void The_moments_of_a_glide_follow_each_other(string text, bool isRight) => Assert.Equal(isRight, Glide.TryParse(text, out _));

    /// <summary>
    /// The peak limit is 0.95 of 32767, so 31128 passes and 31129 fails. The middle is the mean
    /// over all channels together.
    /// </summary>
    [Fact]
    public void No_sound_is_cut_off_or_off_its_middle() => Check((_, samples) =>
    {
        // The sum is a long because 65536 samples of full height already overflow an int.
        var (peak, sum) = (0, 0L);
        foreach (var sample in samples)
        {
            // Widened before Abs, which throws for a short of -32768.
            peak = Math.Max(peak, Math.Abs((int)sample));
            sum += sample;
        }
        return peak > 32767 * 0.95f ? $"peaks at {peak / 32767f:0.00}"
            : Math.Abs(sum / (float)samples.Length) > 40 ? $"stands {sum / samples.Length} off its middle" : null;
    });

    [Fact]
    public void Loops_join_and_others_end_without_a_click() => Check((clip, samples) =>
    {
        for (var side = 0; side < clip.Channels; side++)
        {
            // Frames wrap round: At(-1) is the last frame, and At(clip.Frames) the first again.
            int At(int frame) => samples[(frame + clip.Frames) % clip.Frames * clip.Channels + side];
            // The second difference: 100, 200, 300 bend by 0, but 100, 200, 100 by 200. A steep
            // slope is no click, a sudden turn is.
            int Bend(int frame) => Math.Abs(At(frame - 1) - 2 * At(frame) + At(frame + 1));
            if (!pieces.Value[clip.Name].Loops)
            {
                if (Math.Abs(At(0)) > 300 || Math.Abs(At(-1)) > 60) return $"begins at {At(0)} and ends at {At(-1)}";
                continue;
            }
            var sharpest = 0;
            // Leaves out the frames at both ends, so the seam is judged only by what the loop does
            // within itself.
            for (var frame = 2; frame < clip.Frames - 2; frame++) sharpest = Math.Max(sharpest, Bend(frame));
            if (Math.Max(Bend(0), Bend(-1)) > sharpest) return $"has a step at its seam: {Bend(0)} against {sharpest}";
        }
        return null;
    });

    [Fact]
    public void Effects_are_heard_at_once_and_have_no_dead_end() => Check((clip, samples) =>
    {
        if (clip.Length > 5 || pieces.Value[clip.Name].Loops) return null;
        // Samples are interleaved: in stereo, sample 5000 is frame 2500, which at 44100 Hz comes
        // after 0.057 s and passes.
        var first = Array.FindIndex(samples, s => Math.Abs((int)s) > 500) / clip.Channels / (float)clip.Rate;
        return first is < 0 or > 0.06f ? $"is silent for {first:0.00} s" : null;
    });

    /// <summary>A sound of single sharp peaks can't be made as loud as its recipe wants.</summary>
    [Fact]
    public void Every_sound_is_as_loud_as_its_neighbours() => Check((clip, samples) =>
    {
        // Positive is too quiet. With a level of -20, a measured -24 passes, but -19 fails: too
        // loud is tolerated far less.
        var missing = pieces.Value[clip.Name].Level - LoudnessOf(clip, samples);
        return missing is > 5 or < -0.5f ? $"misses its level by {missing:0.0} dB" : null;
    });

    /// <summary>One loud sample far above all around it is heard as a tick, and the limiter turns the whole stadium down for it.</summary>
    [Fact]
    public void No_sound_has_a_lone_peak() => Check((clip, samples) =>
    {
        var step = clip.Channels;
        for (var i = 0; i < samples.Length; i++)
            if (Math.Abs((int)samples[i]) > 8000 && IsLone(i)) return $"has a lone peak after {i / step / (float)clip.Rate:0.000} s";
        return null;

        // Compares with 12 frames on either side in the same channel, fewer at the ends of the
        // clip. A peak of 10000 is lone if no neighbour exceeds 4000.
        bool IsLone(int place)
        {
            for (var i = Math.Max(place % step, place - 12 * step); i < samples.Length && i <= place + 12 * step; i += step)
                if (i != place && 2.5f * Math.Abs((int)samples[i]) > Math.Abs((int)samples[place])) return false;
            return true;
        }
    });

    /// <summary>Stands, announcer and keeper's gloves are heard at once.</summary>
    [Theory]
    [InlineData("CrowdDisappointed")]
    [InlineData("JuniorCrowdDisappointed")]
    [InlineData("WorldCupCrowdAwwMedium")]
    public void A_goal_stands_out_from_all_that_follows_a_miss(string groan)
    {
        foreach (var end in (string[])["Crowd_Saved", "Crowd_Gasp"])
            Assert.InRange(LoudnessOf("Crowd_Cheer_3") - LoudnessOf(groan, end, "VO_Ouch_1"), 3, 8);
    }

    [Theory]
    [InlineData("Music_Env_Street", "Env_Street")]
    [InlineData("Music_Env_Indoor", "Env_Indoor")]
    [InlineData("Music_Env_National", "Env_National")]
    [InlineData("Pitch4Intro", "WorldCupCrowdLowDrone", "SFX-BigStadiumCrowdCheerLoopable")]
    public void The_music_of_a_match_lies_below_the_murmur_of_its_stands(string music, params string[] murmur) =>
        Assert.InRange(LoudnessOf(murmur) - LoudnessOf(music), 2, 8);

    /// <summary>Of clips that begin together.</summary>
    private static float LoudnessOf(params string[] names)
    {
        // The mix takes rate and channels from the first clip, so all must agree in both.
        var together = names.Select(static name => sounds.Value[name]).ToList();
        Assert.Equal((1, 1), (together.DistinctBy(static sound => sound.Clip.Rate).Count(), together.DistinctBy(static sound => sound.Clip.Channels).Count()));
        return LoudnessOf(together[0].Clip, [.. together.Select(static sound => sound.Samples)]);
    }

    /// <summary>
    /// Adds the clips up as floats, one array for each channel, so a loud mix isn't clipped before
    /// it is measured. In stereo, sample 5 goes to side 1, frame 2.
    /// </summary>
    private static float LoudnessOf(SoundClip clip, params short[][] together)
    {
        var sides = new float[clip.Channels][];
        for (var side = 0; side < sides.Length; side++)
        {
            // As long as the longest clip; shorter ones count as silent after their end.
            var sum = sides[side] = new float[together.Max(static samples => samples.Length) / sides.Length];
            foreach (var samples in together)
                for (var i = side; i < samples.Length; i += sides.Length) sum[i / sides.Length] += samples[i] / 32768f;
        }
        return Loudness.Of(sides, clip.Rate);
    }

    /// <summary>
    /// Rules run on several threads at once, so they must not change anything shared. A rule
    /// returns null for a clip that keeps to it.
    /// </summary>
    private static void Check(Func<SoundClip, short[], string?> fault) =>
        Assert.Empty(sounds.Value.Values.AsParallel().Select(sound => (sound.Clip.Name, Fault: fault(sound.Clip, sound.Samples))).Where(f => f.Fault is not null).Select(f => $"{f.Name} {f.Fault}"));

    /// <summary>
    /// An error in a recipe fails at once with its file and line, rather than leaving a piece out.
    /// </summary>
    private static IEnumerable<Piece> Pieces()
    {
        foreach (var file in Directory.GetFiles(Path.Combine(Path.GetDirectoryName(Here())!, "../../content/sounds.gpak"), "*.sounds"))
        {
            var book = new SoundBook((line, text, _) => Assert.Fail($"{file}({line}): {text}"));
            book.Read(File.ReadAllText(file));
            foreach (var piece in book.Pieces) yield return piece;
        }
    }

    /// <summary>
    /// The compiler fills in the path of the calling source file, so call it without an argument.
    /// Content is found from there and not from the output folder.
    /// </summary>
    private static string Here([CallerFilePath] string path = "") => path;
}
