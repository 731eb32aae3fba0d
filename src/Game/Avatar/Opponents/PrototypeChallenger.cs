namespace Ostrelle.Game;

/// <summary>An opponent's avatar.</summary>
public sealed class PrototypeChallenger : BaseBehaviour
{
    [Runtime] public OutfitData _OutfitData;
}
