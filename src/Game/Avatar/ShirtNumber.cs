namespace Ostrelle.Game;

/// <summary>Prints a footballer's number on the back of the shirt that he wears.</summary>
public sealed class ShirtNumber : Component
{
    /// <summary>Prints its property "_Number".</summary>
    public Material Digits;

    private Material print;

    /// <summary>Prints what the player has on his own shirt: his name too, where there is something that draws it.</summary>
    public void ShowPlayers()
    {
        const int usual = 10;
        if (JerseyManager.HasInstance() && JerseyManager.Instance.jerseyLogic) JerseyManager.Instance.jerseyLogic.PrintOn(Object.Find(Footballer.Shirt).Get<SkinnedRenderer>());
        else Show(UserData.IsReady && int.TryParse(new PlayerIODatabase().GetJersyNumber(), out var chosen) ? Math.Clamp(chosen, 0, 99) : usual);
    }

    /// <summary>Stays the shirt's second material; to be called again when its first ones have been replaced.</summary>
    public void Show(int number)
    {
        if (!print) print = Digits.Copy();
        print.Set("_Number", number);
        var shirt = Object.Find(Footballer.Shirt).Get<SkinnedRenderer>();
        shirt.Materials = [shirt.SharedMaterial, print];
    }
}
