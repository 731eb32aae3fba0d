namespace Ostrelle.Game;

/// <summary>The pool of the opponents' avatars.</summary>
public sealed class ChallengerMannequin : Singleton<ChallengerMannequin>
{
    private readonly Dictionary<string, PrototypeChallenger> mChallengers = [];

    public List<PrototypeChallenger> GetAllChallenger() => [.. mChallengers.Values];

    protected override void OnWake() => RegisterSingleton(this);
}
