namespace Ostrelle.Game;

/// <summary>What stands behind the menus.</summary>
public sealed class UiCommonBackground : GuiSingleton<UiCommonBackground>
{
    private const float ChangeTime = 0.3f;

    /// <summary>A stadium at night, and in front of it the evening behind the player's footballer. Only the one that is seen is drawn.</summary>
    [Optional] public SceneObject _Night;
    [Optional] public SceneObject _Evening;

    private bool isEvening;

    internal override bool StaysOverTakeover => true;

    public void ShowEvening(bool show)
    {
        if (isEvening == show) return;
        isEvening = show;
        _Night.SetActive(true);
        _Evening.SetActive(true);
        var change = FadeTween.Begin(_Evening, ChangeTime, show ? 1 : 0);
        if (Object.Active) change.Finished.AddForNext(_ => ShowOne());
        else
        {
            // Behind the career's map, say, nobody sees the change, nor would it go on there.
            change.Enabled = false;
            change.Sample(1, isFinished: true);
            ShowOne();
        }
    }

    private void ShowOne()
    {
        _Night.SetActive(!isEvening);
        _Evening.SetActive(isEvening);
    }

    public void UpdateBackgroundForScreen(GameType gameType) { }
}
