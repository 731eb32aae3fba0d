namespace Ostrelle.Game;

public static partial class Money
{
    /// <param name="type">A <see cref="ServerAwardType"/>.</param>
    public static CurrencyType OfAward(string type) => type switch
    {
        ServerAwardType.Cash => Cash,
        ServerAwardType.Coins => Gold,
        _ => CurrencyType.None,
    };
}
