namespace Ostrelle.Game;

/// <summary>
/// One thing that the player may buy once; but for stakes, everything that takes his money goes through here. He pays and
/// gets in one call, so both reach the disk together or not at all, and a second press changes nothing. Screens make one
/// for each showing and load what they need before it is paid.
/// </summary>
/// <param name="grant">Gives what was paid for. It must not wait for anything.</param>
/// <param name="id">
/// For what may come again after the game was closed or the connection lost: the profile keeps the id, and what it names
/// is settled once for ever.
/// </param>
public sealed class Purchase(CurrencyType currency, int price, Action grant, string id = null)
{
    /// <summary>The profile's custom value that holds the settled ids, the latest last.</summary>
    private const string SettledKey = "SettledPurchases";

    /// <summary>So many are remembered; what is older doesn't come again. A player may have hundreds of friends, and a gift of each.</summary>
    private const int Memory = 500;

    private readonly string id = ForeignId.Cut(id);
    private bool isDone;

    public enum Result
    {
        Paid, TooPoor,

        /// <summary>It has been paid already, or can't be had.</summary>
        Refused,
    }

    public int Price => price;

    private static string[] Settled => UserData.GetString(SettledKey, "").Split('\n');

    public static bool IsSettled(string id) => Settled.Contains(ForeignId.Cut(id));

    public Result Pay()
    {
        if (isDone || id is not null && IsSettled(id)) return Result.Refused;
        if (!Charge()) return Result.TooPoor;
        isDone = true;
        if (id is not null) UserData.AddData(SettledKey, string.Join('\n', Settled.Append(id).TakeLast(Memory)));
        grant();
        UserData.Save();
        return Result.Paid;
    }

    /// <summary>While energy is unlimited nothing is spent, so it pays for nothing either.</summary>
    private bool Charge()
    {
        if (price <= 0) return true;
        if (currency != CurrencyType.Energy) return UserData.pInstance.SubtractCurrency(currency, price);
        var energy = EnergyManager.GetInstance();
        if (!energy || energy.pIsUnlimitedEnergyOn || !energy.IsHaveEnergy(price)) return false;
        energy.LostEnergy(price);
        return true;
    }
}
