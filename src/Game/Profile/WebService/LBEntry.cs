namespace Ostrelle.Game;

/// <summary>A player's place on a board. Rank 1 leads it; the score of a league's board is what the player has won this week.</summary>
public sealed class LBEntry
{
    public long score { get; set; }
    public int rank { get; set; }
    public MemberData member_data { get; set; }

    /// <summary>The player's id.</summary>
    public string member { get; set; }
}
