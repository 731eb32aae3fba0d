/*
 * Carries out HideNotes by passing it on to ZVNotificationManager.HideAll.
 */
namespace Ostrelle.Game;

public sealed partial class FriendManager
{
    private static partial void HideNotes() => ZVNotificationManager.HideAll();
}
