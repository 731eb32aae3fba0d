/*
 * Keeps a list of entries in memory and mirrors it to the preferences as JSON. On waking, the
 * component makes itself the shared instance and reads the stored list; the static methods then
 * work on that instance's list, and additions and removals are written back at once. Without an
 * instance, counts are 0.
 */
namespace Ostrelle.Game;

/// <summary>
/// Remembers on this device what is new to the player, for the badges on menus and shelves. Screens remove what has been
/// looked at.
/// </summary>
public sealed class ZVItemsHistoryManager : Component
{
    public const string _BallsID = "IH_BallCards";
    public const string _AvatarItemsID = "IH_AvatarItems";
    public const string _BoostersID = "IH_Boosters";

    private const string _ItemsHistoryKey = "IHK";

    private static ZVItemsHistoryManager mInstance;

    [Runtime] public ItemHistory _ItemsHistory = new();

    /// <summary>
    /// Without an instance this is a new empty list at each call, so an entry added to it is lost.
    /// </summary>
    private static List<ItemHistory.ItemHistoryInfo> Entries => mInstance ? mInstance._ItemsHistory._History : [];

    /// <summary>Reads what was stored.</summary>
    public static void Init()
    {
        var stored = Preferences.GetText(_ItemsHistoryKey);
        if (!mInstance || stored.Length == 0) return;
        try
        {
            // If parsing throws, the assignment is skipped and the history in memory stays; the
            // next save then overwrites the stored text.
            mInstance._ItemsHistory = stored.FromJson<ItemHistory>() ?? new();
            // Stored JSON may hold a null list, on which every later search would throw.
            mInstance._ItemsHistory._History ??= [];
        }
        catch (System.Text.Json.JsonException e)
        {
            ZVDebug.LogError("Failed to deserialize items history with exception :" + e.Message);
        }
    }

    public static void Save()
    {
        if (!mInstance) return;
        Preferences.Set(_ItemsHistoryKey, mInstance._ItemsHistory.ToJson());
        Preferences.Save();
    }

    /// <summary>An item has one entry, of the kind under which it first came.</summary>
    public static void AddItem(string inTypeID, string inItemId, int inQuantity)
    {
        if (string.IsNullOrEmpty(inTypeID)) ZVDebug.LogError("Can't add item to history of type id which is null/empty string!");
        else if (string.IsNullOrEmpty(inItemId)) ZVDebug.LogError("Can't add item to history of item id which is null/empty string!");
        else
        {
            // The kind passed in is ignored for a known id: 2 added as a ball and 3 as a booster
            // make 5 balls and 0 boosters.
            if (Find(inItemId) is { } known) known._Quantity += inQuantity;
            else Entries.Add(new() { _TypeId = inTypeID, _Id = inItemId, _Quantity = inQuantity });
            Save();
        }
    }

    public static int GetCountForItem(string inItemId) => Find(inItemId)?._Quantity ?? 0;

    public static int GetCountForType(string inTypeId) => GetAllItemsForType(inTypeId).Sum(static entry => entry._Quantity);

    /// <summary>
    /// The list is a new one, but its entries are those of the history itself.
    /// </summary>
    public static List<ItemHistory.ItemHistoryInfo> GetAllItemsForType(string inTypeId) =>
        string.IsNullOrEmpty(inTypeId) ? [] : Entries.FindAll(entry => entry._TypeId == inTypeId);

    public static void RemoveItem(string inItemId)
    {
        if (string.IsNullOrEmpty(inItemId) || !mInstance) return;
        if (Find(inItemId) is not { } entry)
        {
            ZVDebug.LogError("Can't remove item which isn't added to history " + inItemId);
            return;
        }
        Entries.Remove(entry);
        Save();
    }

    public static void RemoveAllForType(string inTypeId)
    {
        if (string.IsNullOrEmpty(inTypeId) || !mInstance) return;
        Entries.RemoveAll(entry => entry._TypeId == inTypeId);
        Save();
    }

    protected override void OnWake()
    {
        // Must come before Init, which reads nothing into a missing instance.
        mInstance = this;
        Init();
    }

    private static ItemHistory.ItemHistoryInfo Find(string id) => string.IsNullOrEmpty(id) ? null : Entries.Find(entry => entry._Id == id);
}
