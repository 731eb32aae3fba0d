using Ostrelle.Rooms;

namespace Ostrelle.Game;

/// <summary>
/// Two players shoot in turns at the same goal. Who isn't in turn sees the other one's run-up and ball, and from then on keeps
/// goal himself.
/// </summary>
public sealed partial class SoccerTurnManager : ZVPhotonTurnManager
{
    public const string ScenarioFinished = "ScenarioFinished";
    public const string BallKicked = "BallKicked";

    private const string MatchDataKey = RoomKeys.TurnContent;
    private const int SecondsForShot = 10;

    /// <summary>Seconds in which one sees how the shot has ended.</summary>
    private const float ShotPause = 1;

    private readonly MultiplayerMatch mMultiplayerMatch = new();
    private MatchLogic mMatchLogic;
    private bool hasContent;
    private bool hasStarted;

    /// <summary>The shot stands ready before anybody is in turn, or it is the other one's.</summary>
    private bool isHeldBack;

    /// <summary>The last turn is over.</summary>
    public bool pIsAllPlayersCompletedMaxTurns { get; private set; }

    /// <summary>Both are on the pitch, and the match counts down to its first turn.</summary>
    public bool HasPitch { get; private set; }

    private ScenarioLogic Shots => mMatchLogic.scenarioLogic;

    public void Init(MatchLogic match)
    {
        mMatchLogic = match;
        mMultiplayerMatch.Init(MatchData.Type.TurnBasedMultiplayer);
        (MaxTurns, EachTurnDuration) = (GameDataConfig.GetInt("TurnsOfMatch", 30), SecondsForShot);
        ZVPhotonView.OnGOInstantiateInRoom.Add(OnMadeInRoom);
    }

    /// <summary>The text that tells the player how it has ended for him.</summary>
    public string FindResult()
    {
        var own = Player.GetLocalPlayer().Score;
        var best = PlayerManager.Players.Where(static player => !player.IsLocal).Max(static player => player.Score);
        return own > best ? "youWin" : own < best ? "you_lose" : "matchDraw";
    }

    public void DeInit()
    {
        if (hasStarted) mMatchLogic.DeInitialize();
        if (keeperCamera) keeperCamera.Object.Destroy();
        PlayerManager.DeInit();
        Object.Destroy();
    }

    public override void OnJoinedRoom()
    {
        PlayerManager.Init<Registry>();
        StageManager.CurrentMatchType = MatchData.Type.TurnBasedMultiplayer;
    }

    /// <summary>The opponent has come: it is settled what is played.</summary>
    public override void OnPlayerEntered(RoomPlayer player)
    {
        if (ZVMultiplayerManager.pIsMaster) ZVMultiplayerManager.SetRoomProperty(MatchDataKey, mMultiplayerMatch.GenerateRandomMatchData((int)Stage.Street).ToJson());
    }

    public override void OnRoomPropertiesChanged(Dictionary<string, object> changed)
    {
        if (changed.ContainsKey(ScenarioFinished))
        {
            isHeldBack = false;
            mMatchLogic.MoveToNextScenario();
        }
        base.OnRoomPropertiesChanged(changed);
        if (changed.GetValueOrDefault(BallKicked) is int kicker) OnBallKicked(kicker);
        if (RoomValues.ReadRecord<MultiplayerMatchData>(changed.GetValueOrDefault(MatchDataKey)) is not { } content) return;
        mMultiplayerMatch.SetMatchData(content);
        hasContent = true;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if (!hasStarted && hasContent && PlayerManager.Count == ZVMultiplayerManager.pMaxPlayersInCurrentRoom) StartGame();
        if (Turn == 0 && hasStarted && ZVMultiplayerManager.pIsMaster && PlayerManager.GetPlayersAs<SoccerMultiplayer>().TrueForAll(static player => player.pIsReady)) BeginTurn();
        if (IsLocalPlayerTurn) TrackBall();
    }

    protected override void OnTurnBegins(int turn)
    {
        if (turn == 1) MakeObjects();
        base.OnTurnBegins(turn);
    }

    protected override void OnPlayerTurnBegins(Player player) => KeepGoal(!player.IsLocal);

    protected override void OnLocalPlayerTurnBegins()
    {
        base.OnLocalPlayerTurnBegins();
        ShowOpponentsBall(false);
        if (isHeldBack) Shots.AcceptingSwipes = true;
    }

    protected override void OnLocalPlayerTurnEnds()
    {
        base.OnLocalPlayerTurnEnds();
        Shots.AcceptingSwipes = false;
    }

    protected override void OnPlayerTurnTimeEnds()
    {
        base.OnPlayerTurnTimeEnds();
        FinishCurrentPlayerTurn();
    }

    protected override void OnAllPlayersCompletedMaxTurns() => pIsAllPlayersCompletedMaxTurns = true;

    private void StartGame()
    {
        hasStarted = true;
        MatchLogic.StageLoaded.AddForNext(OnStageLoaded);
        mMatchLogic.Initialize(mMultiplayerMatch.GetMatchDataToSetup(), "");
    }

    private void OnStageLoaded()
    {
        HasPitch = true;
        AddTemplates();
        ScenarioLogic.OnAcceptingSwipes.Add(OnAcceptingSwipes);
        Shots.OnScenarioComplete.Add((_, _, _) => OnScenarioComplete());
        Shots.pKickHandler.OnKickDataReady.Add(OnFlick);
        if (Shots.player) Shots.player.OnApproachAnimationComplete.Add(OnApproachComplete);
        if (!mMatchLogic._Countdown)
        {
            BeReady();
            return;
        }
        mMatchLogic._Countdown.OnCountDownDone.AddForNext(BeReady);
        mMatchLogic._Countdown.ShowCountDown();
    }

    private static void BeReady() => Player.GetLocalPlayer().SetProperty(SoccerMultiplayer.ReadyProp, 1);

    /// <summary>His time runs from when he can shoot; the others can't.</summary>
    private void OnAcceptingSwipes(bool isOpen)
    {
        if (!isOpen) return;
        // Each shot brings a keeper who moves by himself.
        if (keeper) Shots.goalieController.SetGoalieDifficulty((int)GoalieController.Difficulty.Manual);
        isHeldBack = !IsLocalPlayerTurn;
        if (isHeldBack) Shots.AcceptingSwipes = false;
        else SetPlayerTurnStarTime();
    }

    private void OnFlick(KickData kick)
    {
        StopPlayerTurnTime();
        ZVMultiplayerManager.SetRoomProperty(BallKicked, CurrentPlayerInTurn.ID);
    }

    /// <summary>Only who shoots knows what it has brought.</summary>
    private void OnScenarioComplete()
    {
        if (!IsLocalPlayerTurn) return;
        Player.GetLocalPlayer().Score += StageManager.matchStateData.GetLastShotScore();
        Delay(FinishCurrentPlayerTurn, ShotPause);
    }

    private void FinishCurrentPlayerTurn() => SendMove(ScenarioFinished, StageManager.matchStateData.currentScenario);

    /// <summary>Makes <see cref="SoccerMultiplayer"/>s.</summary>
    private sealed class Registry : PlayerManager
    {
        protected override Player OnInstantiate(SceneObject playerObject, bool isBot) => playerObject.Add<SoccerMultiplayer>();
    }
}
