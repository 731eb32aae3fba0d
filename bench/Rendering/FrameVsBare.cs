namespace Ostrelle.Bench;

/// <summary>
/// How much longer a whole frame of the stadium takes than its draws alone: the same calls to the graphics card,
/// issued again without components, animation, culling, sorting and poses.
/// </summary>
internal sealed class FrameVsBare : StadiumFigure
{
    private const int Rounds = 60;

    public override string Name => "frame-vs-bare";

    public override double Aim => 1.15;

    protected override double MeasureStadium()
    {
        var camera = Camera.Main!;
        var (frame, bare) = (double.MaxValue, double.MaxValue);
        // In turn, so that other work on the machine disturbs both alike.
        for (var i = 0; i < Rounds; i++)
        {
            frame = Math.Min(frame, Best(1, DrawFrame));
            bare = Math.Min(bare, Best(1, () => IssueDraws(camera)));
        }
        return frame / bare;
    }

    private static void IssueDraws(Camera camera)
    {
        Window.Painter.Issue(camera, Window.Painter.World);
        Window.Painter.Polish();
        Window.Painter.Picture.Finish();
        Window.Finish();
    }
}
