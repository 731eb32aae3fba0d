namespace Ostrelle.Game;

/// <summary>The pictures that players' games have uploaded.</summary>
public sealed partial class FriendManager
{
    /// <summary>More than any screen shows at a time. Who scrolls through all of his friends leaves the first ones behind.</summary>
    private const int MostPictures = 120;

    private static readonly OrderedDictionary<string, (Texture Picture, string Address)> mFriendPics = [];

    /// <summary>Calls back with the id and the picture, or with none if there is no picture to be had.</summary>
    public static void LoadFriendPic(string id, Action<string, Texture> callback)
    {
        if (string.IsNullOrEmpty(id)) ZVDebug.LogWarning("Empty uuid passed to get Pic", Mask.Friends, Priority.Mid);
        else if (mFriendPics.TryGetValue(id, out var known)) callback?.Invoke(id, known.Picture);
        else WSBuddySystem.GetUserImageURL(OnGetUserImageURL, id, new GetImageRequest(id, callback));
    }

    public static void UnloadFriendPic(string id)
    {
        if (mFriendPics.Remove(id, out var known)) ResourceManager.Unload(known.Address);
    }

    /// <summary>The address comes from outside: only the web is asked, no file of this machine.</summary>
    private static void OnGetUserImageURL(WebServiceEvent inEvent, string data, object userData)
    {
        var request = (GetImageRequest)userData;
        var address = data?.Replace("\"", "") ?? "";
        if (inEvent == WebServiceEvent.COMPLETE && Transfer.IsWeb(address)) ResourceManager.LoadRaw<Texture>(address, picture => Keep(picture, address, request));
        else
        {
            ZVDebug.LogWarning($"OnGetUserImage failed : {inEvent}", Mask.Friends, Priority.Mid);
            request._Event?.Invoke(request._UUID, null);
        }
    }

    private static void Keep(Texture picture, string address, GetImageRequest request)
    {
        if (!picture) ZVDebug.LogError("OnGetUserImage call failed : " + address, Mask.Friends);
        else if (mFriendPics.TryAdd(request._UUID, (picture, address))) picture.Name = $"Avatar-{request._UUID}.png";
        else ResourceManager.Unload(address);
        request._Event?.Invoke(request._UUID, picture);
        if (mFriendPics.Count > MostPictures) UnloadFriendPic(mFriendPics.GetAt(0).Key);
    }
}
