namespace Ostrelle.Baker;

/// <summary>The light boards between pitch and stands: behind the goal and along both sides.</summary>
internal static class BoardBuilder
{
    private const float Length = 8;
    private const float Height = 1;

    public static Builder Build(StadiumStyle style)
    {
        var boards = new Builder();
        var (end, side) = (style.End - 3.2f, style.Side - 3.2f);
        var count = 0;
        for (var x = -4; x < 4; x++) Add(new Vector3(x * Length, 0, end), Vector3.UnitX);
        var places = (int)(style.Length / Length) - 1;
        for (var i = 0; i < places; i++) Add(new Vector3(-side, 0, -(i + 1.6f) * Length), Vector3.UnitZ);
        for (var i = 0; i < places; i++) Add(new Vector3(side, 0, -(i + 0.6f) * Length), -Vector3.UnitZ);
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
