namespace Ostrelle.Game;

/// <summary>Films the loser. When rows tell of several rounds, he stands farther away, above them; on a monitor they are beside him.</summary>
public sealed class LoserLens : Component
{
    public Vector3 _Place;

    /// <summary>In degrees, downward.</summary>
    public float _Pitch;

    public Vector3 _PlaceForRounds;
    public float _PitchForRounds;

    protected override void OnWake() => Screen.ShapeChanged.Add(TakePlace);

    protected override void OnSwitchedOn() => TakePlace();

    private void TakePlace()
    {
        var hasRounds = !Screen.IsWide && QuestManager.Instance.IsRoundBasedLevel();
        Transform.LocalPosition = hasRounds ? _PlaceForRounds : _Place;
        Transform.LocalEuler = new Vector3(hasRounds ? _PitchForRounds : _Pitch, 0, 0);
    }
}
