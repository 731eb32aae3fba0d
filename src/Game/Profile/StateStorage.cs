namespace Ostrelle.Game;

/// <summary>Keeps records as XML texts in the preferences.</summary>
public static class StateStorage
{
    /// <summary>The stored record, or a new one. A text that can't be read is reported and deleted.</summary>
    public static T LoadData<T>(string key) where T : new()
    {
        if (!Preferences.Has(key)) return new T();
        var text = Preferences.GetText(key);
        try
        {
            return Utilities.Read<T>(text);
        }
        catch (InvalidOperationException e)
        {
            ZVDebug.LogError($"Failed to deserialize key : {key}\n{(e.InnerException ?? e).Message} \n {text}");
            Preferences.Delete(key);
            return new T();
        }
    }

    public static void SaveData<T>(string key, T source, bool save)
    {
        Preferences.Set(key, Utilities.Serialize(source));
        if (save) Preferences.Save();
    }

    public static string GetData(string key) => Preferences.GetText(key);
}
