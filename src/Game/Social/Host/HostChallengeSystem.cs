namespace Ostrelle.Game;

/// <summary>The host's challenge. It lies on the device.</summary>
public sealed class HostChallengeSystem
{
    public const string HostChallengeKey = "HostChallenge";

    /// <summary>None if there is none.</summary>
    public static ZVChallengeData GetHostChallenge() => Preferences.GetText(HostChallengeKey) is { Length: > 0 } text ? Json.Read<ZVChallengeData>(text) : null;

    public static void Keep(ZVChallengeData challenge)
    {
        Preferences.Set(HostChallengeKey, Json.Write(challenge));
        Preferences.Save();
    }
}
