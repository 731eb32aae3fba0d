namespace Ostrelle.Game;

/// <summary>The player's own avatar and what he wears.</summary>
public sealed class Mannequin : Singleton<Mannequin>
{
    [Runtime] public Shoes shoes;
}
