using System.Globalization;

namespace Ostrelle.Desktop.Tests;

/// <summary>Until it is disposed of, the system speaks German, as it does in Austria.</summary>
internal sealed class GermanSystem : IDisposable
{
    private readonly CultureInfo before = CultureInfo.CurrentUICulture;

    public GermanSystem() => Speak(CultureInfo.GetCultureInfo("de-AT"));

    public void Dispose() => Speak(before);

    private static void Speak(CultureInfo culture)
    {
        CultureInfo.CurrentUICulture = culture;
        GameCulture.Install();
    }
}
