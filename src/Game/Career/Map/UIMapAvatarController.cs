namespace Ostrelle.Game;

/// <summary>Makes the figures on the map and moves them from tile to tile.</summary>
public sealed class UIMapAvatarController : BaseBehaviour
{
    public const string PfRes_PlayerAvatar = "uimapavatar.gpak/Pf-AvatarPlayer";
    public const string PfRes_FriendAvatar = "uimapavatar.gpak/Pf-AvatarFriend";

    private static UIMapAvatarController mInstance;

    private readonly List<UIFriendAvatar> mFriends = [];
    private UIPlayerAvatar mPlayer;

    /// <summary>Where the player's figure belongs as soon as it has been loaded.</summary>
    private (MapSlot Slot, bool Show)? mAwaited;

    /// <summary>None in a scene without a map.</summary>
    public static UIMapAvatarController pInstance
    {
        get
        {
            if (!mInstance) mInstance = Scenes.FindFirst<UIMapAvatarController>();
            if (!mInstance) ZVDebug.LogError("ERROR!! UIMapAvatarController not found in scene");
            return mInstance;
        }
    }

    public static UIPlayerAvatar pPlayer => mInstance ? mInstance.mPlayer : null;

    /// <summary>A figure that is there already is shown in any case.</summary>
    public void SetPlayer(MapSlot slot, bool show)
    {
        if (mPlayer)
        {
            mPlayer.Set(slot, UserData.GetPlayerID(), true);
            return;
        }
        var isLoading = mAwaited is not null;
        mAwaited = (slot, show);
        if (!isLoading) ResourceManager.Load<SceneObject>(PfRes_PlayerAvatar, OnPlayerLoaded);
    }

    public void SetFriend(MapSlot slot, string userId)
    {
        if (mFriends.Find(friend => friend && friend.pUserID == userId) is { } known) known.Set(slot, userId, true);
        else ResourceManager.Load<SceneObject>(PfRes_FriendAvatar, template => OnFriendLoaded(template, slot, userId));
    }

    protected override void OnWake() => mInstance = this;

    /// <summary>Whoever still knows this one would keep the whole map in memory, by the figures on it.</summary>
    protected override void OnRemoved()
    {
        mFriends.Clear();
        mPlayer = null;
    }

    private void OnPlayerLoaded(SceneObject template)
    {
        if (mAwaited is not var (slot, show)) return;
        mAwaited = null;
        if (Make<UIPlayerAvatar>(template, slot) is not { } figure) return;
        mPlayer = figure;
        figure.Set(slot, UserData.GetPlayerID(), show);
    }

    private void OnFriendLoaded(SceneObject template, MapSlot slot, string userId)
    {
        if (Make<UIFriendAvatar>(template, slot) is not { } figure) return;
        // They go with their city. The map may stay for hours, and would keep every city in memory that it has ever shown.
        mFriends.RemoveAll(static friend => !friend);
        mFriends.Add(figure);
        figure.Set(slot, userId, true);
    }

    /// <summary>None when the template is missing, or the map has been left meanwhile.</summary>
    private static T Make<T>(SceneObject template, MapSlot slot) where T : UIMapAvatar
    {
        if (!template) ZVDebug.LogError("UIMapAvatarController: Error loading prefab for " + typeof(T).Name, priority: Priority.High);
        return template && slot ? template.Clone(slot.Object).Get<T>() : null;
    }
}
