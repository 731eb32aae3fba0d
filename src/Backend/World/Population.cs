/*
 * Makes up 225 players when constructed and keeps them in memory for lookup by id or buddy code.
 * Each player's traits come from a Chance named after his number, so they don't depend on the
 * other players. Invent makes a player, then NameApart goes through them in order and adds an
 * initial to those who aren't guests. The two dictionaries are filled from the finished array.
 */
using Ostrelle.Backend.Boards;

namespace Ostrelle.Backend.World;

/// <summary>All the players whom the service has made up: always the same ones.</summary>
public sealed class Population
{
    /// <summary>
    /// Raising this adds players at the end and leaves the earlier ones as they are, since each has
    /// a Chance of his own and names are given out in order.
    /// </summary>
    private const int Size = 225;

    /// <summary>Up to here every other one is a guest.</summary>
    private const int Mixed = 150;

    /// <summary>
    /// Chance picks from this list and the next ones, so adding, removing or moving an entry can
    /// change players who exist already.
    /// </summary>
    private static readonly string[] women =
    [
        "Amara", "Beatriz", "Carla", "Clara", "Elif", "Emma", "Farah", "Giulia", "Hana", "Ines", "Isla", "Julia", "Leila", "Lucia", "Maja",
        "Mia", "Nadia", "Nora", "Olga", "Paula", "Priya", "Rosa", "Sara", "Sofia", "Teresa", "Yara", "Yuki", "Zara", "Zoe",
    ];

    private static readonly string[] men =
    [
        "Anton", "Bilal", "Chidi", "Dario", "Diego", "Emil", "Felix", "Finn", "Hugo", "Ivan", "Jonas", "Kenji", "Kofi", "Lars", "Liam", "Luka",
        "Marco", "Mateo", "Milan", "Nikos", "Noah", "Omar", "Oscar", "Pedro", "Rafael", "Ravi", "Samir", "Sven", "Tariq", "Tomas", "Viktor",
    ];

    /// <summary>For family names. Some letters look odd alone.</summary>
    private const string Initials = "ABCDEFGHJKLMNOPRSTVWZ";

    private static readonly string[] countries =
        ["AR", "AU", "BE", "BR", "CA", "CH", "CL", "CM", "CO", "CZ", "DE", "DK", "EG", "ES", "FI", "FR", "GB", "GH", "GR", "HR", "IE", "IN", "IT", "JP", "KR", "MA", "MX", "NG", "NL", "NO", "PL", "PT", "SE", "SN", "TR", "US"];

    private readonly Dictionary<string, InventedPlayer> byId;
    private readonly Dictionary<string, InventedPlayer> byCode;

    public Population(LeagueRules leagues)
    {
        Players = NameApart(Enumerable.Range(0, Size).Select(i => Invent(i, leagues)));
        byId = Players.ToDictionary(static player => player.Id);
        // Case is ignored, so a code typed in capitals is found too. ToDictionary throws if two
        // players share a code.
        byCode = Players.ToDictionary(static player => player.BuddyCode, StringComparer.OrdinalIgnoreCase);
    }

    public IReadOnlyList<InventedPlayer> Players { get; }

    public InventedPlayer? Find(string id) => byId.GetValueOrDefault(id);

    public InventedPlayer? FindByCode(string code) => byCode.GetValueOrDefault(code);

    /// <summary>Two of one name in a list would be one player to whoever reads it.</summary>
    private static InventedPlayer[] NameApart(IEnumerable<InventedPlayer> players)
    {
        var taken = new HashSet<string>();
        return [.. players.Select((player, number) => player.IsGuest ? player : player with { Name = FullName(player.Name, number) })];

        string FullName(string name, int number)
        {
            string full;
            // Starts at the player's number and moves on while the name is taken: 151 % 21 is 4,
            // so an Emma becomes "Emma E.", or "Emma F." if that one exists. It ends only while a
            // first name has a free initial among the 21.
            do full = $"{name} {Initials[number++ % Initials.Length]}."; while (!taken.Add(full));
            return full;
        }
    }

    private static InventedPlayer Invent(int number, LeagueRules leagues)
    {
        // The order of the draws below is part of the result: a new one belongs after the last,
        // which is the country's, or later traits change.
        var chance = new Chance($"player {number}");
        var skill = chance.Next();
        var isWoman = chance.Next() < 0.45;
        // Cuts the range of skill into equal parts, one a league: with five leagues, a skill of
        // 0.5 gives index 2 and a prize of 50 * 3 * 3 = 450. Skill has to stay below 1 for the
        // index to fit.
        var league = (int)(skill * leagues.Names.Count);
        var isGuest = number < Mixed && number % 2 == 0;
        var id = isGuest ? $"invented-{number:000}-{chance.Next(0x1000, 0x10000):x4}" : $"10{chance.Next(100_000, 1_000_000)}{number:00000000}";
        var name = chance.Pick(isWoman ? women : men);
        var code = string.Concat(Enumerable.Range(0, 7).Select(_ => chance.Pick("abcdefghijkmnpqrstuvwxyz23456789".ToCharArray())));
        return new InventedPlayer
        {
            Id = id,
            // The game calls guests by their codes, whatever they are called here.
            Name = isGuest ? "Guest-" + code : name,
            IsWoman = isWoman,
            BuddyCode = code,
            Country = chance.Pick(countries),
            Zone = leagues.Names[league],
            Skill = skill,
            Prize = 50 * (league + 1) * (league + 1),
        };
    }
}
