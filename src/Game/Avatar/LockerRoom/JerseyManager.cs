namespace Ostrelle.Game;

/// <summary>The player's name and number on his shirt.</summary>
public sealed class JerseyManager : Singleton<JerseyManager>
{
    private static string _jerseyName = "", _jerseyNumber = "";
    private static CustomJerseyColor _jerseyColor;

    public static string jerseyName => _jerseyName;
    public static string jerseyNumber => _jerseyNumber;
    public CustomJerseyColor jerseyColor => _jerseyColor;

    /// <summary>Prints onto a shirt after some seconds.</summary>
    public static void SetJerseyTextureWithData(Shirt jersey, string name, string number, CustomJerseyColor color, float delay)
    {
        (_jerseyName, _jerseyNumber, _jerseyColor) = (name, number, color);
        Instance.Delay(() => SetJerseyTexture(jersey), delay);
    }

    /// <summary>Prints what stands there now onto another shirt.</summary>
    public static void SetJerseyTexture(Shirt jersey)
    {
        if (!Mannequin.HasInstance() || !Mannequin.Instance.player) return;
        var print = Mannequin.Instance.player.Get<ShirtNumber>();
        if (print && int.TryParse(_jerseyNumber, out var number)) print.Show(Math.Clamp(number, 0, 99));
    }

    protected override void OnWake() => RegisterSingleton(this);
}
