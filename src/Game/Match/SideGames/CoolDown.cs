using System.Collections;

namespace Ostrelle.Game;

/// <summary>The time until a side game is free again. The profile keeps its end, so it also runs while the game is closed.</summary>
/// <param name="key">The profile's custom value.</param>
public sealed class CoolDown(string key)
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

    /// <summary>The profile is not saved.</summary>
    public void Begin(TimeSpan length) => UserData.AddData(key, ServerTime.pCurrentTime + length);

    public void Read()
    {
        end = WasUsed ? ServerTime.Parse(UserData.GetString(key)) : DateTime.UnixEpoch;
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
}
