/*
 * Chooses sound effects from an article's kind and id and hands them to AudioController. Hair is
 * looked up by its whole id, clothes and shoes mostly by the set that their id starts with, and
 * PutOnHat stands in for what the tables lack. Kinds without a case stay silent.
 */
namespace Ostrelle.Game;

/// <summary>How it sounds to put something on.</summary>
internal static class ClothingSounds
{
    private const string Rustle = "SFX-GUI-ClothingChange";

    private static readonly Dictionary<string, string> hair = new()
    {
        ["hairSombrero"] = "Haircut", ["hairCowboy"] = "CowboyFootstepB", ["hairClownWig"] = "ClownShoesEquip", ["hairWooly"] = "ClothingChange", ["hairViking"] = "VikingHaircut",
    };

    private static readonly Dictionary<string, string> sets = new()
    {
        ["Fire"] = Sounds.FireBallIgnite, ["Ice"] = Sounds.IceBallFreeze, ["Magnet"] = "MagnetballCharge", ["Multi"] = Sounds.MultiBallIgnite,
    };

    /// <param name="kind">None for a whole outfit.</param>
    public static void Play(ArticleType? kind, string id)
    {
        switch (kind)
        {
            case null:
                Play(Rustle);
                Play(id == "Powerup_Fireball" ? Sounds.FireBallIgnite : Rustle);
                break;
            case ArticleType.skin: Play("SkinChange"); break;
            case ArticleType.hair: Play(hair.GetValueOrDefault(id, Sounds.PutOnHat)); break;
            // Comes before the shared case, where Clown_01_Shoes would give the set Clown, which
            // the table lacks, and so PutOnHat.
            case ArticleType.shoes when id == "Clown_01_Shoes": Play("ClownShoesEquip"); break;
            case ArticleType.shoes when id == "CowBoy_Shoes": Play("Footwear"); break;
            case ArticleType.shirt when id == "Ice_01_Shirt": Play(Sounds.IceBallFreeze); break;
            case ArticleType.shirt or ArticleType.shorts or ArticleType.socks or ArticleType.shoes:
                // Fire_01_Shirt has three parts with 01 in the middle, so Fire is looked up;
                // Fire_02_Shirt doesn't match and gets PutOnHat.
                Play(id.Split('_') is [var set, "01", _] ? sets.GetValueOrDefault(set, Sounds.PutOnHat) : Sounds.PutOnHat);
                break;
        }
    }

    private static void Play(string sound) => AudioController.PlaySFX(sound, loop: false, "SFX", volume: 1, pitch: 1, delay: 0);
}
