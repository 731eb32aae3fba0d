using System.Text.Json.Serialization;

namespace Ostrelle.Game;

/// <summary>The player's energy as the profile keeps it. Moments are in universal time; the first of 1970 means "none".</summary>
public class PlayerEnergyData
{
    public bool isAdditionalEnergyUnlocked;
    public int energyCount;
    public DateTime _NextEnergyRefillTime = DateTime.UnixEpoch;
    public DateTime _UnlimitedEnergyEndTime = DateTime.UnixEpoch;
    public DateTime _FreeEnergyVideoTime = DateTime.UnixEpoch;
    public DateTime _LatestEnergyRecoveredTime = DateTime.UnixEpoch;
    public int _VideosWatchedCount;

    /// <summary>In seconds, at the moment of the save: never more than that, whatever the clock says of the end.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public double? UnlimitedEnergyLeft;
}
