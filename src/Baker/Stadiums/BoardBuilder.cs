namespace Ostrelle.Baker;

/// <summary>The light boards between pitch and stands: behind the goal and along both sides.</summary>
internal static class BoardBuilder
{
    private const float Length = 8;
    private const float Height = 1;

    /// <summary>How far the boards stand before the front wall.</summary>
    public const float BeforeStands = 3.2f;

    public static Builder Build(StadiumStyle style)
    {
        var boards = new Builder();
        var (end, side) = (style.End - BeforeStands, style.Side - BeforeStands);
        var count = 0;
        for (var i = -4; i < 4; i++) Add(new Vector3(i * Length, 0, end), Vector3.UnitX);
        for (var i = 4; i > -4; i--) Add(new Vector3(i * Length, 0, -end - Footprint.PitchLength), -Vector3.UnitX);
        for (var i = -6; i < 6; i++)
        {
            Add(new Vector3(-side, 0, i * Length - Footprint.PitchLength / 2), Vector3.UnitZ);
            Add(new Vector3(side, 0, -i * Length - Footprint.PitchLength / 2), -Vector3.UnitZ);
        }
        return boards;

        void Add(Vector3 start, Vector3 along)
        {
            // They lean back a little.
            var back = Vector3.Cross(along, Vector3.UnitY) * 0.12f + Vector3.UnitY * Height;
            var end_ = start + along * (Length - 0.04f);
            boards.Quad(start, start + back, end_ + back, end_, Color.White, new Rect(count++, 0, 0.9999f, 1));
        }
    }
}
