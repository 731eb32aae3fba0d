using Ostrelle.Backend.Boards;

namespace Ostrelle.Backend.World;

/// <summary>All the players whom the service has made up: always the same ones.</summary>
public sealed class Population
{
    private const int Size = 150;

    private static readonly string[] firstNames =
    [
        "Amara", "Anton", "Beatriz", "Bilal", "Carla", "Chidi", "Clara", "Dario", "Diego", "Elif", "Emil", "Emma", "Farah", "Felix", "Finn",
        "Giulia", "Hana", "Hugo", "Ines", "Isla", "Ivan", "Jonas", "Julia", "Kenji", "Kofi", "Lars", "Leila", "Liam", "Lucia", "Luka",
        "Maja", "Marco", "Mateo", "Mia", "Milan", "Nadia", "Nikos", "Noah", "Nora", "Olga", "Omar", "Oscar", "Paula", "Pedro", "Priya",
        "Rafael", "Ravi", "Rosa", "Samir", "Sara", "Sofia", "Sven", "Tariq", "Teresa", "Tomas", "Viktor", "Yara", "Yuki", "Zara", "Zoe",
    ];

    private static readonly string[] countries =
        ["AR", "AU", "BE", "BR", "CA", "CH", "CL", "CM", "CO", "CZ", "DE", "DK", "EG", "ES", "FI", "FR", "GB", "GH", "GR", "HR", "IE", "IN", "IT", "JP", "KR", "MA", "MX", "NG", "NL", "NO", "PL", "PT", "SE", "SN", "TR", "US"];

    private readonly Dictionary<string, InventedPlayer> byId;

    public Population(LeagueRules leagues)
    {
        Players = [.. Enumerable.Range(0, Size).Select(i => Invent(i, leagues))];
        byId = Players.ToDictionary(static player => player.Id);
    }

    public IReadOnlyList<InventedPlayer> Players { get; }

    public InventedPlayer? Find(string id) => byId.GetValueOrDefault(id);

    private static InventedPlayer Invent(int number, LeagueRules leagues)
    {
        var chance = new Chance($"player {number}");
        var skill = chance.Next();
        var league = (int)(skill * leagues.Names.Count);
        return new InventedPlayer
        {
            Id = number % 2 == 0 ? $"invented-{number:000}-{chance.Next(0x1000, 0x10000):x4}" : $"10{chance.Next(100_000, 1_000_000)}{number:00000000}",
            Name = chance.Pick(firstNames),
            BuddyCode = string.Concat(Enumerable.Range(0, 7).Select(_ => chance.Pick("abcdefghijkmnpqrstuvwxyz23456789".ToCharArray()))),
            Country = chance.Pick(countries),
            Zone = leagues.Names[league],
            Skill = skill,
            Prize = 50 * (league + 1) * (league + 1),
        };
    }
}
