namespace Ostrelle.Game;

/// <summary>Covers a change of scene. Its bar goes on by itself and runs to the end once the new scene is ready.</summary>
public sealed partial class UiLoadingScreen : BaseBehaviour
{
    private const float ProgressStep = 0.1f;

    [Optional] public ProgressBar _ProgressBar;
    [Optional] public Label _Message;

    /// <summary>Raised once when the bar is full.</summary>
    public readonly Signal _OnLoadingComplete = new();

    /// <summary>Seconds between two steps of the bar.</summary>
    public float _AutoProgressTime = 0.5f;

    /// <summary>The bar waits here until the scene is ready.</summary>
    public float _MaxAutoProgress = 0.9f;

    private float mProgress;
    private float mElapsedTime;

    /// <summary>The first loading of this run has been reported.</summary>
    public static bool pIsLoadingComplete { get; private set; }

    public void SetProgress(float progress)
    {
        if (_ProgressBar) _ProgressBar.Value = progress;
        if (progress < mProgress) return;
        mProgress = progress;
        mElapsedTime = 0;
        if (mProgress < 1) return;
        _OnLoadingComplete.Raise();
        _OnLoadingComplete.Clear();
        Object.Root.Destroy();
    }

    /// <summary>The scene is ready: fill the bar, tell about it and go.</summary>
    public void Destroy()
    {
        if (!pIsLoadingComplete)
        {
            pIsLoadingComplete = true;
            ReportFirstLoading();
        }
        _MaxAutoProgress = 1;
        _AutoProgressTime /= 2;
    }

    /// <summary>The scene will never be ready: stays, and says why in place of the bar.</summary>
    public void Fail(string text)
    {
        Enabled = false;
        if (_ProgressBar) _ProgressBar.Object.SetActive(false);
        if (_Message) _Message.Text = text;
    }

    private static partial void ReportFirstLoading();

    protected override void OnFrame()
    {
        mElapsedTime += Clock.Delta;
        if (mElapsedTime >= _AutoProgressTime && mProgress < _MaxAutoProgress) SetProgress(mProgress + ProgressStep);
    }
}
