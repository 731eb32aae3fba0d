using System.Text.Json.Serialization;

namespace Ostrelle.Game;

/// <summary>Balances, score and medals. What is added is saved before it is told, what is taken is told first.</summary>
public sealed partial class UserData
{
    /// <summary>Raised with the live profile when anything on a screen may have changed.</summary>
    public static readonly Signal<UserData> OnPlayerDataUpdatedEvent = new();

    /// <summary>Outlives the record: a profile from the web service takes over its subscribers.</summary>
    [JsonIgnore] public Signal OnCurrencyUpdate { get; private set; } = new();

    public int pSoftCurrency => SoftCurrency;

    public int pHardCurrency => HardCurrency;

    public int GetTotalCashWinnings => int.CreateSaturating((long)TotalSCWinningsMM + TotalSCWinningsFM + TotalSCWinningsMisc);

    public int GetTotalWins => TotalPWFWon + TotalTournamentsWon + TotalOnevsXWon;

    public int GetTotalMedals => TotalMedals;

    public static bool IsPayingUser() => instance?.PurchaseHistroy?.pIsPayingUser ?? false;

    /// <summary>Subscribes and tells the live profile at once.</summary>
    public static void AddListener(Action<UserData> listener)
    {
        if (listener is null) return;
        OnPlayerDataUpdatedEvent.Add(listener);
        listener(instance);
    }

    public static void RemoveListener(Action<UserData> listener)
    {
        if (listener is not null) OnPlayerDataUpdatedEvent.Remove(listener);
    }

    public static void InvokeUpdatedEvent() => OnPlayerDataUpdatedEvent.Raise(instance);

    public void AddCurrency(CurrencyType inType, int inValue)
    {
        if (inType == Money.Cash) AddSoftCurrency(inValue);
        else if (inType == Money.Gold) AddHardCurrency(inValue);
        else if (inType == CurrencyType.Energy) AddEnergy(inValue);
    }

    /// <summary>Balances stop at their maximum.</summary>
    public void AddSoftCurrency(int value)
    {
        SoftCurrency = int.CreateSaturating((long)SoftCurrency + value);
        Save();
        TellCurrency();
    }

    public void AddHardCurrency(int inValue)
    {
        HardCurrency = int.CreateSaturating((long)HardCurrency + inValue);
        Save();
        TellCurrency();
    }

    /// <summary>False, and nothing happens, when the player can't pay.</summary>
    public bool SubtractCurrency(CurrencyType inType, int inValue) => inType switch
    {
        Money.Cash => SubtractSoftCurrency(inValue),
        Money.Gold => SubtractHardCurrency(inValue),
        _ => false,
    };

    public bool SubtractSoftCurrency(int inValue) => Subtract(ref SoftCurrency, inValue);

    public bool SubtractHardCurrency(int inValue) => Subtract(ref HardCurrency, inValue);

    /// <summary>How much cash the player lacks for something; below zero what he would keep.</summary>
    public int GetDifference(int cost) => cost - SoftCurrency;

    public void AddScore(int value)
    {
        Score = int.CreateSaturating((long)Score + value);
        Save();
        InvokeUpdatedEvent();
    }

    public void SubtractScore(int value) => AddScore(-value);

    public static void UpdateCurrentMedalCount(int count, bool add)
    {
        if (add) instance.CurrentMedals += count;
        else if (instance.CurrentMedals > 0) instance.CurrentMedals = Math.Max(0, instance.CurrentMedals - count);
        WSLeague.PostToGlobalLeaderboard(null, WSLeague.pAllTimeLeaderboard, instance.CurrentMedals, 0, 0, null);
        InvokeUpdatedEvent();
        Save();
    }

    public static void UpdateTotalMedals(int amount)
    {
        instance.TotalMedals += amount;
        InvokeUpdatedEvent();
        Save();
    }

    private bool Subtract(ref int balance, int value)
    {
        if (balance < value) return false;
        balance -= value;
        TellCurrency();
        Save();
        return true;
    }

    private static partial void AddEnergy(int amount);

    /// <summary>Has the energy read anew what the profile says about it.</summary>
    private static partial void RefreshEnergy();

    private void TellCurrency()
    {
        OnCurrencyUpdate.Raise();
        InvokeUpdatedEvent();
    }
}
