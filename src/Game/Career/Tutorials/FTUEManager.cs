namespace Ostrelle.Game;

/// <summary>Times the lessons of the first career levels.</summary>
public sealed class FTUEManager : Singleton<FTUEManager>
{
    /// <summary>The match is played as the very first one.</summary>
    public bool isActive;

    protected override void OnWake() => RegisterSingleton(this);
}
