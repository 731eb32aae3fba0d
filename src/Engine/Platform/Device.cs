using System.Net.NetworkInformation;
using System.Runtime.InteropServices;

namespace Ostrelle.Engine;

/// <summary>The machine that the game runs on.</summary>
public static partial class Device
{
    public static string Model { get; set; } = RuntimeInformation.RuntimeIdentifier;

    public static string OperatingSystem { get; set; } = RuntimeInformation.OSDescription;

    public static string Processor => $"{RuntimeInformation.ProcessArchitecture} x {Environment.ProcessorCount}";

    /// <summary>In megabytes.</summary>
    public static int SystemMemory { get; set; } = (int)(GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20);

    /// <summary>In megabytes; the window sets it, 0 means unknown.</summary>
    public static int GraphicsMemory { get; set; }

    /// <summary>The English name of the system's language, such as "German".</summary>
    public static string Language { get; set; } = GameCulture.Language is { Name.Length: > 0 } language ? language.EnglishName : "English";

    public static bool HasNetwork => NetworkOverride ?? NetworkInterface.GetIsNetworkAvailable();

    /// <summary>Set to pretend that the network is there, or not.</summary>
    public static bool? NetworkOverride { get; set; }
}
