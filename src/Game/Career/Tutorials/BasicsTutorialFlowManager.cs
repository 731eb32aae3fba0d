namespace Ostrelle.Game;

/// <summary>Leads new players through their first shots.</summary>
public sealed class BasicsTutorialFlowManager : Singleton<BasicsTutorialFlowManager>
{
    /// <summary>The pitch of the tutorial stands.</summary>
    public static readonly Signal OnTutorialStageLoaded = new();

    public void InitiateBasicsTutorials() => OnTutorialStageLoaded.Raise();

    protected override void OnWake() => RegisterSingleton(this);
}
