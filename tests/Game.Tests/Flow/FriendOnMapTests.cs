/*
 * Ann wins three levels and the service keeps her progress, then Bob, her friend, opens the career
 * map twice and must find her figure on the last of them. Each return to the menu must take the
 * figure away, and the one from the first visit must also be free for the collector.
 */
using System.Runtime.CompilerServices;

namespace Ostrelle.Game.Tests;

public sealed class FriendOnMapTests : FriendsFlowTest
{
    private const int LevelsOfAnn = 3;

    private static UIFriendAvatar Figure => Scenes.FindFirst<UIFriendAvatar>();

    [Fact]
    public async Task A_friend_stands_on_the_last_level_that_she_has_won()
    {
        await using var service = await StartServiceAsync();
        Play(service, Ann);
        // Indexes run from 0, so three won levels are 0, 1 and 2, and she has to stand on 2.
        PlayerIOManager.UserData.pCareerProgress = [.. Enumerable.Range(0, LevelsOfAnn).Select(static i => new MatchInfo { index = i, highScore = 300, matchBalls = [true, false, false] })];
        UserData.Save();
        // Bob's game learns of her progress only through the service, so it must be stored before
        // he starts.
        PlayUntilKept("SELECT id FROM accounts WHERE id = $0 AND json_array_length(profile, '$.CareerProgress') = $1", Ann, LevelsOfAnn);

        Play(service, Bob);
        var seen = new List<WeakReference>();
        for (var visit = 0; visit < 2; visit++)
        {
            GraskFSM.pInstance.ChangeState(States.CareerMap);
            PlayInRealTimeUntil(static () => IsAtMap && Figure);
            Assert.Equal((Ann, LevelsOfAnn - 1), (Figure.pUserID, Figure.pSlot.pIndex));
            Assert.Equal(Figure.pSlot.Transform.Position, Figure.Transform.Position);
            seen.Add(LookAtFigure());
            GraskFSM.pInstance.ChangeState(States.MainMenu);
            PlayInRealTimeUntil(static () => IsAtMenu && !Figure);
        }
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);

        GC.Collect();
        Assert.False(seen[0].IsAlive, "She would keep the whole map of each visit in memory.");

        // Not inlined, so that no strong reference to the figure lingers in the test's own frame
        // and keeps it alive through the collection.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference LookAtFigure() => new(Figure);
    }
}
