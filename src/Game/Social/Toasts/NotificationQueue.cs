/*
 * The list is kept sorted by falling priority, so First only has to look at index 0. Add merges
 * news into a waiting entry of the same kind or inserts them at their place. First leaves its
 * entry in the list; it goes through Remove, Withdraw or, once its friends have left, Forget.
 */
namespace Ostrelle.Game;

/// <summary>News that wait to be told, the most important first. News of one kind become one, except what different friends ask.</summary>
public sealed class NotificationQueue
{
    private readonly List<Notification> waiting = [];

    /// <summary>None if there is nothing to tell.</summary>
    public Notification First => waiting.Count > 0 ? waiting[0] : null;

    public void Add(Notification news)
    {
        if (news is null or { _Type: NotificationType.NONE }) return;
        if (waiting.Find(other => IsOneWith(other, news)) is { } known)
        {
            Merge(known, news);
            return;
        }
        // Equal priorities keep their order of arrival: with 90, 80 and 70 waiting, another 80
        // goes in at index 2. If nothing lower waits, FindIndex gives -1 and the news go to the
        // end.
        var place = waiting.FindIndex(other => other._Priority < news._Priority);
        waiting.Insert(place < 0 ? waiting.Count : place, news);
    }

    /// <summary>These friends have gone before anybody heard that they had come.</summary>
    public void Forget(IEnumerable<ZVPlayerInfo> friends)
    {
        if (Find(NotificationType.ONLINE_FRIENDS) is not { } known) return;
        foreach (var friend in friends) known._Players.RemoveAll(player => player._UUID == friend._UUID);
        // An entry without friends would still be told, as a toast about 0 friends.
        if (known._Players.Count == 0) waiting.Remove(known);
    }

    public void Remove(Notification told) => waiting.Remove(told);

    public void Withdraw(Predicate<Notification> isOver) => waiting.RemoveAll(isOver);

    /// <summary>
    /// An online challenge must name its friend, since _Players[0] is read here.
    /// </summary>
    private static bool IsOneWith(Notification known, Notification news) => known._Type == news._Type && news._Type switch
    {
        NotificationType.FRIEND_REQUEST => false,
        NotificationType.ONLINE_CHALLENGE => known._Players[0]._BuddyCode == news._Players[0]._BuddyCode,
        _ => true,
    };

    private Notification Find(NotificationType type) => waiting.Find(news => news._Type == type);

    private static void Merge(Notification known, Notification news)
    {
        // The waiting entry keeps its place and priority. A version update has no case, so the one
        // already waiting stays unchanged.
        switch (news._Type)
        {
            case NotificationType.ONLINE_FRIENDS:
                known._Players.AddRange(news._Players);
                break;
            case NotificationType.OFFLINE_CHALLENGES:
                (known._ChallengeID, known._ChallengeText) = (news._ChallengeID, news._ChallengeText);
                break;
            case NotificationType.ONLINE_CHALLENGE:
                (known._Arena, known._RoomToJoin, known._Players) = (news._Arena, news._RoomToJoin, news._Players);
                break;
        }
    }
}
