using Quality = Ostrelle.Game.ZVMultiplayerManager.NetworkQuality;

namespace Ostrelle.Game;

/// <summary>
/// The bars of the player's own line, one sign for each degree of weakness. A good line has none. It goes when the line has been better
/// for a while, so that it doesn't flicker.
/// </summary>
public sealed class UINetworkDropComponent : Component
{
    /// <summary>In seconds.</summary>
    private const float HoldTime = 3;

    public SceneObject UILowGraphic;
    public SceneObject UIMediumGraphic;
    public SceneObject UIHighGraphic;

    private Quality shown;
    private float changedAt;

    public void Show(Quality severity)
    {
        if (severity >= shown) changedAt = Clock.RealTime;
        if (severity == shown || severity < shown && Clock.RealTime - changedAt < HoldTime) return;
        Set(severity);
    }

    public void Reset() => Set(Quality.Good);

    private void Set(Quality severity)
    {
        shown = severity;
        UILowGraphic.SetActive(severity == Quality.Poor);
        UIMediumGraphic.SetActive(severity == Quality.Bad);
        UIHighGraphic.SetActive(severity == Quality.VeryBad);
    }
}
