using System.Collections;
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>A player of an online match, as each of the games that take part sees him.</summary>
public class Player : EntityBase
{
    public const string GMPY_PROPKEY_Score = "scr";
    public const string PROPKEY_PlayerStatus = Rooms.RoomKeys.Status;
    public const string PROPKEY_AppStatus = Rooms.RoomKeys.AppStatus;
    public const string PROPKEY_LastOutOfFocusEpoch = Rooms.RoomKeys.AwaySince;

    /// <summary>After the window has come back, so long until the player counts as there again.</summary>
    private const float FocusStall = 0.5f;

    /// <summary>In seconds. His seat has gone by then, and the last news of him have come.</summary>
    private const double LatestReturn = 30;

    /// <summary>How far the player is in his match. Those up to <see cref="InMenu"/> still take part in it.</summary>
    public enum Status
    {
        None = 0, Initialising = 1, InitCompleted = 2, WaitingGamePlaySetup = 3, GamePlaySetupDone = 4, EnteringGamePlay = 5, ReadyToPlay = 6,
        PlayerCountDownDone = 7, StartedPlaying = 8, InMenu = 9, Exited = 10, Ended = 11, PostGamePlay = 12, RematchAccepted = 13, RematchRejected = 14,
    }

    /// <summary>Whether his game can be reached. Nobody comes back from <see cref="Disconnected"/>.</summary>
    public enum AppStatus
    {
        None = 0, OutOfFocus = 1, Disconnected = 2,
    }

    public readonly Signal<Player> OnPlayerStatusChange = new();
    public readonly Signal<Player> OnAppStatusChange = new();

    private bool mFocusStall;

    /// <summary>When this game has heard that he is away, by the server's clock; 0 if he was so from the first.</summary>
    private double awaySince;

    /// <summary>The player of this game.</summary>
    public virtual bool IsLocal => false;

    /// <summary>The player whose game decides for the room.</summary>
    public virtual bool IsMaster => false;

    public virtual bool IsBot => false;

    public int Score
    {
        get => GetProperty(GMPY_PROPKEY_Score, 0);
        set => SetScore(value);
    }

    public virtual Status pStatus
    {
        get => GetProperty(PROPKEY_PlayerStatus, Status.Initialising);
        set
        {
            ZVDebug.Log(Mask.Gameplay, $"{LogName} : Status set to: {value}");
            SetProperty(PROPKEY_PlayerStatus, (int)value);
        }
    }

    public virtual AppStatus pAppStatus
    {
        get => mFocusStall ? AppStatus.OutOfFocus : GetProperty(PROPKEY_AppStatus, AppStatus.None);
        set
        {
            ZVDebug.Log(Mask.Gameplay, $"{LogName} : App Status set to: {value}");
            SetProperty(PROPKEY_AppStatus, (int)value);
        }
    }

    /// <summary>By the room's clock.</summary>
    public DateTime pLastOutOfFocus
    {
        get => DateTime.TryParse(GetProperty<string>(PROPKEY_LastOutOfFocusEpoch), CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind, out var moment)
            ? moment
            : default;
        set => SetProperty(PROPKEY_LastOutOfFocusEpoch, value.ToString("O", CultureInfo.InvariantCulture));
    }

    /// <summary>How long his seat is kept when he has gone, in seconds.</summary>
    public float pPlayerTtl => ZVMultiplayerManager.pPlayerTTL / 1000f;

    /// <summary>While he is away: what is left until he has lost. Friends keep their seats for longer than that.</summary>
    public int SecondsToReturn => (int)Math.Max(0, Math.Min(pPlayerTtl, LongestAbsence) - SecondsAway);

    /// <summary>These four are what everybody has been told: see <see cref="EntityBase.GetTold"/>.</summary>
    public Status ToldStatus => GetTold(PROPKEY_PlayerStatus, Status.Initialising);

    public int ToldScore => GetTold(GMPY_PROPKEY_Score, 0);

    public bool IsAway => GetTold(PROPKEY_AppStatus, AppStatus.None) != AppStatus.None;

    /// <summary>Nobody who is away for so long comes back, whatever his game or the master's says of it.</summary>
    public bool IsLost => IsAway && ZVMultiplayerManager.pServerTime - awaySince > LatestReturn;

    /// <summary>For good.</summary>
    public bool HasLeft => ToldStatus == Status.Exited || WasGivenUp;

    /// <summary>He was away for too long.</summary>
    public bool WasGivenUp => GetTold(PROPKEY_AppStatus, AppStatus.None) == AppStatus.Disconnected;

    /// <summary>By what the room has been told. Nobody goes in the future: who says so has been away for ever.</summary>
    private double SecondsAway => Math.Abs((ZVMultiplayerManager.pRoomTime - pLastOutOfFocus).TotalSeconds);

    /// <summary>Whoever is away for so many seconds has lost.</summary>
    private static float LongestAbsence => GameDataConfig.GetFloat("OutOfFocusTimeOut", 25);

    /// <summary>This game's own player; none outside online matches.</summary>
    public static Player GetLocalPlayer() => PlayerManager.GetLocalPlayer<Player>();

    public override void Reset()
    {
        base.Reset();
        Score = 0;
    }

    /// <summary>The master has lost sight of the player.</summary>
    public virtual void StartOutOfFocusSimulation(DateTime focusLost)
    {
        if (pAppStatus != AppStatus.None) return;
        pLastOutOfFocus = focusLost;
        pAppStatus = AppStatus.OutOfFocus;
    }

    public virtual void StopOutOfFocusSimulation()
    {
        if (GetProperty(PROPKEY_AppStatus, AppStatus.None) == AppStatus.OutOfFocus) pAppStatus = AppStatus.None;
    }

    public override string ToString() => $"[{(IsMaster ? " *Mas" : "")}{(IsBot ? " *Bot" : "")}] ID: {ID}, name: {Name ?? "-"}";

    /// <summary>Whoever is master sees to it that nobody waits for ever for somebody who has gone.</summary>
    protected override void OnFrame()
    {
        if (IsAway && ZVMultiplayerManager.pIsMaster && GetProperty(PROPKEY_AppStatus, AppStatus.None) == AppStatus.OutOfFocus && SecondsAway >= LongestAbsence) OnOutOfFocusTimedOut();
    }

    protected override void OnFocusChanged(bool focused)
    {
        if (focused && IsLocal) StartRoutine(StallFocusReturnFor(FocusStall));
    }

    protected override void OnPropertiesUpdated(Dictionary<string, object> properties)
    {
        if (!IsAway) awaySince = 0;
        else if (awaySince == 0) awaySince = ZVMultiplayerManager.pServerTime;
        if (properties.ContainsKey(PROPKEY_AppStatus)) OnAppStatusChange.Raise(this);
        if (!properties.ContainsKey(PROPKEY_PlayerStatus)) return;
        ZVDebug.Log(Mask.Gameplay, $"{LogName} : Status Updated to: {ToldStatus}");
        OnStatusChanged();
        OnPlayerStatusChange.Raise(this);
    }

    protected virtual void OnStatusChanged() { }

    /// <summary>He has been away for too long.</summary>
    protected virtual void OnOutOfFocusTimedOut() { }

    protected virtual void SetScore(int score) => SetProperty(GMPY_PROPKEY_Score, score);

    private string LogName => $"UTC: {ZVMultiplayerManager.pRoomTime}, {(IsLocal ? "Loc" : "Rem")} {this}";

    private IEnumerator StallFocusReturnFor(float seconds)
    {
        mFocusStall = true;
        yield return new ZVWaitForSecondsRealtime(seconds);
        mFocusStall = false;
    }
}
