namespace Ostrelle.Game;

/// <summary>Holds the tweens below it at their beginning while cut-scenes run, so that the player himself sees them.</summary>
public sealed class FilmWaiter : Component
{
    private List<Tween> tweens = [];

    protected override void OnBegin() => tweens = Object.GetAllInChildren<Tween>();

    protected override void OnFrame()
    {
        if (!CutsceneManager.IsMovieAlive()) Enabled = false;
        else
            foreach (var tween in tweens) tween.ResetToBeginning();
    }
}
