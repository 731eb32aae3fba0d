namespace Ostrelle.Game;

/// <summary>What a log message is about. The stored settings and the product configuration hold these numbers.</summary>
[Flags]
public enum Mask
{
    None = 0,
    Resources = 1,
    Prefetching = 2,
    UpdateManager = 4,
    Facebook = 8,
    Ads = 16,
    WebService = 32,
    UI = 64,
    Analytics = 128,
    Authetication = 256,
    Sale = 512,
    Tournament = 1024,
    Notifications = 2048,
    KOTournament = 8192,
    Sound = 16384,
    UserData = 32768,
    Gameplay = 65536,
    Friends = 131072,
    Networking = 262144,
    Optimization = 524288,
    Social = 1048576,
    UserNotify = 2097152,
}
