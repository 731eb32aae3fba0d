namespace Ostrelle.Game.Tests;

/// <summary>
/// Somebody who plays twice a day: first the career as long as his energy lasts, then duels and cups. He also plays the card
/// game, has a few friends who send gifts, and rises in his league. What he earns and pays goes through the game's own
/// services; only the football is rolled.
/// </summary>
/// <param name="session">Seconds.</param>
internal sealed class SimulatedPlayer(bool isCareless, double session, Action<double> wait)
{
    private const int LevelCost = 4;
    private const int Levels = 80;
    private const int GivingFriends = 3;

    /// <summary>What clothes cost in the locker room; all that can be bought for cash.</summary>
    private const int Clothes = 250;

    /// <summary>For each ball of a level, in cash.</summary>
    private static readonly int[] ballPrizes = [10, 15, 25];

    private readonly ZVMatchArenaSettings.ZVMatchAreana[] duels = Arenas("onevsonedata.gpak", "OneVsOne"), cups = Arenas("tournamentsettings.gpak", "KOTournament2Rounds");
    private readonly FreeKickMiniGameData deck = Utilities.DeserializeFromXml<FreeKickMiniGameData>(File.ReadAllText(Path.Combine(ShippedData.Files, "FreeKickMiniGameData.xml")), "", rethrow: true);

    private readonly int[] balls = new int[Levels + 1];
    private readonly int[] duelsWon = new int[6], cupsWon = new int[6];
    private int level = 1;

    private readonly SortedDictionary<string, (int Cash, int Gold)> ledger = [];
    private int bought;

    /// <summary>At the end of each day.</summary>
    public List<int> BallsOwned { get; } = [];
    public List<int> ClothesOwned { get; } = [];

    /// <summary>The last day of his first week; if he wins the whole career earlier, the day before: its last bag may bring the last ball.</summary>
    public int FirstWeek { get; private set; } = 6;

    /// <summary>Sessions in which he could play neither a level nor for money.</summary>
    public int StuckSessions { get; private set; }

    /// <summary>How often he could play a level, and how often he would have liked to.</summary>
    private (int Played, int Wanted) levels;

    /// <summary>All that ever came in, as cash.</summary>
    public int Income => ledger.Values.Sum(static entry => Math.Max(0, entry.Cash) + 20 * Math.Max(0, entry.Gold));

    public static ZVMatchArenaSettings.ZVMatchAreana[] Arenas(string bundle, string name) =>
        Bundle.Open(Path.Combine(ShippedData.Files, bundle), out _).Get<ZVMatchArenaSettings>(name)._Arena;

    private static UserData Profile => UserData.pInstance;

    private static EnergyManager Energy => EnergyManager.GetInstance();

    /// <summary>Gives a table of what he has, and what changed his cash and his gold.</summary>
    public string Play(int days)
    {
        var text = "day | cash gold | levels balls clothes\n";
        for (var day = 1; day <= days; day++)
        {
            PlayDay();
            if (day % 7 == 0) Open(BagManager.BagID_Rare, "league bags");
            BallsOwned.Add(LockerRoomLogic.articleCat.balls.Count(static ball => CardManager.GetRemainingQuantityForItem(ball.ID) <= 0));
            ClothesOwned.Add(bought + ClothesFound);
            if (day is 1 or 3 or 7 or 14 or 30)
                text += $"{day,3} | {Profile.SoftCurrency,4} {Profile.HardCurrency,4} | {level - 1,6} {BallsOwned[^1],5} {ClothesOwned[^1],7}\n";
        }
        text += $"energy for {levels.Played} of {levels.Wanted} levels\n";
        return text + string.Concat(ledger.Select(static entry => $"  {entry.Key,-17}{entry.Value.Cash,7} cash {entry.Value.Gold,6} gold\n"));
    }

    private static int ClothesFound => BagManager.GetRewardItemsOfType("Normal", BagManager.BagID_Premium, Rewards.Item.Type.AvatarItem).Count(static item => Profile.IsItemOwned(item.ID));

    private void PlayDay()
    {
        PlaySession();
        wait(10 * 3600 - session);
        PlaySession();
        PlayCards();
        Book("friends' gifts", static () => Profile.AddSoftCurrency(GivingFriends * GameDataConfig.GetInt("CashGiftCount", 200)));
        wait(14 * 3600 - session);
    }

    /// <summary>The careful one takes what he has after three cards; the other never has enough.</summary>
    private void PlayCards()
    {
        var run = new CardRun();
        while (run.Stage < (isCareless ? deck.StageLength : 3))
        {
            var card = Chance.Value < 0.85f ? run.Draw(deck, default) : null;
            if (card is { IsJoker: false }) run.Win(card);
            else if (isCareless && Pay("more cards", CurrencyType.HardCurrency, deck.GetContinueCost(run.Stage).Cost, static () => { })) run.GoOn();
            else
            {
                Book("card game", () => Profile.AddSoftCurrency(run.GetConsolation(FreeKickManager._ConsolationPercentage)));
                return;
            }
        }
        Book("card game", () =>
        {
            Profile.AddSoftCurrency(run.Prizes.Cash);
            Profile.AddHardCurrency(run.Prizes.Gold);
        });
        for (var i = 0; i < run.Prizes.CommonBags; i++) Open(BagManager.BagID_Common, "card game's bags");
        for (var i = 0; i < run.Prizes.PremiumBags; i++) Open(BagManager.BagID_Premium, "card game's bags");
    }

