namespace Ostrelle.Game;

/// <summary>The requests about friends and their pictures.</summary>
public static class WSBuddySystem
{
    public static void StoreUserImage(WebServiceEventHandler inHandler, byte[] inBytes, object inUserData) =>
        WebService.Post(ProductConfig.pInstance.StoreUserImage, Utilities.GetUUID(), Convert.ToBase64String(inBytes), inHandler, inUserData);
}
