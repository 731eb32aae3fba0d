using System.Globalization;

namespace Ostrelle.Game;

/// <summary>What the player owns, and the store where features keep small values of their own.</summary>
public sealed partial class UserData
{
    public int GetOwnedItemCount(string keyId) =>
        PlayerOwnedItems is not null && PlayerOwnedItems.TryGetValue(keyId, out var count)
        && int.TryParse(count, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

    public void AddToOwnedItems(string keyId, int count, bool inSave)
    {
        if (PlayerOwnedItems is null) return;
        PlayerOwnedItems[keyId] = (GetOwnedItemCount(keyId) + count).ToString(CultureInfo.InvariantCulture);
        if (inSave) Save();
    }

    /// <summary>An item counts as owned even when its number has come down to 0.</summary>
    public bool IsItemOwned(string keyId) => PlayerOwnedItems is not null && PlayerOwnedItems.ContainsKey(keyId);

    public void SetCustomData(string key, object value)
    {
        CustomData[key] = value;
        Save();
    }

    public void SaveObject(string name, object value)
    {
        AddData(name, value);
        Save();
    }

    /// <summary>The value as a type; a missing key is noted down with no value.</summary>
    public T GetCustomData<T>(string key)
    {
        if (CustomData.TryGetValue(key, out var value)) return Convert<T>(value, default);
        Log.Message("General data for Key not found, returning default : " + key);
        CustomData[key] = null;
        return default;
    }

    public bool HasObjectExist(string name) => CustomData.ContainsKey(name);

    /// <summary>Sets a value without saving the profile.</summary>
    public static void AddData(string key, object value) => instance.CustomData[key] = value;

    public static bool HasKey(string key) => instance is not null && instance.CustomData.ContainsKey(key);

    public static object GetData(string key) => GetData(key, null);

    public static object GetData(string key, object defaultValue) => HasKey(key) ? instance.CustomData[key] : defaultValue;

    public static int GetInt(string key, int defaultValue = 0) => Convert(GetData(key, defaultValue), defaultValue);

    public static string GetString(string key, string defaultValue = null) => Convert(GetData(key, defaultValue), defaultValue);

    /// <summary>Removes a value without saving the profile.</summary>
    public static void RemoveKey(string inKey) => instance?.CustomData.Remove(inKey);

    /// <summary>Numbers change their kind and moments become texts on their way through the stored profile.</summary>
    private static T Convert<T>(object value, T otherwise)
    {
        if (value is T fitting) return fitting;
        if (value is null) return default;
        try
        {
            if (typeof(T) == typeof(string) && value is DateTime moment) return (T)(object)JsonDateConverter.ToText(moment);
            if (typeof(T).IsPrimitive || typeof(T) == typeof(string)) return (T)System.Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture);
            return value.ToJson().FromJson<T>();
        }
        catch (Exception e) when (e is FormatException or OverflowException or InvalidCastException or System.Text.Json.JsonException)
        {
            ZVDebug.LogError($"The profile holds '{value}' where {typeof(T).Name} is expected.", Mask.UserData);
            return otherwise;
        }
    }
}
