namespace Ostrelle.Game;

/// <summary>The door to the player's data: the profile, questions about it, energy and the blitz server.</summary>
public sealed partial class PlayerIOManager : Singleton<PlayerIOManager>
{
    private PlayerIODatabase _playerIODatabase;

    /// <summary>The live profile, loaded if need be.</summary>
    public static UserData UserData => Game.UserData.IsReady ? Game.UserData.pInstance : Game.UserData.Load();

    /// <summary>None until the login is complete.</summary>
    public static PlayerIODatabase Database => Instance._playerIODatabase;

    public GraskFSM fsm => GraskFSM.pInstance;

    public void SetDatabase() => _playerIODatabase = new PlayerIODatabase();

    protected override void OnWake() => RegisterSingleton(this);
}
