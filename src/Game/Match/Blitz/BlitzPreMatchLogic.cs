using System.Globalization;

namespace Ostrelle.Game;

/// <summary>
/// Drives the state "Blitz Pre Match": here the player begins a match against the clock, and here he sees what became of
/// it. One blitz every few hours is free.
/// </summary>
public sealed partial class BlitzPreMatchLogic : StateBase
{
    private const string NextPlayTimeKey = "NextPlayTime";

    private DateTime nextPlayTime;

    /// <summary>The next blitz is the free one.</summary>
    [Runtime] public bool pCanPlay { get; private set; }

    /// <summary>The next match is one more try at the same shots.</summary>
    [Runtime] public bool pIsReplaying { get; set; }

    /// <summary>The next blitz costs nothing, although none is due.</summary>
    [Runtime] public bool pFreeRound { get; set; }

    /// <summary>A new match would cost nothing.</summary>
    private bool IsNewFree => pCanPlay || pFreeRound;

    /// <summary>The energy that the next match costs. One more try is cheaper, and leaves the free game for a new match.</summary>
    private int EntryCost => IsNewFree && !pIsReplaying ? 0 : BlitzLogic.PriceOf(pIsReplaying);

    /// <summary>When the next game is free for whoever plays one now.</summary>
    private static DateTime EndOfWait => ServerTime.pCurrentTime.AddMinutes(GameDataConfig.GetInt("TournamentReplayTime", 240));

    public override void Init()
    {
        base.Init();
        FriendManager.pCanShowNotification = true;
        nextPlayTime = ServerTime.Parse(UserData.GetString(NextPlayTimeKey));
        // The clock may have run ahead when the last free game was played.
        if (nextPlayTime > EndOfWait) AwaitFreeGame();
        pCanPlay = nextPlayTime < ServerTime.pCurrentTime;
        MenuMusic.Play();
        OpenScreen();
    }

    public override void DeInit()
    {
        base.DeInit();
        WebRequestProcessor.KillGroup("League");
        if (panel) panel.Hide(true);
        ResourceManager.UnloadUnusedAssets();
    }

    /// <summary>Fetches a new blitz.</summary>
    public void Refresh() => PlayerIOManager.Database.GetBlitzData(HandleOnBlitzDataReceived);

    public void HandleOnBlitzDataReceived(BlitzData data)
    {
        (StageManager.blitzData, StageManager.postBlitzUserData) = (data, null);
        (StageManager.currentStage, StageManager.CurrentMatchType) = ((Stage)data.randomBlitz.stage, MatchData.Type.Blitz);
    }

    public void ReplayRound() => pIsReplaying = true;

    /// <summary>The first kick pays for the match: with the free game, or with energy.</summary>
    public void ChargeEntry()
    {
        if (EntryCost is > 0 and var price)
        {
            if (PlayerIOManager.Energy is { } energy && energy) energy.LostEnergy(price);
            return;
        }
        pFreeRound = false;
        if (!pCanPlay) return;
        pCanPlay = false;
        AwaitFreeGame();
    }

    private void AwaitFreeGame()
    {
        nextPlayTime = EndOfWait;
        UserData.AddData(NextPlayTimeKey, nextPlayTime.ToString("u", CultureInfo.InvariantCulture));
        UserData.Save();
    }

    protected override void OnBegin() => ConnectivityMonitor.OnInternetStateChange.Add(OnInternetStateChange);

    protected override void OnFocusChanged(bool focused)
    {
        if (focused) ServerTime.Init();
    }

    protected override void OnFrame()
    {
        RenewResets();
        if (isRunning) UpdateFreeGame();
    }
}
