using System.Text.Json.Serialization;

namespace Ostrelle.Game;

/// <summary>
/// What the player has put into the match that he plays; or into his last one, if that ended without him. Then it is lost, unless
/// the rooms' server turns out to have ended while he still had his seat.
/// </summary>
public sealed class StakeInDoubt
{
    public GameType Game;
    public int Arena;

    /// <summary>Less what he has won since. Below zero nothing comes back.</summary>
    public int Cash;
    public int Medals;

    /// <summary>How many matches of this kind he had won in a row.</summary>
    public int Streak;

    /// <summary>His match hasn't begun, for it still lacks players or loads: if his game ends then, he has all of it back. Once it has begun, there is no way back.</summary>
    public bool IsSearching;

    /// <summary>He has won so much since, which stays his.</summary>
    public int Prize;

    /// <summary>In whose record it counts as a loss; empty unless friends have played.</summary>
    public string Friend = "";

    /// <summary>He plays alone, and only his cash is in it.</summary>
    public bool IsChallenge;

    /// <summary>The friend's challenge that he answers, as JSON; empty if he is the first to play. Older games kept one here, too, that was on its way to the service.</summary>
    public string Challenge = "";

    public string Room;

    /// <summary>Empty if the player still plays, or if his game has ended meanwhile: then nothing brings it back.</summary>
    public string Server = "";

    /// <summary>Until then his seat was kept, by the server's clock.</summary>
    public double SeatEnd;

    /// <summary>That of a match still before it, if that is open as well.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public StakeInDoubt Earlier;

    [JsonIgnore] public bool HasLeft => Server.Length == 0;
}
