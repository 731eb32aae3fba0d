namespace Ostrelle.Game;

/// <summary>What comes back by itself.</summary>
public sealed partial class EnergyManager
{
    /// <summary>Stands for "none" in the profile.</summary>
    private static readonly DateTime timeZero = DateTime.UnixEpoch;

    /// <summary>Seconds to the next refill, in each frame in which one is awaited.</summary>
    public readonly Signal<double> EnergyRefillCountdown = new();

    public DateTime pNextRefillTime => pState?._NextEnergyRefillTime ?? timeZero;

    public double pNextRefillTimeLeft => SecondsTo(pNextRefillTime);

    /// <summary>When the energy will be full, if nothing is spent.</summary>
    public DateTime pFullRefillTime => Now.AddSeconds(pNextRefillTimeLeft + GetRefillSecFor(pEnergyEmpty - 1));

    private static DateTime Now => ServerTime.pCurrentTime;

    /// <summary>How long so much energy takes to come back.</summary>
    public float GetRefillSecFor(int count) => Settings.RecoveryEnergyDuration * Math.Max(0, count);

    /// <summary>Nobody waits longer than one period, also if the clock ran ahead when the moment was worked out.</summary>
    public void SetNextRefillTime(DateTime inDatetime)
    {
        if (pState is not { } state) return;
        var latest = Now.AddSeconds(Settings.RecoveryEnergyDuration);
        state._NextEnergyRefillTime = inDatetime < latest ? inDatetime : latest;
    }

    protected override void OnFrame()
    {
        if (!mInitialized || pState is not { } state) return;
        if (state._NextEnergyRefillTime != timeZero) CountToRefill(state);
        if (pIsUnlimitedEnergyOn) CountUnlimitedTime(state);
    }

    private static double SecondsTo(DateTime moment) => (moment - Now).TotalSeconds;

    private void CountToRefill(PlayerEnergyData state)
    {
        SetNextRefillTime(state._NextEnergyRefillTime);
        var (left, period) = (SecondsTo(state._NextEnergyRefillTime), Settings.RecoveryEnergyDuration);
        if (left <= 0)
        {
            // The computer may have slept.
            if (left <= -period) CatchUp(state);
            else Refill();
            left = period;
        }
        EnergyRefillCountdown.Raise(left);
    }

    private void Refill()
    {
        AddEnergy(Settings.RecoverEnergyCount, clamp: true);
        if (!pHasFullEnergy) AwaitRefill();
    }

    private void AwaitRefill() => SetNextRefillTime(Now.AddSeconds(Settings.RecoveryEnergyDuration));

    /// <summary>Brings what came back while nobody looked: one at the awaited moment and one for each period since.</summary>
    private void CatchUp(PlayerEnergyData state)
    {
        if (state._UnlimitedEnergyEndTime != timeZero)
        {
            SetUnlimitedEnergyStatus(turnOn: true);
            return;
        }
        if (state._NextEnergyRefillTime == timeZero)
        {
            if (!pHasFullEnergy) AwaitRefill();
            return;
        }
        var refills = GetMissedRefills((float)-SecondsTo(state._NextEnergyRefillTime));
        if (refills > 0)
        {
            AddEnergy(refills, clamp: true);
            state._LatestEnergyRecoveredTime = Now;
        }
        if (!pHasFullEnergy) SetNextRefillTime(state._NextEnergyRefillTime.AddSeconds(refills * Settings.RecoveryEnergyDuration));
        UserData.Save();
    }

    private static int GetMissedRefills(float elapsed)
    {
        var period = (int)Settings.RecoveryEnergyDuration;
        return elapsed <= 0 ? 0 : period == 0 ? 1 : (int)MathF.Ceiling(elapsed) / period + 1;
    }
}
