namespace Ostrelle.Game;

/// <summary>A reward in a list.</summary>
public sealed class ItemListData
{
    /// <summary>An amount, or the ids of articles with "/" between them.</summary>
    public string idString = "";

    public int quantity;
    public ItemListType itemType;

    /// <summary>The badge that the row shows besides; empty for none.</summary>
    public string extraName = "";

    public bool isLocked;

    /// <summary>Currency that isn't new is only shown.</summary>
    public bool isNew;

    /// <summary>The player has it: lists may show it again.</summary>
    internal bool IsGranted { get; set; }
}
