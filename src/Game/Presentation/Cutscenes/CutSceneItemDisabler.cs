/*
 * Waits for two signals of CutsceneManager: the start switches the listed objects off and the end
 * switches them on again, while two flags keep what has been heard.
 */
namespace Ostrelle.Game;

/// <summary>Hides objects while the first cut-scene runs.</summary>
public sealed class CutSceneItemDisabler : Component
{
    public SceneObject[] _ObjectsToDisable = [];

    [Runtime] public bool mMovieStarted;
    [Runtime] public bool mMovieFinished;

    protected override void OnWake()
    {
        CutsceneManager.OnMovieStart.AddForNext(HandleOnMovieStart);
        CutsceneManager.OnMovieFinished.AddForNext(HandleOnMovieFinished);
    }

    private void HandleOnMovieStart(CutSceneBase cutScene)
    {
        mMovieStarted = true;
        Show(false);
    }

    private void HandleOnMovieFinished()
    {
        mMovieFinished = true;
        Show(true);
    }

    private void Show(bool shown)
    {
        // Objects that were off before the film are switched on by its end too; empty entries are
        // passed over.
        foreach (var item in _ObjectsToDisable)
            if (item) item.SetActive(shown);
    }
}
