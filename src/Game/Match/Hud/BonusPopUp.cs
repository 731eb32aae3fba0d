namespace Ostrelle.Game;

/// <summary>Announces that a round begins, that its targets are reached, and the bonus shot.</summary>
public sealed class BonusPopUp : GenericGuiPanel
{
    public readonly Signal OnRoundBeginsShown = new();

    private bool mShowOnlyRoundBegins;

    public void ShowRoundBegins()
    {
        mShowOnlyRoundBegins = true;
        Show(true);
    }

    public override void Hide(bool animate)
    {
        base.Hide(animate);
        if (!mShowOnlyRoundBegins) return;
        mShowOnlyRoundBegins = false;
        OnRoundBeginsShown.Raise();
    }
}
