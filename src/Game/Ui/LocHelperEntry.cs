namespace Ostrelle.Game;

/// <summary>One text that can be translated.</summary>
public class LocHelperEntry
{
    public string locString;
    public bool isNew;
}
