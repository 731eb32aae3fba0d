namespace Ostrelle.Backend.World;

/// <summary>Photographs of the invented players. The game takes them, and the build puts them into this assembly.</summary>
internal static class Portraits
{
    /// <summary>A shadow.</summary>
    public static byte[] Nobody { get; } = Read("nobody.png");

    public static byte[] Of(InventedPlayer player) => Of(player.Id, player.IsWoman);

    /// <summary>Somebody who doesn't play; those with even numbers are women.</summary>
    public static byte[] OfStranger(string number) => Of("stranger " + number, (number[^1] - '0') % 2 == 0);

    public static byte[] Of(string person, bool isWoman) => Of(Looks.Of(person, isWoman));

    public static byte[] Of(Looks looks) => Read($"{looks.Number:000}.webp");

    private static byte[] Read(string name)
    {
        using var file = typeof(Portraits).Assembly.GetManifestResourceStream(name)!;
        var picture = new byte[file.Length];
        file.ReadExactly(picture);
        return picture;
    }
}
