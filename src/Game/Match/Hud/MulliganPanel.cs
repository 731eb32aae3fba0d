using System.Globalization;

namespace Ostrelle.Game;

/// <summary>The button that takes a shot again. It comes in after a kick and goes when there is nothing left to take again.</summary>
public sealed class MulliganPanel : GuiPanel
{
    /// <summary>The powerup that the button asks for, and its price.</summary>
    public static readonly Signal<PowerupType, int> OnPowerUpActivated = new();

    /// <summary>The groups of the tweens that bring the button in and take it out: those of panels would play when the HUD does.</summary>
    private const int InGroup = 3;
    private const int OutGroup = 4;

    public Button mulliganButton;
    public PowerupType type = PowerupType.Retake;
    public int _Price = 5;
    [Optional] public SceneObject _PriceTag;
    [Optional] public Label _Cost;

    private ZVWidget[] mWidgets = [];
    private Tween[] mulliganAnimateIn = [];
    private Tween[] mulliganAnimateOut = [];
    private bool mulliganActive;

    public void AnimateMulliganIn()
    {
        if (mulliganActive) return;
        mulliganActive = true;
        UpdateUI();
        foreach (var widget in mWidgets) widget.SetDisabled(false);
        Move(mulliganAnimateIn, mulliganAnimateOut);
    }

    public void AnimateMulliganOut()
    {
        if (mulliganActive) Move(mulliganAnimateOut, mulliganAnimateIn);
        mulliganActive = false;
    }

    /// <summary>Nothing can be taken again before the next kick.</summary>
    public void DisableMulligan()
    {
        foreach (var widget in mWidgets) widget.SetDisabled(true);
        AnimateMulliganOut();
    }

    /// <summary>A retake that is a gift shows no price.</summary>
    public void UpdateUI()
    {
        if (BoosterManager.IsBooster(type) && BoosterManager.GetMinCostDetailsFor(type) is { } cost) _Price = cost._Amount;
        if (_Cost) _Cost.Text = _Price.ToString(CultureInfo.InvariantCulture);
        if (_PriceTag) _PriceTag.SetActive(PowerupManager.CountFreeCharges(type) == 0);
    }

    protected override void OnWake()
    {
        base.OnWake();
        mWidgets = [.. GetAllInChildren<ZVWidget>(includeInactive: true)];
        var tweens = GetAllInChildren<Tween>(includeInactive: true);
        mulliganAnimateIn = [.. tweens.Where(static tween => tween.Group == InGroup)];
        mulliganAnimateOut = [.. tweens.Where(static tween => tween.Group == OutGroup)];
        MatchLogic.OnClimaxActivated.Add(HandleOnClimaxActivated);
    }

    protected override void OnBegin() => EventListener.Of(mulliganButton).Pressed.Add(HandleOnPress);

    /// <summary>A button that is sent away while it still comes in would come back, and do nothing.</summary>
    private static void Move(Tween[] tweens, Tween[] others)
    {
        foreach (var tween in others) tween.Enabled = false;
        GuiManager.PlayTweenArray(tweens);
    }

    private void HandleOnClimaxActivated(bool isActive)
    {
        if (isActive) DisableMulligan();
    }

    private void HandleOnPress(SceneObject button, bool isDown)
    {
        if (isDown && !PowerupManager.PowerupIsActive(type)) OnPowerUpActivated.Raise(type, _Price);
    }
}
