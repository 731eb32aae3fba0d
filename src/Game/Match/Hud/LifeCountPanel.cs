namespace Ostrelle.Game;

/// <summary>Counts the kicks or the seconds that are left in a round.</summary>
public sealed class LifeCountPanel : BaseBehaviour
{
    [Runtime] public int _KicksLeft;

    /// <summary>A retake gives its kick back.</summary>
    public void HandleOnRetake() => _KicksLeft++;

    /// <summary>More time has been bought, or given.</summary>
    public void ShowingWorldTour(bool show, bool timePurchased) { }

    public void ToggleLivesPanelOpen(bool open) { }

    public void PlayClimaxAnimations(string name) { }

    public void HideCounters() { }

    public void HidePanel() { }
}
