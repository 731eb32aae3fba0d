namespace Ostrelle.Game;

/// <summary>Something with texts of its own to translate.</summary>
public interface ILocalizedObject
{
    void Localize();

    List<LocHelperEntry> GetLocData();
}
