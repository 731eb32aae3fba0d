namespace Ostrelle.Game;

/// <summary>The root of a cut-scene's template.</summary>
public abstract class CutSceneBase : Component
{
    /// <summary>Starts it; each cut-scene says what it takes.</summary>
    public abstract void Run(object[] parameters);

    public virtual void Delete() => Object.Destroy();

    public virtual void ParentTo(Transform parent) => Object.SetParent(parent.Object);
}
