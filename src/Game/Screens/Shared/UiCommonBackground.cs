namespace Ostrelle.Game;

/// <summary>What stands behind the menus.</summary>
public sealed class UiCommonBackground : GuiSingleton<UiCommonBackground>
{
    /// <summary>A stadium at night, and the evening behind the player's footballer. One of them is there.</summary>
    [Optional] public SceneObject _Night;
    [Optional] public SceneObject _Evening;

    internal override bool StaysOverTakeover => true;

    public void ShowEvening(bool show)
    {
        _Night.SetActive(!show);
        _Evening.SetActive(show);
    }

    public void UpdateBackgroundForScreen(GameType gameType) { }
}
