using System.Net;
using System.Net.Sockets;
using Ostrelle.Backend.Boards;
using Ostrelle.Backend.Rooms;
using Ostrelle.Rooms;

namespace Ostrelle.Backend;

/// <summary>What an operator can set. "docs/service.md" tells of each.</summary>
public sealed record ServiceOptions
{
    /// <summary>Shared with the game, which signs its requests with it.</summary>
    public required string Secret { get; init; }

    public string Database { get; init; } = "ostrelle.db";

    /// <summary>Port 0 takes any free one.</summary>
    public string Listen { get; init; } = "http://127.0.0.1:0";

    /// <summary>A socket that has this address already; none makes one.</summary>
    public Socket? Door { get; init; }

    /// <summary>Those that tell truly who asks, and by which address, besides any on this machine.</summary>
    public IReadOnlyList<IPAddress> Proxies { get; init; } = [];

    /// <summary>The country that players are told, as the name of a flag.</summary>
    public string Country { get; init; } = "NoCountry";

    /// <summary>Shared with the game too: what goes to the boards and comes from them is scrambled with it.</summary>
    public string ScrambleKey { get; init; } = "";

    public LeagueRules Leagues { get; init; } = LeagueRules.Default;

    /// <summary>Whether invented players stand on the boards.</summary>
    public bool HasRivals { get; init; } = true;

    /// <summary>The path under which operators add awards. It is a password: none, no such path.</summary>
    public string AwardPath { get; init; } = "";

    /// <summary>The file with what players are told of maintenance. It may come and go while the service runs.</summary>
    public string Notice { get; init; } = "";

    /// <summary>Lets developers' tools act for any player. Empty: nobody can.</summary>
    public string OperatorKey { get; init; } = "";

    /// <summary>
    /// It runs inside a player's game. Who ends that ends the service, and must not gain by it: nobody gets back what he has staked
    /// on a match there.
    /// </summary>
    public bool IsPlayersOwn { get; init; }

    /// <summary>What players may take of the rooms.</summary>
    public RoomLimits Rooms { get; init; } = new();

    /// <summary>The largest request that is read.</summary>
    public long LargestBody { get; init; } = 2 * 1024 * 1024;

    /// <summary>In ten seconds. A game that starts asks for some dozens of things; 0 is no limit, here and in the next two.</summary>
    public int RequestsPerPlayer { get; init; } = 200;

    /// <summary>In ten seconds, pictures included. Whole schools play behind one.</summary>
    public int RequestsPerAddress { get; init; } = 4000;

    /// <summary>In an hour.</summary>
    public int NewPlayersPerAddress { get; init; } = 100;

    /// <summary>Open connections, from whoever they come. Each takes one of the files that the process may open.</summary>
    public int Lines { get; init; } = 15_000;

    /// <summary>Open connections, also web sockets through a proxy. Proxies themselves and this machine may have all.</summary>
    public int LinesPerAddress { get; init; } = 1000;

    /// <summary>Reads the settings of a service on its own.</summary>
    /// <param name="runs">Only a service that runs needs the secret.</param>
    /// <exception cref="SettingException">One of them is wrong.</exception>
    public static ServiceOptions Read(string[] arguments, bool runs = true) => Read(new Settings(arguments), runs);

    /// <summary>Refuses any others: who adds some of his own has to read them before.</summary>
    internal static ServiceOptions Read(Settings settings, bool runs = true)
    {
        var defaults = new ServiceOptions { Secret = settings.Text(nameof(Secret)) ?? "" };
        var options = defaults with
        {
            Database = settings.Text(nameof(Database)) ?? defaults.Database,
            Listen = settings.Read(nameof(Listen), "an address such as http://127.0.0.1:5080; for https there has to be a proxy", ReadAddress, "http://127.0.0.1:5080"),
            Proxies = settings.Read(nameof(Proxies), "IP addresses with commas between them", static text => [.. text.Split(',', StringSplitOptions.TrimEntries).Select(IPAddress.Parse)], defaults.Proxies),
            Country = settings.Read(nameof(Country), "a country's two letters, such as DE, or NoCountry", ReadCountry, defaults.Country),
            Notice = settings.Text(nameof(Notice)) ?? defaults.Notice,
            AwardPath = settings.Password(nameof(AwardPath)),
            OperatorKey = settings.Password(nameof(OperatorKey)),
            ScrambleKey = settings.Text(nameof(ScrambleKey)) ?? defaults.ScrambleKey,
            HasRivals = settings.Read(nameof(HasRivals), "true or false", bool.Parse, defaults.HasRivals),
            Leagues = settings.Read("GameData", "the game's file GameDataConfig.xml", LeagueRules.Read, LeagueRules.Shipped),
            LargestBody = settings.Count(nameof(LargestBody), (int)defaults.LargestBody),
            RequestsPerPlayer = settings.Count(nameof(RequestsPerPlayer), defaults.RequestsPerPlayer, least: 0),
            RequestsPerAddress = settings.Count(nameof(RequestsPerAddress), defaults.RequestsPerAddress, least: 0),
            NewPlayersPerAddress = settings.Count(nameof(NewPlayersPerAddress), defaults.NewPlayersPerAddress, least: 0),
            Lines = settings.Count(nameof(Lines), defaults.Lines),
            LinesPerAddress = settings.Count(nameof(LinesPerAddress), defaults.LinesPerAddress),
            Rooms = RoomSettings.Read(settings),
        };
        settings.RefuseOthers();
        return options.Secret.Length > 0 || !runs ? options : throw new SettingException("Set the signing secret: Secret in appsettings.json, or OSTRELLE_Secret in the environment.");
    }

    private static string ReadCountry(string text) => text is "NoCountry" or [>= 'A' and <= 'Z', >= 'A' and <= 'Z'] ? text : throw new FormatException();

    private static string ReadAddress(string text) =>
        Uri.TryCreate(text, UriKind.Absolute, out var address) && address.Scheme == Uri.UriSchemeHttp && address.PathAndQuery == "/" ? text : throw new FormatException();
}
