/*
 * Registers a component with RoomNetwork.Client as a listener when it wakes and unregisters it
 * when it is removed. The notices have empty bodies here, so a subclass overrides only those it
 * needs. One that overrides OnWake or OnRemoved must call the base method, or it hears nothing in
 * the first case and stays registered in the second.
 */
using Ostrelle.Rooms;

namespace Ostrelle.Game;

/// <summary>The base of components that hear the rooms' notices, as long as they live.</summary>
public abstract class RoomBehaviour : BaseBehaviour, IRoomListener
{
    protected override void OnWake()
    {
        base.OnWake();
        RoomNetwork.Client.Add(this);
    }

    protected override void OnRemoved()
    {
        // The reverse order of OnWake: the client lets go of the listener before the base class
        // cleans up.
        RoomNetwork.Client.Remove(this);
        base.OnRemoved();
    }

    public virtual void OnConnected() { }

    public virtual void OnConnectedToMaster() { }

    public virtual void OnConnectFailed(string cause) { }

    public virtual void OnDisconnected() { }

    public virtual void OnLostServerKnown() { }

    public virtual void OnJoinedLobby() { }

    public virtual void OnLeftLobby() { }

    public virtual void OnRoomListUpdated() { }

    public virtual void OnFriendListUpdated() { }

    public virtual void OnCreatedRoom() { }

    public virtual void OnJoinedRoom() { }

    public virtual void OnCreateRoomFailed(Refusal code, string message) { }

    public virtual void OnRandomJoinFailed() { }

    public virtual void OnJoinRoomFailed(Refusal code, string message) { }

    public virtual void OnLeftRoom() { }

    public virtual void OnPlayerEntered(RoomPlayer player) { }

    public virtual void OnPlayerGone(RoomPlayer player) { }

    public virtual void OnRoomPropertiesChanged(Dictionary<string, object> changed) { }

    public virtual void OnMasterSwitched(RoomPlayer master) { }
}
