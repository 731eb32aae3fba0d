namespace Ostrelle.Game;

/// <summary>One who takes part in an online match.</summary>
public abstract class EntityBase : BaseBehaviour
{
    public virtual string UserID { get; set; }
}
