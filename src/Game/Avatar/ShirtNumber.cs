namespace Ostrelle.Game;

/// <summary>Prints a footballer's number on the back of the shirt that he wears.</summary>
public sealed class ShirtNumber : Component
{
    /// <summary>Prints its property "_Number".</summary>
    public Material Digits;

    private Material print;

    /// <summary>Stays the shirt's second material; to be called again when its first ones have been replaced.</summary>
    public void Show(int number)
    {
        if (!print) print = Digits.Copy();
        print.Set("_Number", number);
        var shirt = Object.Find(Footballer.Shirt).Get<SkinnedRenderer>();
        shirt.Materials = [shirt.SharedMaterial, print];
    }
}
