/*
 * Marks an article as a skin and turns a skin's id into the number of its tone through a fixed,
 * case-sensitive table.
 */
namespace Ostrelle.Game;

public sealed class Skin : AbstractArticle
{
    private static readonly Dictionary<string, SkinType> tones = new()
    {
        ["skinLight"] = SkinType.LightSkin,
        ["skinMedium"] = SkinType.MediumSkin,
        ["skinDark"] = SkinType.DarkSkin,
        ["skinDark_02"] = SkinType.DarkerSkin,
        ["skinAlien"] = SkinType.BlueAlienSkin,
        ["skinAlien_02"] = SkinType.ZombieSkin,
        ["skinAlien_03"] = SkinType.GreenAlienSkin,
        ["skinAlien_05"] = SkinType.RedAlienSkin,
        ["skinAlien_04"] = SkinType.PinkAlienSkin,
    };

    public override ArticleType type => ArticleType.skin;

    /// <summary>Any tone that men have for an unknown id.</summary>
    public static int ToneOf(string id)
    {
        // A dictionary throws on a null key, so null is looked up as "". Null and empty ids then
        // get a tone from Chance silently, while an unknown id is logged first.
        if (tones.TryGetValue(id ?? "", out var tone)) return (int)tone;
        if (!string.IsNullOrEmpty(id)) ZVDebug.LogError("Skin Error");
        return Chance.Range(0, 4);
    }
}
