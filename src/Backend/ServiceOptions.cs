using System.Net.Sockets;
using Microsoft.Extensions.Configuration;
using Ostrelle.Backend.Boards;

namespace Ostrelle.Backend;

/// <summary>What an operator can set.</summary>
public sealed record ServiceOptions
{
    /// <summary>Shared with the game, which signs its requests with it.</summary>
    public required string Secret { get; init; }

    public string Database { get; init; } = "ostrelle.db";

    /// <summary>Port 0 takes any free one.</summary>
    public string Listen { get; init; } = "http://127.0.0.1:0";

    /// <summary>A socket that has this address already; none makes one.</summary>
    public Socket? Door { get; init; }

    /// <summary>The country that players are told, as the name of a flag.</summary>
    public string Country { get; init; } = "NoCountry";

    /// <summary>Shared with the game too: what goes to the boards and comes from them is scrambled with it.</summary>
    public string ScrambleKey { get; init; } = "";

    public LeagueRules Leagues { get; init; } = LeagueRules.Default;

    /// <summary>Whether invented players stand on the boards.</summary>
    public bool HasRivals { get; init; } = true;

    /// <summary>The path under which operators add awards. It is a password: none, no such path.</summary>
    public string AwardPath { get; init; } = "";

    /// <summary>Lets developers' tools act for any player. Empty: nobody can.</summary>
    public string OperatorKey { get; init; } = "";

    /// <summary>
    /// It runs inside a player's game. Who ends that ends the service, and must not gain by it: nobody gets back what he has staked
    /// on a match there.
    /// </summary>
    public bool IsPlayersOwn { get; init; }

    /// <summary>The largest request that is read.</summary>
    public long LargestBody { get; init; } = 2 * 1024 * 1024;

    public static ServiceOptions Read(string[] arguments)
    {
        var settings = new ConfigurationBuilder()
            .AddJsonFile(Path.GetFullPath("appsettings.json"), optional: true)
            .AddEnvironmentVariables("OSTRELLE_")
            .AddCommandLine(arguments)
            .Build();
        var defaults = new ServiceOptions { Secret = settings["Secret"] ?? throw new ArgumentException("Set the signing secret: --Secret or OSTRELLE_Secret.") };
        return defaults with
        {
            Database = settings["Database"] ?? defaults.Database,
            Listen = settings["Listen"] ?? "http://127.0.0.1:5080",
            Country = settings["Country"] ?? defaults.Country,
            AwardPath = settings["AwardPath"] ?? defaults.AwardPath,
            OperatorKey = settings["OperatorKey"] ?? defaults.OperatorKey,
            ScrambleKey = settings["ScrambleKey"] ?? defaults.ScrambleKey,
            HasRivals = settings["HasRivals"] is { } answer ? bool.Parse(answer) : defaults.HasRivals,
            Leagues = settings["GameData"] is { } file ? LeagueRules.Read(file) : defaults.Leagues,
        };
    }
}
