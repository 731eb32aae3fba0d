using System.Globalization;

namespace Ostrelle.Engine;

/// <summary>How numbers and dates read on every machine: the boards and the stored dates are written in this form.</summary>
public static class GameCulture
{
    /// <summary>Call it once, first of all: the player's own settings would turn "0.5" into 5.</summary>
    public static void Install()
    {
        var culture = (CultureInfo)CultureInfo.GetCultureInfo("en-US").Clone();
        // Newer tables put a narrow no-break space before AM and PM, which stored dates don't have.
        culture.DateTimeFormat.ShortTimePattern = "h:mm tt";
        culture.DateTimeFormat.LongTimePattern = "h:mm:ss tt";
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = culture;
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = culture;
    }
}
