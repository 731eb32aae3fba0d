namespace Ostrelle.Game;

/// <summary>What a match against the clock is made from.</summary>
public class BlitzData
{
    public RandomBlitz randomBlitz;
}
