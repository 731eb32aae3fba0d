namespace Ostrelle.Game;

/// <summary>The free-kick side game.</summary>
public sealed class FreeKickManager : WaitList
{
    private readonly List<string> mLocalTutHistory = [];

    public static FreeKickManager Instance { get; private set; }

    public bool IsFreekickTutorialComplete(string inName) => mLocalTutHistory.Contains(inName);

    protected override void OnWake() => Instance = this;
}
