namespace Ostrelle.Game;

/// <summary>A language of the game and the system languages that it serves.</summary>
public class Locale
{
    public string Language;
    public string ID = "en-US";
    public List<string> Variant;
}
