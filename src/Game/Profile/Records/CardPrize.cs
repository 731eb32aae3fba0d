namespace Ostrelle.Game;

/// <summary>
/// Something that the player has won with the prize cards and hasn't got yet: money, or a bag. Before the first kick it is what he has paid.
/// The profile holds what he would get if he left now, so that it is still his when the game ends in the middle.
/// </summary>
public sealed record CardPrize(CurrencyType Type, int Amount, string Bag);
