using Ostrelle.Rooms;
using Arena = Ostrelle.Game.ZVMatchArenaSettings.ZVMatchAreana;

namespace Ostrelle.Game;

/// <summary>
/// What the player puts in for a tournament, and what he gets out: cash, medals, his winning streak and the record of his matches.
/// It is taken once, as soon as there is an opponent, and then either given back or settled, once.
/// </summary>
public sealed partial class MatchStake(Arena arena, GameType game)
{
    private enum State
    {
        Open, Taken, Settled,
    }

    /// <summary>The line broke and didn't come back: nobody knows yet how the match has ended.</summary>
    public const string OpenEnd = "match_open";

    private readonly OnlineMode mode = OnlineMode.Of(game);
    private readonly StakeInDoubt taken = new() { Game = game, Arena = arena._Id };
    private State state;

    /// <summary>It has been taken, and may still be lost.</summary>
    public bool IsOpen => state == State.Taken;

    /// <summary>What he has put in, less what he has won.</summary>
    public int Cash => taken.Cash;

    /// <summary>The second prize is his, whatever becomes of the final.</summary>
    public bool HasReachedFinal => taken.Prize > 0;

    private static UserData User => UserData.pInstance;

    private ref int Streak => ref mode.StreakOf(User);

    /// <summary>What the player puts in next. Only his first duel with a stranger is free: friends could play it again and again.</summary>
    public static int FeeFor(Arena arena, GameType game) => game != GameType.OneVsOne || BasicsTutorialFlowManager.IsFirstMatchOver ? arena._BetAmount : 0;

    /// <summary>Whoever is short is led to the store.</summary>
    public static bool CanPay(int fee)
    {
        if (User.SoftCurrency >= fee) return true;
        PurchaseManager.Instance.ShowPurchaseUI(Money.Cash, null, fee);
        return false;
    }

    /// <summary>Counts as lost until it is won, so that nobody gains by switching the game off: at his next start he reads that he has lost.</summary>
    /// <param name="friend">In whose record it counts as well; empty among strangers.</param>
    /// <param name="isSearching">Other players are still missing. Without them there is nothing to lose.</param>
    public void Take(string friend = "", bool isSearching = false)
    {
        if (state == State.Open) PutIn(friend);
        else if (!taken.IsSearching || isSearching) return;
        taken.IsSearching = isSearching;
        Remember(taken);
    }

    /// <summary>The match never began, or nobody has won it.</summary>
    public void GiveBack()
    {
        if (state != State.Taken) return;
        state = State.Open;
        GiveBack(taken);
    }

    /// <summary>He has won at least the second prize. It is his at once: who knows what becomes of the final, or of his game.</summary>
    public void ReachFinal()
    {
        if (!IsOpen) return;
        Pay(arena._RunnerUpAmount);
        UserData.Save();
    }

    /// <summary>The end of a final pays what is left of the prize; whoever has lost an earlier match gets nothing.</summary>
    public void Settle(bool hasWon, bool isFinal)
    {
        if (state != State.Taken || hasWon && !isFinal) return;
        state = State.Settled;
        Forget(taken);
        var prize = hasWon ? arena._WinnerAmount : isFinal ? arena._RunnerUpAmount : taken.Prize;
        if (prize > taken.Prize) Pay(prize - taken.Prize);
        else if (HasReachedFinal) ConfirmSecondPrize();
        if (hasWon) Win();
        else if (RoomNetwork.Client.RoomInDoubt is { } room) Doubt(room);
        UserData.Save();
    }

    /// <summary>Who closes his window has lost, and hears of it at his next start.</summary>
    public void Leave()
    {
        if (!IsOpen) return;
        Settle(hasWon: false, isFinal: false);
        Remember(taken);
    }

    /// <summary>The player's game had ended before his match had.</summary>
    public static void TellWhoLeft()
    {
        var stake = User.StakeInDoubt;
        if (stake.IsSearching)
        {
            GiveBack(stake);
            Explain("match_cancelled");
            return;
        }
        Forget(stake);
        UserData.Save();
        Explain(stake.IsChallenge ? "challenge_left" : stake.Prize > 0 ? "final_left" : "match_left", "match_went_on_title");
    }

    /// <summary>There is a connection: it knows whether the last match was lost, or went with its server. Or it will know soon.</summary>
    public static void ClearDoubt()
    {
        ClearDoubt(ref User.EarlierStake);
        ClearDoubt(ref User.StakeInDoubt);
    }

    private static void ClearDoubt(ref StakeInDoubt noted)
    {
        if (noted is not { HasLeft: false } stake) return;
        ClearDoubt(ref stake.Earlier);
        if (RoomNetwork.Client.MayHaveEnded(stake.Server)) return;
        noted = stake.Earlier;
        if (!RoomNetwork.HadEnded(stake.Room, stake.Server, stake.SeatEnd))
        {
            UserData.Save();
            Tell("match_went_on");
        }
        else if (new Purchase(Money.Cash, price: 0, () => Return(stake), "Match-" + stake.Room).Pay() == Purchase.Result.Paid)
            Tell("match_cancelled");
    }

