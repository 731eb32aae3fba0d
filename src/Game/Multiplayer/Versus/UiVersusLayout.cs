namespace Ostrelle.Game;

/// <summary>The places of all players of a match, the own one first. There is one layout for two players and one for four.</summary>
public sealed class UiVersusLayout : Component
{
    public List<UiVersusCard> _Players = [];

    public UiVersusCard Own => _Players[0];

    public IEnumerable<UiVersusCard> Opponents => _Players.Skip(1);

    public UiVersusCard Find(KOTournamentPlayer player) => _Players.Find(card => card.Player == player);

    public void Leave()
    {
        foreach (var card in _Players) card.Leave();
    }

    /// <summary>Shows the one that has room for all.</summary>
    public static UiVersusLayout Choose(int players, UiVersusLayout two, UiVersusLayout four)
    {
        two.Object.SetActive(players <= 2);
        four.Object.SetActive(players > 2);
        return players <= 2 ? two : four;
    }
}
