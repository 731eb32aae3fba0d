/*
 * Adds an amount to one of the player's currencies, given as a kind and a whole number.
 */
namespace Ostrelle.Game;

/// <summary>"currency": gives the player money, or takes it.</summary>
public sealed class UiCurrencyConsole() : ConsoleModule("Currency", "Currency value to add/remove", "SoftCurrency 500   HardCurrency 50")
{
    public override bool OnExecute(List<string> args, string baseCommand)
    {
        if (args is not [var name, var value]) return false;
        // Parse minds the case and throws on an unknown name, so the kind has to be spelled as in
        // CurrencyType.
        var kind = Enum.Parse<CurrencyType>(name);
        if (IsNumber(value, out var amount))
        {
            UserData.pInstance.AddCurrency(kind, amount);
            Write("Currency updated");
        }
        else Write("Cannot parse to INTEGER!!!!");
        return false;
    }
}
