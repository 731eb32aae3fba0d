namespace Ostrelle.Game;

/// <summary>Lists the languages of the game, the player's own first.</summary>
public sealed class LanguageSelectPanel : GuiPanel
{
    public const string TemplatePath = "languagepanel.gpak/Panel - LanguageSelect";

    public Table _Table;
    public LanguageButton _ButtonTemplate;

    /// <summary>Set by whoever opens the panel.</summary>
    [Runtime] public Action OnLanguageChanged;

    private readonly List<LanguageButton> buttonsList = [];
    private readonly Dictionary<string, LanguageButton> buttons = [];

    /// <summary>Makes a language the game's and ticks its button.</summary>
    public void SelectLanguage(string language)
    {
        Localization.Language = language;
        UserData.SaveLocal();
        if (buttons.TryGetValue(Localization.Language, out var button)) button.SetSelected(true);
        OnLanguageChanged?.Invoke();
    }

    public void LanguageChanged(LanguageButton button) => SelectLanguage(button.label.Text);

    public void Close() => Hide(true);

    public override void OnTemplateRead(Action<string> report)
    {
        base.OnTemplateRead(report);
        if (_ButtonTemplate) TemplateRules.CheckOutside(_ButtonTemplate.Object, _Table, report);
    }

    protected override void OnBegin()
    {
        base.OnBegin();
        foreach (var language in InOrder(Localization.Languages, UserData.pInstance.Language)) AddButton(language);
        _Table.Reposition();
        SelectLanguage(Localization.Language);
    }

    private void AddButton(string language)
    {
        var button = Utilities.AddChild(_Table.Object, _ButtonTemplate.Object).Get<LanguageButton>();
        button.label.Text = language;
        button.languagePanel = this;
        buttonsList.Add(button);
        buttons[language] = button;
        button.Object.SetActive(true);
    }

    /// <summary>The player's language and then all others as the table has them; one that is not in the table changes nothing.</summary>
    private static IEnumerable<string> InOrder(IReadOnlyList<string> languages, string own) =>
        languages.OrderByDescending(language => language.Equals(own, StringComparison.OrdinalIgnoreCase));
}
