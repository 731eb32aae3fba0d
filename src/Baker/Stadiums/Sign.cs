namespace Ostrelle.Baker;

/// <summary>Something behind the goal that is to be seen from the kick: nobody waves a flag before it.</summary>
/// <param name="Foot">The middle of its lower edge.</param>
/// <param name="Half">Half its width.</param>
internal sealed record Sign(Vector3 Foot, float Half)
{
    /// <summary>From where one looks, and how far to both sides of it.</summary>
    private static readonly Vector3 eye = new(0, 2.5f, -24);
    private const float Aside = 9;

    public static IEnumerable<Sign> Of(StadiumStyle style)
    {
        if (style.Screen > 0)
        {
            yield return new(Life.ScreenPlace(style) - Vector3.UnitY * Life.BigScreenWidth / 4, Life.BigScreenWidth / 2);
            yield return new(Life.BigWheelPlace, Life.BigWheelRadius);
            yield return new(Life.BalloonPlace(style), Life.BalloonRadius);
            // The floodlights beside them.
            yield return new(new(13, 3.3f + style.Rows * style.Rise, style.EndRoom + style.Rows * StandBuilder.RowDepth + 1), 16);
        }
        if (style.Surroundings == Surroundings.Quarter) yield return new(Life.PosterPlace(style) - Vector3.UnitY * Life.PosterWidth / 4, Life.PosterWidth / 2);
        if (style.Surroundings == Surroundings.Hall) yield return new(new(0, Hall.BannersFoot, style.EndRoom + Hall.DepthOf(style)), style.PitchWidth / 2);
    }

    /// <summary>Whether something before it reaches up into the sight of it.</summary>
    public bool IsHiddenBy(Vector3 feet, float height)
    {
        var near = (feet.Z - eye.Z) / (Foot.Z - eye.Z);
        return near is > 0 and < 1 && feet.Y + height > float.Lerp(eye.Y, Foot.Y, near) && MathF.Abs(feet.X - Foot.X * near) < Half * near + Aside * (1 - near) + height / 2;
    }
}
