/*
 * Switches on one of two optional effect objects, and the other off, before showing the panel, and
 * switches both off once its closing animation completes.
 */
namespace Ostrelle.Game;

/// <summary>Celebrates a level won or a gate opened.</summary>
public sealed class EffectsPanel : GuiPanel
{
    [Optional] public SceneObject _LevelWon;
    [Optional] public SceneObject _UnlockGate;

    public void ShowLevelWonEffects() => Celebrate(won: true, unlocked: false);

    public void ShowUnlockGateEffects() => Celebrate(won: false, unlocked: true);

    /// <summary>They fade with the panel before they go.</summary>
    protected override void OnAnimOutComplete()
    {
        base.OnAnimOutComplete();
        SetActive(won: false, unlocked: false);
    }

    private void Celebrate(bool won, bool unlocked)
    {
        // Sets both objects each time, so a gate celebration right after a win does not show the
        // win effect too.
        SetActive(won, unlocked);
        Show(true);
    }

    private void SetActive(bool won, bool unlocked)
    {
        if (_LevelWon) _LevelWon.SetActive(won);
        if (_UnlockGate) _UnlockGate.SetActive(unlocked);
    }
}
