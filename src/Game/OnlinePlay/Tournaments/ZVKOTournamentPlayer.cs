namespace Ostrelle.Game;

/// <summary>A player with a place in a tournament. The master seats him; everybody then puts him into that match.</summary>
public class ZVKOTournamentPlayer : ZVPhotonPlayer
{
    public const string GroupKey = Rooms.RoomKeys.Group;
    public const string StageKey = Rooms.RoomKeys.Stage;
    public const string TournamentsWonKey = "TouWo";

    /// <summary>The group of somebody who left before his match had all its players: his seat is free again.</summary>
    public const int GaveUpSeat = -1;

    /// <summary>The player has got a place.</summary>
    public readonly Signal<ZVKOTournamentPlayer> OnAssigningGroupId = new();

    /// <summary>Counted from 1 within the stage; 0 without a place.</summary>
    public int pGroupId => GetProperty(GroupKey, 0);

    public TournamentStages pCurrentStage => GetProperty(StageKey, TournamentStages.None);

    public int pTournamentsWonInSession
    {
        get => GetProperty(TournamentsWonKey, 0);
        set => SetProperty(TournamentsWonKey, value);
    }

    public int ToldGroup => GetTold(GroupKey, 0);

    public TournamentStages ToldStage => GetTold(StageKey, TournamentStages.None);

    /// <summary>Only the master can; everybody gets to know the whole place at once.</summary>
    public void AssignGroup(TournamentStages stage, int group)
    {
        if (ZVMultiplayerManager.pIsMaster)
            SetProperty(new Dictionary<string, object> { [StageKey] = (int)stage, [GroupKey] = group });
    }

    protected override void OnPropertiesUpdated(Dictionary<string, object> properties)
    {
        base.OnPropertiesUpdated(properties);
        if (properties.ContainsKey(GroupKey)) OnAssigningGroupId.Raise(this);
    }
}