    /// <summary>Why the player is out of his match.</summary>
    public static void Explain(string key, string title = null)
    {
        var popup = GuiManager.Instance.Popup;
        popup.ShowPanel(new PopupData { title = title ?? key + "_title", message = key, okayText = "ok", showOk = true }, localize: true);
        popup._SubState = key;
    }

    /// <summary>Who still reads that his match is open reads how it has ended instead.</summary>
    private static void Tell(string key)
    {
        if (GuiManager.HasInstance() && GuiManager.Instance.Popup is { isShown: true } popup && popup._SubState == OpenEnd) Explain(key);
        else NotificationPanel.ShowUI(Localization.Get(key));
    }

    private void PutIn(string friend)
    {
        MakeRoom();
        state = State.Taken;
        taken.Cash = FeeFor(arena, game) is > 0 and var fee && User.SubtractCurrency(Money.Cash, fee) ? fee : 0;
        if (mode.IsForMedals)
        {
            taken.Medals = Math.Min(User.CurrentMedals, MedalSystemManager.GetAmountOnLoseForMode(game, arena._Id));
            MedalSystemManager.AddOrDeductCurrentAmount(taken.Medals, add: false);
        }
        (taken.Streak, Streak) = (Streak, 0);
        taken.Friend = friend;
        CountAgainst(friend, losses: 1);
        Count(game, arena._Id, 1);
    }

    /// <summary>From then on the next start of the game says what has become of it, unless somebody has settled it by then.</summary>
    internal static void Remember(StakeInDoubt stake)
    {
        User.StakeInDoubt = stake;
        UserData.Save();
    }

    /// <summary>The profile is saved later, with what has come of it: a game that ended in between would have lost that.</summary>
    internal static void Forget(StakeInDoubt stake)
    {
        if (User.StakeInDoubt == stake) User.StakeInDoubt = null;
    }

    internal static void GiveBack(StakeInDoubt stake)
    {
        Forget(stake);
        Return(stake);
        UserData.Save();
    }

    /// <summary>The next match is about to take its stake. What should come back from the last one comes first, and what is open stays noted beside the new one.</summary>
    internal static void MakeRoom()
    {
        if (User.StakeInDoubt is not { } last) return;
        if (!last.HasLeft) (last.Earlier, User.EarlierStake) = (User.EarlierStake, last);
        else if (last.IsSearching) Return(last);
        User.StakeInDoubt = null;
    }

    private static void Return(StakeInDoubt stake)
    {
        if (stake.IsChallenge)
        {
            ReturnChallenge(stake);
            return;
        }
        if (stake.Cash > 0) User.AddSoftCurrency(stake.Cash);
        if (stake.Medals > 0) MedalSystemManager.AddOrDeductCurrentAmount(stake.Medals, add: true);
        OnlineMode.Of(stake.Game).StreakOf(User) = stake.Streak;
        CountAgainst(stake.Friend, losses: -1);
        Count(stake.Game, stake.Arena, -1);
    }

    private static partial void ReturnChallenge(StakeInDoubt stake);

    private static partial void CountAgainst(string friend, int losses, int wins = 0);

    private void Doubt(JoinedRoom room)
    {
        (taken.Room, taken.Server, taken.SeatEnd) = (room.Name, room.Server, RoomNetwork.SeatEndIn(room));
        Remember(taken);
    }

    /// <summary>If the match is called off later, so much less of the stake comes back.</summary>
    private void Pay(int amount)
    {
        taken.Prize += amount;
        taken.Cash -= amount;
        if (mode.IsForMedals) User.TotalSCWinningsMM += amount;
        else User.TotalSCWinningsFM += amount;
        User.AddSoftCurrency(amount);
        CountForLeague(amount);
    }

    /// <summary>The league hears of it once more: the service believes in it only since the player has sat in the final.</summary>
    private void ConfirmSecondPrize() => CountForLeague(0);

    private partial void CountForLeague(int amount);

    private void Win()
    {
        if (!Preferences.Has(UserData.PLAYERS_FIRST_WIN))
        {
            Preferences.Set(UserData.PLAYERS_FIRST_WIN, 1);
            Preferences.Save();
        }
        Streak = taken.Streak + 1;
        mode.WinsOf(User)++;
        User.AddTieredMatchesWonForMode(arena._Id, 1, game);
        User.AddTieredMatchesLostForMode(arena._Id, -1, game);
        CountAgainst(taken.Friend, losses: -1, wins: 1);
        if (!mode.IsForMedals) return;
        var won = MedalSystemManager.GetAmountOnWinForMode(game, arena._Id);
        MedalSystemManager.AddAmountForTier(arena._Id, game);
        MedalSystemManager.AddTotalAmount(won);
        MedalSystemManager.AddOrDeductCurrentAmount(taken.Medals + won, add: true);
    }

    private static void Count(GameType game, int tier, int matches)
    {
        User.AddTieredMatchesLostForMode(tier, matches, game);
        User.AddTieredMatchesCompleatedForMode(tier, matches, game);
    }
}
