namespace Ostrelle.Game;

/// <summary>
/// A run of the card game. Each card that is won leads to the next stage with higher prizes; after a joker the player may
/// pay to try the same stage again. What is his of it lies in the profile all the time, so that he has it whatever ends the game.
/// </summary>
public sealed class CardRun
{
    private const int JokerLesson = 1;

    /// <summary>The gold that he has given and not played for; null as long as it is the free run of the day.</summary>
    private int? price;

    /// <summary>What the profile holds of it.</summary>
    private (int Stage, float Share, int? Price) kept;
    private bool isOver;

    /// <summary>The prizes in their order.</summary>
    public List<MiniGameStageData> Won { get; } = [];

    /// <summary>So many cards have been won.</summary>
    public int Stage { get; private set; }

    /// <summary>So often the player has gone on at this stage.</summary>
    public int Continues { get; private set; }

    public CardPrizes Prizes => CardPrizes.Sum(Won);

    /// <summary>Gives the player what the profile keeps for him, once.</summary>
    /// <returns>Whether there was anything.</returns>
    public static bool PayOut()
    {
        var user = UserData.pInstance;
        if (user.CardPrizes is not { } prizes) return false;
        user.CardPrizes = null;
        foreach (var prize in prizes) user.AddCurrency(prize.Type, prize.Amount);
        UIBagController.ShowBags([.. prizes.Where(static prize => prize.Bag is not null).Select(static prize => new QueueOfBags(BagManager.Prob_RuleKey_Default, prize.Bag))]);
        UserData.Save();
        return true;
    }

    /// <summary>It isn't free, and the gold is the player's until his first kick.</summary>
    public void Buy(int gold)
    {
        price = gold;
        Keep(share: 0);
    }

    /// <summary>The ball is kicked.</summary>
    /// <returns>Whether that takes the free run of the day.</returns>
    public bool Use()
    {
        var isFree = price is null;
        price = 0;
        return isFree;
    }

    /// <param name="share">So much of the prizes is the player's if he leaves now: 1 for all, 0 for none; any other is a consolation.</param>
    public void Keep(float share)
    {
        var now = (Stage, share, price);
        if (isOver || now == kept) return;
        kept = now;
        UserData.pInstance.CardPrizes = price is > 0 and var gold ? [new(Money.Gold, gold, Bag: null)] : GetWinnings(share);
        UserData.SaveLocal();
    }

    /// <summary>The player gets what is his.</summary>
    /// <inheritdoc cref="Keep"/>
    public void End(float share)
    {
        Keep(share);
        isOver = true;
        PayOut();
    }

    /// <summary>Draws what the card holds that has been hit; none when nothing can be drawn.</summary>
    public MiniGameStageData Draw(FreeKickMiniGameData deck, CardLessons lessons)
    {
        var candidates = deck?.GetStage(Stage).Where(entry => IsIn(entry, lessons)).ToList();
        if (candidates is not { Count: > 0 }) return null;
        var roll = Chance.Inclusive(lessons.HasFlag(CardLessons.FirstRun) ? 0 : 1, candidates.Sum(entry => entry.GetWeight(Continues)));
        return candidates.Find(entry => (roll -= entry.GetWeight(Continues)) <= 0);
    }

    /// <summary>The card that was drawn is the player's.</summary>
    public void Win(MiniGameStageData prize)
    {
        Won.Add(prize);
        Stage++;
        Continues = 0;
    }

    public void GoOn() => Continues++;

    /// <summary>What the cards held that were not hit.</summary>
    public IEnumerable<MiniGameStageData> GetOthers(FreeKickMiniGameData deck, MiniGameStageData hit) =>
        deck.GetStage(hit.IsJoker ? Stage : Stage - 1).Where(entry => entry != hit);

    /// <summary>A share of the first prize, for a player who loses the others.</summary>
    public int GetConsolation(float share) => Won is [var first, ..] ? (int)(share * first.Reward) : 0;

    private List<CardPrize> GetWinnings(float share) => share switch
    {
        0 => null,
        1 => Won.ConvertAll(static prize => new CardPrize(prize.Type, prize.Reward, prize.SubType)),
        _ => [new(Won[0].Type, GetConsolation(share), Bag: null)],
    };

    private bool IsIn(MiniGameStageData entry, CardLessons lessons) => entry.IsJoker
        ? Stage > 0 || !lessons.HasFlag(CardLessons.SafeStart)
        : Stage != JokerLesson || !lessons.HasFlag(CardLessons.MeetsJoker);
}
