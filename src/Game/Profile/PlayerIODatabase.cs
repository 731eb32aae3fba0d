using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Answers about the jersey and the career, with something sensible where the profile has nothing.</summary>
public partial class PlayerIODatabase
{
    public string GetJersyName() => GetJersyText(UserData.JERSY_NAME) ?? GameDataConfig.GetString("DefaultPlayerName", "PLAYER");

    public string GetJersyNumber() => GetJersyText(UserData.JERSY_NUMBER) ?? (Chance.Value > 0.5f ? "10" : "9");

    public int GetJersyColor() =>
        int.TryParse(GetJersyText(UserData.JERSY_COLOR), NumberStyles.Integer, CultureInfo.InvariantCulture, out var color) ? color : 0;

    public MatchInfo[] GetStageData() => [.. PlayerIOManager.UserData.pCareerProgress];

    public virtual void Dispose() { }

    private static string GetJersyText(string key) => PlayerIOManager.UserData.GetJersyDataByKey(key)?.ToString();
}
