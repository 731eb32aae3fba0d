/*
 * Tells listeners of its removal through a static signal, so they hear of all such views without
 * subscribing to each.
 */
namespace Ostrelle.Game;

/// <summary>The view of a player's object.</summary>
public class ZVPhotonView : NetworkView
{
    public static readonly Signal<SceneObject> OnGOInstantiateInRoom = new();

    public static readonly Signal<NetworkView> OnViewDestroyedInRoom = new();

    protected override void OnRemoved()
    {
        base.OnRemoved();
        OnViewDestroyedInRoom.Raise(this);
    }
}
