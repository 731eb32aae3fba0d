namespace Ostrelle.Game;

/// <summary>Leads new players through their first shots.</summary>
public sealed class BasicsTutorialFlowManager : Singleton<BasicsTutorialFlowManager>
{
    /// <summary>The pitch of the tutorial stands.</summary>
    public static readonly Signal OnTutorialStageLoaded = new();

    public void InitiateBasicsTutorials() => OnTutorialStageLoaded.Raise();

    /// <summary>Shows at the ball how to flick.</summary>
    /// <param name="swipe">False for a curve.</param>
    public void ShowSwipeParticles(bool swipe) { }

    public void SetActiveSwipeParticles(bool active) { }

    protected override void OnWake() => RegisterSingleton(this);
}
