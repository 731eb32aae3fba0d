namespace Ostrelle.Game;

/// <summary>One who takes part in an online match.</summary>
public abstract class EntityBase : BaseBehaviour
{
    public virtual int ID { get; set; }

    public virtual string UserID { get; set; }

    /// <summary>Some of the entity's own properties have changed.</summary>
    public void FCALLPropertyUpdated(Dictionary<string, object> properties) => OnPropertiesUpdated(properties);

    /// <summary>Some of the room's properties have changed.</summary>
    public void FCALLRoomPropertyUpdated(Dictionary<string, object> properties) => OnRoomPropertiesUpdated(properties);

    protected virtual void OnPropertiesUpdated(Dictionary<string, object> properties) { }

    protected virtual void OnRoomPropertiesUpdated(Dictionary<string, object> properties) { }
}
