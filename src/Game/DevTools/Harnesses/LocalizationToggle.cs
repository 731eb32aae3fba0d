namespace Ostrelle.Game;

/// <summary>Goes through the languages one by one, for a button of a developers' scene.</summary>
public sealed class LocalizationToggle : BaseBehaviour
{
    public void ToggleLanguage()
    {
        var languages = Localization.Languages.ToList();
        Localization.Language = languages[(Math.Max(languages.IndexOf(Localization.Language), 0) + 1) % languages.Count];
    }
}
