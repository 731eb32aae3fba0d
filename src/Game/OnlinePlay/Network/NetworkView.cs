using Ostrelle.Rooms;

namespace Ostrelle.Game;

/// <summary>
/// Gives an object a number that it has in all games of a room, so that one game can call methods of the others' copies:
/// those that are marked as <see cref="CallableAttribute"/>.
/// </summary>
public class NetworkView : BaseBehaviour
{
    private static readonly Dictionary<int, NetworkView> views = [];

    private int viewId;

    /// <summary>The call that is being received: who sent it, and whether he was the master.</summary>
    public static RoomCall CurrentCall { get; private set; }

    public int ViewId
    {
        get => viewId;
        set
        {
            Forget();
            viewId = value;
            OwnerId = ViewIds.OwnerOf(value);
            views[value] = this;
            RoomNetwork.Client.Room?.ReserveView(value);
        }
    }

    /// <summary>The actor to whom it belongs; 0 is the room.</summary>
    public int OwnerId { get; internal set; }

    /// <summary>Belongs to the room, as bots do.</summary>
    public bool IsSceneView => OwnerId == 0;

    /// <summary>What belongs to the room is the master's business.</summary>
    public bool IsMine => IsSceneView ? RoomNetwork.Client.IsMaster : OwnerId == RoomNetwork.Client.Room?.Local.Actor;

    /// <param name="isBuffered">Whoever enters the room later gets the call too.</param>
    public void Call(string method, CallTarget target, bool isBuffered, params ReadOnlySpan<object> arguments) =>
        RoomNetwork.Client.Call(viewId, method, target, isBuffered, arguments);

    public static NetworkView Find(int viewId) => views.GetValueOrDefault(viewId);

    internal static void Receive(RoomCall call)
    {
        CurrentCall = call;
        var view = Find(call.View);
        if (!view) Log.Warning($"Call of '{call.Method}' dropped: there is no view {call.View}.");
        else if (!view.Object.Call(call.Method, call.Arguments)) Log.Warning($"Call of '{call.Method}' dropped: '{view.Object.Path}' has no such method.");
        CurrentCall = null;
    }

    protected override void OnRemoved()
    {
        Forget();
        base.OnRemoved();
    }

    private void Forget()
    {
        if (views.TryGetValue(viewId, out var known) && ReferenceEquals(known, this)) views.Remove(viewId);
    }
}
