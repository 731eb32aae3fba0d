using Ostrelle.Rooms;

namespace Ostrelle.Game;

/// <summary>
/// Objects that one game makes in all games of its room. Each game says which templates there are: another player can't have
/// anything else made.
/// </summary>
public sealed class NetworkObjects : BaseBehaviour
{
    private static readonly Dictionary<string, SceneObject> templates = [];

    public static void AddTemplate(string name, SceneObject template) => templates[name] = template;

    /// <summary>Ends in <see cref="ZVPhotonView.OnGOInstantiateInRoom"/> in each game, also in those that come later.</summary>
    public static void Instantiate(string template, Vector3 position, Quaternion rotation) =>
        Call(nameof(Make), template, RoomNetwork.Client.AllocatePlayerViewId(), new[] { position.X, position.Y, position.Z, rotation.X, rotation.Y, rotation.Z, rotation.W });

    /// <summary>Only its owner can.</summary>
    public static void Destroy(NetworkView view) => Call(nameof(Remove), view.ViewId);

    /// <summary>Makes this game's player the owner.</summary>
    public static void TakeOver(NetworkView view) => Call(nameof(Give), view.ViewId);

    private static void Call(string method, params ReadOnlySpan<object> arguments) =>
        RoomNetwork.Client.Call(ViewIds.Game, method, CallTarget.All, isBuffered: true, arguments);

    [Callable]
    private void Make(string template, int viewId, float[] pose)
    {
        if (!templates.TryGetValue(template ?? "", out var original) || !original || ViewIds.OwnerOf(viewId) != NetworkView.CurrentCall.Sender.Actor || pose.Length != 7)
        {
            Log.Warning($"'{template}' not made for {NetworkView.CurrentCall.Sender}.");
            return;
        }
        var made = original.Clone(null, template + viewId);
        (made.Transform.Position, made.Transform.Rotation) = (new(pose), new(pose[3], pose[4], pose[5], pose[6]));
        var view = made.Get<ZVPhotonView>();
        (view ? view : made.Add<ZVPhotonView>()).ViewId = viewId;
        ZVPhotonView.OnGOInstantiateInRoom.Raise(made);
    }

    [Callable]
    private void Remove(int viewId)
    {
        var view = NetworkView.Find(viewId);
        if (view && view.OwnerId == NetworkView.CurrentCall.Sender.Actor) view.Object.Destroy();
    }

    [Callable]
    private void Give(int viewId)
    {
        var view = NetworkView.Find(viewId);
        // Players and what speaks for the whole game were not made here, and nobody can take them.
        if (view && templates.Keys.Any(name => view.Name == name + viewId)) view.OwnerId = NetworkView.CurrentCall.Sender.Actor;
    }
}
