namespace Ostrelle.Game;

/// <summary>Celebrates a city whose last level has been won, and with the last city the whole career.</summary>
public sealed class CityWonPanel : GuiPanel
{
    private const string Template = "careermap.gpak/Panel - CityWon";

    public TextureWidget _City;
    public Label _Title;

    /// <summary>What comes next.</summary>
    public Label _Text;

    /// <param name="next">None after the last city.</param>
    /// <param name="onOver">Called when the player goes on, also if there was nothing to see.</param>
    public static void Celebrate(Stage city, Stage? next, Action onOver) => GuiManager.Open<CityWonPanel>(
        Template,
        panel =>
        {
            panel.Fill(city, next);
            panel.OnDidHide.AddForNext(_ => onOver());
        },
        GuiManager.Instance._OverlayPanels ? GuiManager.Instance._OverlayPanels.Object : null,
        onFailed: onOver);

    protected override void OnShown()
    {
        base.OnShown();
        if (GuiManager.Instance._EffectsPanel) GuiManager.Instance._EffectsPanel.ShowLevelWonEffects();
        CrowdVoice.Celebrate();
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        if (GuiManager.Instance._EffectsPanel) GuiManager.Instance._EffectsPanel.Hide(true);
    }

    private void Fill(Stage city, Stage? next)
    {
        ResourceManager.Show($"views.gpak/{city}", _City);
        _Title.Text = next is null ? Localization.Get("career_won_title") : string.Format(Localization.Get("city_won"), NameOf(city));
        _Text.Text = next is { } place ? string.Format(Localization.Get("city_won_next"), NameOf(place))
            : StageManager.Instance.HasAllBalls ? string.Format(Localization.Get("career_perfect"), StageManager.Instance.GetBallsEarned())
            : Localization.Get("career_won");
    }

    private static string NameOf(Stage city) => Localization.Get(StageManager.Instance.Database.GetDisaplayName(city));
}
