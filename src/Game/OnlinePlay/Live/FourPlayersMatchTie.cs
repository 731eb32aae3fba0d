using System.Globalization;

namespace Ostrelle.Game;

/// <summary>For who isn't among the best of a tied match: how all stand, while the others play on.</summary>
public sealed class FourPlayersMatchTie : GuiPanel
{
    /// <summary>Plays in the same arena once more; set by whoever has chosen it.</summary>
    public static Action OnNewMatchButtonClicked;

    private const string BundlePath = "onevsoneui.gpak/Panel-1vs3MatchTiePopUp";

    /// <summary>From the best to the last.</summary>
    public List<PlayersInfo> _PlayerInfo = [];

    private int fee;

    /// <summary>The players are gone as soon as this one has left their room, so all that is shown is taken down now.</summary>
    public static void ShowPopUp(KOTournamentStageMatch match)
    {
        var players = match.GetPlayersInMatch<KOTournamentPlayer>().OrderByDescending(static player => player.Score).ToArray();
        var standings = players.Select(player =>
            new Standing(player.RankAmong(players), player.IsLocal ? Localization.Get("you") : player.Name, player.pAvatarPicture, player.Score, player.IsLocal, FindFigure(player))).ToArray();
        GuiManager.Open<FourPlayersMatchTie>(BundlePath, popup => popup.Fill(standings, match.GetBetAmount), GuiManager.Instance._OverlayPanels.Object, isAwaited: false);
    }

    /// <summary>None for who is known by a photograph.</summary>
    private static PrototypeChallenger FindFigure(KOTournamentPlayer player) =>
        player.IsBot || !Utilities.HasPhotograph(player.UserID) ? ChallengerMannequin.Instance.GetChallenger(player.UserID) : null;

    public void OnNewMatchClicked()
    {
        if (!isShown || !MatchStake.CanPay(fee)) return;
        Hide(true);
        OnNewMatchButtonClicked?.Invoke();
    }

    public void OnClose() => Hide(true);

    public void Fill(Standing[] standings, int inFee)
    {
        fee = inFee;
        for (var i = 0; i < _PlayerInfo.Count; i++)
        {
            _PlayerInfo[i].Object.SetActive(i < standings.Length);
            if (i < standings.Length) _PlayerInfo[i].Show(standings[i]);
        }
    }

    public sealed record Standing(int Rank, string Name, Texture Picture, int Score, bool IsLocal, PrototypeChallenger Figure = null);

    /// <summary>One of the standings.</summary>
    public sealed class PlayersInfo : Component
    {
        /// <summary>Under the face of the player of this game.</summary>
        public SceneObject _PlayerBase;
        public RankSign _Rank;
        public Label _Name;
        public TextureWidget _AvtarImage;
        public Label _Score;

        /// <summary>Shines on those who play on.</summary>
        public SceneObject _Leads;

        /// <summary>Whether he plays on or is out.</summary>
        public Label _Fate;

        /// <summary>Of what is written about those who play on.</summary>
        public Color _LeaderColor;

        internal void Show(Standing standing)
        {
            var (rank, name, picture, score, isLocal, figure) = standing;
            _Leads.SetActive(rank == 1);
            if (rank == 1) (_Fate.Text, _Fate.Color, _Score.Color) = (Localization.Get("tie_plays_on"), _LeaderColor, _LeaderColor);
            (_Name.Text, _AvtarImage.Texture) = (name, picture);
            _PlayerBase.SetActive(isLocal);
            if (isLocal) AvPhotoManager.Portray(UserData.GetPlayerID(), "Sad", ShowSad);
            else if (rank > 1 && figure) AvPhotoManager.Instance.TakeAvatarPic(figure, ShowSad, "Sad", isLarge: true);
            _Rank.Show(rank);
            _Score.Text = score.ToString(CultureInfo.CurrentCulture);
        }

        private void ShowSad(Texture picture)
        {
            if (picture) _AvtarImage.Texture = picture;
        }
    }
}
