namespace Ostrelle.Game;

/// <summary>Knows the other games of the makers, and shows the way to them where the data file wants it.</summary>
public sealed class MoreGamesManager : Singleton<MoreGamesManager>
{
    private const string Template = "Panel - MoreGames";

    private static readonly DataFile<MoreGamesData> file =
        new("MoreGames.xml", "MoreGames : Failed to load the xml : {0}", "MoreGames: Failed to deserialize xml : {1}");

    [Optional] public Button _MoreGamesButton;

    /// <summary>The entry of this platform, or none.</summary>
    public static MoreGamesItem pMoreGamesItem =>
        file.Record?.info.Find(static item => item.Platform == PlatformUtilities.GetCurrentPlatform());

    /// <summary>Asks nobody who is offline or has another screen to answer.</summary>
    public static void ShowMoreGamesPanel()
    {
        if (!ConnectivityMonitor.pIsInternetAvailable) GuiManager.ShowNoInternetPopUp(showOk: true);
        else if (ZVUI.pCurrentExclusiveUI) ZVDebug.LogWarning("Trying to show a new popup when exclusive UI is on");
        else GuiManager.Open<MoreGamesPanel>(Template, static panel => panel.SetUpGame(pMoreGamesItem), GuiManager.Instance._OverlayPanels.Object);
    }

    /// <summary>Shows the button with a picture from the web.</summary>
    public void LoadIcon(string address)
    {
        if (ConnectivityMonitor.pIsInternetAvailable) ResourceManager.LoadRaw<Texture>(address, OnIconLoaded);
    }

    protected override void OnWake()
    {
        RegisterSingleton(this);
        if (_MoreGamesButton) EventListener.Of(_MoreGamesButton).Clicked.Add(this, static _ => ShowMoreGamesPanel());
        ShowButton();
        file.OnSettled.Add(ShowButton);
        if (!file.IsSettled) file.Load();
    }

    private void OnIconLoaded(Texture icon)
    {
        if (!icon || !_MoreGamesButton) return;
        _MoreGamesButton.GetInChildren<TextureWidget>(includeInactive: true).Texture = icon;
        _MoreGamesButton.Object.SetActive(true);
    }

    private void ShowButton()
    {
        if (_MoreGamesButton) _MoreGamesButton.Object.SetActive(pMoreGamesItem is { ShowIconOnMap: true });
    }
}
