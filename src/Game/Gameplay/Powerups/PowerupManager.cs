namespace Ostrelle.Game;

/// <summary>The powerups of a match: activates them and knows which are active in the present shot.</summary>
public sealed class PowerupManager : BaseBehaviour
{
    public static readonly Signal<PowerupType> OnPowerupActivated = new();

    private readonly Dictionary<PowerupType, PowerupEffect> activePowerups = [];

    public static PowerupManager Instance { get; private set; }

    /// <summary>Whether a powerup is at work in this shot; never with the quick-play harness.</summary>
    public static bool PowerupIsActive(PowerupType type) =>
        !QuickPlay.pInstance && Instance && Instance.activePowerups.ContainsKey(type);

    /// <summary>The first active effect of exactly this class, or none.</summary>
    public static T FindFirstPowerupOfType<T>() where T : PowerupEffect
    {
        if (!Instance) return null;
        foreach (var effect in Instance.activePowerups.Values)
            if (effect && effect.GetType() == typeof(T)) return (T)effect;
        return null;
    }

    protected override void OnWake() => Instance = this;
}
