namespace Ostrelle.Game;

/// <summary>The median of the last frame rates, in frames a second.</summary>
public sealed class FrameRate(float now)
{
    private const int Samples = 15;

    private readonly float[] rates = new float[Samples], sorted = new float[Samples];
    private float start = now;
    private int frames, next;
    private bool hasBegun;

    public float Median { get; private set; } = 100;

    /// <summary>Counts a frame.</summary>
    /// <param name="interval">Over how many of them a rate is measured.</param>
    /// <param name="now">In seconds of real time.</param>
    public void Count(int interval, float now)
    {
        if (++frames < interval) return;
        Add(frames / (now - start));
        (start, frames) = (now, 0);
    }

    /// <summary>The first one stands for all those before it.</summary>
    private void Add(float rate)
    {
        if (!hasBegun) Array.Fill(rates, rate);
        hasBegun = true;
        rates[next] = rate;
        next = (next + 1) % Samples;
        Sort();
        Median = sorted[Samples / 2];
    }

    /// <summary>Less than one frame a second is no difference.</summary>
    private void Sort()
    {
        for (var i = 0; i < Samples; i++)
        {
            var place = i;
            for (; place > 0 && (int)(sorted[place - 1] - rates[i]) > 0; place--) sorted[place] = sorted[place - 1];
            sorted[place] = rates[i];
        }
    }
}
