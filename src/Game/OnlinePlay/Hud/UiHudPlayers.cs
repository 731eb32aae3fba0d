namespace Ostrelle.Game;

/// <summary>The cards of all players of a running match, the own one first. There is one layout for two players and one for four.</summary>
public sealed class UiHudPlayers : Component
{
    public List<UiPlayerInfo> _PlayersInfo = [];

    /// <summary>The cards stand in the order of their ranks.</summary>
    public bool _IsRanked;

    /// <summary>In seconds; cards that jump with each shot can't be read.</summary>
    public float _RankUpdateDelay = 1.5f;
    public float _TweenDuration = 0.45f;

    /// <summary>Where the cards stood at first, from the best rank to the last.</summary>
    private Vector3[] _RankSlots;
    private readonly List<UiPlayerInfo> order = [];
    private KOTournamentStageMatch match;
    private float mRankUpdateDelay;

    public void Begin(KOTournamentStageMatch inMatch, ShotFeedbackPanel words)
    {
        match = inMatch;
        _RankSlots ??= [.. _PlayersInfo.Select(static card => card.Transform.LocalPosition)];
        var players = match.GetPlayersInMatch<KOTournamentPlayer>().OrderByDescending(static player => player.IsLocal).ToArray();
        order.Clear();
        for (var i = 0; i < _PlayersInfo.Count; i++)
        {
            var card = _PlayersInfo[i];
            card.Object.SetActive(i < players.Length);
            if (i >= players.Length) continue;
            card.SetPlayerInfo(players[i], match, i == 0 ? words : null);
            card.Transform.LocalPosition = _RankSlots[i];
            order.Add(card);
        }
        mRankUpdateDelay = 0;
        if (players.Length > 1) return;
        _PlayersInfo[1].Object.SetActive(true);
        _PlayersInfo[1].SetChallenger(UiHudOneVsOne.Rival);
    }

    public void Leave()
    {
        foreach (var card in _PlayersInfo) card.Leave();
        match = null;
    }

    protected override void OnFrame()
    {
        // Before the first shot all would be the first.
        if (!_IsRanked || match is null || (mRankUpdateDelay -= Clock.Delta) > 0 || !order.Exists(static card => card.HasShot)) return;
        mRankUpdateDelay = _RankUpdateDelay;
        UpdateRanks();
    }

    /// <summary>With equal points the cards keep their places.</summary>
    private void UpdateRanks()
    {
        for (var i = 1; i < order.Count; i++)
            for (var place = i; place > 0 && order[place].Points > order[place - 1].Points; place--)
                (order[place - 1], order[place]) = (order[place], order[place - 1]);
        for (var (i, rank) = (0, 1); i < order.Count; i++)
        {
            if (i > 0 && order[i].Points < order[i - 1].Points) rank = i + 1;
            order[i].ShowRank(rank);
            if (order[i].Transform.LocalPosition != _RankSlots[i]) MoveTween.Begin(order[i].Object, _TweenDuration, _RankSlots[i]);
        }
    }
}
