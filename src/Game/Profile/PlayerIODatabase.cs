using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Answers about the jersey and the career, with something sensible where the profile has nothing.</summary>
public partial class PlayerIODatabase
{
    public string GetJersyName() => GetJersyText(UserData.JERSY_NAME) ?? Localization.Get("player_on_shirt");

    /// <summary>Who has chosen none wears the 10 or the 9, and always the same.</summary>
    public string GetJersyNumber() => GetJersyText(UserData.JERSY_NUMBER) ?? (UserData.pBudyCode[^1] % 2 == 0 ? "10" : "9");

    public int GetJersyColor() =>
        int.TryParse(GetJersyText(UserData.JERSY_COLOR), NumberStyles.Integer, CultureInfo.InvariantCulture, out var color) ? color : 0;

    public MatchInfo[] GetStageData() => [.. PlayerIOManager.UserData.pCareerProgress];

    public virtual void Dispose() { }

    private static string GetJersyText(string key) => PlayerIOManager.UserData.GetJersyDataByKey(key)?.ToString();
}
