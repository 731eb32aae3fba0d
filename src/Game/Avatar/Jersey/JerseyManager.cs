namespace Ostrelle.Game;

/// <summary>The player's name and number on the back of his shirt: as they stand there, which may not be saved yet.</summary>
public sealed class JerseyManager : Singleton<JerseyManager>
{
    private const string NoNumber = "00";

    private static string _jerseyName = "", _jerseyNumber = "";
    private static CustomJerseyColor _jerseyColor;

    /// <summary>There is something to save: what stands on the shirt was stored before, or written by the player.</summary>
    private static bool isKnown;

    /// <summary>Draws them; without it there is no print.</summary>
    [Optional] public JerseyLogic jerseyLogic;

    public static string jerseyName => _jerseyName;
    public static string jerseyNumber => _jerseyNumber;
    public CustomJerseyColor jerseyColor => _jerseyColor;

    /// <summary>Takes what has been saved, and prints after some seconds what stands there then.</summary>
    public static void SetJerseyTextureWithData(Shirt jersey, string name, string number, CustomJerseyColor color, float delay)
    {
        (_jerseyName, _jerseyNumber, _jerseyColor, isKnown) = (name, number, color, true);
        Instance.Delay(RefreshJerseyText, delay);
    }

    /// <summary>The print stays from shirt to shirt; it is only made anew.</summary>
    public static void SetJerseyTexture(Shirt jersey) => RefreshJerseyText();

    public static void UpdateJerseyName(string name)
    {
        (_jerseyName, isKnown) = (name, true);
        RefreshJerseyText();
        if (AchievementManager.DevNames.Exists(known => known.Equals(name, StringComparison.OrdinalIgnoreCase))) AchievementManager.Achieve(AchievementType.DevNameJersey);
    }

    public static void UpdateJerseyNumber(string number)
    {
        (_jerseyNumber, isKnown) = (string.IsNullOrEmpty(number) ? NoNumber : number, true);
        RefreshJerseyText();
    }

    public static void SetJerseyColor(CustomJerseyColor color)
    {
        (_jerseyColor, isKnown) = (color, true);
        RefreshJerseyText();
    }

    public static void RefreshJerseyText()
    {
        if (HasInstance() && Instance.jerseyLogic) Instance.jerseyLogic.Refresh();
    }

    /// <summary>Whether the player has written no name of his own.</summary>
    public bool IsDefaultJerseyName() => _jerseyName == Localization.Get("player_on_shirt");

    public void SaveToDatabase()
    {
        if (isKnown) PlayerIOManager.UserData.SetJersyInfo(_jerseyName, _jerseyNumber, _jerseyColor);
    }

    protected override void OnWake() => RegisterSingleton(this);
}
