namespace Ostrelle.Game;

/// <summary>
/// A run of the card game. Each card that is won leads to the next stage with higher prizes; after a joker the player may
/// pay to try the same stage again.
/// </summary>
public sealed class CardRun
{
    private const int JokerLesson = 1;

    /// <summary>The prizes in their order.</summary>
    public List<MiniGameStageData> Won { get; } = [];

    /// <summary>So many cards have been won.</summary>
    public int Stage { get; private set; }

    /// <summary>So often the player has gone on at this stage.</summary>
    public int Continues { get; private set; }

    /// <summary>The player has given for it what it costs: gold, or with his first kick the free run of the day.</summary>
    public bool IsPaid { get; set; }

    /// <summary>The gold that he has given and not played for: with his first kick it is spent.</summary>
    public int Price { get; set; }

    public CardPrizes Prizes => CardPrizes.Sum(Won);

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

    /// <summary>What is the player's if the run ends here.</summary>
    /// <param name="share">1 for all prizes, 0 for none; any other is a consolation.</param>
    public List<CardPrize> GetWinnings(float share) => share switch
    {
        _ when Price > 0 => [new(Money.Gold, Price, Bag: null)],
        0 => null,
        1 => Won.ConvertAll(static prize => new CardPrize(prize.Type, prize.Reward, prize.SubType)),
        _ => [new(Won[0].Type, GetConsolation(share), Bag: null)],
    };

    private bool IsIn(MiniGameStageData entry, CardLessons lessons) => entry.IsJoker
        ? Stage > 0 || !lessons.HasFlag(CardLessons.SafeStart)
        : Stage != JokerLesson || !lessons.HasFlag(CardLessons.MeetsJoker);
}
