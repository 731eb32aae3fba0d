using Kind = Ostrelle.Game.Rewards.Item.Type;

namespace Ostrelle.Game;

/// <summary>What a reward is and how rare, as the player sees it: by the light in the bag, then by its card.</summary>
/// <param name="Shine">The rarer, the stronger: its alpha.</param>
/// <param name="Card">The surface of its card.</param>
/// <param name="Ground">What the card has behind the thing: light, on gold a shade, or bright things would pale on it.</param>
/// <param name="Pitch">Of the sound with which it comes out.</param>
public sealed record RewardLook(Color Shine, string Card, Color Ground, float Pitch)
{
    private static readonly RewardLook common = new(Color.Parse("#6FC3FFA0"), "card-tint-blue", Color.White.WithAlpha(0.4f), 1);
    private static readonly RewardLook rare = new(Color.Parse("#B46CFFD0"), "card-tint-violet", Color.White.WithAlpha(0.4f), 1.12f);
    private static readonly RewardLook premium = new(Color.Parse("#FFB52E"), "card-tint-gold", Color.Parse("#8A2C00"), 1.26f);

    /// <summary>The best of all lets itself be waited for, and is cheered.</summary>
    public bool IsBest => this == premium;

    /// <summary>Its card is of foil.</summary>
    public bool IsGolden => Card == premium.Card;

    /// <summary>Out of a finer bag even what is common comes in its colours.</summary>
    public static RewardLook Of(BagManager.Reward reward, string bag)
    {
        var (own, least) = (Of(GetRarity(reward)), Of(bag));
        return own.Pitch < least.Pitch ? least with { Pitch = own.Pitch } : own;
    }

    /// <summary>The finer bags are named after rarities.</summary>
    private static RewardLook Of(string rarity) => rarity switch
    {
        BagManager.BagID_Premium => premium,
        BagManager.BagID_Rare => rare,
        _ => common,
    };

    private static string GetRarity(BagManager.Reward reward) => reward.Type switch
    {
        Kind.Gold => BagManager.BagID_Rare,
        Kind.BallCard or Kind.AvatarItem => CatalogueManager.GetArticleByID(reward.ID)?._RarityType,
        _ => null,
    };
}
