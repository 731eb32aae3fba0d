using Quality = Ostrelle.Game.ZVMultiplayerManager.NetworkQuality;

namespace Ostrelle.Game;

/// <summary>
/// The bars of the player's own line, one sign for each degree of weakness. A good line has none. They follow what lasts: a game that
/// hitches while it loads has answers wait, too.
/// </summary>
public sealed class UINetworkDropComponent : Component
{
    /// <summary>In seconds.</summary>
    private const float Patience = 2;

    public SceneObject UILowGraphic;
    public SceneObject UIMediumGraphic;
    public SceneObject UIHighGraphic;

    private Quality shown;

    /// <summary>1 while the line is weaker than shown, -1 while it is better.</summary>
    private int trend;
    private float trendBegan;

    public void Show(Quality severity)
    {
        if (severity.CompareTo(shown) is var now && now != trend) (trend, trendBegan) = (now, Clock.RealTime);
        if (trend != 0 && Clock.RealTime - trendBegan >= Patience) Set(severity);
    }

    public void Reset() => Set(Quality.Good);

    private void Set(Quality severity)
    {
        (shown, trend) = (severity, 0);
        UILowGraphic.SetActive(severity == Quality.Poor);
        UIMediumGraphic.SetActive(severity == Quality.Bad);
        UIHighGraphic.SetActive(severity == Quality.VeryBad);
    }
}
