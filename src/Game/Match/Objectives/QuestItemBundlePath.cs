namespace Ostrelle.Game;

/// <summary>Where a kind of item has its template and its picture.</summary>
public sealed class QuestItemBundlePath
{
    public CollectibleType _Type;
    public string _BundlePath = "";
    public string _IconPath = "";
}
