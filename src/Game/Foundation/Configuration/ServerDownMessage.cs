namespace Ostrelle.Game;

/// <summary>A notice in one language, for one product.</summary>
public class ServerDownMessage
{
    public string ProductName;
    public string Locale;
    public string Title;
    public string Text;

    /// <summary>How the text wants the window's times; may be missing.</summary>
    public string TimeFormat;

    /// <summary>In the player's language, or else in the device's.</summary>
    public static ServerDownMessage Choose(List<ServerDownMessage> messages) =>
        Choose(messages, Localization.Get("locale")) ?? Choose(messages, Utilities.GetLocale());

    /// <summary>This product's message in a language, else the last one in it, else the first of all for English.</summary>
    private static ServerDownMessage Choose(List<ServerDownMessage> messages, string locale)
    {
        if (messages is not { Count: > 0 }) return null;
        var inLanguage = messages.FindAll(message => Utilities.Equals(message.Locale, locale));
        return inLanguage.Find(static message => message.ProductName == ProductConfig.mAppName)
            ?? inLanguage.LastOrDefault()
            ?? (locale == "en-US" ? messages[0] : null);
    }
}
