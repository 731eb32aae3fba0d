namespace Ostrelle.Game;

/// <summary>The opponents' avatars by the ids of their players.</summary>
public sealed class ChallengerMannequin : Singleton<ChallengerMannequin>
{
    /// <summary>Where those stand whom nobody should see.</summary>
    private static readonly Vector3 parking = new(1000);

    [Optional] public SceneObject _ChallengerTemplate;

    private readonly Dictionary<string, PrototypeChallenger> mChallengers = [];
    private int mChallengerInstanceId;

    /// <summary>Makes an avatar out of sight; a player who has one keeps it.</summary>
    public void CreateNewChallenger(string id)
    {
        if (mChallengers.ContainsKey(id)) return;
        var challenger = Utilities.Instantiate<PrototypeChallenger>(_ChallengerTemplate, $"Challenger{mChallengerInstanceId}", Object);
        (challenger.mChallengerID, challenger.Number) = (id, mChallengerInstanceId++);
        challenger.Stance = challenger._Stances.Except(mChallengers.Values.Select(static other => other.Stance)).FirstOrDefault(challenger.Stance);
        challenger.Transform.Position = parking;
        mChallengers[id] = challenger;
    }

    /// <summary>Puts him on a spot, or out of sight without one.</summary>
    public void PlaceChallengerOnMarker(Transform marker, string id)
    {
        CreateNewChallenger(id);
        var place = mChallengers[id].Transform;
        if (marker) place.SetWorldPose(marker.Position, marker.Rotation);
        else place.Position = parking;
    }

    public void RemoveChallenger(string id)
    {
        if (!mChallengers.Remove(id, out var challenger)) return;
        challenger.Object.Destroy();
    }

    public void ResetChallengers()
    {
        foreach (var challenger in mChallengers.Values) challenger.Object.Destroy();
        mChallengers.Clear();
    }

    public void ResetAllChallengerPosition()
    {
        foreach (var id in mChallengers.Keys) PlaceChallengerOnMarker(null, id);
    }

    public void LoadChallengerOutfit(string id, OutfitData outfit, Action<PrototypeChallenger> callback)
    {
        if (GetChallenger(id) is not { } challenger) return;
        challenger.OnChallengerOutfitReady = callback;
        challenger.LoadOutfit(outfit);
    }

    /// <summary>Makes an avatar that wears what a profile tells.</summary>
    public void Dress(string id, UserData profile, Action<PrototypeChallenger> callback)
    {
        CreateNewChallenger(id);
        LoadChallengerOutfit(id, OutfitData.Of(id, type => profile.GetCustomizationName(UserData.SlotKey(type))), callback);
    }

    public void SetPositionModeOfChallenger(string id, PositionMode mode)
    {
        if (GetChallenger(id) is { } challenger) challenger.SetPositionMode(mode);
    }

    /// <summary>None for a player who has no avatar. A guest who was never online has no id either.</summary>
    public PrototypeChallenger GetChallenger(string id) => id is null ? null : mChallengers.GetValueOrDefault(id);

    public List<PrototypeChallenger> GetAllChallenger() => [.. mChallengers.Values];

    protected override void OnWake() => RegisterSingleton(this);
}
