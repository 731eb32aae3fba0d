/*
 * Swaps the fonts of the labels under this UI when the language moves between the East Asian group
 * and the rest. A language change only raises a flag; OnFrame then calls SetLanguage while the
 * object is active, and OnWake calls it directly. mChangeFont remembers the group applied last, so
 * a change within one group touches no label.
 */
namespace Ostrelle.Game;

/// <summary>Korean, Japanese and Chinese texts need fonts of their own.</summary>
public partial class ZVUI
{
    private const string FontBundle = "fonts.gpak/";

    private static readonly (string Latin, string EastAsian)[] fonts =
    [
        ("ProximaBold", "AgencyFBBold"),
        ("ProximaRegular", "AgencyFBRegular"),
        ("ProximaNovaExtrabold_89", "AgencyFBExtraBold_89"),
        ("ProximaNovaLightItalic_64pt", "AgencyFBLightItalic_64pt"),
        ("ProximaNovaRegular_26", "AgencyFBRegular_26"),
        ("ProximaNovaRegular_50", "AgencyFBRegular_50"),
        ("ProximaItalic", "AgencyFBItalic"),
    ];

    private bool mChangeLanguage;

    /// <summary>The texts have the East Asian fonts.</summary>
    private bool mChangeFont;

    protected virtual void SetLanguage()
    {
        // Cleared before the early return, or OnFrame would call this again in each frame.
        mChangeLanguage = false;
        var isEastAsian = IsEastAsian(Localization.Language);
        if (isEastAsian == mChangeFont) return;
        mChangeFont = isEastAsian;
        foreach (var label in GetAllInChildren<Label>(includeInactive: true)) ChangeFont(label, isEastAsian);
    }

    private void OnLanguageChange() => mChangeLanguage = true;

    private static bool IsEastAsian(string language) =>
        language.Equals("한국어", StringComparison.OrdinalIgnoreCase) || language.Equals("日本語", StringComparison.OrdinalIgnoreCase)
        || language.Contains("CHINESE");

    private static void ChangeFont(Label label, bool toEastAsian)
    {
        // A label without a font counts as bold of the group being left: toward Latin it gets
        // ProximaBold.
        var name = label.Font ? label.Font.Name : "ProximaBold";
        if (!label.Font && !toEastAsian) name = "AgencyFBBold";
        // A font outside the table stays.
        foreach (var (latin, eastAsian) in fonts)
            if (name == (toEastAsian ? latin : eastAsian))
            {
                var font = ResourceManager.LoadAssetFromBundle<Font>(FontBundle + (toEastAsian ? eastAsian : latin));
                if (font) label.Font = font;
                return;
            }
    }
}
