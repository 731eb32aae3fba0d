namespace Ostrelle.Game;

/// <summary>Films the loser above the rows that tell of his rounds: there may be three of them.</summary>
public sealed class LoserLens : Component
{
    /// <summary>In degrees, downward.</summary>
    public float _Pitch;
    public float _PitchOverRounds;

    protected override void OnSwitchedOn() =>
        Transform.LocalEuler = new Vector3(QuestManager.Instance.IsRoundBasedLevel() ? _PitchOverRounds : _Pitch, 0, 0);
}
