/*
 * Collects blocks of samples from metered sources, adds them to the output in Mix and remembers
 * the highest level reached. OnFrame turns that peak into decibels at intervals. The lock guards
 * the list and the peak, which the sound thread and the game share.
 */
namespace Ostrelle.Game;

/// <summary>Measures how loud the metered sources are together. Sound is mixed on a thread of its own.</summary>
public sealed class VUController : Component
{
    private const float Interval = 0.2f;

    private static readonly Lock access = new();
    private static readonly List<float[]> systemSamples = [];
    private static float highestLevel;

    private float untilNext;

    /// <summary>Minus infinity in silence.</summary>
    public float decibelLevelMeter { get; private set; }

    /// <summary>Keeps a copy.</summary>
    public static void AddAudioSourceData(ReadOnlySpan<float> samples)
    {
        lock (access) systemSamples.Add(samples.ToArray());
    }

    protected override void OnBegin()
    {
        lock (access)
        {
            systemSamples.Clear();
            highestLevel = 0;
        }
        untilNext = Interval;
        SoundSystem.Filter = static (samples, _) => Mix(samples);
    }

    protected override void OnFrame()
    {
        untilNext -= Clock.Delta;
        if (untilNext > 0) return;
        // Adding keeps the overshoot: at -0.05 the next wait is 0.15, so late frames don't add up.
        untilNext += Interval;
        lock (access)
        {
            // A peak of 1 gives 0 and a peak of 0.5 about -6.
            decibelLevelMeter = 20 * MathF.Log10(highestLevel);
            highestLevel = 0;
        }
    }

    protected override void OnRemoved() => SoundSystem.Filter = null;

    private static void Mix(Span<float> output)
    {
        lock (access)
        {
            foreach (var samples in systemSamples)
                for (var i = 0; i < Math.Min(samples.Length, output.Length); i++)
                {
                    // The sum is capped at 1 before it is measured, so 0.7 and 0.6 count as 1 and
                    // the meter doesn't rise above 0.
                    output[i] = Math.Min(output[i] + samples[i], 1);
                    highestLevel = Math.Max(highestLevel, output[i]);
                }
            // Each block is mixed once; left in the list it would sound again in the next output.
            systemSamples.Clear();
        }
    }
}
