namespace Ostrelle.Game;

/// <summary>A new player gets to know the menu one button at a time. Says which is next.</summary>
internal static class MenuLessons
{
    public const string FreeBag = "TutorialHighlightFreeBag";
    public const string LockerRoom = "TutorialIntroduceLockerRoom";
    public const string Friends = "TutorialHighlightvsFriends";
    public const string MiniGame = "TutorialHighlightMiniGame";
    public const string Career = "TutorialHighlightSaga";
    public const string Tournament = "TutorialHighlightKOT";

    /// <summary>The tour of the balls comes first. Who left the game in the middle of it has seen enough.</summary>
    private static readonly string[] ballTour = ["TutorialIntroduceBallsShop", "TutorialCloseShop"];

    /// <summary>How the first match against a bot ended: 1 for a win, below 0 for a loss or none.</summary>
    private const string FirstMatch = "PMSAFB";

    /// <summary>Each waits for the one before it.</summary>
    private static readonly string[] buttons = [LockerRoom, Friends, MiniGame, Career];

    public static bool HasWonFirstMatch => Preferences.GetInt(FirstMatch, -1) > 0;

    private static int Launches => UserData.pInstance.SessionCount;

    /// <param name="isArriving">The menu has just come; who only comes back to the window hears of news alone.</param>
    /// <returns>The lesson's id, or none.</returns>
    public static string FindNext(bool isArriving)
    {
        if (Launches >= 2 && !Knows(FreeBag) && (ballTour.Any(Knows) || Preferences.GetInt(FirstMatch, -1) < 0)) return FreeBag;
        if (isArriving && Launches >= 2 && Knows(FreeBag) && !Knows(LockerRoom)) return LockerRoom;
        if (isArriving && Launches >= 3)
            for (var i = 1; i < buttons.Length; i++)
                if (Knows(buttons[i - 1]) && !Knows(buttons[i])) return buttons[i];
        return !Knows(Tournament) && MissingMedals(States.KOTournament) <= 0 ? Tournament : null;
    }

    public static int MissingMedals(string mode) =>
        Math.Max(0, MedalSystemManager.GetRequiredQuantityToUnlockGameMode(mode) - UserData.pInstance.GetTotalMedals);

    public static bool IsLocked(string mode) => MissingMedals(mode) > 0 && !MedalSystemManager._OverrideMedalsCountForMode;

    /// <summary>For buttons that were found without their lesson.</summary>
    public static void Learn(string lesson)
    {
        if (!Knows(lesson)) Data.Persistent.MarkTutorialComplete(lesson);
    }

    private static bool Knows(string lesson) =>
        TutorialManager.IsTutorialComplete(lesson) || (lesson == Career && UserData.pInstance.pCareerProgress.Count > 0);
}
