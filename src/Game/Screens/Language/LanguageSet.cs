namespace Ostrelle.Game;

/// <summary>Chooses the first language by that of the device. A scene with this in it forgets what the player chose.</summary>
public sealed class LanguageSet : Component
{
    private static readonly string[] serboCroatian = ["Serbian", "Croatian", "Bosnian"];

    public static void SetLanguage() =>
        Localization.Language = Array.Exists(serboCroatian, static name => Device.Language.StartsWith(name, StringComparison.Ordinal)) ? "Serbian" : "English";

    protected override void OnWake() => SetLanguage();
}
