using System.Globalization;

namespace Ostrelle.Shared;

/// <summary>
/// Where a profile comes from: the stretches of play that led to it, the latest last, each with the number of its saves. A
/// stretch begins with every profile that is loaded and has a random name. So two states of a profile tell whether one was
/// played on from the other, or both from a third.
/// </summary>
public sealed class Lineage
{
    /// <summary>The profile's custom value that holds it, such as "3f9a2c11:57 a01bc2d3:3". Older games carry it along as it is.</summary>
    public const string Key = "Lineage";

    /// <summary>Enough for another machine that was last played on some weeks ago.</summary>
    private const int LongestPast = 50;

    private const int LongestName = 32;

    private readonly Stretch[] stretches;

    private Lineage(Stretch[] stretches) => this.stretches = stretches;

    /// <summary>False for the profile of an older game.</summary>
    public bool IsKnown => stretches.Length > 0;

    /// <summary>The stretch in which the profile was last saved, or none.</summary>
    public string? Latest => IsKnown ? stretches[^1].Name : null;

    public static Lineage Read(string? text) => new([.. (text ?? "").Split(' ').Select(Stretch.Read).Where(static stretch => stretch.Saves > 0)]);

    /// <summary>Whether this state was played on from the other, or is the same.</summary>
    public bool Includes(Lineage other) =>
        other.IsKnown && Array.Exists(stretches, stretch => stretch.Name == other.Latest && stretch.Saves >= other.stretches[^1].Saves);

    /// <summary>Whether both were played on from a common state.</summary>
    public bool Meets(Lineage other) => stretches.IntersectBy(other.stretches.Select(static stretch => stretch.Name), static stretch => stretch.Name).Any();

    /// <summary>The lineage after one more save in a stretch, the latest or a new one.</summary>
    public Lineage Add(string stretch) => new(Latest == stretch
        ? [.. stretches[..^1], new Stretch(stretch, stretches[^1].Saves + 1)]
        : [.. stretches, new Stretch(stretch, 1)]);

    /// <summary>The lineage of a state that takes the place of both: it counts as played on from the other one, too.</summary>
    public Lineage Join(Lineage other) => new(
    [
        .. other.Shorten().stretches.ExceptBy(stretches.Select(static stretch => stretch.Name), static stretch => stretch.Name),
        .. stretches.Select(stretch => stretch with { Saves = Math.Max(stretch.Saves, Array.Find(other.stretches, same => same.Name == stretch.Name).Saves) }),
    ]);

    /// <summary>Forgets a distant past. Only for a state that the service has agreed to: others may have to be compared with it.</summary>
    public Lineage Shorten() => new(stretches[Math.Max(0, stretches.Length - LongestPast)..]);

    public override string ToString() => string.Join(' ', stretches);

    private readonly record struct Stretch(string Name, int Saves)
    {
        public static Stretch Read(string text) =>
            text.Split(':') is [{ Length: <= LongestName } name, var saves] && int.TryParse(saves, NumberStyles.None, CultureInfo.InvariantCulture, out var number) ? new(name, number) : default;

        public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{Name}:{Saves}");
    }
}
