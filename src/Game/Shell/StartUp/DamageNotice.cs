namespace Ostrelle.Game;

/// <summary>Says which file is damaged and what to do about it, and ends the game.</summary>
internal static class DamageNotice
{
    public static void Show(string file)
    {
        var text = string.Format(Localization.Get("data_damaged"), file);
        var cover = ResourceManager.pUiLoadingScreen;
        if (file is Bundle.SharedName or Font.BundleName)
        {
            // No popup without its frame and its letters.
            Application.Host.Tell(text);
            Application.Quit();
        }
        else if (GuiManager.HasInstance() && GuiManager.Instance.popupPanel)
        {
            if (cover) cover.Object.Root.Destroy();
            // Whoever waits for the file waits for ever.
            if (GuiManager.Instance._TransitionPanel) GuiManager.Instance._TransitionPanel.Hide(true);
            GuiManager.Instance.popupPanel.ShowPanel(
                new PopupData { showOk = true, title = Localization.Get("data_damaged_title"), message = text, okayText = Localization.Get("quit"), onOkayClicked = Application.Quit },
                localize: false);
        }
        else if (cover)
        {
            // Between two scenes there is nothing else to write on.
            cover.Fail(text);
            cover.Object.Add<QuitOnEscapeOrBack>();
        }
        else Application.Quit();
    }
}
