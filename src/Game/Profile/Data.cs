namespace Ostrelle.Game;

/// <summary>Holds the record of this device. Whoever changes it saves it.</summary>
public sealed class Data : Singleton<Data>
{
    private bool isInitialized;
    private PersistentData _persistent;

    public static PersistentData Persistent => Instance._persistent;

    /// <summary>The stored text, or the empty one.</summary>
    public static string GetPersistantData() => StateStorage.GetData(DefaultData.PERSISTENT_DATA_PREFS_KEY);

    /// <summary>Reads the stored record anew.</summary>
    public void Init() => _persistent = StateStorage.LoadData<PersistentData>(DefaultData.PERSISTENT_DATA_PREFS_KEY);

    public void Save()
    {
        if (_persistent is not null) StateStorage.SaveData(DefaultData.PERSISTENT_DATA_PREFS_KEY, _persistent, save: true);
    }

    public void Clear()
    {
        _persistent = new PersistentData();
        Save();
    }

    protected override void OnSwitchedOn()
    {
        if (isInitialized) return;
        isInitialized = true;
        RegisterSingleton(this);
        Init();
    }
}
