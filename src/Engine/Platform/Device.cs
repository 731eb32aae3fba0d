using System.Globalization;
using System.Net.NetworkInformation;
using System.Runtime.InteropServices;
using System.Security.Cryptography;
using System.Text;

namespace Ostrelle.Engine;

/// <summary>The machine that the game runs on.</summary>
public static class Device
{
    private static string? id;
    private static string? key;

    /// <summary>Where the id is kept; none makes one for this run only.</summary>
    internal static string? IdFile { get; set; }

    /// <summary>32 hex digits, the same in every run. At least one is a letter: a plain number means another kind of account.</summary>
    public static string Id
    {
        get => id ??= Read(0) ?? MakeId();
        set => id = value;
    }

    /// <summary>
    /// Proves to a service that the id is this machine's: a service remembers the first key that comes with an id. So one
    /// that can't be kept is none, for it would shut the player out in the next run.
    /// </summary>
    public static string Key => key ??= Read(1) ?? MakeKey();

    public static string Model { get; set; } = RuntimeInformation.RuntimeIdentifier;

    public static string OperatingSystem { get; set; } = RuntimeInformation.OSDescription;

    public static string Processor => $"{RuntimeInformation.ProcessArchitecture} x {Environment.ProcessorCount}";

    /// <summary>In megabytes.</summary>
    public static int SystemMemory { get; set; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>In megabytes; the window sets it, 0 means unknown.</summary>
    public static int GraphicsMemory { get; set; }

    /// <summary>The English name of the system's language, such as "German".</summary>
    public static string Language { get; set; } = EnglishName(GameCulture.Display);

    public static bool HasNetwork => NetworkOverride ?? NetworkInterface.GetIsNetworkAvailable();

    /// <summary>Set to pretend that the network is there, or not.</summary>
    public static bool? NetworkOverride { get; set; }

    private static string EnglishName(CultureInfo culture)
    {
        while (!culture.IsNeutralCulture && culture.Parent.Name.Length > 0) culture = culture.Parent;
        return culture.Name.Length == 0 ? "English" : culture.EnglishName;
    }

    private static string? Read(int line)
    {
        try
        {
            return IdFile is not null && File.ReadLines(IdFile).ElementAtOrDefault(line)?.Trim() is { } text && IsValid(text) ? text : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private static string MakeId()
    {
        var made = MakeText();
        Keep(made);
        return made;
    }

    private static string MakeKey()
    {
        var made = MakeText();
        return Keep($"{Id}\n{made}") ? made : "";
    }

    private static bool Keep(string text)
    {
        try
        {
            if (IdFile is not null) Files.Replace(IdFile, Encoding.ASCII.GetBytes(text));
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The device's id could not be kept: {e.Message}");
            return false;
        }
    }

    private static string MakeText()
    {
        string made;
        do made = RandomNumberGenerator.GetHexString(32, lowercase: true);
        while (!IsValid(made));
        return made;
    }

    private static bool IsValid(string text) =>
        text.Length == 32 && text.All(char.IsAsciiHexDigitLower) && text.Any(char.IsAsciiLetter);
}
