namespace Ostrelle.Game;

/// <summary>The player's own avatar and what he wears.</summary>
public sealed class Mannequin : Singleton<Mannequin>
{
    public readonly Signal OnLoadingPlayerOutfitFromDatabase = new();

    [Runtime] public Shirt shirt;
    [Runtime] public Shoes shoes;
    [Runtime] public BallStyle ball;

    /// <summary>Its material carries the colours that his fans wear, "_FanColor1" to "_FanColor5".</summary>
    [Optional] public SkinnedRenderer shirtRenderer;
    [Optional] public SkinnedRenderer shortsRenderer;
    [Optional] public SkinnedRenderer socksRenderer;

    /// <summary>Puts on what the player has chosen to wear.</summary>
    public void LoadOutfitDataFromDatabase() => OnLoadingPlayerOutfitFromDatabase.Raise();

    protected override void OnWake() => RegisterSingleton(this);
}
