namespace Ostrelle.Game;

/// <summary>
/// The powerups of a match: lets the player have them, free or paid, and brings their effects into the present shot.
/// The shot controller binds the service to each shot and passes on what happens in it.
/// </summary>
public sealed partial class PowerupManager : BaseBehaviour
{
    /// <summary>Every activation except those of the bonus shot and the retake.</summary>
    public static readonly Signal<PowerupType> OnPowerupActivated = new();

    /// <summary>False when the player can't pay and the store is about to open, true when it has closed.</summary>
    public static readonly Signal<bool> OnOutOfCurrency = new();

    /// <summary>Each has the name of its powerup. Where names are missing, the order counts: FireBall, MagnetBall, GoldenBall, FreezeBall, MultiBall, BonusShot.</summary>
    public List<SceneObject> powerupTemplates = [];

    [Optional] public PowerupAudioController powerupAudio;
    [Optional] public Hud hud;
    [Optional] public MatchLogic _MatchLogic;
    [Optional] public PurchaseBooster _PurchaseBooster;

    private readonly Dictionary<PowerupType, PowerupEffect> activePowerups = [];

    public static PowerupManager Instance { get; private set; }

    /// <summary>The effects of the present shot, in order of activation.</summary>
    public static PowerupEffect[] ActivePowerups => Instance ? [.. Instance.activePowerups.Values] : [];

    public static PowerupAudioController PowerupAudio => Instance ? Instance.powerupAudio : null;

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

    protected override void OnWake()
    {
        Instance = this;
        PowerUpPanel.OnPowerUpClicked.Add(HandlePowerUpButtonPressed);
        MulliganPanel.OnPowerUpActivated.Add(HandlePowerUpButtonPressed);
        if (_PurchaseBooster) _PurchaseBooster.OnBoosterPurchased.Add(HandleOnPayment);
        if (GraskFSM.pInstance) GraskFSM.pInstance.OnStateChange.Add(HandleOnStateChange);
    }

    protected override void OnBegin() => TutorialManager.OnTutorialFinsihed.Add(HandleOnTutorialFinsihed);

    private void HandleOnStateChange()
    {
        if (GraskFSM.pInstance.current.name == States.SinglePlayer) UpdateAllButtons();
    }

    /// <summary>A lesson about a powerup ends with the player having it.</summary>
    private void HandleOnTutorialFinsihed(Tutorial tutorial)
    {
        switch (tutorial.Name)
        {
            case "TutorialFireBall": HandlePowerUpButtonPressed(PowerupType.FireBall, 0); break;
            case "TutorialMagnetBall": HandlePowerUpButtonPressed(PowerupType.MagnetBall, 0); break;
            case "TutorialMultiBall": HandlePowerUpButtonPressed(PowerupType.MultiBall, 0); break;
            case "TutorialFreezeBall": HandlePowerUpButtonPressed(PowerupType.FreezeBall, 0); break;
            case "TutorialRetake": ActivatePowerup(PowerupType.Retake, 0, forceFree: true); break;
        }
    }

    /// <summary>Between kick and run-up the powerups stay out of sight.</summary>
    private void UpdateAllButtons()
    {
        if (purchasingEnabled && hud && hud.powerUpPanel) hud.powerUpPanel.UpdateAllPowerUpSlots();
        if (hud && hud.mulliganPanel) hud.mulliganPanel.UpdateUI();
    }
}
