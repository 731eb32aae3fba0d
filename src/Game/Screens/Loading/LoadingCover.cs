namespace Ostrelle.Game;

/// <summary>One hold on the transition panel: asking again takes no second one, and only what was taken is given back.</summary>
public sealed class LoadingCover
{
    private bool isHeld;

    public void Show(bool show)
    {
        if (show == isHeld) return;
        isHeld = show;
        UiLoadingCursor.Show(show);
    }
}
