/*
 * Turns a shot into the "ScenarioData" element that ShotImporter stores as text. Of takes the
 * places of kicker, keeper and men from the shot's own geometry, while Man and Items write the
 * children. No state is kept between calls, and vectors pass through Text, so that they share one
 * number format.
 */
using System.Globalization;
using System.Xml.Linq;

namespace Ostrelle.Baker;

/// <summary>Writes a shot as the game reads it.</summary>
internal static class ShotRecord
{
    private const float DriftSpeed = 0.5f;

    public static XElement Of(Shot shot, int keeper)
    {
        var (place, lookAt) = shot.Kicker();
        // XElement skips null content, so without mates or a trace those attributes are absent
        // rather than 0.
        return new XElement("ScenarioData",
            new XAttribute("positionFixed", "true"), new XAttribute("kickType", shot.Kick), new XAttribute("goalieDifficulty", keeper),
            new XAttribute("playerPosition", Text(place)), new XAttribute("lookAt", Text(lookAt)), new XAttribute("goaliePos", Text(shot.Keeper(keeper))),
            shot.Mates > 0 ? new XAttribute("mates", shot.Mates) : null,
            shot.Trace > 0 ? (object[])[new XAttribute("gesture", shot.Trace), new XAttribute("gestureDifficulty", shot.TraceLevel)] : null,
            new XElement("obstacles", shot.Men().Index().Select(man => Man(man.Index, man.Item.Place, man.Item.Way, shot.Defence))),
            new XElement("_CollectibleData", Items(shot)));
    }

    /// <summary>
    /// The way alone decides the type: a runner whose way is 0 is written as a "WallDefender".
    /// </summary>
    private static XElement Man(int index, Vector3 place, float way, string defence) =>
        new("item", new XAttribute("id", index), new XAttribute("type", way > 0 ? "StrafingDefender" : "WallDefender"),
            new XAttribute("position", Text(place)), new XAttribute("moveDistance", way), new XAttribute("_DefenderDifficulty", defence));

    /// <summary>The game gives the first entry the kind that the round collects and the second that of its bonus.</summary>
    private static IEnumerable<XElement> Items(Shot shot)
    {
        if (shot.Item is null && shot.Bonus is null && shot.Extras.Count == 0) yield break;
        // Order carries the meaning here, so a missing item or bonus still fills its place, at
        // 0,0,0; extras start third.
        yield return Item("NONE", shot.Item ?? default, shot.Drift);
        yield return Item("NONE", shot.Bonus ?? default, shot.Drift);
        foreach (var (kind, place) in shot.Extras) yield return Item(kind, place, shot.Drift);
    }

    /// <summary>
    /// The signs of the drift give the direction: a drift of 0.5,0 yields 1,0.
    /// </summary>
    private static XElement Item(string kind, Vector3 place, Vector2 drift) =>
        new("item", new XAttribute("_Type", kind), new XAttribute("_StartingPosition", Text(place)), new XAttribute("_Speed", DriftSpeed),
            new XAttribute("_FloatingValues", Text(drift)), new XAttribute("_MovementDirection", Text(new Vector2(Math.Sign(drift.X), Math.Sign(drift.Y)))));

    /// <summary>
    /// Commas part the numbers, so a culture with decimal commas would garble them.
    /// </summary>
    private static string Text(Vector3 v) => string.Create(CultureInfo.InvariantCulture, $"{v.X:0.###},{v.Y:0.###},{v.Z:0.###}");

    private static string Text(Vector2 v) => string.Create(CultureInfo.InvariantCulture, $"{v.X:0.###},{v.Y:0.###}");
}
