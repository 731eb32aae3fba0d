/*
 * Averages what the calling thread allocates over 60 frames, once StadiumFigure has loaded the
 * scene and drawn its first 30; other threads aren't counted.
 */
namespace Ostrelle.Bench;

/// <summary>Bytes allocated in a frame of steady play.</summary>
internal sealed class BytesPerFrame : StadiumFigure
{
    private const int Frames = 60;

    public override string Name => "bytes-per-frame";

    public override double Aim => 0;

    protected override double MeasureStadium()
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < Frames; i++) DrawFrame();
        // The cast keeps fractions: 90 bytes give 1.5, not 1.
        return (double)(GC.GetAllocatedBytesForCurrentThread() - before) / Frames;
    }
}
