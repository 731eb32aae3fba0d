namespace Ostrelle.Game;

/// <summary>All that the free-kick games need and nothing else does. It is loaded with the first visit.</summary>
public sealed class FreeKickSet : Component
{
    public List<MatchData> _Matches = [];
    public List<MatchData> _MiniGameMatches = [];

    /// <summary>The screens, to be copied.</summary>
    public SceneObject _FreeKickPanel;
    public SceneObject _MiniGamePanel;
    public SceneObject _GamePanel;

    /// <summary>What stands in the goal's place while cards hang there.</summary>
    public SceneObject _Background;

    /// <summary>The faces of the cards.</summary>
    public Texture _JokerTexture;
    public Texture _CashTexture;
    public Texture _GoldTexture;
    public Texture _CommonBagTexture;
    public Texture _PremiumBagTexture;

    /// <summary>What the card's frame is made of once it has been hit.</summary>
    public Material _CollectedMaterial;

    /// <summary>What rises where an item of the single free kick was.</summary>
    public SceneObject _CashParticles;
    public SceneObject _CoinsParticles;
    public SceneObject _EnergyParticles;

    public IEnumerable<Texture> Faces => [_CashTexture, _GoldTexture, _CommonBagTexture, _PremiumBagTexture, _JokerTexture];

    public Texture GetFace(MiniGameStageData card) => card switch
    {
        { IsJoker: true } => _JokerTexture,
        { Type: Money.Cash } => _CashTexture,
        { Type: Money.Gold } => _GoldTexture,
        { Type: CurrencyType.Bag } => card.IsCommonBag ? _CommonBagTexture : _PremiumBagTexture,
        _ => null,
    };

    public SceneObject GetEffect(CollectibleType item) => item switch
    {
        CollectibleType.CASH_CURRENCY => _CashParticles,
        CollectibleType.GAME_CURRENCY => _CoinsParticles,
        CollectibleType.ENERGY => _EnergyParticles,
        _ => null,
    };
}
