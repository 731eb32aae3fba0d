namespace Ostrelle.Game;

/// <summary>What the player sees of his footballer, and how to flick.</summary>
public sealed partial class BasicsTutorialFlowManager
{
    /// <summary>Draws a flick over the pitch.</summary>
    /// <param name="swipe">A straight one, not one that bends.</param>
    public void ShowSwipeParticles(bool swipe) => Panel._TutorialAnim.Show(isBent: !swipe);

    public void SetActiveSwipeParticles(bool inActive) => Panel._TutorialAnim.Object.SetActive(inActive);

    private void Present()
    {
        if (!PlayerModelAligner.HasInstance()) return;
        var (footballer, place) = (PlayerModelAligner.Instance, _Portrait.Find("Place").Transform);
        footballer.Transform.SetWorldPose(place.Position, place.Rotation);
        footballer.Transform.LocalEuler = new Vector3(0, 180, 0);
        PlayerModelAligner.Film(_Portrait);
        // The picture is his alone.
        foreach (var defender in Shots.Wall) defender.SetActive(false);
    }

    private void HidePortrait()
    {
        _Portrait.SetActive(false);
        if (!PlayerModelAligner.HasInstance()) return;
        // He would go on cheering in the menu.
        PlayerModelAligner.Instance.StopAllRoutines();
        PlayerModelAligner.Instance.SetPositionMode(PositionMode.SinglePlayer);
    }
}
