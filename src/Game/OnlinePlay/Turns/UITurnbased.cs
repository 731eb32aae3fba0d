namespace Ostrelle.Game;

/// <summary>Over a match in turns: what the network does until the opponent is there, then whose turn it is, how things stand and how it ends.</summary>
public sealed class UITurnbased : ZVUI
{
    public Label _ConnectionState;

    /// <summary>Shown until the opponent is there.</summary>
    public SceneObject _Waiting;
    public SceneObject _Match;

    /// <summary>The player's own first.</summary>
    public List<UITurnPlayer> _Players = [];
    public Label _Turn;
    public Label _Seconds;

    /// <summary>What the player does now.</summary>
    public Label _Task;
    public SceneObject _Result;
    public Label _ResultText;

    /// <summary>The player wants to leave.</summary>
    public Action OnLeave;

    private SoccerTurnManager match;

    [Runtime] public bool IsOver { get; private set; }

    public void OnClickBack() => OnLeave?.Invoke();

    public void Follow(SoccerTurnManager inMatch)
    {
        match = inMatch;
        _Match.SetActive(false);
        _Result.SetActive(false);
    }

    /// <param name="key">How it has ended for the player.</param>
    public void End(string key)
    {
        if (IsOver) return;
        IsOver = true;
        _Waiting.SetActive(false);
        _Result.SetActive(true);
        _ResultText.Key = key;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!match || IsOver) return;
        _Waiting.SetActive(!match.HasPitch);
        _Match.SetActive(match.Turn > 0);
        if (match.Turn == 0) return;
        ShowPlayers();
        _Turn.Text = $"{match.Turn}/{match.MaxTurns}";
        _Seconds.Text = Localization.Number((int)Math.Clamp(MathF.Ceiling(match.RemainingSecondsInPlayerTurn), 0, match.EachTurnDuration));
        _Task.Key = match.IsLocalPlayerTurn ? "turn_shoot" : match.KeepsGoal ? "turn_keep" : "turn_watch";
        if (match.pIsAllPlayersCompletedMaxTurns) End(match.FindResult());
    }

    private void ShowPlayers()
    {
        var players = PlayerManager.Players;
        for (var i = 0; i < players.Count; i++) _Players[players[i].IsLocal ? 0 : 1].Show(players[i].IsLocal ? Localization.Get("you") : players[i].Name, players[i].Score, players[i] == match.CurrentPlayerInTurn);
    }
}
