using System.Collections;

namespace Ostrelle.Game;

/// <summary>The time until a side game is free again. The profile keeps its end, so it also runs while the game is closed.</summary>
/// <param name="key">The profile's custom value.</param>
/// <param name="length">How long it runs.</param>
public sealed class CoolDown(string key, Func<TimeSpan> length)
{
    /// <summary>Whether it runs, whenever somebody has looked.</summary>
    public readonly Signal<bool> OnActivate = new();

    /// <summary>The seconds left, once a second.</summary>
    public readonly Signal<double> OnUpdate = new();

    private DateTime end = DateTime.UnixEpoch;

    public bool IsRunning { get; private set; }

    /// <summary>It has run at least once.</summary>
    public bool WasUsed => UserData.HasKey(key);

    private double SecondsLeft => (end - ServerTime.pCurrentTime).TotalSeconds;

    public void Begin()
    {
        UserData.AddData(key, ServerTime.pCurrentTime + length());
        UserData.Save();
    }

    public void Read()
    {
        end = WasUsed ? ServerTime.Parse(UserData.GetString(key)) : DateTime.UnixEpoch;
        if (SecondsLeft > length().TotalSeconds) BeginAnew();
        IsRunning = SecondsLeft >= 0;
        OnActivate.Raise(IsRunning);
    }

    public IEnumerator Count()
    {
        while (IsRunning)
        {
            var left = SecondsLeft;
            IsRunning = left > 0;
            OnUpdate.Raise(left);
            OnActivate.Raise(IsRunning);
            yield return Wait.Seconds(1);
        }
    }

    /// <summary>The clock ran ahead when it began.</summary>
    private void BeginAnew()
    {
        Begin();
        end = ServerTime.pCurrentTime + length();
    }
}
