using System.Globalization;

namespace Ostrelle.Engine;

/// <summary>How numbers and dates read on every machine: the boards and the stored dates are written in this form.</summary>
public static class GameCulture
{
    /// <summary>The language of the system's own windows; its numbers and dates may have another one's form.</summary>
    public static CultureInfo Display { get; private set; } = CultureInfo.CurrentUICulture;

    /// <summary>The same without its country.</summary>
    public static CultureInfo Language
    {
        get
        {
            var culture = Display;
            while (!culture.IsNeutralCulture && culture.Parent.Name.Length > 0) culture = culture.Parent;
            return culture;
        }
    }

    /// <summary>Its code, such as "de". Where the system has no tables of languages, only the environment names it.</summary>
    public static string Code
    {
        get
        {
            var name = Display.Name;
            foreach (var variable in (string[])["LC_ALL", "LC_MESSAGES", "LANG"])
                if (name.Length == 0) name = Environment.GetEnvironmentVariable(variable) ?? "";
            return name.Split('-', '_', '.', '@')[0];
        }
    }

    /// <summary>Call it once, first of all: the player's own settings would turn "0.5" into 5.</summary>
    public static void Install()
    {
        Display = CultureInfo.CurrentUICulture;
        var culture = (CultureInfo)CultureInfo.GetCultureInfo("en-US").Clone();
        // Newer tables put a narrow no-break space before AM and PM, which stored dates don't have, and a system may have none.
        culture.DateTimeFormat.ShortDatePattern = "M/d/yyyy";
        culture.DateTimeFormat.ShortTimePattern = "h:mm tt";
        culture.DateTimeFormat.LongTimePattern = "h:mm:ss tt";
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.DefaultThreadCurrentUICulture = culture;
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = culture;
    }
}
