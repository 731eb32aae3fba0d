namespace Ostrelle.Game;

/// <summary>The buttons with which the player asks for powerups during a shot.</summary>
public sealed class PowerUpPanel : GuiPanel
{
    /// <summary>The powerup of a pressed button, and its price.</summary>
    public static readonly Signal<PowerupType, int> OnPowerUpClicked = new();

    private const float FadeTime = 0.25f;

    /// <summary>Buttons that ask on a click, where others do so as soon as they are pressed.</summary>
    [Optional] public Grid powerUpGrid;

    /// <summary>Lays the buttons out.</summary>
    public Table _BoosterPanel;

    private List<PowerupSlot> _PowerUpSlots = [];
    private List<MulliganPanel> _MulliganPanel = [];
    private PowerupSlot mCurrentPowerUpSlot;

    public IReadOnlyList<PowerupSlot> PowerUpSlots => _PowerUpSlots;

    public Table BoosterPanel => _BoosterPanel;

    public void OnPowerUpButtonClicked(SceneObject button)
    {
        mCurrentPowerUpSlot = button.GetInParents<PowerupSlot>();
        var type = mCurrentPowerUpSlot.type;
        if (StageManager.currentStage == Stage.FTUE) OnPowerUpClicked.Raise(type, 0);
        else if (!PowerupManager.PowerupIsActive(type) && MatchMode.Current.SellsPowerups)
            OnPowerUpClicked.Raise(type, mCurrentPowerUpSlot._Price);
        else if (MatchMode.Current.HasPickedBoosters) OnPowerUpClicked.Raise(type, 0);
    }

    public void UpdatePowerUpSlot()
    {
        if (mCurrentPowerUpSlot) mCurrentPowerUpSlot.UpdateUI();
    }

    public void UpdateAllPowerUpSlots()
    {
        FadeTween.Begin(Object, FadeTime, 1);
        foreach (var slot in _PowerUpSlots) slot.UpdateUI();
        foreach (var panel in _MulliganPanel) panel.UpdateUI();
    }

    /// <summary>Shows the boosters that were picked before an online match, and switches the passive ones on.</summary>
    public void UpdateAllPowerupSlots(List<BoosterRuleSet> selected)
    {
        for (var i = 0; i < _PowerUpSlots.Count; i++)
        {
            var rule = i < selected.Count ? selected[i] : null;
            _PowerUpSlots[i].UpdateUI(rule);
            if (rule is not null) ActivatePassiveBoosters(rule);
        }
        _BoosterPanel.RepositionLater();
    }

    public void ActivatePassiveBoosters(BoosterRuleSet rule)
    {
        if (!rule._IsActiveBooster) PowerupManager.ActivatePassiveBooster(rule._Type);
    }

    /// <summary>Locks all buttons and clears the view: the ball flies.</summary>
    public void DisablePowerUpSlot()
    {
        FadeTween.Begin(Object, FadeTime, 0);
        foreach (var slot in _PowerUpSlots) slot.DisablePowerUpSlot();
    }

    /// <summary>In place of the base: the match shows and hides this panel, not its own flags.</summary>
    protected override void OnWake()
    {
        _PowerUpSlots = GetAllInChildren<PowerupSlot>(includeInactive: true);
        _MulliganPanel = GetAllInChildren<MulliganPanel>(includeInactive: true);
        PowerupManager.OnPowerupActivated.Add(HandleOnPowerupActivated);
        foreach (var slot in _PowerUpSlots)
            if (slot.buttonCollider) EventListener.Of(slot.buttonCollider).Pressed.Add(HandleOnPress);
        if (!powerUpGrid) return;
        foreach (var child in powerUpGrid.Object.Children)
            if (child.Get<PowerupSlot>() is { type: not PowerupType.Undefined }) EventListener.Of(child).Clicked.Add(OnPowerUpButtonClicked);
    }

    private void HandleOnPress(SceneObject button, bool isDown)
    {
        if (isDown) OnPowerUpButtonClicked(button);
    }

    /// <summary>Online, a booster is gone once it was used.</summary>
    private void HandleOnPowerupActivated(PowerupType type)
    {
        if (!MatchMode.Current.HasPickedBoosters || !mCurrentPowerUpSlot || mCurrentPowerUpSlot.type != type) return;
        var selected = InGameSelectingBoosterPanel.mSelectedBoosters;
        var used = selected.FindIndex(rule => rule._Type == type && rule._IsActiveBooster);
        if (used >= 0) selected.RemoveAt(used);
        mCurrentPowerUpSlot.PlayHide();
    }
}
