namespace Ostrelle.Game;

/// <summary>The way into each city's stadium: from where one sees most of it down to the kicker, with the goal always in view.</summary>
public static class StageFlights
{
    /// <summary>By the number of the city.</summary>
    public static IReadOnlyList<StageCameraRecord> All { get; } =
    [
        Fly(new(-12, 7, -42), new(-7, 2.5f, -33), 2),
        Fly(new(10, 4.5f, -46), new(6, 1.6f, -35), 2),
        Fly(new(0, 9, -45), new(8, 5, -32), 2.2f),
        Fly(new(22, 13, -42), new(9, 4, -34), 2.3f),
        Fly(new(-18, 15, -50), new(-9, 5, -36), 2.4f),
        Fly(new(6, 24, -66), new(-4, 8, -42), 2.6f),
    ];

    private static StageCameraRecord Fly(Vector3 from, Vector3 by, float seconds) =>
        new() { matchIntroKeyframes = [Look(from), Look(by)], matchIntroDuration = seconds };

    private static Keyframe Look(Vector3 from) => new() { position = from, rotation = Maths.LookRotation(Vector3.UnitY - from) };
}
