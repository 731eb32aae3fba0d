namespace Ostrelle.Game;

/// <summary>When the games are free again.</summary>
public sealed partial class FreeKickManager
{
    private readonly CoolDown freeKickTime = new("FreeKeyTimer", static () => TimeSpan.FromSeconds(UnlockTimer));
    private readonly CoolDown miniGameTime = new("MiniGameTimer", static () => TimeSpan.FromMinutes(MiniGameUnlockTimer));
    private Routine freeKickCount;
    private Routine miniGameCount;

    /// <summary>Whether the single free kick has to be waited for; told whenever its time is looked at.</summary>
    public Signal<bool> OnActivateFreeKick => freeKickTime.OnActivate;

    /// <summary>The same for a free run of the card game.</summary>
    public Signal<bool> OnActivateMiniGame => miniGameTime.OnActivate;

    /// <summary>Seconds left, once a second.</summary>
    public Signal<double> onFreeKickTimerUpdate => freeKickTime.OnUpdate;

    public Signal<double> onMiniGameTimerUpdate => miniGameTime.OnUpdate;

    /// <summary>In seconds.</summary>
    public static float UnlockTimer => GameDataConfig.GetInt("FreeKickTimer", 900);

    /// <summary>In minutes.</summary>
    public static float MiniGameUnlockTimer => GameDataConfig.GetInt("MiniGameTimer", 1440);

    /// <summary>Looks at the times from which the games are free again.</summary>
    public void RecoverTimer()
    {
        freeKickCount = Recover(freeKickTime, freeKickCount);
        miniGameCount = Recover(miniGameTime, miniGameCount);
    }

    private Routine Recover(CoolDown time, Routine count)
    {
        StopRoutine(count);
        time.Read();
        return StartRoutine(time.Count());
    }

    private void FreeKickUsed() => freeKickTime.Begin();

    /// <summary>A run that was paid for leaves the free one that may have become due meanwhile.</summary>
    private void MiniGameUsed()
    {
        if (run.Use()) miniGameTime.Begin();
    }
}