    private void PlaySession()
    {
        Energy.ReadEnergyData();
        var (left, hasPlayed) = (session, false);
        Book("host's gifts", static () => Profile.AddSoftCurrency(HostSystem.GetHostCashGift()));
        if (BagManager.CanShowBonus())
        {
            BagManager.ResetBonusTimer();
            Open(BagManager.GetBonusDropBagID(), "free bags");
        }
        while (left > 0)
        {
            left -= 150;
            wait(150);
            Energy.ReadEnergyData();
            if (isCareless) Spend();
            levels.Wanted++;
            if (Energy.IsHaveEnergy(LevelCost)) PlayLevel();
            else if (!PlayArena()) continue;
            hasPlayed = true;
        }
        if (!isCareless) Spend();
        if (!hasPlayed) StuckSessions++;
    }

    private void PlayLevel()
    {
        Energy.LostEnergy(LevelCost);
        levels.Played++;
        var chance = 0.5f + (UseBooster() ? 0.2f : 0);
        if (Chance.Value < 0.3f) Book("found in shots", static () => Profile.AddHardCurrency(1));
        if (Chance.Value > chance && !(isCareless && Pay("more kicks", CurrencyType.HardCurrency, 10, static () => { }))) return;
        var (played, earned) = (Math.Min(level, Levels), 1 + (Chance.Value < 0.6f ? 1 : 0) + (Chance.Value < 0.3f ? 1 : 0));
        Book("levels", () =>
        {
            for (; balls[played] < earned; balls[played]++) Profile.AddSoftCurrency(ballPrizes[balls[played]]);
        });
        if (level > Levels) return;
        level++;
        if (played == Levels) FirstWeek = Math.Min(FirstWeek, BallsOwned.Count - 1);
        if (BagManager.GetSagaBagFor(played) is { } bag) Open(bag, "career bags");
    }

    /// <summary>The careful one uses what he has; the other buys.</summary>
    private bool UseBooster()
    {
        if (BoosterManager.GetQuantityForItem(PowerupType.FireBall) == 0)
        {
            var cost = BoosterManager.GetMinCostDetailsFor(PowerupType.FireBall);
            if (!isCareless || !Pay("boosters", cost._CurrencyType, cost._Amount, () => BoosterManager.AddQuantityToInventory(cost._Charges, PowerupType.FireBall, inSave: true))) return false;
        }
        BoosterManager.ConsumeQuantityFor(PowerupType.FireBall, 1);
        return true;
    }

    private bool PlayArena()
    {
        var affordable = Profile.SoftCurrency / (isCareless ? 1 : 5);
        var isCup = Chance.Value < 0.3f;
        var arenas = isCup ? cups : duels;
        var tier = Math.Max(0, Array.FindLastIndex(arenas, arena => arena._BetAmount <= affordable && arena._Id <= level / 20));
        var arena = arenas[tier];
        if (Profile.SoftCurrency < arena._BetAmount) return false;
        var hasWon = Chance.Value < 0.5f;
        Book(isCup ? "cups" : "duels", () =>
        {
            Profile.SubtractSoftCurrency(arena._BetAmount);
            if (!hasWon) return;
            hasWon = !isCup || Chance.Value < 0.5f;
            Profile.AddSoftCurrency(hasWon ? arena._WinnerAmount : arena._RunnerUpAmount);
        });
        if (hasWon && BagManager.GetMultiplayerDrop(isCup ? "TwoRounds" : "OneVsOne", tier, ++(isCup ? cupsWon : duelsWon)[tier]) is { } bag) Open(bag, isCup ? "cups' bags" : "duels' bags");
        return true;
    }

    /// <summary>The careful one saves for the best; the other buys whatever he can pay.</summary>
    private void Spend()
    {
        if (isCareless && !Energy.IsHaveEnergy(LevelCost) && Energy._FullRefillValues.First(price => price._EnergyRange.IsInRange(Energy.EnergyCount)) is { } refill)
            Pay("energy", CurrencyType.HardCurrency, refill._Cost, Energy.SetToFullEnergy);
        foreach (var bag in isCareless ? [BagManager.BagID_Rare, BagManager.BagID_Common] : new[] { BagManager.BagID_Premium })
            Pay("bags", CurrencyType.HardCurrency, BagManager.GetBag("Normal", bag).Cost, () => Open(bag, "bought bags"));
        BuyBall();
        if (Profile.SoftCurrency >= Clothes * (isCareless ? 1 : 3)) Pay("clothes", CurrencyType.SoftCurrency, Clothes, () => bought++);
    }

    /// <summary>The cheapest that he lacks, as soon as he can pay it.</summary>
    private void BuyBall()
    {
        foreach (var money in new[] { Money.Cash, Money.Gold })
            if (LockerRoomLogic.articleCat.balls.Where(ball => ball._CurrencyType == money && CardManager.GetRemainingQuantityForItem(ball.ID) > 0).MinBy(static ball => ball.cost) is { } ball)
                Pay("balls", money, ball.cost, () => Profile.AddToOwnedItems(ball.ID, 1, inSave: false));
    }

    private void Open(string bag, string source) => Book(source, () => BagManager.AwardPlayersReward(BagManager.GetRewardsFor("Normal", bag)));

    private bool Pay(string use, CurrencyType currency, int price, Action grant)
    {
        var isPaid = false;
        Book(use, () => isPaid = new Purchase(currency, price, static () => { }).Pay() == Purchase.Result.Paid);
        if (isPaid) grant();
        return isPaid;
    }

    private void Book(string what, Action action)
    {
        var (cash, gold) = (Profile.SoftCurrency, Profile.HardCurrency);
        action();
        var (oldCash, oldGold) = ledger.GetValueOrDefault(what);
        ledger[what] = (oldCash + Profile.SoftCurrency - cash, oldGold + Profile.HardCurrency - gold);
    }
}
