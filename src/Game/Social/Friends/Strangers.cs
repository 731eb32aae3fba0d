namespace Ostrelle.Game;

/// <summary>Players from all over the world who are no friends yet, on a few rows.</summary>
internal sealed class Strangers(UiFriendItem[] rows)
{
    private List<ZVPlayerInfo> players = [];

    /// <summary>Guests and others come in two answers. Later answers are shown as they come.</summary>
    private int mLoadCount = 2;

    /// <summary>The next player to be shown: each answer brings others into sight.</summary>
    private int mCurrentIndex;

    public void Load()
    {
        if (!ProductConfig.HasService) return;
        var count = GameDataConfig.GetInt("RandomGlobalPlayersToLoad", 25);
        foreach (var isGuest in (ReadOnlySpan<bool>)[true, false]) WSBuddySystem.GetGlobalRandomPlayers(OnLoaded, count, isGuest, null);
    }

    /// <summary>Nobody needs to see a player again whom he has asked.</summary>
    public void Remove(string code)
    {
        players.RemoveAll(player => player._BuddyCode == code);
        if (Array.Find(rows, row => row.pFriendInfo?._BuddyCode == code) is { } row)
            row.Init(players.Find(player => !Array.Exists(rows, other => other.pFriendInfo?._BuddyCode == player._BuddyCode)));
    }

    /// <summary>Those of a reply who are neither the player himself nor his friends.</summary>
    public static IEnumerable<ZVPlayerInfo> Read(string data) =>
        (ServiceReply.ReadList<ZVPlayerInfo>(data) ?? []).Where(static player => !FriendManager.IsFriendByBuddyCode(player._BuddyCode) && !IsOwn(player));

    private void OnLoaded(WebServiceEvent inEvent, string data, object userData)
    {
        if (inEvent is not (WebServiceEvent.COMPLETE or WebServiceEvent.ERROR) || !rows[0]) return;
        if (inEvent == WebServiceEvent.COMPLETE) players.AddRange(Read(data));
        mLoadCount--;
        if (mLoadCount > 0 || players.Count == 0) return;
        Utilities.ShuffleList(players);
        players = ZVPlayerInfo.Sort(players.DistinctBy(static player => player._UUID));
        Show();
    }

    /// <summary>Who has connected an account is there twice: his code stays the same.</summary>
    private static bool IsOwn(ZVPlayerInfo player) => player._UUID == UserData.GetPlayerID() || player._BuddyCode == UserData.pBudyCode;

    private void Show()
    {
        for (var i = 0; i < rows.Length; i++)
        {
            if (i >= players.Count)
            {
                ZVDebug.LogError("RefreshList :: Could not find enough players to show");
                return;
            }
            if (mCurrentIndex >= players.Count) mCurrentIndex = 0;
            rows[i].Init(players[mCurrentIndex++]);
        }
    }
}
