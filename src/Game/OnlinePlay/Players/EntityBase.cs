namespace Ostrelle.Game;

/// <summary>One who takes part in an online match. His properties lie where all games that take part can read them.</summary>
public abstract class EntityBase : BaseBehaviour
{
    public const string NameKey = "Name";
    public const string UserIdKey = "ID";

    /// <summary>The latest news of each property.</summary>
    private readonly Dictionary<string, object> told = [];

    public virtual int ID { get; set; }

    /// <summary>The one that others read, not that of the scene's object.</summary>
    public override string Name
    {
        get => PlayerName.Shorten(GetProperty<string>(NameKey));
        set => SetProperty(NameKey, value);
    }

    public virtual string UserID
    {
        get => ForeignId.Cut(GetProperty<string>(UserIdKey));
        set => SetProperty(UserIdKey, value);
    }

    public T GetProperty<T>(string key) => GetProperty(key, default(T));

    /// <summary>As it is now: what this game has written counts at once.</summary>
    public virtual T GetProperty<T>(string key, T defaultValue) => defaultValue;

    public virtual void SetProperty(string key, object value) { }

    /// <summary>Everybody gets all of them at once.</summary>
    public virtual void SetProperty(Dictionary<string, object> properties) { }

    /// <summary>
    /// As all games of the room have been told, in the same order: writes that are still under way are not in it. What every game
    /// has to decide alike rests on this.
    /// </summary>
    public T GetTold<T>(string key, T defaultValue) => RoomValues.Read(told.GetValueOrDefault(key), defaultValue);

    /// <summary>Some of the entity's own properties have changed.</summary>
    public void FCALLPropertyUpdated(Dictionary<string, object> properties)
    {
        foreach (var (key, value) in properties) told[key] = value;
        OnPropertiesUpdated(properties);
    }

    /// <summary>Some of the room's properties have changed.</summary>
    public void FCALLRoomPropertyUpdated(Dictionary<string, object> properties) => OnRoomPropertiesUpdated(properties);

    /// <summary>Once, when the entity has been made.</summary>
    public virtual void Init() { }

    /// <summary>Before each match.</summary>
    public virtual void Reset() { }

    protected virtual void OnPropertiesUpdated(Dictionary<string, object> properties) { }

    protected virtual void OnRoomPropertiesUpdated(Dictionary<string, object> properties) { }

    /// <summary>Takes over what had been told before the entity was made here.</summary>
    protected void Learn(string key, object value) => told[key] = value;
}
