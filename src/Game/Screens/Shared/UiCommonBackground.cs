namespace Ostrelle.Game;

/// <summary>What stands behind the menus.</summary>
public sealed class UiCommonBackground : GuiSingleton<UiCommonBackground>
{
    private const float ChangeTime = 0.3f;

    /// <summary>Its camera's depth between those of all worlds and that of the screens.</summary>
    private const int BeforeWorlds = 8;

    /// <summary>A stadium at night, and in front of it the evening behind the player's footballer. Only the one that is seen is drawn.</summary>
    [Optional] public SceneObject _Night;
    [Optional] public SceneObject _Evening;

    /// <summary>In front of both, while an arena is being built.</summary>
    [Optional] public TextureWidget _Arena;

    private bool isEvening;

    /// <summary>How its camera draws behind all worlds, while it draws before them.</summary>
    private (int Depth, ClearMode Clear)? usual;

    internal override bool StaysOverTakeover => true;

    /// <summary>Most screens ask for it. Where it stands already it stays: to fade in anew it would leave the screen dark first.</summary>
    public override void Show(bool animate)
    {
        StandBehind();
        if (_Arena) _Arena.Object.SetActive(false);
        base.Show(animate && !isShown);
    }

    /// <summary>A picture of the arena to which the player is on his way.</summary>
    public void ShowArena(Stage stage)
    {
        Show(false);
        ResourceManager.Show($"views.gpak/{stage}", _Arena);
        _Arena.Object.SetActive(true);
    }

    /// <summary>The arena itself can be seen.</summary>
    public void UncoverArena()
    {
        if (isShown && _Arena.Object.Active) Uncover();
    }

    /// <summary>Fades out over the world that has come in its place.</summary>
    public void Uncover()
    {
        var camera = GetInParents<Camera>();
        usual ??= (camera.Depth, camera.Clear);
        (camera.Depth, camera.Clear) = (BeforeWorlds, ClearMode.DepthOnly);
        OnDidHide.AddForNext(_ => StandBehind());
        Hide(true);
    }

    private void StandBehind()
    {
        if (usual is not var (depth, clear)) return;
        var camera = GetInParents<Camera>();
        (camera.Depth, camera.Clear, usual) = (depth, clear, null);
    }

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
}
