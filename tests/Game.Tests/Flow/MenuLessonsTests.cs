/*
 * Checks which lesson MenuLessons picks next, and which modes it keeps locked, from the profile
 * alone. The constructor loads just the resources, medals and user data, without launching the
 * game. Each test then sets sessions, medals, first match and known lessons, and asks FindNext or
 * IsLocked for the answer.
 */
namespace Ostrelle.Game.Tests;

/// <summary>What the main menu points at, from what the profile says.</summary>
public sealed class MenuLessonsTests : GameTest
{
    private const int Won = 1, Lost = -1;
    private const string Bag = MenuLessons.FreeBag, Locker = MenuLessons.LockerRoom, Friends = MenuLessons.Friends,
        Cards = MenuLessons.MiniGame, Career = MenuLessons.Career, Cup = MenuLessons.Tournament;

    public MenuLessonsTests()
    {
        Transfer.ReadsInPlace = true;
        ResourceManager.Init();
        MedalSystemManager.Init();
        UserData.Load();
        // The medal data takes some steps to arrive. The loop stops after 100, so a load that
        // hangs can't hang the test.
        for (var i = 0; i < 100 && !MedalSystemManager.pIsReady; i++) Step();
    }

    /// <summary>
    /// The bag comes from the second launch on, but after a won first match only once a shop lesson
    /// is known. The locker room, friends, cards and career follow in that order, and only on
    /// arrival; friends need a third launch. On a return only the bag or the cup is taught, so with
    /// 8 medals and cards still unknown the two answers differ: Cards and Cup.
    /// </summary>
    [Theory]
    [InlineData(1, Lost, 0, new string[0], null, null)]
    [InlineData(2, Lost, 0, new string[0], Bag, Bag)]
    [InlineData(2, Won, 0, new string[0], null, null)]
    [InlineData(2, Won, 0, new[] { "TutorialCloseShop" }, Bag, Bag)]
    [InlineData(2, Won, 0, new[] { "TutorialIntroduceBallsShop" }, Bag, Bag)]
    [InlineData(2, Won, 0, new[] { Bag }, Locker, null)]
    [InlineData(2, Won, 0, new[] { Bag, Locker }, null, null)]
    [InlineData(3, Won, 0, new[] { Bag, Locker }, Friends, null)]
    [InlineData(3, Won, 8, new[] { Bag, Locker, Friends }, Cards, Cup)]
    [InlineData(3, Won, 7, new[] { Bag, Locker, Friends, Cards }, Career, null)]
    [InlineData(9, Won, 7, new[] { Bag, Locker, Friends, Cards, Career }, null, null)]
    [InlineData(9, Won, 8, new[] { Bag, Locker, Friends, Cards, Career }, Cup, Cup)]
    [InlineData(9, Won, 8, new[] { Bag, Locker, Friends, Cards, Career, Cup }, null, null)]
    public void One_button_after_the_other_is_next(int launches, int firstMatch, int medals, string[] known, string onArrival, string onReturn)
    {
        var player = UserData.pInstance;
        (player.SessionCount, player.TotalMedals) = (launches, medals);
        Preferences.Set("PMSAFB", firstMatch);
        foreach (var lesson in known) Data.Persistent.MarkTutorialComplete(lesson);
        Assert.Equal((onArrival, onReturn), (MenuLessons.FindNext(isArriving: true), MenuLessons.FindNext(isArriving: false)));
    }

    /// <summary>
    /// The same launches and lessons as in the row that yields Career, but with one career match
    /// behind him, so nothing is left to teach.
    /// </summary>
    [Fact]
    public void Who_has_played_the_career_needs_no_way_there()
    {
        (UserData.pInstance.SessionCount, UserData.pInstance.pCareerProgress) = (3, [new MatchInfo()]);
        Preferences.Set("PMSAFB", Won);
        foreach (var lesson in new[] { Bag, Locker, Friends, Cards }) Data.Persistent.MarkTutorialComplete(lesson);
        Assert.Null(MenuLessons.FindNext(isArriving: true));
    }

    /// <summary>
    /// Eight medals open the cup and seven don't. The override opens it even at 0, and it is set in
    /// each case because it is static and would carry over. The other two modes are open without
    /// medals.
    /// </summary>
    [Theory]
    [InlineData("KOTournament", 7, false, true)]
    [InlineData("KOTournament", 8, false, false)]
    [InlineData("KOTournament", 0, true, false)]
    [InlineData("OneVsOne", 0, false, false)]
    [InlineData("Career Map", 0, false, false)]
    public void Medals_open_the_modes(string mode, int medals, bool isOverridden, bool isLocked)
    {
        UserData.pInstance.TotalMedals = medals;
        MedalSystemManager._OverrideMedalsCountForMode = isOverridden;
        Assert.Equal(isLocked, MenuLessons.IsLocked(mode));
    }
}
