namespace Ostrelle.Game;

/// <summary>A list whose rows show one entry each, in their order.</summary>
public abstract class ZVUIMenu<T> : ZVUIMenu
{
    public bool IsEmpty => Entries.Count == 0;

    protected List<T> Entries { get; private set; } = [];

    public virtual void PopulateItems(List<T> entries)
    {
        Entries = entries;
        ShowRows(entries.Count);
        OnCounted(entries.Count);
    }

    /// <summary>For what stands around the list and speaks of its length.</summary>
    protected virtual void OnCounted(int count) { }

    /// <summary>An answer may come when the screen has gone.</summary>
    protected void ShowAgain()
    {
        if (this) PopulateItems(Entries);
    }
}
