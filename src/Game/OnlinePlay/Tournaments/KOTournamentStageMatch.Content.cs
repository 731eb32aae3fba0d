namespace Ostrelle.Game;

/// <summary>What all games must have alike: the shots, and the draw for ties. The master provides both, whoever he is.</summary>
public sealed partial class KOTournamentStageMatch
{
    private bool hasContent;
    private bool isContentUnderWay;

    /// <summary>Who wins this period if all else is equal; none until the master has drawn him.</summary>
    private string drawn;
    private bool isDrawUnderWay;

    public MultiplayerMatchData GetGeneratedMatchData() => mMultiplayerMatchData.GetGeneratedMatchData();

    /// <summary>The master, or who challenges, has sent something else than a match in this arena.</summary>
    public bool IsUnplayable { get; private set; }

    public void SetupMatchDataFor(string json) => SetMatchData(RoomValues.ReadRecord<MultiplayerMatchData>(json));

    public void SetMatchData(MultiplayerMatchData data)
    {
        IsUnplayable |= data?.FitsIn(mArena) != true;
        if (IsUnplayable) return;
        mMultiplayerMatchData.SetMatchData(data);
        hasContent = true;
        Advance();
    }

    /// <summary>The match to play, made current. Friends play the same shots, also if it is the first match of one of them.</summary>
    public MatchData GetMatchDataToSetup() =>
        BasicsTutorialFlowManager.HasFirstMatch && KOTournamentManager.CurrentGameType != GameType.WithFriends
            ? BasicsTutorialFlowManager.GetFTUEMatchData()
            : mMultiplayerMatchData.GetMatchDataToSetup();

    /// <summary>Takes over what was there before this game came into the room.</summary>
    public void ReadRoom()
    {
        if (ZVMultiplayerManager.GetRoomProperty<object>(contentKey, null) is { } content) SetupMatchDataFor(content as string);
    }

    public override void OnRoomPropertiesUpdated(Dictionary<string, object> properties)
    {
        if (properties.TryGetValue(contentKey, out var content) && GetStatus() == Status.WaitingForPlayers)
        {
            isContentUnderWay = false;
            if (content is not null) SetupMatchDataFor(content as string);
        }
        if (!properties.TryGetValue(drawKey, out var winner)) return;
        drawn = winner as string;
        isDrawUnderWay = drawn is not null;
    }

    /// <summary>As long as something is missing, whoever is master sends it.</summary>
    private void Provide()
    {
        if (!hasContent && !isContentUnderWay)
        {
            isContentUnderWay = true;
            ZVMultiplayerManager.SetRoomProperty(contentKey, new MultiplayerMatch().GenerateRandomMatchData(mArena._Id).ToJson());
        }
        if (drawn is not null || isDrawUnderWay || GetStatus() is Status.WaitingForPlayers or Status.Tied) return;
        isDrawUnderWay = true;
        ZVMultiplayerManager.SetRoomProperty(drawKey, Chance.Pick(mPlayers).UserID);
    }
}
