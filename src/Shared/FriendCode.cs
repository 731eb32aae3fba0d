using System.Security.Cryptography;

namespace Ostrelle.Shared;

/// <summary>The code by which friends find a player, and which ends a guest's name. They read it to each other.</summary>
public static class FriendCode
{
    private const int Length = 7;

    /// <summary>Without letters and digits that look alike.</summary>
    private const string Characters = "abcdefghjkmnpqrstuvwxyz23456789";

    /// <summary>Players of earlier days have these in their codes.</summary>
    private static readonly string[] alike = ["0o", "1li"];

    public static string Draw() => RandomNumberGenerator.GetString(Characters, Length);

    /// <summary>All codes that look like the one that was typed, itself before the others.</summary>
    public static IEnumerable<string> ReadingsOf(string code)
    {
        IEnumerable<string> readings = [""];
        return code.Length != Length ? [code] : code.Aggregate(readings, static (beginnings, character) =>
        {
            var choice = $"{character}{Array.Find(alike, group => group.Contains(character))?.Replace($"{character}", "")}";
            return beginnings.SelectMany(beginning => choice.Select(next => beginning + next));
        });
    }
}
