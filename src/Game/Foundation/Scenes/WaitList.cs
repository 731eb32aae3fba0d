namespace Ostrelle.Game;

/// <summary>Something that a scene needs ready before it counts as started.</summary>
public class WaitList : BaseBehaviour
{
    public bool _IsReady;

    public virtual bool IsReady() => _IsReady;
}
